import {useDeleteVehicle} from '@/api/vehicles'
import {UpdateAndDelete} from '@/components/form/UpdateAndDelete'
import {useT} from '@/i18n'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {stopRecordingOf} from '@/services/gps/recorder'
import {removePairingForVehicle} from '@/services/obd/pairings'
import type {SavingVehicle} from './useSavingVehicle'

type Props = {vehicleId: number; saving: SavingVehicle; onSave(): void}

export function SaveAndDelete({vehicleId, saving: {sending, send}, onSave}: Props) {
  const t = useT()
  const leave = useLeaveScreen()
  const {mutateAsync: erase} = useDeleteVehicle()

  const remove = () =>
    send('delete', 'vehicles.cannot_delete', async () => {
      await erase(vehicleId)
      // Its own page, where an adapter can be forgotten, is gone too.
      removePairingForVehicle(vehicleId).catch(() => {})
      stopRecordingOf(vehicleId).catch(() => {})
      leave()
    })

  return (
    <UpdateAndDelete
      label={t('common.save')}
      sending={sending}
      onUpdate={onSave}
      deletion={{
        title: 'vehicles.delete_confirm_title',
        message: 'vehicles.delete_confirm_message',
        onConfirm: remove,
      }}
    />
  )
}
