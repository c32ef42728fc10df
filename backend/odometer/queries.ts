import type {Language, Text} from '../http/language'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import {ownRow} from '../vehicles/queries'
import type {Reading} from './line'
import {judgedReadings, lineOf} from './log'

type ReadingRecord = Pick<ReadingRow, keyof Reading | 'id' | 'vehicle_id' | 'ghi_chu'> & {
  km_since_last: number | null
  /** What to check in one that may be mistyped. */
  doubt?: Text
}
export type ReadingRow = Reading & {
  id: number
  vehicle_id: number
  /** A note. */
  ghi_chu: string | null
  source: 'first' | 'typed' | 'done' | 'refuel' | 'service' | 'GPS' | 'OBD2'
  refuel_id: number | null
  service_id: number | null
  reminder_id: number | null
  entered_at: string
}

export const isAutomatic = ({source}: Pick<ReadingRow, 'source'>) =>
  source === 'GPS' || source === 'OBD2'

/** Entered for its own sake. */
export const isTyped = ({source}: Pick<ReadingRow, 'source'>) =>
  source === 'first' || source === 'typed'

/** The reading as the app reads it. */
export const readingRecord = ({doubt, ...reading}: ReadingRecord, language: Language) => ({
  ...reading,
  warning: doubt?.[language],
})

/** The whole log, newest first. One that doesn't count tells no distance. */
export const readingsOf = derived((store, vehicle): ReadingRecord[] => {
  const {counted, replaced, doubts} = judgedReadings(store, vehicle)
  const line = lineOf(store, vehicle)
  const doubtful = new Map([...doubts].map(([{id}, doubt]) => [id, doubt]))
  const counting = new Set(counted.map(({id}) => id))
  const rows = store.all<Omit<ReadingRecord, 'km_since_last' | 'doubt'> & {follows: number}>(
    `select id, vehicle_id, odometer, ngay, ghi_chu,
       is_filled_in or source in ('GPS', 'OBD2') as follows from readings
     where vehicle_id = ? order by ngay, source in ('GPS', 'OBD2'), entered_at, id`,
    vehicle,
  )
  let last: Reading | undefined
  return rows
    .map(({follows, ...reading}) => {
      const {id, ngay, odometer} = reading
      const counts = follows || counting.has(id)
      const before = replaced.has(ngay) ? undefined : last
      // Others were corrected later that day.
      const isOnTheWay =
        counts && odometer >= (before?.odometer ?? 0) && odometer <= (line.readBy(ngay) ?? 0)
      // On the first day, what was typed last may have corrected the beginning.
      const beginning = (ngay === line.since && line.beginning) || 0
      const from = before && Math.max(before.odometer, beginning)
      const km = isOnTheWay && from !== undefined ? Math.max(0, odometer - from) : null
      if (isOnTheWay) last = reading
      return {...reading, km_since_last: km, doubt: doubtful.get(id)}
    })
    .reverse()
})

/** What was entered for its own sake, not with a refuel or a service. */
export const typedReadings = derived((store, vehicle) =>
  store.all<Pick<ReadingRow, 'id' | 'ngay' | 'odometer' | 'ghi_chu'>>(
    `select id, ngay, odometer, ghi_chu from readings
     where vehicle_id = ? and source in ('first', 'typed', 'done')
     order by ngay desc, entered_at desc, id desc`,
    vehicle,
  ),
)

export const ownReading = (store: Store, account: number, id: number) =>
  ownRow<ReadingRow>(store, 'readings', account, id)
