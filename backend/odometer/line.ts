import {dayNumber, dayText} from '../days'

export type Reading = {ngay: string; odometer: number}
type Entry = Reading & {
  /** Entered by itself, not with a refuel or a service, nor worked out from drives. */
  is_typed?: number
}
type Point = {day: number; km: number}

/** Km. If the pump shows more on the same day, the first reading was a guess and not the start of a drive. */
const MOST_ON_FIRST_DAY = 300
const PACE_DAYS = 90
const SHORTEST_LOG = 7
/** For so many days after its last reading, a vehicle is taken to go on at its pace. */
const MOST_AHEAD = 30

/** What the odometer showed on any day: a line through a vehicle's readings. */
export type OdometerLine = {
  /** Kilometres a day; null for a log that is too short to tell and for a vehicle at rest. */
  pace: number | null
  /** The latest reading. */
  current: number | null
  /** The day of the first reading. */
  since: string | null
  at(day: string): number | null
  /** Driven from the end of one day to the end of another. */
  between(from: string, to: string): number | null
  /** Days from a day until the odometer shows so much; negative when it did before. */
  daysUntil(odometer: number, from: string): number | null
}

/** Takes the readings in the order in which they were entered. */
export function odometerLine(readings: Entry[], {isResting = false} = {}): OdometerLine {
  const points = onePerDay(readings)
  const first = points[0]
  const last = points.at(-1)
  const pace = isResting ? null : paceOf(points)
  const at = (text: string) => {
    const day = dayNumber(text)
    return first && day < first.day
      ? beginningOf(readings, first)
      : estimate(points, pace ?? 0, day)
  }
  return {
    pace,
    current: last?.km ?? null,
    since: first ? dayText(first.day) : null,
    at,
    between(from, to) {
      const start = at(from)
      const end = at(to)
      return start === null || end === null ? null : Math.max(0, end - start)
    },
    daysUntil(odometer, from) {
      if (!last || !pace) return null
      return (odometer - last.km) / pace - (dayNumber(from) - last.day)
    },
  }
}

/** Of one day the last entered counts, so that a slip can be corrected. */
function onePerDay(readings: Reading[]): Point[] {
  const last = new Map(readings.map(({ngay, odometer}) => [dayNumber(ngay), odometer]))
  return [...last].map(([day, km]) => ({day, km})).sort((one, other) => one.day - other.day)
}

/**
 * What the odometer showed when the log began: the reading typed on the first day, before that day's
 * drives. One that was corrected later on the same day doesn't count.
 */
function beginningOf(readings: Entry[], {day, km}: Point): number {
  const typed = readings.findLast(({ngay, is_typed}) => is_typed && dayNumber(ngay) === day)
  const driven = km - (typed?.odometer ?? km)
  return driven > 0 && driven <= MOST_ON_FIRST_DAY ? km - driven : km
}

function paceOf(points: Point[]): number | null {
  const first = points[0]
  const last = points.at(-1)
  if (!first || !last || last.day - first.day < SHORTEST_LOG) return null
  const from = Math.max(first.day, last.day - PACE_DAYS)
  const driven = last.km - (estimate(points, 0, from) ?? last.km)
  return Math.max(0, driven / (last.day - from))
}

function estimate(points: Point[], pace: number, day: number): number | null {
  const after = firstFrom(points, day)
  const next = points[after]
  const previous = points[after - 1]
  if (!next) {
    return previous ? previous.km + pace * Math.min(day - previous.day, MOST_AHEAD) : null
  }
  if (!previous || next.day === day) return next.km
  const share = (day - previous.day) / (next.day - previous.day)
  return previous.km + share * (next.km - previous.km)
}

/** The index of the first point on that day or later. */
function firstFrom(points: Point[], day: number) {
  let low = 0
  let high = points.length
  while (low < high) {
    const middle = (low + high) >> 1
    if ((points[middle]?.day ?? day) < day) low = middle + 1
    else high = middle
  }
  return low
}
