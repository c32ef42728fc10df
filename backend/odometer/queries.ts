import {canFollow} from '@/data/odometer'
import type {Language} from '../http/language'
import type {Store} from '../store/store'
import {ownRow} from '../vehicles/queries'
import type {Reading} from './line'
import {judgedReadings} from './log'

type ReadingRecord = Pick<ReadingRow, keyof Reading | 'id' | 'vehicle_id' | 'ghi_chu'> & {
  km_since_last: number | null
  /** What to check in one that may be mistyped. */
  warning?: string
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

/** The whole log, newest first. One that doesn't count tells no distance. */
export function readingsOf(store: Store, vehicle: number, language: Language): ReadingRecord[] {
  const {counted, replaced, doubts} = judgedReadings(store, vehicle)
  const doubtful = new Map([...doubts].map(([{id}, doubt]) => [id, doubt[language]]))
  const counting = new Set(counted.map(({id}) => id))
  let last: Reading | undefined
  return store
    .all<Omit<ReadingRecord, 'km_since_last' | 'warning'> & Pick<ReadingRow, 'source'>>(
      `select id, vehicle_id, odometer, ngay, ghi_chu, source from readings
       where vehicle_id = ? order by ngay, source in ('GPS', 'OBD2'), entered_at, id`,
      vehicle,
    )
    .map(({source, ...reading}, index, all) => {
      const next = all[index + 1]
      const isCorrected = next?.ngay === reading.ngay && next.odometer < reading.odometer
      const counts = (isAutomatic({source}) || counting.has(reading.id)) && !isCorrected
      const isNewInstrument = replaced.has(reading.ngay) && last?.ngay !== reading.ngay
      const km = counts && last && !isNewInstrument ? reading.odometer - last.odometer : null
      // A reading that corrects a slip of the same day is as far from it as a slip would be.
      const fits = counts && last && canFollow(last, reading)
      if (counts) last = reading
      return {...reading, km_since_last: km, warning: fits ? undefined : doubtful.get(reading.id)}
    })
    .reverse()
}

/** What was entered for its own sake, not with a refuel or a service. */
export const typedReadings = (store: Store, vehicle: number) =>
  store.all<Pick<ReadingRow, 'id' | 'ngay' | 'odometer' | 'ghi_chu'>>(
    `select id, ngay, odometer, ghi_chu from readings
     where vehicle_id = ? and source in ('first', 'typed', 'done')
     order by ngay desc, entered_at desc, id desc`,
    vehicle,
  )

export const ownReading = (store: Store, account: number, id: number) =>
  ownRow<ReadingRow>(store, 'readings', account, id)
