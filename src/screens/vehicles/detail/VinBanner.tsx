import {StyleSheet, View} from 'react-native'
import {vehicleName} from '@/api/vehicleFacts'
import {useUpdateVehicle, type Vehicle} from '@/api/vehicles'
import {Button} from '@/components/buttons/Button'
import {Ground} from '@/components/cards/Ground'
import {showRefusal} from '@/components/dialogs/dialogs'
import {Icon} from '@/components/icons/Icon'
import {radius, space, tint, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {elm327} from '@/services/obd/elm327'
import {useColors} from '@/stores/theme'
import {useKnownToPhone} from '../vehicleUse'

/** Offers to keep the VIN that the adapter read, while the vehicle has none. */
export function VinBanner({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const {surface, primary} = useColors()
  const [vin] = useKnownToPhone(vehicle.id, vinFromCar, null)
  const update = useUpdateVehicle()
  if (!vin || vehicle.vin) return null

  return (
    <Ground
      color={tintOn(surface, primary, 0.1)}
      style={[styles.banner, {borderColor: tint(primary, 0.4)}]}
    >
      <Icon name="fingerprint" size={20} color={primary} />
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          {t('vehicle_detail.vin_prefill_title')}
        </Text>
        <Text selectable kind="strong">
          {vin}
        </Text>
      </View>
      <Button
        small
        label={t(update.isPending ? 'common.loading' : 'common.save')}
        disabled={update.isPending}
        onPress={() =>
          update.mutate(
            {id: vehicle.id, data: {ten: vehicleName(vehicle), vin}},
            {onError: error => showRefusal(error, 'common.error_generic')},
          )
        }
      />
    </Ground>
  )
}

const vinFromCar = async (vehicleId: number): Promise<string | null> =>
  (await elm327.getCachedCapability(vehicleId))?.vin ?? null

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.m,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  words: {flexGrow: 1, flexShrink: 1, flexBasis: 180},
})
