import {dayIn, daysBetween} from '../days'
import {MOST_A_DAY} from './doubt'
import type {Reading} from './line'

export type Drive = {
  by: 'GPS' | 'OBD2'
  started_at: string
  ended_at: string
  km: number
  /** What the car's own odometer said, when the adapter could read it. */
  odometer: number | null
}
export type Entered = Reading & {entered_at: string}
type Automatic = Reading & {by: Drive['by']}

/**
 * Carries the last real reading on by what was driven since it was entered: one reading a day.
 * Without a real reading only the car's own odometer can begin.
 */
export function automaticReadings(
  last: Entered | undefined,
  drives: Drive[],
  timezone: string,
): Automatic[] {
  const days = new Map<string, Automatic>()
  let odometer = last?.odometer ?? null
  for (const {by, km, odometer: shown, ended_at} of onceEach(drives.filter(isLater))) {
    const ngay = dayIn(timezone, ended_at)
    if (shown !== null && isCredible(shown, ngay)) odometer = shown
    else if (odometer !== null) odometer += km
    if (odometer !== null) days.set(ngay, {ngay, odometer, by})
  }
  return rising([...days.values()], last?.odometer ?? -1)

  /** A car's own odometer is sometimes decoded wrongly. */
  function isCredible(shown: number, ngay: string) {
    if (!last) return true
    const most = MOST_A_DAY * (daysBetween(last.ngay, ngay) + 1)
    return shown >= last.odometer && shown <= last.odometer + most
  }

  function isLater({started_at}: Drive) {
    if (!last) return true
    const isBackDated = last.ngay < dayIn(timezone, last.entered_at)
    return isBackDated
      ? dayIn(timezone, started_at) > last.ngay
      : Date.parse(started_at) > Date.parse(last.entered_at)
  }
}

/** Phone and adapter often record the same drive: what overlaps is one, and the longer way holds. */
function onceEach(drives: Drive[]): Drive[] {
  const merged: (Drive & {ways: Record<Drive['by'], number>})[] = []
  for (const drive of [...drives].sort(byStart)) {
    const before = merged.at(-1)
    const joins = before && drive.started_at < before.ended_at
    const whole = joins ? before : {...drive, ways: {GPS: 0, OBD2: 0}}
    if (!joins) merged.push(whole)
    whole.ways[drive.by] += drive.km
    whole.by = whole.ways.OBD2 > whole.ways.GPS ? 'OBD2' : 'GPS'
    whole.km = whole.ways[whole.by]
    if (drive.ended_at > whole.ended_at) whole.ended_at = drive.ended_at
    whole.odometer = drive.odometer ?? whole.odometer
  }
  return merged.map(({ways, ...drive}) =>
    drive.odometer === null ? drive : {...drive, by: 'OBD2' as const},
  )
}

const byStart = (one: Drive, other: Drive) => (one.started_at < other.started_at ? -1 : 1)

/** Where the car's own odometer shows less than GPS had added up, the earlier days give way. */
function rising(readings: Automatic[], from: number) {
  let ceiling = Number.POSITIVE_INFINITY
  const capped = readings.reverse().map(reading => {
    ceiling = Math.min(ceiling, Math.round(reading.odometer))
    return {...reading, odometer: ceiling}
  })
  let floor = from
  return capped.reverse().filter(({odometer}) => {
    const rises = odometer > floor
    floor = odometer
    return rises
  })
}
