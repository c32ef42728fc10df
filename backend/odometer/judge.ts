import {
  canFollow,
  daysApart,
  type Habits,
  habitsIn,
  isExtremeFor,
  isFarFor,
  isLeap,
  MOST_A_DAY,
} from '@/data/odometer'
import {sum} from '../figures'
import type {Text} from '../http/language'
import {higher, leap, lower, unlikeDrives} from './doubt'
import {driftOn} from './drives'
import type {Reading} from './line'

export type Entry = Reading & {
  /** Entered with a refuel. */
  is_refuel?: number
  /** Entered for its own sake; 0 with a refuel, a service or what was done. */
  is_typed?: number
  /** Of some moment of its day, as a bill tells it: not read when it was entered. */
  isOfItsDay?: boolean
  /** Km that phones and adapters had recorded by then. */
  recorded?: number
  /** How many of these may have come only after it: nobody knows the hour of what is of an older day, or on a bill. */
  unsure?: number
}

export type Judgement<E> = {
  /** The readings that count, by day; of one day as the odometer showed them. */
  counted: E[]
  /** Days on which a new instrument was read for the first time. */
  replaced: ReadonlySet<string>
  /** Why readings may be mistyped. */
  doubts: ReadonlyMap<E, Text>
}

/**
 * What a chain of readings costs. Each one left out is a slip. So a single odd one is taken for a slip, and two
 * that agree for a new instrument, or for the proof that an earlier one was the slip.
 */
const SLIP = 1
const REPLACED = 1.5
/** The first long way on a new instrument that began little below the old one: likelier it leads on from old bills. */
const HURRIED = 0.95
/** A way much longer than the others. At the end of the log nothing bears it out yet. */
const FAR = 0.6
const FAR_AT_END = 1.1
/** One that only a digit too many or too few explains, unless several readings on both sides bear it out. */
const EXTREME = 1.3
/** One that the drives on both sides contradict. */
const CONTRADICTED = 1.1
/** Decides between equals: what recorded drives bear out is believed. */
const MISFIT = 1e-3
/** Decides where these don't: the older entry is believed, but on one day what corrects it. */
const LITTLE = 1e-7

/** Part of a usual way, from which on a phone seems to be there on many rides. */
const RECORDED = 0.1

/** Part of what was recorded. Phones that missed less seem to be there on nearly all rides. */
const MOST_MISSED = 0.25
/** Km that it then hardly misses. */
const MISSED = 300

/** So many days in a row may be left out. */
const MOST_DAYS = 10

/** The readings that count until one that closes its day. */
type Chain<E> = {
  cost: number
  before?: Chain<E>
  /** None before the log begins. */
  reading?: E
  /** Others of its day that the odometer can have shown before it. */
  beside: E[]
  isReplaced?: boolean
  /** What the old instrument showed last, until a new one that began little below it has come as far or hurried. */
  old?: E
  isFar?: boolean
}

/**
 * Which readings of a log count, given in the order in which they were entered: the best chain that one odometer
 * can have shown. What forms had filled in is no evidence, and doesn't belong here.
 */
