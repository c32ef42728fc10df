import {useNavigation} from '@react-navigation/native'
import {StyleSheet} from 'react-native'
import {useMarkVehicleSold} from '@/api/transfers'
import {useToggleVehicleRest, useVehicle, type Vehicle} from '@/api/vehicles'
import {Button} from '@/components/buttons/Button'
import {RowButton} from '@/components/buttons/RowButton'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {confirm, showRefusal} from '@/components/dialogs/dialogs'
import {FieldRow} from '@/components/form/FieldRow'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {useT} from '@/i18n'
import {removePairingForVehicle} from '@/services/obd/pairings'
import {useColors} from '@/stores/theme'

/** Everything that changes the vehicle or hands it on. */
export function ManageVehicle({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const navigation = useNavigation()
  const {id: vehicleId} = vehicle

  return (
    <>
      <SectionTitle style={styles.heading}>{t('vehicle_detail.section_manage')}</SectionTitle>
      <FieldRow>
        <Button
          kind="secondary"
          icon="pen"
          label={t('vehicles.edit_label')}
          onPress={() => navigation.navigate('EditVehicle', {vehicleId})}
        />
        <Button
          kind="secondary"
          icon="book"
          label={t('vehicles.notebook_label')}
          onPress={() => navigation.navigate('Dossier', {vehicleId})}
        />
      </FieldRow>
      <RowButton
        icon="file-signature"
        title={t('transfer.entry_title')}
        subtitle={t('transfer.entry_desc')}
        onPress={() => navigation.navigate('VehicleTransferRequests')}
      />
      <RestRow vehicle={vehicle} />
      <SoldRow vehicle={vehicle} />
    </>
  )
}

function RestRow({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const {warning, textSecondary} = useColors()
  const resting = !!vehicle.dang_nghi
  const {mutateAsync, isPending} = useToggleVehicleRest()
  const {isFetching, refetch} = useVehicle(vehicle.id)
  // Until the new state shows, another tap would take it back.
  const toggle = useOneAtATime(async () => {
    await mutateAsync({id: vehicle.id, isResting: !resting}).catch(tellFailure)
    await refetch({cancelRefetch: false})
  })
  return (
    <RowButton
      icon={resting ? 'pause-circle' : 'play-circle'}
      iconColor={resting ? warning : textSecondary}
      title={t('vehicles.rest_toggle')}
      subtitle={t('vehicles.rest_toggle_hint')}
      isOn={resting}
      disabled={isPending || isFetching}
      onPress={toggle}
    />
  )
}

function SoldRow({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const {textSecondary} = useColors()
  const {mutateAsync: markSold, isPending} = useMarkVehicleSold()
  const isSold = !!vehicle.is_sold

  const sell = () =>
    markSold({vehicleId: vehicle.id, sold: true})
      // The adapter is there for the next vehicle.
      .then(() => removePairingForVehicle(vehicle.id))
      .catch(tellFailure)
  // It leaves the lists with its whole log, so a slip can be taken back here.
  const keep = () => markSold({vehicleId: vehicle.id, sold: false}).catch(tellFailure)
  const askFirst = () =>
    confirm({
      title: 'vehicles.mark_sold_title',
      message: 'vehicles.mark_sold_confirm',
      action: 'common.confirm',
      onConfirm: sell,
    })
  return (
    <RowButton
      icon="hand-holding-usd"
      iconColor={textSecondary}
      title={t('vehicles.mark_sold_title')}
      subtitle={isSold ? t('vehicles.mark_sold_hint') : undefined}
      isOn={isSold || undefined}
      disabled={isPending}
      onPress={isSold ? keep : askFirst}
    />
  )
}

const tellFailure = (error: unknown) => showRefusal(error, 'common.error_generic')

const styles = StyleSheet.create({
  heading: {marginTop: space.s},
})
