import {DAY_MS} from '@/data/durations'
import {sentences} from '@/data/sentences'
import {accountOf, inOwnUnits} from '../accounts/account'
import {dayNumbered, startOf} from '../days'
import type {Language} from '../http/language'
import {MOST_ODOMETER} from '../http/schema'
import {amountIn, kilometresIn, secondsIn} from '../http/uploads'
import {distanceText} from '../http/wording'
import {marketOf} from '../markets/markets'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import {partAfter} from '../trips/partAfter'
import {routeOf} from '../trips/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {courseOf, type Entered, momentOf} from './course'
import {higher, nearest} from './doubt'
import {type Drive, recordedOn} from './drives'
import {judge} from './judge'
import {odometerLine, type Reading} from './line'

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
  isOfItsDay: boolean
  recorded: number
  unsure: number
}

const isAutomatic = "source in ('GPS', 'OBD2')"

const zoneOf = (store: Store, vehicle: number) => {
  const owned = store.one<Vehicle>('select id, country_code from vehicles where id = ?', vehicle)
  return timezoneOf({country_code: owned?.country_code ?? ''})
}

/**
 * What people read, in the order in which they entered it. What a form had filled in from the log is no evidence;
 * but where nothing else is left, the first such figure counts, so that no odometer vanishes.
 */
const readIn = derived((store, vehicle): Entry[] => {
  const entries = store.all<Omit<Entry, 'isOfItsDay' | 'recorded' | 'unsure'>>(
    `select id, ngay, odometer, entered_at, is_filled_in, refuel_id, service_id,
       source in ('first', 'typed') as is_typed, source = 'refuel' as is_refuel
     from readings where vehicle_id = ? and not (${isAutomatic}) order by entered_at, id`,
    vehicle,
  )
  const recorded = recordedBy(store, vehicle)
  const timezone = zoneOf(store, vehicle)
  const read = entries.filter(({is_filled_in}) => !is_filled_in)
  const isKnown = read.length || recorded.ways.some(({odometer}) => odometer !== null)
  return (isKnown ? read : entries.slice(0, 1)).map(entry => {
    const at = momentOf(entry, timezone)
    const isOfNow = at === Date.parse(entry.entered_at)
    const isReadNow = isOfNow && !!(entry.is_typed || entry.is_refuel)
    const by = recorded.by(at)
    return {
      ...entry,
      isOfItsDay: !entry.is_typed && !isReadNow,
      recorded: by,
      unsure: isReadNow ? 0 : by - recorded.by(startOf(timezone, entry.ngay)),
    }
  })
}, 'odometer')

/** What people read, which of it counts, and what to check. */
export const judgedReadings = derived(
  (store, vehicle) => judge([...readIn(store, vehicle)]),
  'odometer',
)

/** Through all that people read and that counts, and through what was driven since each time. */
export const lineOf = derived((store, vehicle) => {
  const {counted, replaced} = judgedReadings(store, vehicle)
  const automatic = store.all<Reading & {is_automatic: number}>(
    `select ngay, odometer, 1 as is_automatic from readings where vehicle_id = ? and ${isAutomatic}`,
    vehicle,
  )
  const resting = store.one('select id from vehicles where id = ? and dang_nghi', vehicle)
  // A day's automatic reading is its last: it goes on from what was entered.
  const {byEndOf} = recordedBy(store, vehicle)
  return odometerLine([...counted, ...automatic], {
    isResting: Boolean(resting),
    replaced,
    recordedBy: day => byEndOf(dayNumbered(day)),
  })
}, 'odometer')

/** Tells what to check in a reading that was entered by itself, with a refuel or with a service. */
export function warningsIn(store: Store, vehicle: number, language: Language) {
  const {counted, doubts} = judgedReadings(store, vehicle)
  const doubted = [...doubts]
  return (reading: {id: number} | Origin) => {
    const [column, id] = Object.entries(reading)[0] as [keyof Entry, number]
    const [entry, doubt] = doubted.find(([entry]) => entry[column] === id) ?? []
    if (!entry || !doubt) return undefined
    const others = counted.filter(one => one !== entry)
    const before = others.findLast(({ngay}) => ngay <= entry.ngay)
    const after = others.find(({ngay}) => ngay > entry.ngay)
    const beside = doubt === higher ? after : (before ?? after)
    const known = beside && nearest(distanceText(beside.odometer, marketFor(store, vehicle)))
    return {warning: sentences(doubt[language], known?.[language])}
  }
}

