import {useRecentGarages, useServiceCatalog} from '@/api/services'
import {isElectric} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'
import {DatePickerField} from '@/components/form/DatePickerField'
import {Labelled} from '@/components/form/Labelled'
import {ReceiptPicker} from '@/components/form/ReceiptPicker'
import {SuggestedField} from '@/components/form/SuggestedField'
import {TextField} from '@/components/form/TextField'
import {VehicleField} from '@/components/form/VehicleField'
import {useUnitT} from '@/stores/region'
import {CostField} from './CostField'
import {OdometerField} from './OdometerField'
import {TypeField} from './TypeField'
import type {ServiceForm} from './useServiceForm'

type Props = {
  form: ServiceForm
  /** A stored service, with the address of its receipt. */
  stored?: {receipt: string | null | undefined}
}

/** Everything that a service says, for the form of a new one and for that of a stored one. */
export function ServiceFields({form, stored}: Props) {
  const t = useUnitT()
  const {draft, change, vehicle} = form
  const catalog = useServiceCatalog(vehicle?.id, draft.type)
  const garages = useRecentGarages()
  const isCharged = isElectric(useListedVehicle(vehicle?.id))
  return (
    <>
      <VehicleField
        evenOne
        vehicles={form.vehicles}
        selectedId={vehicle?.id}
        onSelect={form.chooseVehicle}
      />
      <TypeField all={!!stored} value={draft.type} onChange={type => change({type})} />
      <SuggestedField
        required
        name="hang_muc"
        label={t('services.item_label')}
        placeholder={t(isCharged ? 'services.item_placeholder_dien' : 'services.item_placeholder')}
        value={draft.item}
        onChange={item => change({item})}
        suggestions={named(catalog.data)}
        isLoading={catalog.isLoading}
      />
      <CostField form={form} placeholder={stored ? t('services.cost_label') : '0'} />
      <OdometerField
        form={form}
        placeholder={t(stored ? 'refuels.odo_label' : 'refuels.odo_placeholder')}
      />
      <DatePickerField
        name="ngay"
        label={t('common.date')}
        value={draft.day}
        onChange={day => change({day})}
      />
      <SuggestedField
        name="noi_lam"
        label={t('services.location_label')}
        placeholder={t('services.location_placeholder')}
        value={draft.place}
        onChange={place => change({place})}
        suggestions={named(garages.data)}
        isLoading={garages.isLoading}
      />
      <Labelled name="dinh_kem" label={t('services.receipt_label')}>
        <ReceiptPicker
          photo={draft.photo}
          existingUrl={stored?.receipt}
          removed={draft.isPhotoRemoved}
          onPicked={photo => change({photo})}
          onRemoved={isPhotoRemoved => change({isPhotoRemoved})}
        />
      </Labelled>
      <TextField
        multiline
        name="ghi_chu"
        label={t('common.note')}
        placeholder={t('refuels.note_placeholder')}
        value={draft.note}
        onChangeText={note => change({note})}
      />
    </>
  )
}

const named = (names: readonly string[] = []) => names.map(id => ({id, label: id}))
