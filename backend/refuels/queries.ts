import {CONSUMPTION_DECIMALS, round, roundOrNull} from '../figures'
import type {Language} from '../http/language'
import type {OdometerLine} from '../odometer/line'
import {judgedReadings, lineOf, warningsIn} from '../odometer/log'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import {catalogueEntry} from '../vehicleSpecs/catalogue'
import {ownRow, type VehicleRow} from '../vehicles/queries'
import {isMotorbike, kindOf} from '../vehicles/vehicle'
import {doubts, LEAST_LITRES, type Tank} from './doubt'
import {type Fill, placeFills} from './fills'
import {placeKnown} from './recordedWays'

type RefuelRow = Omit<Fill, 'is_full_tank'> & {
  vehicle_id: number
  fuel_type_id: number | null
  fuel_type: string | null
  /** The filling station. */
  cay_xang: string | null
  /** A note. */
  ghi_chu: string | null
  is_full_tank: number
  entered_at: string
}
export type Refuel = ReturnType<typeof refuelsOf>[number]

const select = `
  select refuels.*, iif(is_guess, null, readings.odometer) as odometer, is_filled_in,
    iif(is_guess, readings.odometer, null) as likely
  from refuels left join readings on refuel_id = refuels.id`

/** All refuels of a vehicle, oldest first, each with its distance and consumption. */
export const refuelsOf = derived((store, vehicle) => {
  const rows = store.all<RefuelRow>(`${select} where refuels.vehicle_id = ?`, vehicle)
  const {counted} = judgedReadings(store, vehicle)
  const line = lineOf(store, vehicle)
  const believed = new Set(counted.map(({refuel_id}) => refuel_id))
  // Until the odometer is known to have moved, what a form filled in tells nothing.
  const told = [...counted, ...rows.filter(({is_filled_in}) => is_filled_in)]
  const firstDays = new Map(
    told
      .sort((one, other) => (one.ngay < other.ngay ? 1 : -1))
      .map(one => [one.odometer, one.ngay]),
  )
  const isNew = ({ngay, odometer}: RefuelRow) =>
    ngay >= (line.since ?? '') && firstDays.get(odometer) === ngay
  const owned = store.one<VehicleRow>('select * from vehicles where id = ?', vehicle)
  const fills = rows.map(row => ({
    ...row,
    is_full_tank: Boolean(row.is_full_tank),
    isMisread: row.odometer !== null && !(row.is_filled_in ? isNew(row) : believed.has(row.id)),
  }))
  const tank = owned && tankOf(owned)
  return placeKnown(fills, counted.at(-1), one => placeFills(one, line, tank), {
    isMotorbike: Boolean(tank?.isMotorbike),
    official: owned?.consumption_official ?? null,
  })
})

const tankOf = (vehicle: VehicleRow): Tank => ({
  litres: vehicle.tank_capacity_l || catalogueEntry(vehicle.vehicle_spec_id)?.spec.tank || null,
  isMotorbike: isMotorbike(kindOf(vehicle)),
})

export const ownRefuel = (store: Store, account: number, id: number) =>
  ownRow<Omit<RefuelRow, 'odometer'>>(store, 'refuels', account, id)

/** Tells what to check in a refuel. */
export function refuelWarnings(store: Store, vehicle: number, language: Language) {
  const warningOf = warningsIn(store, vehicle, language)
  return ({id, slip, so_lit}: Refuel) => {
    const doubt = doubts[so_lit < LEAST_LITRES ? 'tooLittle' : (slip ?? '')]
    return warningOf({refuel_id: id}) ?? (doubt && {warning: doubt[language]})
  }
}

/**
 * The same in a list, where an odometer that a form filled in days after the last reading would seem to stand
 * still between others that are estimated.
 */
export function listedRefuel(refuel: Refuel, {until}: OdometerLine) {
  const shown = refuelRecord(refuel)
  const isOld = refuel.is_filled_in && refuel.isMisread && refuel.ngay > (until ?? '')
  return isOld ? {...shown, odometer: null, est_odo: roundOrNull(refuel.at)} : shown
}

/** The refuel as the app reads it. */
export function refuelRecord(refuel: Refuel) {
  const {
    at,
    way,
    leg,
    stretch,
    slip,
    isEstimated,
    isMisread,
    is_filled_in,
    likely,
    entered_at,
    ...row
  } = refuel
  return {
    ...row,
    l100km: stretch && round(stretch.l100km, CONSUMPTION_DECIMALS),
    // A consumption far from all others is shown, but believed by no chart or average.
    l100km_estimated: stretch?.isOdd ?? false,
    // The app divides the money by it, so all that was burnt on the way must be in this refuel.
    km_since_last: stretch?.fills === 1 ? round(stretch.km) : null,
    est_odo: row.odometer === null ? roundOrNull(at) : null,
  }
}
