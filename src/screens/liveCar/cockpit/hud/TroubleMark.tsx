import {StyleSheet, View} from 'react-native'
import {Glyph} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {judgeCar} from '@/data/carVerdict'
import {useT} from '@/i18n'
import {STATUS_LOOKS} from '@/screens/diagnose/scan/looks'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useLinkedCondition, withEarlierCodes} from '@/services/obd/troubleCodes/carCondition'
import {useStandingFaults, withStanding} from '@/services/obd/troubleCodes/healthNow'
import {GaugeText} from '../gauges/GaugeText'
import {glow} from './glow'

type Props = {
  vehicleId: number
  /** Sets the number off from a map. */
  halo: string
}

/**
 * The car has confirmed trouble codes, or any with which it mustn't be driven on: then it is red. Without a frame,
 * since it can't be pressed, and with their number once the car has told them, so that nobody takes it for the button
 * that reports a fault of the map.
 */
export function TroubleMark({vehicleId, halo}: Props) {
  const t = useT()
  const isOfVehicle = useLiveValues(({codes}) => codes.vehicleId === vehicleId)
  const hasConfirmed = useLiveValues(({codes}) => codes.confirmed.length > 0)
  const linked = useLinkedCondition()
  const {codes, faults} = useStandingFaults(isOfVehicle ? vehicleId : 0)
  const known = judgeCar({...withEarlierCodes(linked, codes), findings: []})
  const {status} = withStanding(
    known,
    faults.find(({key}) => key === 'engine'),
  ).verdict
  const color = useTone('plain', STATUS_LOOKS[status].color)
  if (!isOfVehicle || !(hasConfirmed || status === 'critical')) return null
  return (
    <View accessible role="img" aria-label={t('obd.tab_dtc')} style={styles.mark}>
      <Glyph name="exclamation-triangle" size={18} color={color} />
      {linked.codes.length > 0 && (
        <GaugeText size={16} color={color} weight="800" style={glow(halo)}>
          {linked.codes.length}
        </GaugeText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  mark: {flexDirection: 'row', alignItems: 'center', gap: 4},
})
