import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Button} from '@/components/buttons/Button'
import {useGround} from '@/components/ink'
import {space, tintOn} from '@/components/look'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import {whyAsked} from '@/screens/connect/whoseCar'
import {stopsCar} from '@/services/obd/troubleCodes/faults'
import type {LiveCar} from '../car/liveCar'
import {tellsValues} from '../car/liveNumbers'
import {AlertBanner, BannerLine} from './AlertBanner'
import {FaultBanner} from './FaultBanner'
import {useShownFaults} from './useShownFaults'

const AMBER = '#B45309'
const BROWN = '#78350F'
const STONE = '#78716C'

const RAW_LENGTH = 60

type Props = {car: LiveCar; onAskWhoseCar(): void}

/** A car that has just been read fine is no riddle once its ignition is off. */
export const isDoubtful = (warning: LiveCar['warning']): boolean => !!warning && !warning.wasRead

/** Says that the readings are those of another car, or that there are none, though the adapter is linked. */
export function DataDoubts({car: {unclaimed, warning, isConnected}, onAskWhoseCar}: Props) {
  const t = useT()
  return (
    <>
      {unclaimed && (
        <AlertBanner
          icon="car-crash"
          color={AMBER}
          title={t('obd.whose_car_title')}
          text={whyAsked(unclaimed)}
        >
          <View style={styles.button}>
            <Button small label={t('common.select_vehicle')} onPress={onAskWhoseCar} />
          </View>
        </AlertBanner>
      )}
      {warning && isConnected && isDoubtful(warning) && <NoData {...warning} />}
    </>
  )
}

type FindingsProps = {
  vehicleId: number
  car: LiveCar
  /** Only what stops the car, or only the rest. */
  critical?: boolean
}

/** What is wrong with the car, and that it has told nothing since the link was lost. */
export function Findings({vehicleId, car, critical}: FindingsProps) {
  const {isConnected, values} = car
  const t = useT()
  const faults = useShownFaults(vehicleId, values)
  const stopping = faults.filter(stopsCar)
  const hasReading = useStore(values, tellsValues)
  const ground = useGround()
  return (
    <>
      {critical !== false && stopping.length > 0 && <FaultBanner faults={stopping} />}
      {!critical &&
        faults
          .filter(fault => !stopsCar(fault))
          .map(fault => <FaultBanner key={fault.organ.key} faults={[fault]} />)}
      {!critical && !isConnected && hasReading && (
        <AlertBanner
          icon="pause-circle"
          color={tintOn(ground, STONE, 0.13)}
          ink="#A8A29E"
          text={t('obd.data_paused')}
        />
      )}
    </>
  )
}

function NoData({rawResponse, batteryVoltage}: NonNullable<LiveCar['warning']>) {
  const t = useT()
  const reply = rawResponse
    ?.replace(/[\r\n]+/g, ' ')
    .trim()
    .slice(0, RAW_LENGTH)
  return (
    <AlertBanner icon="exclamation-triangle" color={BROWN} text={t('obd.no_data_warning')}>
      {!!reply && <BannerLine text={`Raw: ${reply}`} />}
      {batteryVoltage != null && (
        <BannerLine text={`${t('obd.power_source_label')}: ${formatNumber(batteryVoltage, 1)}V`} />
      )}
    </AlertBanner>
  )
}

const styles = StyleSheet.create({
  button: {flexDirection: 'row', marginTop: space.xs},
})
