import {canFollow} from '@/data/odometer'
import type {Entered} from './drives'
import {type Entry, type Judgement, judge} from './judge'
import type {OdometerLine, Reading} from './line'

/**
 * What a form had filled in from the log, and nobody changed. It tells that the vehicle had come so far by then,
 * unless something that somebody read says otherwise.
 */
type FilledIn = Entered &
  Entry & {
    is_filled_in?: number
    /** What the log had shown then; null where somebody read the odometer. */
    shown_before?: number | null
    /** When its odometer was corrected last. */
    corrected_at?: string | null
    /** The reading that it was taken from was corrected or deleted since. */
    isUnfounded?: boolean
    /** The day on which it was entered: what a form fills in is that day's, also with an older refuel. */
    entered_on?: string
  }

/** Which of all entries count, given in the order in which they were made. */
export function judgeEntries<E extends FilledIn>(entries: E[]) {
  const {read, filledIn, repeated} = partEntries(entries)
  const judgement = judge(read)
  const held = filledIn
    .filter(entry => !repeated.has(entry))
    // An older figure that somebody repeats is of its own day.
    .map(entry => ({...entry, ngay: (entry.is_filled_in && entry.entered_on) || entry.ngay}))
    .filter(entry => isHeldBy(judgement, entry))
  return {...judgement, filledIn, held, repeated}
}

/** Tells what somebody read from what forms had filled in. */
export function partEntries<E extends FilledIn>(entries: E[]) {
  const read: E[] = []
  const filledIn: E[] = []
  /** Taken from a figure that was corrected or deleted since. */
  const repeated = new Set<E>()
  let last: E | undefined
  for (const entry of entries) {
    // An app that hasn't heard of the last drives fills in an older figure.
    const isOld =
      entry.is_typed === 0 &&
      entry.shown_before !== null &&
      entry.odometer === last?.odometer &&
      entry.ngay >= last.ngay
    // Where the entries before it were deleted, nothing else tells how far the vehicle had come.
    if (last && (entry.is_filled_in || isOld)) {
      filledIn.push(entry)
      const isCorrected = (last.corrected_at ?? '') >= entry.entered_at
      if (isCorrected || entry.isUnfounded) repeated.add(entry)
    } else {
      read.push(entry)
      if (!last || entry.ngay >= last.ngay) last = entry
    }
  }
  return {read, filledIn, repeated}
}

const isLater = (one: FilledIn, {ngay, entered_at}: FilledIn) =>
  one.ngay > ngay || (one.ngay === ngay && one.entered_at > entered_at)

/** Whether it tells more than what people read before and after, or at least as much. */
function isHeldBy<E extends FilledIn>({counted, replaced}: Judgement<E>, entry: E) {
  const before = counted.findLast(one => !isLater(one, entry))
  const after = counted.find(one => isLater(one, entry))
  if (!before || !canFollow(before, entry)) return false
  return !after || replaced.has(after.ngay) || after.odometer >= entry.odometer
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

/** Counts also what forms had filled in, as the log tells it now, on the first day that tells so much. */
export function withFilledIn<E extends FilledIn & {id: number}>(
  {
    counted,
    replaced,
    doubts,
    filledIn,
    repeated,
  }: Judgement<E> & {filledIn: E[]; repeated: ReadonlySet<E>},
  /** Through all readings that count. */
  line: OdometerLine,
) {
  const moved = filledIn.map(entry => {
    const last = counted.findLast(one => !isLater(one, entry))
    // What the form showed is over where that was corrected since, or was read on a new instrument.
    const known = last && !canFollow(last, entry) ? last.odometer : entry.odometer
    // What went on from a slip must not bring it back.
    const now = repeated.has(entry) ? line.readBy(entry.ngay) : undefined
    return {...entry, odometer: line.fitting(entry.ngay, now ?? known)}
  })
  const latestFirst = [...counted, ...moved].sort((one, other) =>
    other.ngay.localeCompare(one.ngay),
  )
  const firstDays = new Map(latestFirst.map(({odometer, ngay}) => [odometer, ngay]))
  const isNew = ({ngay, odometer}: E) =>
    ngay >= (line.since ?? '') && firstDays.get(odometer) === ngay
  return {
    line,
    counted: [...counted, ...moved.filter(isNew)],
    replaced,
    doubts,
    /** What forms had filled in, with what they say now. */
    moved,
  }
}
