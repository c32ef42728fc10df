import {byDrive, countedParts} from '@/data/drives'
import {dayIn, daysBetween} from '../days'
import {sum} from '../figures'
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
type Automatic = Entered & {by: Drive['by']}

/**
 * One reading a day, worked out from what was driven since somebody entered the last one. Before the first
 * such one they begin with the first drive that read the car's own odometer.
 */
export function automaticReadings(
  /** One a day, oldest first. */
  entered: Entered[],
  drives: Drive[],
  timezone: string,
  /** Days on which a new instrument was read for the first time. */
  replaced: ReadonlySet<string> = new Set(),
): Automatic[] {
  const isLater = entered.map(reading => laterThan(reading, timezone))
  const gaps: Drive[][] = Array.from({length: entered.length + 1}, () => [])
  let gap = 0
  for (const drive of byDrive(drives).map(asOne)) {
    while (isLater[gap]?.(drive)) gap++
    gaps[gap]?.push(drive)
  }
  return gaps.flatMap((driven, index) => {
    const next = entered[index]
    const isBound = next && !replaced.has(next.ngay)
    const most = isBound ? next.odometer : Number.POSITIVE_INFINITY
    return carriedOn(entered[index - 1], driven, timezone, most).filter(
      ({ngay}) => !next || ngay < next.ngay,
    )
  })
}

/** Whether a drive began after a reading. One of another day than that of its entry was read at the day's end. */
function laterThan({ngay, entered_at}: Entered, timezone: string) {
  const isOfThatDay = ngay === dayIn(timezone, entered_at)
  const moment = Date.parse(entered_at)
  return ({started_at}: Drive) =>
    isOfThatDay ? Date.parse(started_at) > moment : dayIn(timezone, started_at) > ngay
}

/** The readings between one that was entered and the next, which shows the most that they can be. */
function carriedOn(last: Reading | undefined, drives: Drive[], timezone: string, most: number) {
  const days = new Map<string, Automatic>()
  let odometer = last?.odometer ?? null
  for (const {by, km, odometer: shown, ended_at} of drives) {
    const ngay = dayIn(timezone, ended_at)
    if (shown !== null && isCredible(shown, ngay)) odometer = shown
    else if (odometer !== null) odometer += km
    if (odometer !== null) days.set(ngay, {ngay, odometer, by, entered_at: ended_at})
  }
  return rising([...days.values()], last?.odometer ?? -1, most)

  /** A car's own odometer is sometimes decoded wrongly. */
  function isCredible(shown: number, day: string) {
    if (!last) return shown <= most
    const mostByThen = last.odometer + MOST_A_DAY * (daysBetween(last.ngay, day) + 1)
    return shown >= last.odometer && shown <= Math.min(most, mostByThen)
  }
}

/** What several devices recorded of one drive. */
function asOne(group: [Drive, ...Drive[]]): Drive {
  const parts = countedParts(group)
  const odometer = group.findLast(drive => drive.odometer !== null)?.odometer ?? null
  return {
    by: odometer === null ? (parts[0]?.[0] ?? group[0]).by : 'OBD2',
    started_at: group[0].started_at,
    ended_at: group
      .map(({ended_at}) => ended_at)
      .sort()
      .at(-1) as string,
    km: sum(parts.map(([{km}, part]) => km * part)),
    odometer,
  }
}

/**
 * Readings that rise from day to day: where an odometer shows less than GPS had added up, the days before
 * are lowered.
 */
function rising(readings: Automatic[], from: number, most: number) {
  let ceiling = most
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
