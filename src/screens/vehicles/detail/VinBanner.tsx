import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {vehicleName} from '@/api/vehicleFacts'
import {useUpdateVehicle, type Vehicle} from '@/api/vehicles'
import {Button} from '@/components/Button'
import {Icon} from '@/components/Icon'
import {radius, space, tint, tintOn, type} from '@/components/look'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import {elm327} from '@/services/obd/elm327'
import {useColors} from '@/stores/theme'

/** Offers to keep the VIN that the adapter read, while the vehicle has none. */
export function VinBanner({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const colors = useColors()
  const vin = useVinFromCar(vehicle.id)
  const update = useUpdateVehicle()
  if (!vin || vehicle.vin) return null

  return (
    <View
      style={[
        styles.banner,
        {
          backgroundColor: tintOn(colors.surface, colors.primary, 0.1),
          borderColor: tint(colors.primary, 0.4),
        },
      ]}
    >
      <Icon name="fingerprint" size={20} color={colors.primary} />
      <View style={styles.words}>
        <Text style={[type.small, {color: colors.textSecondary}]}>
          {t('vehicle_detail.vin_prefill_title')}
        </Text>
        <Text selectable style={[type.strong, {color: colors.text}]}>
          {vin}
        </Text>
      </View>
      <Button
        small
        label={t(update.isPending ? 'common.loading' : 'common.save')}
        disabled={update.isPending}
        onPress={() => update.mutate({id: vehicle.id, data: {ten: vehicleName(vehicle), vin}})}
      />
    </View>
  )
}

function useVinFromCar(vehicleId: number): string | null {
  const [vin, setVin] = useStateFor<string | null>(vehicleId, () => null)
  useEffect(() => {
    let wanted = true
    elm327.getCachedCapability(vehicleId).then(
      capability => wanted && setVin(capability?.vin ?? null),
      () => {},
    )
    return () => {
      wanted = false
    }
  }, [vehicleId, setVin])
  return vin
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  words: {flex: 1},
})