export function judge<E extends Entry>(entries: E[]): Judgement<E> {
  const ages = new Map(entries.map((entry, index) => [entry, entries.length - index]))
  const ageOf = (entry: E) => ages.get(entry) ?? 0

  const days = byDay(entries)
  const habits = habitsIn(
    days.flatMap(day => day.at(-1) ?? []),
    days.flat().filter(({is_refuel}) => is_refuel),
  )
  const begun: Chain<E> = {cost: 0, beside: []}
  const chains = [[begun]]
  for (const day of days) {
    chains.push(day.map(reading => cheapest(before => goOn(before, reading, day))))
  }
  const whole: Chain<E>[] = []
  let end: Chain<E> | undefined = cheapest(chain =>
    chain.isFar ? {...chain, cost: chain.cost + FAR_AT_END - FAR} : chain,
  )
  for (; end; end = end.before) whole.push(end)
  whole.reverse()

  const counted = whole.flatMap(({beside, reading}) => [...beside, ...(reading ? [reading] : [])])
  const replaced = new Set(
    whole.flatMap(({isReplaced, reading}) => (isReplaced && reading ? reading.ngay : [])),
  )
  return {counted, replaced, doubts: doubtsBeside(counted, replaced)}

  /** What it costs to leave out some of a day. Old bills that were all entered with its date are one slip. */
  function slips(some: E[], corrected: E[] = []) {
    const [bill, ...others] = some.length > 1 ? some.filter(wasShownBefore) : []
    // The vehicle can't have shown both on that day.
    const more = others.filter(one => bill && Math.abs(one.odometer - bill.odometer) > habits.pace)
    const costs = some
      .filter(one => !more.includes(one))
      .map(one => SLIP + LITTLE * (corrected.includes(one) ? -1 : ageOf(one)))
    return sum(costs)
  }

  /** Whether the vehicle seems to have shown a figure some time before it was entered. */
  function wasShownBefore(entry: E) {
    return entries.some(one => one.ngay <= entry.ngay && isLittleBelow(entry, one))
  }

  /** Of the chains until any of the last days, each with what it becomes. Days after its own are left out. */
  function cheapest(become: (chain: Chain<E>) => Chain<E>): Chain<E> {
    let best = {...begun, cost: Number.POSITIVE_INFINITY}
    let leftOut = 0
    const first = Math.max(0, chains.length - 1 - MOST_DAYS)
    for (let at = chains.length - 1; at >= first && leftOut < best.cost; at--) {
      for (const chain of chains[at] ?? []) {
        if (chain.cost + leftOut >= best.cost) continue
        const way = become(chain)
        const cost = way.cost + leftOut
        if (cost < best.cost) best = {...way, cost}
      }
      leftOut += slips(days[at - 1] ?? [])
    }
    return best
  }

  function goOn(before: Chain<E>, reading: E, day: E[]): Chain<E> {
    const last = before.reading
    const isReplaced = last && !canFollow(last, reading)
    const far = last && !isReplaced ? costOfWay(last, reading, habits) : 0
    const earlier = day.slice(0, day.indexOf(reading))
    const beside = earlier.filter(
      one => !isLeap(one, reading) && (!last || isReplaced || canFollow(last, one)),
    )
    const others = day.filter(one => one !== reading && !beside.includes(one))
    const corrected = others.filter(one => reading.is_typed !== 0 && earlier.includes(one))
    const isNewInstrument = !last && entries.some(one => hasComeFurther(one, reading))
    const misfit = last && !isReplaced && !isBorneOut(last, reading, habits) ? MISFIT : 0
    const slip = last && isContradicted(before.before?.reading, last, reading) ? CONTRADICTED : 0
    const old = isReplaced ? (isLittleBelow(reading, last) ? last : undefined) : before.old
    const hurried = last && !isReplaced && old && isHurried(last, reading, habits) ? HURRIED : 0
    const steps =
      (isReplaced ? REPLACED : 0) +
      Math.max(hurried, far) +
      misfit +
      slip +
      (isNewInstrument ? SLIP : 0)
    return {
      cost: before.cost + steps + slips(others, corrected),
      before,
      reading,
      beside,
      isReplaced,
      old: !hurried && old && old.odometer > reading.odometer ? old : undefined,
      isFar: far === FAR,
    }
  }

  /** Whether recorded drives contradict a reading on both sides, and bear out the others. */
  function isContradicted(before: E | undefined, reading: E, after: E | undefined) {
    if (!before || !after || !fitsDrives(before, after, habits)) return false
    const ways = [
      [before, reading],
      [reading, after],
    ] as const
    return ways.every(
      ([from, to]) => recordedBetween(from, to) > 0 && Math.abs(besideDrives(from, to)) > MISSED,
    )
  }

  /** Whether the vehicle has come further since an earlier entry than the odometer now shows. */
  function hasComeFurther(from: E, to: E) {
    if (from.ngay >= to.ngay || from.odometer <= to.odometer) return false
    const likely = (habits.pace * daysApart(from, to)) / 2
    return Math.max(likely, recordedBetween(from, to)) > to.odometer
  }

  function doubtsBeside(counted: E[], replaced: ReadonlySet<string>) {
    const believed = new Set(counted)
    const doubts = new Map<E, Text>()
    for (const entry of entries.filter(one => !believed.has(one))) {
      const correction = counted.find(
        one => one.ngay === entry.ngay && isLeap(one, entry) && ageOf(one) < ageOf(entry),
      )
      const others = counted.filter(one => one !== correction)
      const doubt = doubtAmong(others, entry, replaced)
      // Of two that can't be of one day, either may be the slip, unless the rest of the log tells.
      if (correction && !doubt) doubts.set(correction, leap)
      else doubts.set(entry, doubt ?? leap)
    }
    const last = counted.at(-1)
    const renewed = counted.findLastIndex(({ngay}) => replaced.has(ngay))
    const ofInstrument = counted.slice(Math.max(0, renewed))
    if (last && isUnlikeDrives(last, ofInstrument)) doubts.set(last, unlikeDrives)
    return doubts
  }

  function doubtAmong(others: E[], entry: E, replaced: ReadonlySet<string>) {
    const before = others.findLast(({ngay}) => ngay <= entry.ngay)
    const after = others.find(({ngay}) => ngay > entry.ngay)
    if (before && before.odometer > entry.odometer) return lower
    if (after && !replaced.has(after.ngay) && after.odometer < entry.odometer) return higher
    if (isContradicted(before, entry, after)) return unlikeDrives
    const isFar = (from: E, to: E) => isLeap(from, to) || costOfWay(from, to, habits) > 0
    return (before && isFar(before, entry)) || (after && isFar(entry, after)) ? leap : undefined
  }
}

