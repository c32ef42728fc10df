import {useT} from '@/i18n'
import {StatusPill} from './StatusPill'

type Props = {
  reconnecting: boolean
  everConnected: boolean
  /** The colour of the words. */
  color: string
  onPress?(): void
}

/** Why there is nothing of the car, and the way to link it. */
export function ObdStatusChip({reconnecting, everConnected, ...pill}: Props) {
  const t = useT()
  return reconnecting ? (
    <StatusPill {...pill} icon="sync-alt" edge="#F59E0B" isFinal>
      {t('obd.gps_only_reconnecting')}
    </StatusPill>
  ) : (
    <StatusPill {...pill} icon="satellite-dish" edge="#94A3B8">
      {t(everConnected ? 'obd.gps_only_lost' : 'obd.gps_only_never')}
    </StatusPill>
  )
}
