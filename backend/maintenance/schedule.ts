import type {Text} from '../http/language'
import type {DueItem} from './items'
import {EVERY_KM, fallsDue, isDone, type Serviced} from './milestone'

/** Work that comes back after so many km or fewer counts as routine. */
const ROUTINE_KM = 10_000
const LAST_CHECKPOINT = 100_000
/** The schedule reaches at least so many km beyond the vehicle's odometer. */
const AHEAD = 40_000

/** The intervals are usual ones, not those of the vehicle's maker. */
export const SOURCE = 'generic'

type Schedule = {routine: DueItem[]; by_km: Map<number, DueItem[]>; by_time: DueItem[]}

/** When the work on a vehicle falls due. */
export function scheduleFor(items: DueItem[], odometer: number | null): Schedule {
  const last = Math.max(LAST_CHECKPOINT, (odometer ?? 0) + AHEAD)
  const by_km = new Map<number, DueItem[]>()
  for (let checkpoint = EVERY_KM; checkpoint <= last; checkpoint += EVERY_KM) {
    const due = items.filter(({interval_km}) => interval_km && fallsDue(interval_km, checkpoint))
    if (due.length) by_km.set(checkpoint, due)
  }
  return {
    routine: items.filter(({interval_km}) => interval_km && interval_km <= ROUTINE_KM),
    by_km,
    by_time: items.filter(({interval_km}) => !interval_km),
  }
}

type Vehicle = {current: number | null; services: Serviced[]; tracked: Set<string>}

/** The next checkpoint of a vehicle, and which of its work is done already. */
export function positionOn({by_km}: Schedule, {current, services, tracked}: Vehicle) {
  const next = current === null ? undefined : [...by_km.keys()].find(mark => mark > current)
  const done = (next === undefined ? [] : (by_km.get(next) ?? [])).filter(({key, interval_km}) =>
    isDone({key, interval_km}, next ?? 0, services),
  )
  return {
    odo: current,
    next_checkpoint: next ?? null,
    remaining_km: next === undefined || current === null ? null : Math.round(next - current),
    tracked: Object.fromEntries([...tracked].map(key => [key, true])),
    done: Object.fromEntries(done.map(({key}) => [key, true])),
  }
}

/** The years in which a version was sold. */
export function yearsText(from: number | null, to: number | null): Text {
  if (from && to) {
    const years = from === to ? `${from}` : `${from}-${to}`
    return {vi: years, en: years, ja: `${years}年`}
  }
  if (from) return {vi: `Từ ${from}`, en: `From ${from}`, ja: `${from}年以降`}
  if (to) return {vi: `Đến ${to}`, en: `Until ${to}`, ja: `${to}年まで`}
  return {vi: 'Mọi đời xe', en: 'All years', ja: 'すべての年式'}
}
