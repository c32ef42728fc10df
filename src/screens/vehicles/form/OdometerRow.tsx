import {useNavigation} from '@react-navigation/native'
import {vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Labelled} from '@/components/form/Labelled'
import {TapField} from '@/components/form/TapField'
import {useFormat, useUnitT} from '@/stores/region'

/** The odometer changes by readings alone, so this leads to where they are entered. */
export function OdometerRow({vehicle}: {vehicle: Vehicle}) {
  const t = useUnitT()
  const {formatKm} = useFormat()
  const navigation = useNavigation()
  const reading = vehicleOdometer(vehicle) ?? vehicle.odo_ban_dau
  return (
    <Labelled label={t('vehicles.odo_current_label')}>
      <TapField
        text={reading == null ? '' : formatKm(reading)}
        placeholder={t('vehicles.odo_current_placeholder')}
        icon="chevron-right"
        onPress={() => navigation.navigate('AddOdometer', {vehicleId: vehicle.id})}
      />
    </Labelled>
  )
}
