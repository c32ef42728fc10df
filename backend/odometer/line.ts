import {dayNumber, dayNumbered} from '../days'

export type Reading = {
  /** The day. */
  ngay: string
  odometer: number
}
type Entry = Reading & {
  /** Entered by itself, not with a refuel or a service, nor worked out from drives. */
  is_typed?: number
  /** Worked out from drives, of which nobody knows whether they were all. */
  is_automatic?: number
}
type Point = {
  day: number
  km: number
  /** Driven since the log began. Only a replaced odometer makes it differ from what is shown. */
  driven: number
}

/** Km. If the pump shows more on the same day, the first reading was a guess and not the start of a drive. */
const MOST_ON_FIRST_DAY = 300
const PACE_DAYS = 90
const YEAR = 365
const SHORTEST_LOG = 7
/** For so many days after its last reading, a vehicle is taken to go on at its pace. */
const MOST_AHEAD = 30

/** What the odometer showed on any day, and how far the vehicle came: a line through its readings. */
export type OdometerLine = {
  /** Kilometres a day lately; null for a log that is too short to tell and for a vehicle at rest. */
  pace: number | null
  /** The same, or that of the last year if it is faster: after a winter's rest the work comes sooner. */
  paceAhead: number | null
  /** What the odometer showed when the log began. */
  beginning: number | null
  /** The latest reading. */
  current: number | null
  /** The days of the first and of the latest reading. */
  since: string | null
  until: string | null
  /** The day of the latest one that somebody entered. */
  readUntil: string | null
  /** Since the log began. */
  driven: number
  /** For at most a month after the latest reading an estimate. */
  at(day: string): number | null
  /** The latest reading of that day or before it. */
  readBy(day: string): number | null
  /** Driven from the end of one day to the end of another, as far as there are readings; null without any. */
  between(from: string, to: string): number | null
  /**
   * Driven since the end of a day, or since the odometer showed a figure on it. A figure that doesn't fit
   * the readings before and after that day is taken for the nearest that does.
   */
  drivenSince(day: string, odometer?: number | null): number | null
  /** The same, with the way before the log began as its pace suggests; null where that is unknown. */
  likelySince(day: string, odometer?: number | null): number | null
  /** Driven since the odometer showed a figure, on a day or any time before. */
  drivenSinceShown(odometer: number, by: string): number | null
}

type Options = {
  isResting?: boolean
  /** Days on which a new instrument was read for the first time. */
  replaced?: ReadonlySet<string>
  /** Km that were recorded by the end of a day. */
  recordedBy?: Recorded
}
type Recorded = (day: number) => number

/** Takes the readings in the order in which they were entered. */
export function odometerLine(
  readings: Entry[],
  {isResting = false, replaced = new Set(), recordedBy = () => 0}: Options = {},
): OdometerLine {
  const points = onePerDay(readings, replaced)
  const first = points[0]
  const last = points.at(-1)
  const pace = isResting ? null : paceOf(points, PACE_DAYS, recordedBy)
  const yearly = isResting ? null : paceOf(points, YEAR, recordedBy)
  const beginning = first ? beginningOf(readings, first, recordedBy) : null
  const beforeFirstDay = (beginning ?? 0) - (first?.km ?? 0)

  const drivenUntil = (day: number) =>
    first && day < first.day ? beforeFirstDay : drivenBy(points, day, recordedBy)
  /** Since the log began, when the odometer showed so much on that day. */
  function drivenAt(km: number, day: number) {
    const index = firstFrom(points, day)
    const [before, near] = [points[index - 1], points[index]]
    const same = near?.day === day ? near : undefined
    const after = same ? points[index + 1] : near
    const known = same ?? before ?? after
    const shown = known ? known.driven + km - known.km : 0
    return Math.min(after?.driven ?? shown, Math.max(before?.driven ?? shown, shown))
  }
  const since = (from: number) => (last ? Math.max(0, last.driven - from) : null)
  const drivenSince = (day: string, odometer?: number | null) =>
    since(odometer == null ? drivenUntil(dayNumber(day)) : drivenAt(odometer, dayNumber(day)))
  const paceAhead = pace === null ? null : Math.max(pace, yearly ?? 0)

  return {
    pace,
    paceAhead,
    beginning,
    current: last?.km ?? null,
    since: first ? dayNumbered(first.day) : null,
    until: last ? dayNumbered(last.day) : null,
    readUntil: latest(readings.filter(({is_automatic}) => !is_automatic)),
    driven: last ? last.driven - beforeFirstDay : 0,
    at(text) {
      const day = dayNumber(text)
      if (!first || !last) return null
      if (day < first.day) return beginning
      if (day > last.day) return last.km + (pace ?? 0) * Math.min(day - last.day, MOST_AHEAD)
      return shownOn(points, day, recordedBy)
    },
    readBy: text => points[firstFrom(points, dayNumber(text) + 1) - 1]?.km ?? null,
    between(from, to) {
      if (!first || !last) return null
      const [start, end] = [dayNumber(from), dayNumber(to)]
      const km = Math.max(0, drivenUntil(end) - drivenUntil(start))
      const isRead = Math.max(start, first.day) < Math.min(end, last.day)
      return km > 0 || isRead ? km : null
    },
    drivenSince,
    likelySince(day, odometer) {
      const read = drivenSince(day, odometer)
      const daysBefore = first && odometer == null ? first.day - dayNumber(day) : 0
      if (read === null || daysBefore <= 0) return read
      return paceAhead === null ? null : read + paceAhead * daysBefore
    },
    drivenSinceShown(odometer, by) {
      const ends = points.filter((point, index) => isLastOfItsInstrument(point, points[index + 1]))
      const shownBy = ends.findLast(({km}) => km >= odometer)
      if (!shownBy) return since(drivenAt(odometer, dayNumber(by)))
      return since(shownBy.driven + odometer - shownBy.km)
    },
  }
}

