import {useHasLaterReading} from '@/api/odometer'
import type {ServiceFields, ServiceRecord} from '@/api/services'
import {vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {showFailure} from '@/components/dialogs/dialogs'
import {amountMeant} from '@/components/form/amountMeant'
import {odometerInRegion, typed} from '@/components/form/field'
import {useBringBack} from '@/components/form/KeptForm'
import {useDraft} from '@/components/form/useDraft'
import {useDraftInRegion} from '@/components/form/useDraftInRegion'
import {useFollowToday} from '@/components/form/useFollowToday'
import type {Refuse} from '@/components/form/useSending'
import {regionOfVehicle} from '@/region'
import {useAccountRegion, useVehicleRegionScope} from '@/stores/region'
import {chooseVehicle, type ServiceDraft, savedFields, shownFigures} from './serviceDraft'

type Choice = {
  vehicles: readonly Vehicle[]
  /** Where the vehicle was sold since, only its id is known. */
  vehicle: Pick<Vehicle, 'id' | 'odo_hien_tai' | 'current_odometer'> | undefined
  choose(id: number): void
}
type Options = {stored?: ServiceRecord}

/** What the fields of both forms show and change. */
export function useServiceForm(
  first: () => ServiceDraft,
  {vehicles, vehicle, choose}: Choice,
  {stored}: Options = {},
) {
  const region = useVehicleRegionScope(vehicle?.id)
  const ofAccount = useAccountRegion()
  const [draft, change, fill, isTouched] = useDraft(first)
  useBringBack(vehicle?.id, isTouched)
  useDraftInRegion(region, fill, odometerInRegion)
  useFollowToday(!stored && !isTouched, fill)
  const isOld = useHasLaterReading(stored ? undefined : vehicle?.id, draft.day)
  const figures = shownFigures(draft, region)
  return {
    draft,
    change,
    region,
    vehicles,
    vehicle,
    figures,
    /** The vehicle's latest reading, in kilometres. Only a hint: nobody has read it at this service. */
    latestReading: stored || isOld ? null : vehicleOdometer(vehicle),
    chooseVehicle(id: number) {
      const next = vehicles.find(vehicle => vehicle.id === id)
      const reading = id === stored?.vehicle_id ? stored.odometer : undefined
      const forNext = (held: ServiceDraft) =>
        chooseVehicle(held, region, regionOfVehicle(next, ofAccount), reading)
      choose(id)
      // By itself it is nothing to lose in a new form, and what was left for that vehicle may come back.
      if (stored || isTouched) change(forNext)
      else fill(forNext(draft))
    },
    /** The record to save. If something is missing or to be corrected, the user is told, and there is none. */
    async completed(refuse: Refuse): Promise<ServiceFields | undefined> {
      if (!vehicle) return void showFailure('common.select_vehicle_required')
      if (!draft.item.trim()) return void refuse('hang_muc', 'services.error_missing_item')
      const fields = savedFields(draft, figures, vehicle.id, region)
      const cost = fields.chi_phi
      // What is stored was settled when it was typed.
      const isSettled = !cost || cost === draft.cost.stored
      const chi_phi = isSettled ? cost : await amountMeant(cost, region)
      if (chi_phi === undefined) return
      if (chi_phi !== fields.chi_phi) change({cost: typed(draft.cost, String(chi_phi))})
      return {...fields, chi_phi}
    },
  }
}

export type ServiceForm = ReturnType<typeof useServiceForm>
