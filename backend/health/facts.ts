import {type DriveRecord, hasToldCodes, recordedOn} from '@/data/carVerdict'
import {DAY_MS} from '@/data/durations'
import {addDays, dayIn} from '../days'
import {median, sum} from '../figures'
import type {Text} from '../http/language'
import {recordIn} from '../http/uploads'
import {type Category, itemName, type Kind} from '../maintenance/items'
import {marketOf} from '../markets/markets'
import {severityOf} from '../obd/codeSeverity'
import {lineOf} from '../odometer/log'
import type {Paid} from '../refuels/costPerKm'
import {refuelsOf} from '../refuels/queries'
import {type Thirst, thirstOf} from '../refuels/thirst'
import {within} from '../refuels/within'
import {type Status, statuses} from '../reminders/evaluate'
import {remindersOf} from '../reminders/queries'
import {servicesOf} from '../services/queries'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {isElectric, kindOf, timezoneOf} from '../vehicles/vehicle'
import {type CarState, carStateOf, recordOf} from './carState'
import {isBefore, type Measured, measuredOn, type Repair} from './measured'
import {isRepair, repairedBy} from './repairs'
import type {Condition} from './score'

type Watched = {name: Text; category: Category; status: Status}
/** What reminders would watch if their owner confirmed them. */
type Unconfirmed = {isPaper: boolean; category: Category}

/** What the records say of a vehicle's condition. A part on which they say nothing is null. */
export type Facts = {
  kind: Kind
  maintenance: Watched[]
  papers: Watched[]
  unconfirmed: Unconfirmed[]
  /** Null where no car has ever told anything. */
  car: CarState | null
  measured: Measured | null
  consumption: Thirst | null
  /** Spent in the last 30 days, and the median of the six spans of 30 days before, if that is anything. */
  spending: {lately: number; usually: number} | null
}

export function factsOf(store: Store, vehicle: VehicleRow, now: Date): Facts {
  const line = lineOf(store, vehicle.id)
  const kind = kindOf(vehicle)
  const reminders = remindersOf(store, vehicle, now, line).flatMap(
    ({row, category, evaluation: {status}}) => {
      if (!status) return []
      const {hang_muc: typed, loai, cho_xac_nhan} = row
      const isPaper = loai !== 'bao_duong' && loai !== 'khac'
      return [{cho_xac_nhan, isPaper, name: itemName(typed), category, status}]
    },
  )
  const watched = reminders.filter(({cho_xac_nhan}) => !cho_xac_nhan)
  return {
    kind,
    maintenance: watched.filter(({isPaper}) => !isPaper),
    papers: watched.filter(({isPaper}) => isPaper),
    unconfirmed: reminders.filter(({cho_xac_nhan}) => cho_xac_nhan),
    car: carOf(store, vehicle, drivesOf(store, vehicle, {most: REMEMBERED})),
    measured: measuredOn(
      drivesOf(store, vehicle, {since: new Date(now.getTime() - MEASURED_MS)}),
      repairsOf(store, vehicle.id),
    ),
    consumption: isElectric(kind) ? null : thirstOf(refuelsOf(store, vehicle.id), vehicle),
    spending: spending(store, vehicle, now),
  }
}

/** The due state of the most pressing one. */
export const worstOf = (watched: readonly Watched[]) =>
  statuses.findLast(status => watched.some(one => one.status === status))

export const isUrgent = (measured: Measured | null): boolean =>
  !!measured?.faults.some(({urgency}) => urgency === 'urgent')

/** Whether something is due or broken, so that its owner has to do something about it now. */
export const needsOwner = ({maintenance, papers, car, measured}: Facts): boolean =>
  car?.status === 'critical' ||
  isUrgent(measured) ||
  [...maintenance, ...papers].some(({status}) => status === 'toi_han' || status === 'qua_han')

/** The facts that the health score is made of. */
export const scored = (facts: Facts): Condition => ({
  maintenance: facts.maintenance.map(({status}) => status),
  papers: facts.papers.map(({status}) => status),
  car: facts.car && {
    status: isUrgent(facts.measured) ? 'critical' : facts.car.status,
    isUnread: facts.car.isUnread,
    isUntested: facts.car.isUntested,
    codes: facts.car.codes.map(code => severityOf(code, facts.car?.make)),
    findings: facts.measured?.faults.length ?? 0,
  },
  excess: facts.consumption?.excess ?? null,
})

