import {DAY_MS} from '@/data/durations'
import {addDays} from '../days'
import {MOST_ODOMETER} from '../http/schema'
import {amountIn, kilometresIn} from '../http/uploads'
import type {Store} from '../store/store'
import {timezoneOf} from '../vehicles/vehicle'
import {automaticReadings, type Drive, type Entered} from './drives'
import {odometerLine, type Reading} from './line'

/** The refuel or service that a reading was entered with; it can be changed there as well as in the log. */
type Origin = {refuel_id: number} | {service_id: number}
type Vehicle = {id: number; country_code: string}

export function lineOf(store: Store, vehicle: number) {
  const readings = store.all<Reading & {is_typed: number}>(
    `select ngay, odometer, source in ('first', 'typed') as is_typed
     from readings where vehicle_id = ? order by entered_at, id`,
    vehicle,
  )
  const resting = store.one('select id from vehicles where id = ? and dang_nghi', vehicle)
  return odometerLine(readings, {isResting: Boolean(resting)})
}

/** Sets or moves the reading that was entered with a refuel or a service; without an odometer, it goes. */
export function keepReadingOf(
  store: Store,
  vehicle: Vehicle,
  origin: Origin,
  reading: {odometer: number | null | undefined; ngay: string},
  now: Date,
) {
  const [column, id] = Object.entries(origin)[0] as ['refuel_id' | 'service_id', number]
  const {odometer, ngay} = reading
  const known = store.one<{id: number; odometer: number; ngay: string}>(
    `select id, odometer, ngay from readings where ${column} = ?`,
    id,
  )
  if (odometer === null || odometer === undefined) {
    if (known) store.run('delete from readings where id = ?', known.id)
  } else if (!known) {
    store.insert('readings', {
      vehicle_id: vehicle.id,
      odometer: Math.round(odometer),
      ngay,
      source: column === 'refuel_id' ? 'refuel' : 'service',
      [column]: id,
      entered_at: now.toISOString(),
    })
  } else if (known.odometer !== Math.round(odometer) || known.ngay !== ngay) {
    const values = {odometer: Math.round(odometer), ngay, entered_at: now.toISOString()}
    store.update('readings', known.id, values)
  }
  refreshAutomatic(store, vehicle, now)
}

const isAutomatic = "source in ('GPS', 'OBD2')"

/** Works the automatic readings out anew; call it whenever the log or the drives changed. */
export function refreshAutomatic(store: Store, vehicle: Vehicle, now: Date) {
  const last = store.one<Entered>(
    `select odometer, ngay, entered_at from readings where vehicle_id = ? and not (${isAutomatic})
     order by ngay desc, entered_at desc, id desc limit 1`,
    vehicle.id,
  )
  const wanted = automaticReadings(
    last,
    drivesOf(store, vehicle.id, now, last?.ngay),
    timezoneOf(vehicle),
  )
  const kept = new Map(
    store
      .all<{id: number; ngay: string}>(
        `select id, ngay from readings where vehicle_id = ? and ${isAutomatic}
         and (ngay >= ? or odometer > ?)`,
        vehicle.id,
        last?.ngay ?? '',
        last?.odometer ?? 0,
      )
      .map(({id, ngay}) => [ngay, id]),
  )
  for (const {ngay, odometer, by} of wanted) {
    const entered_at = now.toISOString()
    const values = {odometer, source: by, ghi_chu: `${by} - tự động`, entered_at}
    const id = kept.get(ngay)
    if (id) store.update('readings', id, values)
    else store.insert('readings', {vehicle_id: vehicle.id, ngay, ...values})
    kept.delete(ngay)
  }
  for (const id of kept.values()) store.run('delete from readings where id = ?', id)
}

/**
 * The drives that GPS and adapter recorded from a day until now, with a day to spare at both ends for time
 * zones. Later ones come from phones whose clock is wrong.
 */
function drivesOf(store: Store, vehicle: number, now: Date, day = '1970-01-02'): Drive[] {
  const span = [vehicle, addDays(day, -1), new Date(now.getTime() + DAY_MS).toISOString()]
  const trips = store.all<Drive>(
    `select 'GPS' as by, started_at, ended_at, distance_km as km, null as odometer
     from gps_trips where vehicle_id = ? and started_at between ? and ?`,
    ...span,
  )
  const sessions = store.all<Omit<Drive, 'km' | 'odometer'> & {km: unknown; odometer: unknown}>(
    `select 'OBD2' as by, connected_at as started_at,
       strftime('%Y-%m-%dT%H:%M:%fZ', connected_at, '+' || duration_seconds || ' seconds') as ended_at,
       json_extract(summary, '$.obd_distance_km') as km,
       json_extract(summary, '$.pid_odometer_km') as odometer
     from obd_sessions where vehicle_id = ? and connected_at between ? and ?`,
    ...span,
  )
  const read = sessions.map(({km, odometer, ...session}) => ({
    ...session,
    km: kilometresIn(km),
    odometer: amountIn(odometer, MOST_ODOMETER) || null,
  }))
  return [...trips, ...read]
}
