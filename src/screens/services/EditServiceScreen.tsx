import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useState} from 'react'
import {type ServiceRecord, useDeleteService, useService, useUpdateService} from '@/api/services'
import {useVehicles} from '@/api/vehicles'
import {maybeShowInterstitialAfterSave} from '@/components/ads/adMob'
import {UpdateAndDelete} from '@/components/form/UpdateAndDelete'
import {useSending} from '@/components/form/useSending'
import {FormPage} from '@/components/page/Page'
import {LoadingView} from '@/components/states/LoadingView'
import type {RootRoutes} from '@/navigation/routes'
import {useLeaveScreen, useLeaveWhen} from '@/navigation/useLeaveScreen'
import {RegionScope} from '@/stores/region'
import {ServiceFields} from './form/ServiceFields'
import {draftOfService} from './form/serviceDraft'
import {type ServiceForm, useServiceForm} from './form/useServiceForm'

type Props = NativeStackScreenProps<RootRoutes, 'EditService'>

export default function EditServiceScreen({route}: Props) {
  const {record, isMissing} = useService(route.params.serviceId)
  useLeaveWhen(isMissing)
  return record ? <EditForm key={record.id} loaded={record} /> : <LoadingView />
}

function EditForm({loaded}: {loaded: ServiceRecord}) {
  // Later answers don't touch the form: what the user typed stays.
  const [service] = useState(loaded)
  const [vehicleId, choose] = useState(service.vehicle_id)
  const {data: vehicles = []} = useVehicles()
  const vehicle = vehicles.find(({id}) => id === vehicleId)
  const form = useServiceForm(() => draftOfService(service), {vehicles, vehicle, choose})
  const {update, remove, sending, errors} = useChanges(service.id, form)
  return (
    <RegionScope value={form.region}>
      <FormPage
        errors={errors}
        footer={
          <UpdateAndDelete
            sending={sending}
            onUpdate={update}
            deletion={{
              title: 'services.delete_confirm_title',
              message: 'services.delete_confirm_message',
              onConfirm: remove,
            }}
          />
        }
      >
        <ServiceFields form={form} stored={{receipt: service.dinh_kem_url}} />
      </FormPage>
    </RegionScope>
  )
}

/** Changes or deletes the service, which closes the form. */
function useChanges(id: number, {draft, completed}: ServiceForm) {
  const leave = useLeaveScreen()
  const {mutateAsync: put} = useUpdateService()
  const {mutateAsync: erase} = useDeleteService()
  const {sending, send, errors} = useSending<'update' | 'delete'>()

  function update() {
    const data = completed()
    if (!data) return
    send('update', 'common.save_failed', async () => {
      await put({id, data, photo: draft.photo, removePhoto: draft.isPhotoRemoved})
      leave()
    })
  }

  const remove = () =>
    send('delete', 'services.delete_failed', async () => {
      await erase(id)
      maybeShowInterstitialAfterSave()
      leave()
    })
  return {update, remove, sending, errors}
}
