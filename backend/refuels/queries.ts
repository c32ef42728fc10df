import {round, roundOrNull} from '../figures'
import {lineOf} from '../odometer/log'
import type {Store} from '../store/store'
import {ownRow} from '../vehicles/queries'
import {type Fill, placeFills} from './fills'

type RefuelRow = Omit<Fill, 'is_full_tank'> & {
  vehicle_id: number
  fuel_type_id: number | null
  fuel_type: string | null
  cay_xang: string | null
  ghi_chu: string | null
  is_full_tank: number
  entered_at: string
}
type Refuel = ReturnType<typeof refuelsOf>[number]

const select = `
  select refuels.*, readings.odometer from refuels left join readings on refuel_id = refuels.id`

/** All refuels of a vehicle, oldest first, each with its distance and consumption. */
export function refuelsOf(store: Store, vehicle: number, line = lineOf(store, vehicle)) {
  const rows = store.all<RefuelRow>(`${select} where refuels.vehicle_id = ?`, vehicle)
  return placeFills(
    rows.map(row => ({...row, is_full_tank: Boolean(row.is_full_tank)})),
    line,
  )
}

export const ownRefuel = (store: Store, account: number, id: number) =>
  ownRow<Omit<RefuelRow, 'odometer'>>(store, 'refuels', account, id)

/** The refuel as the app reads it. */
export function refuelRecord({at, stretch, km_since_last, entered_at, ...refuel}: Refuel) {
  // After a refuel that was never logged, the figure would mislead.
  const measured = stretch?.isMissingFill ? null : stretch
  return {
    ...refuel,
    l100km: measured && round(measured.l100km, 2),
    l100km_estimated: measured?.isEstimated ?? false,
    km_since_last: roundOrNull(km_since_last),
    est_odo: refuel.odometer === null ? roundOrNull(at) : null,
  }
}
