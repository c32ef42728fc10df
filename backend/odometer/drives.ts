import {BESIDE_MS, byDrive, countedParts, partsInTurn} from '@/data/drives'
import {HOUR_MS} from '@/data/durations'
import {MOST_A_DAY} from '@/data/odometer'
import {dayIn, daysBetween} from '../days'
import {sum} from '../figures'
import {onceFor} from '../store/derived'
import type {Reading} from './line'

/** What a phone or an adapter recorded of a drive. */
export type Drive = {
  by: 'GPS' | 'OBD2'
  started_at: string
  ended_at: string
  km: number
  standing_seconds?: number
  /** What the car's own odometer said, when the adapter could read it. */
  odometer: number | null
  /** Which part of it was driven after a moment, where its route tells. */
  partAfter?(moment: string): number | undefined
}
export type Entered = Reading & {
  entered_at: string
  /** Entered for its own sake; 0 with a refuel, a service or what was done. */
  is_typed?: number
  /** Entered with a refuel. */
  is_refuel?: number
  /** Left as the form had filled it in from the log. */
  is_filled_in?: number
}
type Automatic = Entered & {by: Drive['by']}
/** A drive, or a part of one. */
type Way = Omit<Drive, 'partAfter' | 'standing_seconds'> & {
  /** Its adapter was there, not only a phone. */
  isOfCar: boolean
  /** How far the whole drive still went after that moment. */
  kmAfter(moment: string): number
}

/**
 * After midnight people still log the evening. In the west of a wide country, which has one time zone here, it
 * is still evening.
 */
const NIGHT_MS = 3 * HOUR_MS
/** How far recorded kilometres may be beside those of the odometer. */
const INACCURACY = 0.03

/** How much more or less than the odometer a log may show that was carried on for so many kilometres. */
export const driftOn = (km: number) => 1 + INACCURACY * Math.abs(km)

/** Whether a day was still today when something was entered for it. */
export const isOfToday = (day: string, entered_at: string, timezone: string) =>
  day >= dayUntilNight(entered_at, timezone)

const dayUntilNight = (moment: string, timezone: string) =>
  dayIn(timezone, new Date(Date.parse(moment) - NIGHT_MS))

/**
 * One reading a day, worked out from what was driven since somebody read the odometer last. Before the first
 * such reading they begin with the first drive that read the car's own odometer.
 */
export function automaticReadings(
  /** By day, those of one day in the order in which they were entered. */
  entered: Entered[],
  drives: readonly Readonly<Drive>[],
  timezone: string,
  /** Days on which a new instrument was read for the first time. */
  replaced: ReadonlySet<string> = new Set(),
): Automatic[] {
  const all = waysOf(drives)
  const isNow = ({ngay, entered_at}: Entered) => isOfToday(ngay, entered_at, timezone)
  const gaps: {last?: Entered; driven: Way[]; until?: Entered}[] = []
  let last: Entered | undefined
  let driven: Way[] = []
  let next = 0
  // Of one day's readings, any may correct the others, or have been read before its drives.
  const lowest = new Map<string, number>()
  for (const reading of entered) {
    const isLater = laterThan(reading)
    for (let way = all[next]; way && !isLater(way); way = all[++next]) driven.push(way)
    if (reading.is_filled_in && shownBy(last, driven) >= reading.odometer) continue
    const {ngay, odometer} = reading
    lowest.set(ngay, Math.min(odometer, lowest.get(ngay) ?? odometer))
    gaps.push({last, driven, until: reading})
    driven = drivenSinceRead(reading, last, driven)
    last = reading
  }
  gaps.push({last, driven: [...driven, ...all.slice(next)]})
  return gaps.flatMap(({last, driven, until}) => {
    const day = until?.ngay
    const isBound = day !== undefined && !replaced.has(day)
    const most = (isBound ? lowest.get(day) : undefined) ?? Number.POSITIVE_INFINITY
    const known = carriedOn(last, driven, timezone, most).filter(({ngay}) => !day || ngay < day)
    if (!last || !until || !isBound) return known
    const shown = driven.findLast(({odometer}) => odometer !== null)
    const since = shown && known.findLast(({ngay}) => ngay <= dayIn(timezone, shown.ended_at))
    return withUnrecorded(known, since ?? last, {ngay: until.ngay, odometer: most})
  })

  function shownBy(last: Entered | undefined, driven: Way[]) {
    const shown = shownAfter(last, driven, timezone).at(-1) ?? last?.odometer
    return Math.round(shown ?? 0)
  }

  /** Tells which drives began after a reading was entered, or after its day if that was another one. */
  function laterThan(reading: Entered) {
    const entered = Date.parse(reading.entered_at)
    return isNow(reading)
      ? ({started_at}: Way) => Date.parse(started_at) > entered
      : ({started_at}: Way) => dayUntilNight(started_at, timezone) > reading.ngay
  }

  /** What was driven after somebody had read a figure, of the drives that began before its entry. */
  function drivenSinceRead(reading: Entered, last: Entered | undefined, driven: Way[]): Way[] {
    const {ngay, odometer, entered_at, is_typed, is_refuel, is_filled_in} = reading
    const drive = all[next - 1]
    if (!drive || is_filled_in) return []
    if (isNow(reading) && Date.parse(entered_at) < Date.parse(drive.ended_at)) {
      const km = drive.kmAfter(entered_at)
      return km > 0 ? [{...drive, km}] : []
    }
    if (is_typed !== 0) return []

    // A bill tells an older figure of its day. Who refuels reads the instrument, and GPS may have been on a bus.
    const isReadNow = is_refuel && isNow(reading)
    const certain = (ways: Way[]) => (isReadNow ? ways.filter(({isOfCar}) => isOfCar) : ways)
    const known = last?.odometer ?? odometer
    const now = shownAfter(last, certain(driven), timezone).at(-1) ?? known
    const km = now - odometer
    const today = sum(certain(drivesOn(ngay)).map(({km}) => km))
    const drift = driftOn(now - known)
    // What those drives don't explain corrects the log.
    const isOlder = km > drift && km <= today + drift
    return isOlder ? [{...drive, km: Math.min(km, today), odometer: null}] : []
  }

  /** Those until the last reading was entered. */
  function drivesOn(day: string) {
    const before = all.slice(0, next)
    return before.slice(before.findLastIndex(({ended_at}) => dayIn(timezone, ended_at) < day) + 1)
  }
}

