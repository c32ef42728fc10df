import {DAY_MS} from '@/data/durations'
import {dayIn} from '../days'
import type {Language} from '../http/language'
import {MOST_ODOMETER} from '../http/schema'
import {amountIn, kilometresIn, secondsIn} from '../http/uploads'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import {partAfter} from '../trips/partAfter'
import {routeOf} from '../trips/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {automaticReadings, type Drive, type Entered, isOfToday} from './drives'
import {beyond, judgeEntries, partEntries, withFilledIn} from './filledIn'
import {judge} from './judge'
import {firstWhere, odometerLine, type Reading} from './line'

/**
 * The refuel or service that a reading was entered with, or the reminder that was done; it can be changed
 * there as well as in the log.
 */
type Origin = {refuel_id: number} | {service_id: number} | {reminder_id: number}
const origins = {
  refuel_id: {source: 'refuel', table: 'refuels'},
  service_id: {source: 'service', table: 'services'},
  reminder_id: {source: 'done', table: undefined},
}
type Vehicle = {id: number; country_code: string}

type Entry = Entered & {
  id: number
  refuel_id: number | null
  service_id: number | null
  is_typed: number
  is_refuel: number
  is_filled_in: number
  shown_before: number | null
  corrected_at: string | null
  taken_from: number | null
  isUnfounded: boolean
  isOfItsDay: boolean
  recorded: number
  entered_on: string
}

const isAutomatic = "source in ('GPS', 'OBD2')"

/** What people entered, in that order. */
function entriesOf(store: Store, vehicle: number) {
  const entries = store.all<Omit<Entry, 'isUnfounded' | 'isOfItsDay' | 'recorded' | 'entered_on'>>(
    `select id, ngay, odometer, entered_at, shown_before, corrected_at, taken_from, refuel_id, service_id,
       source in ('first', 'typed') as is_typed, source = 'refuel' as is_refuel,
       odometer is shown_before as is_filled_in
     from readings where vehicle_id = ? and not (${isAutomatic}) order by entered_at, id`,
    vehicle,
  )
  const owned = store.one<Vehicle>('select id, country_code from vehicles where id = ?', vehicle)
  if (!owned) return []
  const timezone = timezoneOf(owned)
  const recorded = recordedBy(store, vehicle)
  const byId = new Map(entries.map(entry => [entry.id, entry]))
  const isChangedSince = (id: number, time: string) => {
    const entry = byId.get(id)
    return !entry || (entry.corrected_at ?? '') >= time
  }
  return entries.map((entry): Entry => {
    const {ngay, entered_at, is_typed, is_refuel, taken_from} = entry
    const isToday = isOfToday(ngay, entered_at, timezone)
    return {
      ...entry,
      isUnfounded: taken_from !== null && isChangedSince(taken_from, entered_at),
      isOfItsDay: !is_typed && !(is_refuel && isToday),
      recorded: recorded(entry),
      entered_on: isToday ? ngay : dayIn(timezone, entered_at),
    }
  })
}

/** The trips that phones recorded, each with all km until its end. */
const recordedTrips = derived(
  (store, vehicle) =>
    store
      .all<{ended_at: string; km: number; country_code: string}>(
        `select ended_at, sum(distance_km) over (order by ended_at) as km, country_code
         from gps_trips join vehicles on vehicles.id = vehicle_id where vehicle_id = ? order by ended_at`,
        vehicle,
      )
      .map(({country_code, ...trip}) => ({
        ...trip,
        day: dayIn(timezoneOf({country_code}), trip.ended_at),
      })),
  'drives',
)

/** Km that phones had recorded when something was entered, or by the end of its day if that was before. */
function recordedBy(store: Store, vehicle: number) {
  const trips = recordedTrips(store, vehicle)
  return ({ngay, entered_at}: Entered) => {
    const next = firstWhere(trips, ({ended_at, day}) => ended_at > entered_at || day > ngay)
    return trips[next - 1]?.km ?? 0
  }
}

const judged = derived((store, vehicle) => judgeEntries(entriesOf(store, vehicle)), 'odometer')

/** Through all that people read and that counts, and through what was driven since each time. */
export const lineOf = derived((store, vehicle) => {
  const {counted, replaced, held} = judged(store, vehicle)
  const automatic = store.all<Reading & {is_automatic: number}>(
    `select ngay, odometer, 1 as is_automatic from readings where vehicle_id = ? and ${isAutomatic}`,
    vehicle,
  )
  const resting = store.one('select id from vehicles where id = ? and dang_nghi', vehicle)
  const options = {isResting: Boolean(resting), replaced}
  // A day's automatic reading is its last: it goes on from what was entered.
  const known = [...counted, ...automatic]
  return odometerLine([...known, ...beyond(odometerLine(known, options), held)], options)
}, 'odometer')

/** What people entered, which of it counts, and what to check. */
export const judgedReadings = derived(
  (store, vehicle) => withFilledIn(judged(store, vehicle), lineOf(store, vehicle)),
  'odometer',
)

