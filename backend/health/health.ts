import type {Language} from '../http/language'
import type {OdometerLine} from '../odometer/line'
import {lineOf} from '../odometer/log'
import {consumptionOf} from '../refuels/fills'
import {refuelsOf} from '../refuels/queries'
import type {Status} from '../reminders/evaluate'
import {remindersOf} from '../reminders/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {
  bandNames,
  type Condition,
  healthScore,
  missingNames,
  pillarNames,
  type Score,
} from './score'

/** Recent stretches that are compared with what the vehicle should use. */
const RECENT = 3

/** Gathers what the records say of a vehicle's condition. */
export function conditionOf(store: Store, vehicle: VehicleRow, now: Date): Condition {
  const line = lineOf(store, vehicle.id)
  const isElectric = vehicle.fuel_type === 'Điện'
  const reminders = remindersOf(store, vehicle, now, line).filter(({row}) => !row.cho_xac_nhan)
  const states = (isPaper: boolean) =>
    reminders
      .filter(({row}) => (row.loai !== 'bao_duong' && row.loai !== 'khac') === isPaper)
      .flatMap(({evaluation: {status}}): Status[] => (status ? [status] : []))
  return {
    maintenance: states(false),
    papers: states(true),
    car: carCondition(store, vehicle.id),
    excess: isElectric ? null : fuelExcess(store, vehicle, line),
    isElectric,
  }
}

function carCondition(store: Store, vehicle: number): Condition['car'] {
  const last = store.one<{findings: number | null}>(
    `select json_array_length(summary, '$.findings') as findings from obd_sessions
     where vehicle_id = ? order by connected_at desc limit 1`,
    vehicle,
  )
  const codes = store.all(
    'select id from trouble_codes where vehicle_id = ? and resolved_at is null',
    vehicle,
  )
  if (!last && !codes.length) return null
  return {codes: codes.map(() => 'warn'), findings: last?.findings ?? 0}
}

function fuelExcess(store: Store, vehicle: VehicleRow, line: OdometerLine) {
  const refuels = refuelsOf(store, vehicle.id, line)
  const measured = refuels.filter(({stretch}) => stretch && !stretch.isOdd)
  const recent = consumptionOf(measured.slice(-RECENT)).average
  const usual = vehicle.consumption_official || consumptionOf(refuels).average
  return measured.length < 2 || !recent || !usual ? null : recent / usual - 1
}

/** The score in words, as the vehicle check shows it. */
export function scoreRecord(score: Score, language: Language) {
  const {total, pillars, band, critical, confidence, missing} = score
  const named = (key: keyof typeof pillars) => ({
    label: pillarNames[key][language],
    ...pillars[key],
  })
  return {
    total,
    pillars: {a: named('a'), b: named('b'), c: named('c'), d: named('d')},
    band: {key: band, label: bandNames[band][language]},
    critical,
    confidence,
    missing_data: missing.map(key => ({key, label: missingNames[key][language]})),
  }
}

/** How many things want looking after. */
export const countWarnings = ({maintenance, papers, car, excess}: Condition) =>
  [...maintenance, ...papers].filter(status => status !== 'ok').length +
  (car?.codes.length ?? 0) +
  ((excess ?? 0) >= 0.15 ? 1 : 0)

export const scoreOf = (store: Store, vehicle: VehicleRow, now: Date) =>
  healthScore(conditionOf(store, vehicle, now))
