import {useHasLaterReading} from '@/api/odometer'
import type {ServiceFields, ServiceRecord} from '@/api/services'
import {vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {showFailure} from '@/components/dialogs/dialogs'
import {useDraft} from '@/components/form/useDraft'
import {useVehicleRegionScope} from '@/stores/region'
import {chooseVehicle, type ServiceDraft, savedFields, shownFigures} from './serviceDraft'

type Choice = {
  vehicles: readonly Vehicle[]
  /** Of one that was sold since, only the id is known. */
  vehicle: Pick<Vehicle, 'id' | 'odo_hien_tai' | 'current_odometer'> | undefined
  choose(id: number): void
}
type Options = {proposesOdometer?: boolean; stored?: ServiceRecord}

/** What the fields of both forms show and change. */
export function useServiceForm(
  first: () => ServiceDraft,
  {vehicles, vehicle, choose}: Choice,
  {proposesOdometer = false, stored}: Options = {},
) {
  const region = useVehicleRegionScope(vehicle?.id)
  const [draft, change] = useDraft(first)
  const asked = proposesOdometer ? vehicle : undefined
  const isOld = useHasLaterReading(asked?.id, draft.day)
  const figures = shownFigures(draft, region, isOld ? null : vehicleOdometer(asked))
  return {
    draft,
    change,
    region,
    vehicles,
    vehicle,
    figures,
    chooseVehicle(id: number) {
      choose(id)
      change(newest =>
        chooseVehicle(newest, id === stored?.vehicle_id ? stored.odometer : undefined),
      )
    },
    /** The record to save. If something is missing, the user is told, and there is none. */
    completed(): ServiceFields | undefined {
      if (!vehicle) showFailure('common.select_vehicle_required')
      else if (!draft.item.trim()) showFailure('services.error_missing_item')
      else return savedFields(draft, figures, vehicle.id, region)
    },
  }
}

export type ServiceForm = ReturnType<typeof useServiceForm>