/** The readings of each day, in the order in which the odometer showed them. */
function byDay<E extends Entry>(entries: E[]): E[][] {
  const days = new Map<string, E[]>()
  for (const entry of entries) {
    const day = days.get(entry.ngay) ?? []
    days.set(entry.ngay, day)
    // A bill may tell of the morning what was read before it was entered.
    const later = entry.isOfItsDay ? day.findIndex(one => one.odometer > entry.odometer) : -1
    day.splice(later < 0 ? day.length : later, 0, entry)
  }
  return [...days].sort(([one], [other]) => (one < other ? -1 : 1)).map(([, day]) => day)
}

/** New instruments mostly begin near 0, or with the figure of some other vehicle. */
const isLittleBelow = (one: Entry, other: Entry) =>
  one.odometer < other.odometer && one.odometer > other.odometer / 2

function costOfWay(from: Entry, to: Entry, habits: Habits) {
  // What was recorded needs no other proof.
  const known = {...to, odometer: to.odometer - Math.max(0, recordedBetween(from, to))}
  if (isExtremeFor(from, known, habits)) return EXTREME
  return isFarFor(from, known, habits) || isUnrecorded(from, to, habits) ? FAR : 0
}

/** Whether a way is much longer than what the vehicle likely drove meanwhile. */
const isHurried = (from: Entry, to: Entry, {pace}: Habits) =>
  to.odometer - from.odometer > 3 * Math.max(pace * daysApart(from, to), recordedBetween(from, to))

/** Whether phones that are there on many rides recorded only a small part of a way that is long for its time. */
function isUnrecorded(from: Entry, to: Entry, {pace}: Habits) {
  const recorded = recordedBetween(from, to)
  const usual = pace * daysApart(from, to)
  const km = to.odometer - from.odometer
  // A wrong digit often makes it exactly that many too many.
  const isLong = km - recorded > 2 * MOST_A_DAY - driftOn(recorded)
  return isLong && recorded > RECORDED * usual && km > Math.max(2 * usual, 3 * recorded)
}

/** Whether recorded drives don't contradict a way. Where there are none, they tell nothing. */
const isBorneOut = (from: Entry, to: Entry, habits: Habits) =>
  recordedBetween(from, to) <= 0 || fitsDrives(from, to, habits)

const fitsDrives = (from: Entry, to: Entry, {pace}: Habits) =>
  Math.abs(besideDrives(from, to)) <= pace + driftOn(recordedBetween(from, to))

/**
 * Whether the last reading tells of a far longer or shorter way than was recorded, where phones missed little until
 * then. It counts all the same: the phone may have stayed at home, or gone by bus.
 */
function isUnlikeDrives(last: Entry, ofInstrument: Entry[]) {
  const first = ofInstrument[0] ?? last
  // Another of its day may be what it corrects.
  const before = ofInstrument.findLast(({ngay}) => ngay < last.ngay) ?? last
  // A figure that nobody logged has no drives to be held against.
  if (last.recorded === undefined) return false
  const recorded = recordedBetween(before, last)
  const beside = besideDrives(before, last)
  const missed = besideDrives(first, before) / recordedBetween(first, before)
  if (beside > 0)
    return recorded > 0 && missed < MOST_MISSED && beside > MISSED + MOST_MISSED * recorded
  // Whoever rides buses is asked once. Then it is known how much more phones record than the odometer.
  return -beside > MISSED + driftOn(recorded) + 2 * recorded * Math.max(0, -missed || 0)
}

const recordedBetween = (from: Entry, to: Entry) => (to.recorded ?? 0) - (from.recorded ?? 0)

/** Km that a way has more than can have been recorded on it, or below 0 those that it lacks. */
function besideDrives(from: Entry, to: Entry) {
  const km = to.odometer - from.odometer - recordedBetween(from, to)
  return km > 0 ? Math.max(0, km - (from.unsure ?? 0)) : Math.min(0, km + (to.unsure ?? 0))
}
