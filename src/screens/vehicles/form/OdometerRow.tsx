import {useNavigation} from '@react-navigation/native'
import {vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Labelled} from '@/components/form/Labelled'
import {TapField} from '@/components/form/TapField'
import {formatKm, type RegionProfile} from '@/region'
import {useUnitT} from '@/stores/region'

type Props = {vehicle: Vehicle; region: RegionProfile}

/** The odometer changes by readings alone, so this leads to where they are entered. */
export function OdometerRow({vehicle, region}: Props) {
  const t = useUnitT(region)
  const navigation = useNavigation()
  const reading = vehicleOdometer(vehicle) ?? vehicle.odo_ban_dau
  return (
    <Labelled label={t('vehicles.odo_current_label')}>
      <TapField
        text={reading == null ? '' : formatKm(reading, region)}
        placeholder={t('vehicles.odo_current_placeholder')}
        icon="chevron-right"
        onPress={() => navigation.navigate('AddOdometer', {vehicleId: vehicle.id})}
      />
    </Labelled>
  )
}
