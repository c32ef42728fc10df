import {canFollow, ENOUGH_REFUELS, isFarFor, isLeap} from '@/data/odometer'
import {daysBetween} from '../days'
import type {Text} from '../http/language'
import {higher, leap, lower} from './doubt'
import type {Reading} from './line'

type Entry = Reading & {
  /** Entered with a refuel. */
  is_refuel?: number
  /** Entered for its own sake; 0 with a refuel, a service or what was done. */
  is_typed?: number
  /** Left as the form had filled it in from the log. */
  is_filled_in?: number
}

export type Judgement<E> = {
  /** The readings that count, in the order in which they were entered. */
  counted: E[]
  /** Days on which a new instrument was read for the first time. */
  replaced: ReadonlySet<string>
  /** Why readings may be mistyped. */
  doubts: ReadonlyMap<E, Text>
  /** Those that a form had filled in, so that they tell nothing by themselves. */
  filledIn: E[]
}

/** Km. One that showed more and then less was replaced, even if a single reading tells of the old one. */
const USED = 10_000
const NEW = 1000

/**
 * Which readings of a log count, given in the order in which they were entered. One that doesn't fit the
 * others counts only once a later one bears it out. If one older reading alone contradicts the two, that
 * was the slip; else the odometer was replaced.
 */
export function judge<E extends Entry>(entries: E[]): Judgement<E> {
  const counted = new Set<E>()
  const replaced = new Set<string>()
  const doubts = new Map<E, Text>()
  const filledIn: E[] = []
  const waiting: E[] = []
  let days: E[] = []
  let refuels = {count: 0, longestWay: 0}

  for (const entry of entries) {
    if (isFilledIn(entry)) {
      filledIn.push(entry)
      continue
    }
    const doubt = doubtAbout(entry)
    if (!doubt) count(entry)
    const earlier = waiting.findLast(one => one.ngay <= entry.ngay && canFollow(one, entry))
    const isBorneOut = earlier && (doubt ? believe(earlier, entry) : fitsNow(earlier))
    if (isBorneOut) waiting.splice(waiting.indexOf(earlier), 1)
    else if (doubt) {
      waiting.push(entry)
      doubts.set(entry, doubt)
    }
  }
  return {counted: inOrder(counted), replaced, doubts, filledIn}

  function inOrder(some: ReadonlySet<E>) {
    return entries.filter(entry => some.has(entry))
  }

  /** An app that hasn't heard of the last drives fills in an older figure, and sends it if nobody changes it. */
  function isFilledIn({ngay, odometer, is_typed, is_filled_in}: E) {
    const last = days.at(-1)
    const isOld = is_typed === 0 && odometer === last?.odometer && ngay >= last.ngay
    return is_filled_in || isOld
  }

  function doubtAbout(entry: E): Text | undefined {
    const index = placeOf(entry)
    const before = replaced.has(entry.ngay) ? undefined : days[index - 1]
    const same = days[index]?.ngay === entry.ngay ? days[index] : undefined
    const next = same ? days[index + 1] : days[index]
    const after = next && replaced.has(next.ngay) ? undefined : next
    if (before && before.odometer > entry.odometer) return lower
    if (after && after.odometer < entry.odometer) return higher
    if ([before, after].some(near => near && isLeap(near, entry))) return leap
    if (same && hasDigitTooMany(same, entry)) return leap
    return before && !next && isFar(before, entry) ? leap : undefined
  }

  function isFar(before: E, entry: E) {
    if (refuels.count < ENOUGH_REFUELS) return false
    const first = days.findLast(({ngay}) => replaced.has(ngay)) ?? days[0] ?? before
    const pace = (before.odometer - first.odometer) / (daysBetween(first.ngay, before.ngay) || 1)
    return isFarFor(entry.odometer - before.odometer, {
      longestWay: refuels.longestWay,
      pace,
      days: daysBetween(before.ngay, entry.ngay),
    })
  }

  /** Where the reading's day stands among the others. Most are entered in their order. */
  function placeOf({ngay}: E) {
    let index = days.length
    while (index > 0 && (days[index - 1]?.ngay ?? '') >= ngay) index--
    return index
  }

  /** The last reading entered for a day counts, so that a slip can be corrected. */
  function count(entry: E) {
    const index = placeOf(entry)
    const same = days[index]?.ngay === entry.ngay ? days[index] : undefined
    if (same && isLeap(same, entry)) doubts.set(entry, leap)
    else doubts.delete(entry)
    days.splice(index, same ? 1 : 0, entry)
    counted.add(entry)
    if (!entry.is_refuel) return
    const near = [
      days.findLast(({is_refuel}, at) => is_refuel && at < index),
      days.slice(index + 1).find(({is_refuel}) => is_refuel),
    ]
    const ways = near.map(one => (one ? Math.abs(entry.odometer - one.odometer) : 0))
    refuels = {count: refuels.count + 1, longestWay: Math.max(refuels.longestWay, ...ways)}
  }

  /** Counts readings that bear each other out, unless they contradict those before and after them. */
  function believe(earlier: E, later: E): boolean {
    const all = new Set([...counted, earlier, later])
    const [broken, ...more] = breaksIn(all)
    const slip = broken?.find(one => counted.has(one) && !breaksIn(without(all, one)).length)
    const isSlip = slip && !(counted.size === 1 && broken && isNewInstrument(...broken))
    // Where an older reading seems to begin a new instrument, it is the two that are wrong.
    const isOld = broken && broken[1] !== earlier && broken[1] !== later
    if (!slip && (more.length || isOld)) return false
    if (!isSlip && broken) replaced.add(broken[1].ngay)
    recount(isSlip ? without(all, slip) : all)
    return true
  }

  /** Counts a reading that the ones entered since have made credible. */
  function fitsNow(earlier: E): boolean {
    if (doubtAbout(earlier)) return false
    recount(new Set([...counted, earlier]))
    return true
  }

  function recount(all: ReadonlySet<E>) {
    counted.clear()
    days = []
    refuels = {count: 0, longestWay: 0}
    for (const entry of inOrder(all)) count(entry)
  }

  /** Neighbours in the log that one odometer can't have shown. */
  function breaksIn(some: ReadonlySet<E>) {
    const lastOfDay = new Map(inOrder(some).map(entry => [entry.ngay, entry]))
    const sorted = [...lastOfDay.values()].sort((one, other) => (one.ngay < other.ngay ? -1 : 1))
    return sorted.flatMap((after, index): [E, E][] => {
      const before = sorted[index - 1]
      const fits = !before || replaced.has(after.ngay) || canFollow(before, after)
      return fits ? [] : [[before, after]]
    })
  }
}

/** Times what was read on the same day. */
const DIGIT_TOO_MANY = 5
/** Km that few vehicles ever come to. */
const MOST_OF_A_LIFE = 300_000

/** What somebody typed for its own sake may correct a reading that lacks a digit. */
const hasDigitTooMany = (same: Reading, {odometer, is_typed}: Entry) =>
  odometer > DIGIT_TOO_MANY * same.odometer && (is_typed === 0 || odometer > MOST_OF_A_LIFE)

const isNewInstrument = (before: Reading, after: Reading) =>
  before.odometer > USED && after.odometer < NEW

function without<E>(some: ReadonlySet<E>, one: E) {
  const others = new Set(some)
  others.delete(one)
  return others
}