/** With the units that its owner reads. */
function marketFor(store: Store, vehicle: number) {
  const owned = store.one<Vehicle & {account_id: number}>(
    'select id, country_code, account_id from vehicles where id = ?',
    vehicle,
  )
  if (!owned) throw new Error(`Vehicle ${vehicle} has gone`)
  return inOwnUnits(marketOf(owned.country_code), accountOf(store, owned.account_id))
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
export const doubtAbout = (store: Store, vehicle: number, reading: Reading) =>
  judge<Reading>([...readIn(store, vehicle), reading]).doubts.get(reading)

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
    /** Whether its form says that it had filled the odometer in. */
    isFilledIn?: boolean | null
  },
  now: Date,
) {
  const [column, id] = Object.entries(origin)[0] as [keyof typeof origins, number]
  const {source, table} = origins[column]
  const {ngay} = reading
  const known = store.one<Reading & {id: number}>(
    `select id, odometer, ngay from readings where ${column} = ?`,
    id,
  )
  const odometer = reading.odometer == null ? null : Math.round(reading.odometer)
  const {current} = lineOf(store, vehicle.id)
  // Older apps don't tell: then what equals the log was filled in. No form for a service does that.
  const shown = known ? known.odometer : source === 'service' ? null : current
  const isFilledIn = reading.isFilledIn ?? odometer === shown
  const values = {vehicle_id: vehicle.id, ngay}
  const read = {...values, odometer, is_filled_in: isFilledIn}
  if (known && isFilledIn) {
    // An empty field was left so too: forms show no guess.
    store.update('readings', known.id, values)
  } else if (odometer === null || (isFilledIn && current === null)) {
    // Then the log stays as it is.
    if (!known) return
    store.run('delete from readings where id = ?', known.id)
  } else if (known) {
    store.update('readings', known.id, read)
  } else {
    const cause = table
      ? store.one<Entered>(`select entered_at from ${table} where id = ?`, id)
      : undefined
    const entered_at = cause?.entered_at ?? now.toISOString()
    store.insert('readings', {...read, source, [column]: id, entered_at})
  }
  refreshAutomatic(store, vehicle, now)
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
  const {shownAt} = courseBy(store, vehicle, now)
  return recordedBy(store, vehicle.id).ways.findLast(
    way => way.ngay === ngay && Math.round(shownAt(way.ended) ?? 0) === odometer,
  )?.ended_at
}

function courseBy(store: Store, vehicle: Vehicle, now: Date) {
  const {counted, replaced} = judgedReadings(store, vehicle.id)
  const timezone = timezoneOf(vehicle)
  // Later drives come from phones whose clock is wrong. A day is spared for time zones.
  const end = new Date(now.getTime() + DAY_MS).toISOString()
  const drives = drivesOf(store, vehicle.id)
  const past = drives.filter(({started_at}) => started_at <= end)
  const recorded =
    past.length === drives.length ? recordedBy(store, vehicle.id) : recordedOn(past, timezone)
  return courseOf(counted, recorded, timezone, replaced)
}

/**
 * Works out anew what follows from readings and drives: the automatic readings, and the odometers that forms had
 * filled in. Call it whenever the log or the drives changed.
 */
export function refreshAutomatic(store: Store, vehicle: Vehicle, now: Date) {
  const course = courseBy(store, vehicle, now)
  const filledIn = store.all<Entered & {id: number; is_guess: number}>(
    `select id, ngay, odometer, entered_at, is_guess from readings
     where vehicle_id = ? and is_filled_in`,
    vehicle.id,
  )
  for (const entry of filledIn) {
    const moment = momentOf(entry, timezoneOf(vehicle))
    const odometer = Math.round(course.shownAt(moment) ?? entry.odometer)
    const is_guess = Number(course.isGuess(moment))
    if (odometer !== entry.odometer || is_guess !== entry.is_guess) {
      store.update('readings', entry.id, {odometer, is_guess})
    }
  }
  const kept = new Map(
    store
      .all<Entered & {id: number; source: string}>(
        `select id, ngay, odometer, source, entered_at from readings
         where vehicle_id = ? and ${isAutomatic}`,
        vehicle.id,
      )
      .map(reading => [reading.ngay, reading]),
  )
  for (const {by: source, ...reading} of course.automatic()) {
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

const recordedBy = derived(
  (store, vehicle) => recordedOn(drivesOf(store, vehicle), zoneOf(store, vehicle)),
  'drives',
)

/** The drives that GPS and adapter recorded. */
const drivesOf = derived((store, vehicle): Drive[] => {
  const trips = store.all<Drive & {id: number}>(
    `select id, 'GPS' as by, started_at, ended_at, distance_km as km, null as odometer
     from gps_trips where vehicle_id = ?`,
    vehicle,
  )
  const routed = trips.map(({id, ...trip}) => {
    // Long routes are read only where somebody entered a reading on the way, and once for each.
    const parts = new Map<number, number | undefined>()
    return {
      ...trip,
      partAfter(moment: number) {
        if (!parts.has(moment)) parts.set(moment, partAfter(moment, routeOf(store, id)))
        return parts.get(moment)
      },
    }
  })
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