/** The last reading entered for a day counts, so that a slip can be corrected. */
function onePerDay(readings: Reading[], replaced: ReadonlySet<string>): Point[] {
  const lastOfDay = new Map(readings.map(({ngay, odometer}) => [ngay, odometer]))
  const sorted = [...lastOfDay].sort(([one], [other]) => (one < other ? -1 : 1))
  let driven = 0
  return sorted.map(([ngay, km], index) => {
    const before = sorted[index - 1]
    if (before && !replaced.has(ngay)) driven += km - before[1]
    return {day: dayNumber(ngay), km, driven}
  })
}

const latest = (readings: Reading[]) =>
  readings.reduce<string | null>((day, {ngay}) => (day && day > ngay ? day : ngay), null)

const isLastOfItsInstrument = (point: Point, next: Point | undefined) =>
  !next || next.driven - point.driven !== next.km - point.km

/**
 * What the odometer showed when the log began: the first reading of the first day, before that day's drives. One
 * that was typed and then corrected on the same day doesn't count.
 */
function beginningOf(readings: Entry[], {day, km}: Point, recordedBy: Recorded): number {
  const ofDay = readings.filter(({ngay}) => ngay === dayNumbered(day))
  const begun = ofDay.findLast(({is_typed}) => is_typed) ?? ofDay[0]
  // What was recorded since is no guess, however far it was.
  const read = ofDay.findLast(({is_automatic}) => !is_automatic)?.odometer ?? km
  const way = read - (begun?.odometer ?? read)
  const recorded = recordedBy(day) - recordedBy(day - 1)
  const lowest = Math.min(...ofDay.map(({odometer}) => odometer))
  const corrected = way > 0 && way <= MOST_ON_FIRST_DAY ? read - way : read
  return Math.min(km, corrected, Math.max(lowest, km - recorded))
}

function paceOf(points: Point[], days: number, recordedBy: Recorded): number | null {
  const first = points[0]
  const last = points.at(-1)
  if (!first || !last || last.day - first.day < SHORTEST_LOG) return null
  const from = Math.max(first.day, last.day - days)
  return Math.max(0, (last.driven - drivenBy(points, from, recordedBy)) / (last.day - from))
}

/**
 * Driven by the end of a day since the first one. What was recorded counts on its own day; only the rest is spread
 * evenly from each reading to the next.
 */
function drivenBy(points: Point[], day: number, recordedBy: Recorded): number {
  const {previous, next, share} = around(points, day)
  if (!previous || !next || next.day === day) return (next ?? previous)?.driven ?? 0
  const way = next.driven - previous.driven
  const before = recordedBy(previous.day)
  const recorded = recordedBy(next.day) - before
  const known = Math.min(way, recorded)
  const part = recorded > 0 ? (recordedBy(day) - before) / recorded : 0
  return previous.driven + part * known + share * (way - known)
}

/** What the odometer showed on a day between two readings. */
function shownOn(points: Point[], day: number, recordedBy: Recorded): number {
  const {previous, next} = around(points, day)
  if (next?.day === day || !previous) return next?.km ?? 0
  return previous.km + drivenBy(points, day, recordedBy) - previous.driven
}

/** The readings on both sides of a day, and which part of the time between them has passed. */
function around(points: Point[], day: number) {
  const index = firstFrom(points, day)
  const [previous, next] = [points[index - 1], points[index]]
  const share = previous && next ? (day - previous.day) / (next.day - previous.day) : 0
  return {previous, next, share}
}

/** The index of the first point on that day or later. */
const firstFrom = (points: Point[], day: number) => firstWhere(points, point => point.day >= day)

/** The index of the first one of which something is true that is so of all after it. */
export function firstWhere<One>(sorted: readonly One[], isReached: (one: One) => boolean): number {
  let low = 0
  let high = sorted.length
  while (low < high) {
    const middle = (low + high) >> 1
    if (isReached(sorted[middle] as One)) high = middle
    else low = middle + 1
  }
  return low
}
