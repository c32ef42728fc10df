import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useCreateReminder} from '@/api/reminders'
import {Button} from '@/components/buttons/Button'
import {useVehicleChoice} from '@/components/choices/useVehicleChoice'
import {showFailure} from '@/components/dialogs/dialogs'
import {useSending} from '@/components/form/useSending'
import {VehicleField} from '@/components/form/VehicleField'
import {FormPage} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {RegionScope} from '@/stores/region'
import {askForNotices} from './form/askForNotices'
import {ReminderFields} from './form/ReminderFields'
import {chooseVehicle, draftOf} from './form/reminderDraft'
import {type ReminderForm, useReminderForm} from './form/useReminderForm'

type Props = NativeStackScreenProps<RootRoutes, 'AddReminder'>

export default function AddReminderScreen({route}: Props) {
  const t = useT()
  const {vehicleId, ...known} = route.params ?? {}
  const {vehicles, vehicle, choose} = useVehicleChoice(vehicleId, {
    followsHome: false,
    isForm: true,
  })
  const form = useReminderForm(() => draftOf(known), vehicle?.id)
  const {submit, isSaving, errors} = useSaving(form)
  const isGiven = !!vehicle && vehicle.id === vehicleId
  return (
    <RegionScope value={form.region}>
      <TopBar closes title={t('reminders.add_title')} />
      <FormPage
        errors={errors}
        footer={
          <Button icon="bell" label={t('reminders.save_button')} busy={isSaving} onPress={submit} />
        }
      >
        {!isGiven && (
          <VehicleField
            required
            label="reminders.vehicle_label"
            vehicles={vehicles}
            selectedId={vehicle?.id}
            onSelect={id => {
              choose(id)
              form.change(chooseVehicle)
            }}
          />
        )}
        <ReminderFields isNew form={form} />
      </FormPage>
    </RegionScope>
  )
}

/** Saves the reminder, which closes the form. */
function useSaving({vehicleId, completed}: ReminderForm) {
  const leave = useLeaveScreen()
  const {mutateAsync: create} = useCreateReminder()
  const {sending, send, errors, refuse} = useSending()

  function submit() {
    const data = completed(refuse)
    if (!data) return
    if (!vehicleId) return showFailure('reminders.error_no_vehicle')
    send('create', 'reminders.error_save_failed', async () => {
      await create({vehicleId, data})
      leave()
      askForNotices()
    })
  }
  return {submit, isSaving: !!sending, errors}
}