/** The odometers that forms had filled in, as the log tells them now, by the id of their refuel, service or reading. */
export const filledInBy = (
  store: Store,
  vehicle: number,
  column: 'id' | 'refuel_id' | 'service_id',
): ReadonlyMap<number | null, number> =>
  new Map(judgedReadings(store, vehicle).moved.map(entry => [entry[column], entry.odometer]))

/** Tells what to check in a reading that was entered by itself, with a refuel or with a service. */
export function warningsIn(store: Store, vehicle: number, language: Language) {
  const doubts = [...judgedReadings(store, vehicle).doubts]
  return (reading: {id: number} | Origin) => {
    const [column, id] = Object.entries(reading)[0] as [keyof Entry, number]
    const doubt = doubts.find(([entry]) => entry[column] === id)?.[1]
    return doubt && {warning: doubt[language]}
  }
}

export const warningAbout = (
  store: Store,
  vehicle: number,
  reading: {id: number} | Origin,
  language: Language,
) => warningsIn(store, vehicle, language)(reading)

/** Whether a reading that counts shows so much, also on an odometer that was replaced since. */
export const hasShown = (store: Store, vehicle: number, odometer: number) =>
  judgedReadings(store, vehicle).counted.some(reading => reading.odometer >= odometer)

/** Why a figure that nobody logged may be mistyped. */
export function doubtAbout(store: Store, vehicle: number, reading: Reading) {
  return judge<Reading>([...partEntries(entriesOf(store, vehicle)).read, reading]).doubts.get(
    reading,
  )
}

/**
 * Sets or moves the reading that was entered with something else; without an odometer, it goes. It keeps
 * the time of a refuel's or service's entry, so that a correction changes nothing else.
 */
export function keepReadingOf(
  store: Store,
  vehicle: Vehicle,
  origin: Origin,
  reading: Pick<Reading, 'ngay'> & {
    odometer: number | null | undefined
    /** Whether its form says that it had filled the odometer in. Older apps don't tell. */
    isFilledIn?: boolean | null
  },
  now: Date,
) {
  const [column, id] = Object.entries(origin)[0] as [keyof typeof origins, number]
  const {source, table} = origins[column]
  const {ngay, isFilledIn} = reading
  const known = store.one<Known>(
    `select id, vehicle_id, odometer from readings where ${column} = ?`,
    id,
  )
  const hasNone = isFilledIn && lineOf(store, vehicle.id).current === null
  if (hasNone || reading.odometer === null || reading.odometer === undefined) {
    // Then the log stays as it is.
    if (!known) return
    store.run('delete from readings where id = ?', known.id)
  } else {
    const odometer = Math.round(reading.odometer)
    const values = {vehicle_id: vehicle.id, ngay}
    if (known) {
      const correction = correctionOf(store, known, odometer, now, isFilledIn)
      store.update('readings', known.id, {...values, ...correction})
    } else {
      const cause = table
        ? store.one<Entered>(`select entered_at from ${table} where id = ?`, id)
        : undefined
      const entered_at = cause?.entered_at ?? now.toISOString()
      store.insert('readings', {
        ...values,
        source,
        [column]: id,
        entered_at,
        ...sourceOf(store, vehicle, {ngay, entered_at, odometer}, isFilledIn),
      })
    }
  }
  refreshAutomatic(store, vehicle, now)
}

/** The odometer to keep, what the log had shown, unless somebody read it, and the reading that this went on from. */
function sourceOf(
  store: Store,
  vehicle: Vehicle,
  {ngay, entered_at, odometer: sent}: Entered,
  isFilledIn: boolean | null | undefined,
) {
  const line = lineOf(store, vehicle.id)
  // The form may have been opened before another phone corrected the log.
  const odometer = isFilledIn ? line.fitting(dayIn(timezoneOf(vehicle), entered_at), sent) : sent
  const shown = isFilledIn ? odometer : line.current
  const shown_before = isFilledIn === false ? null : shown
  const last = judged(store, vehicle.id).counted.at(-1)
  // Of one day's equal entries each tells it, whichever is deleted.
  const isEqual = last?.ngay === ngay && last.odometer === odometer
  const taken_from = shown_before === odometer && !isEqual ? last?.id : null
  return {odometer, shown_before, taken_from}
}

type Known = {id: number; vehicle_id: number; odometer: number}

/** What changes in a reading with the odometer that a form sends; nothing where it sends back what it was shown. */
export function correctionOf(
  store: Store,
  known: Known,
  odometer: number,
  now: Date,
  isFilledIn?: boolean | null,
) {
  const shown = filledInBy(store, known.vehicle_id, 'id').get(known.id) ?? known.odometer
  if (isFilledIn ?? (odometer === shown || odometer === known.odometer)) return undefined
  const read = {odometer, shown_before: null}
  // What forms had filled in from a figure that was wrong tells nothing.
  return odometer === shown ? read : {...read, corrected_at: now.toISOString()}
}

