import {useDeleteVehicle} from '@/api/vehicles'
import {Button} from '@/components/Button'
import {FieldRow} from '@/components/form/FieldRow'
import {showRefusal} from '@/components/showFailure'
import {useT} from '@/i18n'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {ask} from '@/platform/dialogs'
import type {Saving} from './useSaving'

type Props = {vehicleId: number; saving: Saving; onSave(): void}

export function SaveAndDelete({vehicleId, saving, onSave}: Props) {
  const t = useT()
  const leave = useLeaveScreen()
  const {mutateAsync: remove, isPending, isSuccess} = useDeleteVehicle()
  const deleting = isPending || isSuccess

  async function deleteVehicle() {
    try {
      await remove(vehicleId)
      leave()
    } catch (error) {
      showRefusal(error, 'vehicles.cannot_delete')
    }
  }

  const confirm = () =>
    ask({
      title: t('vehicles.delete_confirm_title'),
      message: t('vehicles.delete_confirm_message'),
      buttons: [
        {text: t('common.cancel'), style: 'cancel'},
        {text: t('vehicles.delete'), style: 'destructive', onPress: deleteVehicle},
      ],
    })

  return (
    <FieldRow>
      <Button label={t('common.save')} busy={saving.busy} disabled={deleting} onPress={onSave} />
      <Button
        kind="danger"
        label={t('common.delete')}
        busy={deleting}
        disabled={saving.busy}
        onPress={confirm}
      />
    </FieldRow>
  )
}
