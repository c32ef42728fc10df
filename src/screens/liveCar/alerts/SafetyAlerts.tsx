import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Button} from '@/components/buttons/Button'
import {useGround} from '@/components/ink'
import {space, tintOn} from '@/components/look'
import {useT} from '@/i18n'
import type {CarValues} from '@/screens/liveCar/car/liveNumbers'
import {obdConnection} from '@/services/obd/connection'
import type {LiveCar} from '../car/liveCar'
import {AlertBanner, BannerLine} from './AlertBanner'
import {FindingBanner} from './FindingBanner'

const AMBER = '#B45309'
const BROWN = '#78350F'
const STONE = '#78716C'

const RAW_LENGTH = 60

type Props = {car: LiveCar; vehicleName: string; onSwitchVehicle(): void}

/** Whether `SafetyAlerts` has anything to say. */
export const hasSafetyAlerts = (
  {vinMismatch, suggestedVehicleSwitch, warning, isConnected}: LiveCar,
  {findings, smoothed}: CarValues,
): boolean =>
  !!vinMismatch ||
  !!suggestedVehicleSwitch ||
  !!warning ||
  !!findings?.length ||
  (!isConnected && smoothed !== null)

/** What the driver must know about the car, or about how far its readings can be trusted. */
export function SafetyAlerts({car, vehicleName, onSwitchVehicle}: Props) {
  const t = useT()
  const {suggestedVehicleSwitch, vinMismatch, warning, isConnected, values} = car
  const findings = useStore(values, state => state.findings)
  const hasReading = useStore(values, ({smoothed}) => smoothed !== null)
  const ground = useGround()
  return (
    <>
      {suggestedVehicleSwitch && (
        <AlertBanner
          icon="car"
          color={AMBER}
          title={t('obd.vehicle_switch_suggestion_title', {name: suggestedVehicleSwitch.name})}
          text={t('obd.vehicle_switch_suggestion_desc')}
        >
          <View style={styles.buttons}>
            <Button
              small
              kind="secondary"
              label={t('obd.vehicle_switch_keep')}
              onPress={obdConnection.dismissVehicleSwitchSuggestion}
            />
            <Button small label={t('obd.vehicle_switch_confirm')} onPress={onSwitchVehicle} />
          </View>
        </AlertBanner>
      )}
      {vinMismatch && (
        <AlertBanner
          icon="car-crash"
          color={AMBER}
          title={t('obd.vin_mismatch_title', {name: vehicleName || t('obd.vehicle_this')})}
          text={t('obd.vin_mismatch_desc')}
        />
      )}
      {warning && <NoData {...warning} />}
      {findings?.map(finding => (
        <FindingBanner key={finding.ruleId} finding={finding} />
      ))}
      {!isConnected && hasReading && (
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
        <BannerLine text={`${t('obd.power_source_label')}: ${batteryVoltage.toFixed(1)}V`} />
      )}
    </AlertBanner>
  )
}

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s, marginTop: space.xs},
})
