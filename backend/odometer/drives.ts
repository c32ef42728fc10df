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
 * One reading a day, worked out from what was driven since somebody entered the last one. Without such a
 * one they begin with the first drive that read the car's own odometer.
 */
export function automaticReadings(
  last: Entered | undefined,
  drives: Drive[],
  timezone: string,
): Automatic[] {
  const days = new Map<string, Automatic>()
  let odometer = last?.odometer ?? null
  for (const {by, km, odometer: shown, ended_at} of onceEach(drives.filter(isLater))) {
    const day = dayIn(timezone, ended_at)
    if (shown !== null && isCredible(shown, day)) odometer = shown
    else if (odometer !== null) odometer += km
    if (odometer !== null) days.set(day, {ngay: day, odometer, by})
  }
  return rising([...days.values()], last?.odometer ?? -1)

  /** A car's own odometer is sometimes decoded wrongly. */
  function isCredible(shown: number, day: string) {
    if (!last) return true
    const most = MOST_A_DAY * (daysBetween(last.ngay, day) + 1)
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

/** Phone and adapter often record the same drive: those that overlap become one, with the longer way. */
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

/**
 * Readings that rise from day to day: where the car's own odometer shows less than GPS had added up, the
 * days before are lowered.
 */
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
