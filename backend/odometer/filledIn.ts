import {canFollow} from '@/data/odometer'
import {addDays} from '../days'
import type {Text} from '../http/language'
import {higher, leap} from './doubt'
import {driftOn, type Entered} from './drives'
import {type Entry, type Judgement, judge} from './judge'
import {type OdometerLine, odometerLine, type Reading} from './line'

/**
 * What a form had filled in from the log, and nobody changed. It tells that the vehicle had come so far by then,
 * unless something that somebody read says otherwise.
 */
type FilledIn = Entered &
  Entry & {
    is_filled_in?: number
    /** When its odometer was corrected last. */
    corrected_at?: string | null
  }

/** Which of all entries count, given in the order in which they were made. */
export function judgeEntries<E extends FilledIn>(entries: E[]) {
  const {read, filledIn, repeated} = partEntries(entries)
  const judgement = judge(read)
  const held = filledIn.filter(entry => !repeated.has(entry) && isHeld(entry, judgement))
  return {...judgement, filledIn, held}
}

/** Tells what somebody read from what forms had filled in. */
export function partEntries<E extends FilledIn>(entries: E[]) {
  const read: E[] = []
  const filledIn: E[] = []
  /** Taken from a figure that was corrected since. */
  const repeated = new Set<E>()
  let last: E | undefined
  for (const entry of entries) {
    // An app that hasn't heard of the last drives fills in an older figure.
    const isOld =
      entry.is_typed === 0 && entry.odometer === last?.odometer && entry.ngay >= last.ngay
    // Where the entries before it were deleted, nothing else tells how far the vehicle had come.
    if (last && (entry.is_filled_in || isOld)) {
      filledIn.push(entry)
      if ((last.corrected_at ?? '') >= entry.entered_at) repeated.add(entry)
    } else {
      read.push(entry)
      if (!last || entry.ngay >= last.ngay) last = entry
    }
  }
  return {read, filledIn, repeated}
}

/** Whether what people read before and after allows it. */
function isHeld<E extends FilledIn>(entry: E, {counted, replaced}: Judgement<E>) {
  const next = counted.findIndex(
    ({ngay, entered_at}) =>
      ngay > entry.ngay || (ngay === entry.ngay && entered_at > entry.entered_at),
  )
  const before = counted.at(next < 0 ? -1 : next - 1)
  const after = counted[next]
  const isBound = after && !replaced.has(after.ngay)
  return (
    (next === 0 || !before || canFollow(before, entry)) &&
    !(isBound && after.odometer < entry.odometer)
  )
}

/** Those that tell more than the rest of the log. */
export function beyond<E extends Reading>(line: OdometerLine, held: E[]): E[] {
  let most = 0
  return held
    .toSorted((one, other) => one.ngay.localeCompare(other.ngay))
    .filter(({ngay, odometer}) => {
      const isMore = odometer > Math.max(most, line.readBy(ngay) ?? 0)
      if (isMore) most = odometer
      return isMore
    })
}

/**
 * Counts also what forms had filled in, on one day and as long as the rest of the log explains it: a figure may
 * repeat a slip that was corrected since.
 */
export function withFilledIn<E extends Reading>(
  {counted, replaced, doubts}: Judgement<E>,
  filledIn: E[],
  /** Through all readings that count. */
  line: OdometerLine,
) {
  const read = odometerLine(counted, {replaced})
  const latestFirst = [...counted, ...filledIn].sort((one, other) =>
    other.ngay.localeCompare(one.ngay),
  )
  const firstDays = new Map(latestFirst.map(({odometer, ngay}) => [odometer, ngay]))

  // Drift had gathered by then, also where somebody read the instrument later that day.
  const readBefore = (day: string) => read.readBy(addDays(day, -1)) ?? counted[0]?.odometer ?? 0
  const isTooHigh = ({ngay, odometer}: E) =>
    odometer - (line.readBy(ngay) ?? 0) > driftOn(odometer - readBefore(ngay))
  const isExplained = (entry: E) =>
    firstDays.get(entry.odometer) === entry.ngay &&
    entry.odometer >= (line.readBy(addDays(entry.ngay, -1)) ?? 0) &&
    !isTooHigh(entry)
  const doubtful = filledIn.filter(isTooHigh).map((entry): [E, Text] => {
    const isFollowed = line.until !== null && line.until > entry.ngay
    return [entry, isFollowed ? higher : leap]
  })
  return {
    line,
    counted: [...counted, ...filledIn.filter(isExplained)],
    replaced,
    doubts: new Map([...doubts, ...doubtful]),
  }
}
