import {useDeleteVehicle} from '@/api/vehicles'
import {UpdateAndDelete} from '@/components/form/UpdateAndDelete'
import {showRefusal} from '@/components/showFailure'
import {useT} from '@/i18n'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import type {Saving} from './useSaving'

type Props = {vehicleId: number; saving: Saving; onSave(): void}

export function SaveAndDelete({vehicleId, saving, onSave}: Props) {
  const t = useT()
  const leave = useLeaveScreen()
  const {mutateAsync: remove, isPending, isSuccess} = useDeleteVehicle()

  async function deleteVehicle() {
    try {
      await remove(vehicleId)
      leave()
    } catch (error) {
      showRefusal(error, 'vehicles.cannot_delete')
    }
  }

  return (
    <UpdateAndDelete
      label={t('common.save')}
      sending={isPending || isSuccess ? 'delete' : saving.busy ? 'update' : undefined}
      onUpdate={onSave}
      deletion={{
        title: t('vehicles.delete_confirm_title'),
        message: t('vehicles.delete_confirm_message'),
        onConfirm: deleteVehicle,
      }}
    />
  )
}
