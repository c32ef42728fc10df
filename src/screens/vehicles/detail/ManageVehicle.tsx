import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {useToggleVehicleRest, type Vehicle} from '@/api/vehicles'
import {useMarkVehicleSold} from '@/api/vehicleTransfers'
import {Button} from '@/components/Button'
import {Knob} from '@/components/form/SwitchRow'
import {Icon} from '@/components/Icon'
import {tint, tintOn} from '@/components/look'
import {useT} from '@/i18n'
import {isBuilt} from '@/navigation/built'
import {ask} from '@/platform/dialogs'
import {useColors} from '@/stores/theme'
import {ActionRow} from './ActionRow'
import {SectionHeader} from './SectionHeader'

/** Everything that changes the vehicle or hands it on. */
export function ManageVehicle({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const colors = useColors()
  const navigation = useNavigation()
  const {id: vehicleId} = vehicle

  return (
    <>
      <SectionHeader>{t('vehicle_detail.section_manage')}</SectionHeader>
      <View style={styles.buttons}>
        <Button
          kind="secondary"
          icon="pen"
          label={t('vehicles.edit_label')}
          onPress={() => navigation.navigate('EditVehicle', {vehicleId})}
          style={styles.button}
        />
        {isBuilt('Dossier') && (
          <Button
            kind="secondary"
            icon="book"
            label={t('vehicles.notebook_label')}
            onPress={() => navigation.navigate('Dossier', {vehicleId})}
            style={styles.button}
          />
        )}
      </View>
      <ActionRow
        icon="file-signature"
        iconColor={colors.primary}
        title={t('transfer.entry_title')}
        hint={t('transfer.entry_desc')}
        onPress={() => navigation.navigate('VehicleTransferRequests')}
      >
        <Icon name="chevron-right" size={12} color={colors.textSecondary} />
      </ActionRow>
      <RestRow vehicle={vehicle} />
      <SoldRow vehicle={vehicle} />
    </>
  )
}

function RestRow({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const colors = useColors()
  const toggle = useToggleVehicleRest()
  const resting = !!vehicle.dang_nghi
  return (
    <ActionRow
      icon={resting ? 'pause-circle' : 'play-circle'}
      iconColor={resting ? colors.warning : colors.textSecondary}
      title={t('vehicles.rest_toggle')}
      hint={t('vehicles.rest_toggle_hint')}
      isOn={resting}
      disabled={toggle.isPending}
      onPress={() => toggle.mutate(vehicle.id)}
      style={
        resting && {
          backgroundColor: tintOn(colors.surface, colors.warning, 0x22 / 0xff),
          borderColor: tint(colors.warning, 0x66 / 0xff),
        }
      }
    >
      <Knob on={resting} />
    </ActionRow>
  )
}

function SoldRow({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const {textSecondary} = useColors()
  const {mutate, isPending} = useMarkVehicleSold()
  const look = {icon: 'hand-holding-usd', iconColor: textSecondary} as const
  if (vehicle.is_sold) {
    return <ActionRow {...look} title={t('vehicles.mark_sold_hint')} style={styles.sold} />
  }

  const confirm = () =>
    ask({
      title: t('vehicles.mark_sold_title'),
      message: t('vehicles.mark_sold_confirm'),
      buttons: [
        {text: t('common.cancel'), style: 'cancel'},
        {text: t('common.confirm'), onPress: () => mutate({vehicleId: vehicle.id, sold: true})},
      ],
    })
  return (
    <ActionRow
      {...look}
      title={t('vehicles.mark_sold_title')}
      disabled={isPending}
      onPress={confirm}
    />
  )
}

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row', gap: 10},
  button: {flex: 1},
  sold: {opacity: 0.7},
})