function carOf(store: Store, vehicle: VehicleRow, drives: readonly Drive[]): CarState | null {
  const events = store.all<CodeEvent>(
    `select code, detected_at, coalesce(seen_at, detected_at) as seen_at, resolved_at from trouble_codes
     where vehicle_id = ? order by detected_at desc`,
    vehicle.id,
  )
  const open = events.filter(({resolved_at}) => !resolved_at)
  if (!open.length && !drives.length) return null
  const timezone = timezoneOf(vehicle)
  const repair = lastRepairOf(store, vehicle.id)
  const isRepairedSince = (told: Told) => !!repair && isBefore(told, repair)
  const isRepairedAfter = (at: string) =>
    isRepairedSince({day: dayIn(timezone, at), endedAt: Date.parse(at)})
  /**
   * Whether the car had a code between two moments that it has had since before the repair. One that came, or came
   * back, after it is another fault.
   */
  const isLeftBehind = (wanted: string, from: string, until = Number.POSITIVE_INFINITY) => {
    const last = events.find(
      ({code, detected_at}) => code === wanted && Date.parse(detected_at) <= until,
    )
    if (!last || (last.resolved_at && last.resolved_at < from)) return false
    return isRepairedAfter(last.detected_at)
  }
  const records = drives.map(drive => {
    const record = recordOf(drive.summary)
    const unread_since_repair = isRepairedSince(drive)
    // Whoever has sold it can neither repair nor drive it.
    const isOver = !!vehicle.is_sold || unread_since_repair
    const repaired = recordedOn(record)
      .map(({code}) => code)
      .filter(code => isOver || isLeftBehind(code, drive.connected_at, drive.endedAt))
    return {...record, repaired, unread_since_repair}
  })
  const codes = open.map(({code, seen_at}) => {
    // A drive may have gone on with it after the repair was logged.
    const last = records.find(record => hasAtEnd(record, code))
    return {code, isRepaired: isRepairedAfter(seen_at) && last?.unread_since_repair !== false}
  })
  // A code may also have been cleared on a drive that is still going on.
  const lastEnd = drives[0] ? new Date(drives[0].endedAt).toISOString() : ''
  const asked = drives[records.findIndex(hasToldCodes)]
  const toldAt = [asked?.connected_at ?? '', open[0]?.detected_at ?? ''].sort().at(-1)
  return {
    ...carStateOf(codes, records, vehicle.make),
    leftBehind: [...new Set(events.map(({code}) => code))].filter(code =>
      isLeftBehind(code, lastEnd),
    ),
    toldOn: toldAt ? dayIn(timezone, toldAt) : undefined,
  }
}

const hasAtEnd = ({dtc_snapshot}: DriveRecord, wanted: string): boolean =>
  !!dtc_snapshot?.confirmed?.some(({code, gone}) => code === wanted && !gone)

/** From when the car told a code until it no longer did. */
type CodeEvent = {code: string; detected_at: string; seen_at: string; resolved_at: string | null}
type Summary = Record<string, unknown>
type Told = {endedAt: number; day: string}
type Drive = Told & {connected_at: string; summary: Summary}

/** A code that forbade driving on may count over many errands. */
const REMEMBERED = 50
/** What was measured longer ago says nothing of how the vehicle is now. */
const MEASURED_MS = 30 * DAY_MS

/** The newest first. */
const drivesOf = (
  store: Store,
  vehicle: VehicleRow,
  {since = new Date(0), most = -1}: {since?: Date; most?: number},
): Drive[] =>
  store
    .all<{connected_at: string; duration_seconds: number; summary: string}>(
      `select connected_at, duration_seconds, summary from obd_sessions
       where vehicle_id = ? and summary is not null and connected_at >= ?
       order by connected_at desc limit ?`,
      vehicle.id,
      since.toISOString(),
      most,
    )
    .map(({connected_at, duration_seconds, summary}) => ({
      connected_at,
      endedAt: Date.parse(connected_at) + duration_seconds * 1000,
      day: dayIn(timezoneOf(vehicle), connected_at),
      summary: recordIn(JSON.parse(summary)) ?? {},
    }))

const repairsOf = derived((store, vehicle): Repair[] =>
  servicesOf(store, vehicle).flatMap(({hang_muc, loai, ngay, entered_at, ghi_chu}) =>
    repairedBy(hang_muc, loai === 'sua_chua', ghi_chu ?? '').map(part => ({
      part,
      day: ngay,
      enteredAt: Date.parse(entered_at),
    })),
  ),
)

/** Of whatever part. */
const lastRepairOf = derived((store, vehicle) => {
  const last = servicesOf(store, vehicle).find(isRepair)
  return last && {day: last.ngay, enteredAt: Date.parse(last.entered_at)}
})

const MONTH = 30
const MONTHS_BEFORE = 6

const paidFor = derived((store, vehicle): Paid[] => [
  ...store.all<Paid>('select ngay, tong_tien as cost from refuels where vehicle_id = ?', vehicle),
  ...servicesOf(store, vehicle).map(({ngay, chi_phi}) => ({ngay, cost: chi_phi ?? 0})),
])

function spending(store: Store, vehicle: VehicleRow, now: Date) {
  const today = dayIn(marketOf(vehicle.country_code).timezone, now)
  const paid = paidFor(store, vehicle.id)
  const spans = Array.from({length: 1 + MONTHS_BEFORE}, (_, index) => {
    const to = addDays(today, -MONTH * index)
    return {from: addDays(to, 1 - MONTH), to}
  })
  const first = spans.at(-1)?.from ?? today
  // A log that is younger than all spans can't tell what is usual.
  if (!paid.some(({ngay}) => ngay <= first)) return null
  const [lately = 0, ...before] = spans.map(span => sum(within(paid, span).map(({cost}) => cost)))
  const usually = median(before)
  return usually ? {lately, usually} : null
}
