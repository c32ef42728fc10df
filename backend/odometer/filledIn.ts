import {addDays} from '../days'
import type {Text} from '../http/language'
import {higher, leap} from './doubt'
import {driftOn} from './drives'
import type {Judgement} from './judge'
import {type OdometerLine, odometerLine, type Reading} from './line'

/**
 * Counts also what forms had filled in, on one day and as long as the rest of the log explains it: a figure may
 * repeat a slip that was corrected since.
 */
export function withFilledIn<E extends Reading>(
  {counted, replaced, doubts, filledIn}: Judgement<E>,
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
