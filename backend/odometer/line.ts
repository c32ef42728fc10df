import {dayNumber} from '../days'

export type Reading = {ngay: string; odometer: number}
type Point = {day: number; km: number}

const PACE_DAYS = 90
const SHORTEST_LOG = 7

/** What the odometer showed on any day: a line through a vehicle's readings. */
export type OdometerLine = {
  /** Kilometres a day; null for a log that is too short to tell. */
  pace: number | null
  /** The latest reading. */
  current: number | null
  at(day: string): number | null
  /** Driven from the end of one day to the end of another. */
  between(from: string, to: string): number | null
}

export function odometerLine(readings: Reading[]): OdometerLine {
  const points = onePerDay(readings)
  const pace = paceOf(points)
  const at = (day: string) => estimate(points, pace ?? 0, dayNumber(day))
  return {
    pace,
    current: points.at(-1)?.km ?? null,
    at,
    between(from, to) {
      const start = at(from)
      const end = at(to)
      return start === null || end === null ? null : Math.max(0, end - start)
    },
  }
}

/** Of one day the highest counts. */
function onePerDay(readings: Reading[]): Point[] {
  const highest = new Map<number, number>()
  for (const {ngay, odometer} of readings) {
    const day = dayNumber(ngay)
    highest.set(day, Math.max(odometer, highest.get(day) ?? 0))
  }
  return [...highest].map(([day, km]) => ({day, km})).sort((one, other) => one.day - other.day)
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
  if (!next) return previous ? previous.km + pace * (day - previous.day) : null
  if (!previous || next.day === day) return next.km
  const share = (day - previous.day) / (next.day - previous.day)
  return previous.km + share * (next.km - previous.km)
}

/** Where the first point of that day or a later one stands. */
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