/** The readings between one that was entered and the next, which shows the most that they can be. */
function carriedOn(last: Reading | undefined, driven: Way[], timezone: string, most: number) {
  const days = new Map<string, Automatic>()
  const shown = shownAfter(last, driven, timezone, most)
  for (const [index, {by, ended_at}] of driven.entries()) {
    const odometer = shown[index]
    const ended = dayIn(timezone, ended_at)
    // A drive of the evening before, which the reading didn't know yet.
    const ngay = last && last.ngay > ended ? last.ngay : ended
    if (odometer != null) days.set(ngay, {ngay, odometer, by, entered_at: ended_at})
  }
  return rising([...days.values()], last?.odometer ?? -1, most)
}

/**
 * Phones record only some drives. What the next reading shows beyond them was driven on all the days since the
 * odometer was last known, not on that last one.
 */
function withUnrecorded(readings: Automatic[], known: Reading, next: Reading): Automatic[] {
  const missing = next.odometer - (readings.at(-1) ?? known).odometer
  const days = daysBetween(known.ngay, next.ngay)
  return readings.map(reading => {
    const since = daysBetween(known.ngay, reading.ngay)
    if (since <= 0) return reading
    return {...reading, odometer: Math.round(reading.odometer + (missing * since) / days)}
  })
}

/** What the odometer came to with each drive. */
function shownAfter(
  last: Reading | undefined,
  driven: Way[],
  timezone: string,
  most = Number.POSITIVE_INFINITY,
) {
  let odometer = last?.odometer ?? null
  return driven.map(({km, odometer: read, ended_at}) => {
    if (read !== null && isCredible(read, dayIn(timezone, ended_at))) odometer = read
    else if (odometer !== null) odometer += km
    return odometer
  })

  /** A car's own odometer is sometimes decoded wrongly. */
  function isCredible(shown: number, day: string) {
    if (!last) return shown <= most
    const mostByThen = last.odometer + MOST_A_DAY * (daysBetween(last.ngay, day) + 1)
    return shown >= last.odometer && shown <= Math.min(most, mostByThen)
  }
}

const waysOf = onceFor((drives: readonly Readonly<Drive>[]) => byDrive(drives).map(asOne))

/** What several devices recorded of one drive. */
function asOne(group: [Drive, ...Drive[]]): Way {
  const parts = countedParts(group)
  const odometer = odometerAfter(group)
  return {
    by: odometer === null ? (parts[0]?.[0] ?? group[0]).by : 'OBD2',
    started_at: group[0].started_at,
    ended_at: group
      .map(({ended_at}) => ended_at)
      .sort()
      .at(-1) as string,
    km: sum(parts.map(([{km}, part]) => km * part)),
    odometer,
    isOfCar: group.some(({by}) => by === 'OBD2'),
    kmAfter: moment => kmAfter(moment, group),
  }
}

/** What the car's own odometer came to, also where its adapter lost the link on the way. */
function odometerAfter(group: Drive[]): number | null {
  const last = group.findLast(({odometer}) => odometer !== null)
  if (!last || last.odometer === null) return null
  const end = Date.parse(last.ended_at)
  const longer = group.filter(({ended_at}) => Date.parse(ended_at) > end + BESIDE_MS)
  return last.odometer + kmAfter(last.ended_at, longer)
}

/** Phones tell it best: an adapter's drive goes on while the engine idles. */
function kmAfter(moment: string, group: Drive[]): number {
  const finest = group.toSorted((one, other) => (one.by < other.by ? -1 : 1))
  return sum(
    partsInTurn(finest).map(([one, part]) => {
      const after = one.partAfter?.(moment) ?? timeAfter(moment, one)
      return one.km * part * after
    }),
  )
}

/** Which part of a drive's time came after a moment. */
function timeAfter(moment: string, {started_at, ended_at}: Drive): number {
  const [from, to] = [Date.parse(started_at), Date.parse(ended_at)]
  return Math.min(1, Math.max(0, to - Date.parse(moment)) / (to - from)) || 0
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
