import {useT} from '@/i18n'
import type {Hindrance} from '@/screens/liveCar/position/useLocationAllowed'
import {StatusPill} from './StatusPill'

type Props = {
  /** The colour of the words. */
  color: string
  hindrance: Hindrance | undefined
}

/** Why the cockpit doesn't know where it is, and the way to mend that. */
export function LocationChip({color, hindrance}: Props) {
  const t = useT()
  return (
    hindrance && (
      <StatusPill icon="map-marker-alt" edge="#F59E0B" color={color} onPress={hindrance.mend}>
        {t(hindrance.text)}
      </StatusPill>
    )
  )
}
