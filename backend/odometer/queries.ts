import type {Store} from '../store/store'
import {ownRow} from '../vehicles/queries'
import type {Reading} from './line'

type ReadingRecord = Reading & {
  id: number
  vehicle_id: number
  ghi_chu: string | null
  km_since_last: number | null
}
export type ReadingRow = Reading & {
  id: number
  vehicle_id: number
  ghi_chu: string | null
  source: 'first' | 'typed' | 'refuel' | 'service' | 'GPS' | 'OBD2'
  refuel_id: number | null
  service_id: number | null
  entered_at: string
}

const columns = 'id, vehicle_id, odometer, ngay, ghi_chu, km_since_last'
const withDistance = `
  select *,
    odometer - lag(odometer) over (order by ngay, entered_at, id) as km_since_last
  from readings where vehicle_id = ?`

const newestFirst = 'order by ngay desc, entered_at desc, id desc'

export const readingsPage = (store: Store, vehicle: number, size: number, offset: number) =>
  store.all<ReadingRecord>(
    `select ${columns} from (${withDistance}) ${newestFirst} limit ? offset ?`,
    vehicle,
    size,
    offset,
  )

export const readingRecord = (store: Store, vehicle: number, id: number) =>
  store.one<ReadingRecord>(`select ${columns} from (${withDistance}) where id = ?`, vehicle, id)

export const readingTotals = (store: Store, vehicle: number) =>
  store.one<{count: number; first: number | null}>(
    `select count(*) as count,
       (select odometer from readings where vehicle_id = ? order by ngay, odometer limit 1) as first
     from readings where vehicle_id = ?`,
    vehicle,
    vehicle,
  ) ?? {count: 0, first: null}

/** The readings that people entered, in that order, without the one to leave out. */
export const realReadings = (store: Store, vehicle: number, except = 0) =>
  store.all<Reading>(
    `select ngay, odometer from readings
     where vehicle_id = ? and id <> ? and source not in ('GPS', 'OBD2')
     order by entered_at, id`,
    vehicle,
    except,
  )

/** What was entered for its own sake, not with a refuel or a service. */
export const typedReadings = (store: Store, vehicle: number) =>
  store.all<Pick<ReadingRow, 'id' | 'ngay' | 'odometer' | 'ghi_chu'>>(
    `select id, ngay, odometer, ghi_chu from readings
     where vehicle_id = ? and source in ('first', 'typed') ${newestFirst}`,
    vehicle,
  )

export const ownReading = (store: Store, account: number, id: number) =>
  ownRow<ReadingRow>(store, 'readings', account, id)