/**
 * When the log had worked out so much for a day. Whoever confirms that reading may have seen it before the
 * last drives arrived; these go on from it.
 */
export function workedOutAt(
  store: Store,
  vehicle: Vehicle,
  {ngay, odometer}: Reading,
  now: Date,
): string | undefined {
  const readingsUntil = automaticUntil(store, vehicle, now)
  return drivesOf(store, vehicle.id, now)
    .map(({ended_at}) => ended_at)
    .filter(end => dayIn(timezoneOf(vehicle), end) === ngay)
    .sort()
    .findLast(end =>
      readingsUntil(end).some(reading => reading.ngay === ngay && reading.odometer === odometer),
    )
}

/** Works the automatic readings out, from all drives or from those that had ended by a moment. */
function automaticUntil(store: Store, vehicle: Vehicle, now: Date) {
  const {counted, replaced, held} = judged(store, vehicle.id)
  // A bill of the morning says nothing of a day on which more was read before that was entered.
  const isLatest = ({ngay, entered_at}: Entry, index: number) => {
    const next = counted[index + 1]
    return next?.ngay !== ngay || next.entered_at >= entered_at
  }
  const entered = [...counted.filter(isLatest), ...held].sort(
    (one, other) =>
      one.ngay.localeCompare(other.ngay) || one.entered_at.localeCompare(other.entered_at),
  )
  const drives = drivesOf(store, vehicle.id, now)
  return (end?: string) => {
    const driven = end ? drives.filter(({ended_at}) => ended_at <= end) : drives
    return automaticReadings(entered, driven, timezoneOf(vehicle), replaced)
  }
}

/** Works the automatic readings out anew; call it whenever the log or the drives changed. */
export function refreshAutomatic(store: Store, vehicle: Vehicle, now: Date) {
  const kept = new Map(
    store
      .all<Entered & {id: number; source: string}>(
        `select id, ngay, odometer, source, entered_at from readings
         where vehicle_id = ? and ${isAutomatic}`,
        vehicle.id,
      )
      .map(reading => [reading.ngay, reading]),
  )
  for (const {by: source, ...reading} of automaticUntil(store, vehicle, now)()) {
    const known = kept.get(reading.ngay)
    const {odometer, entered_at} = reading
    const values = {...reading, source, ghi_chu: `${source} - tự động`}
    if (!known) store.insert('readings', {vehicle_id: vehicle.id, ...values})
    else if (
      known.odometer !== odometer ||
      known.source !== source ||
      known.entered_at !== entered_at
    ) {
      store.update('readings', known.id, values)
    }
    kept.delete(reading.ngay)
  }
  for (const {id} of kept.values()) store.run('delete from readings where id = ?', id)
}

/**
 * The drives that GPS and adapter recorded until now, with a day to spare for time zones. Later ones come
 * from phones whose clock is wrong.
 */
function drivesOf(store: Store, vehicle: number, now: Date) {
  const end = new Date(now.getTime() + DAY_MS).toISOString()
  const isPast = ({started_at}: Pick<Drive, 'started_at'>) => started_at <= end
  const drives = allDrives(store, vehicle)
  return drives.every(isPast) ? drives : drives.filter(isPast)
}

const allDrives = derived((store, vehicle): Drive[] => {
  const trips = store.all<Drive & {id: number}>(
    `select id, 'GPS' as by, started_at, ended_at, distance_km as km, null as odometer
     from gps_trips where vehicle_id = ?`,
    vehicle,
  )
  const routed = trips.map(({id, ...trip}) => ({
    ...trip,
    // Long routes are read only where somebody entered a reading on the way.
    partAfter: (moment: string) => partAfter(Date.parse(moment), routeOf(store, id)),
  }))
  const sessions = store.all<
    Pick<Drive, 'by' | 'started_at' | 'ended_at'> &
      Record<'seconds' | 'driving' | 'km' | 'odometer', unknown>
  >(
    `select 'OBD2' as by, connected_at as started_at,
       strftime('%Y-%m-%dT%H:%M:%fZ', connected_at, '+' || duration_seconds || ' seconds') as ended_at,
       duration_seconds as seconds,
       json_extract(summary, '$.driving_seconds') as driving,
       json_extract(summary, '$.obd_distance_km') as km,
       json_extract(summary, '$.pid_odometer_km') as odometer
     from obd_sessions where vehicle_id = ?`,
    vehicle,
  )
  const read = sessions.map(({seconds, driving, km, odometer, ...session}) => ({
    ...session,
    standing_seconds: driving === null ? 0 : Math.max(0, secondsIn(seconds) - secondsIn(driving)),
    km: kilometresIn(km),
    odometer: amountIn(odometer, MOST_ODOMETER) || null,
  }))
  return [...routed, ...read]
}, 'drives')
