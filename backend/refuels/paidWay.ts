import {addDays} from '../days'
import type {OdometerLine} from '../odometer/line'
import {odometerOf} from './ways'

type Fill = {ngay: string; odometer: number | null; isMisread?: boolean}
type Period = {from?: string | null; to?: string | null}

/**
 * The way in a period whose costs are known: from the log's first refuel with an odometer, without what
 * that one cost, to the last reading. The fills come oldest first.
 */
export function paidWay(fills: Fill[], line: OdometerLine, {from, to}: Period, today: string) {
  const first = fills.find(fill => odometerOf(fill) !== null)
  const begin = first?.ngay ?? line.since ?? today
  const start = from && from > begin ? from : begin
  const [end = today] = [to ?? today, line.until ?? today].sort()
  const km =
    start === first?.ngay
      ? (line.drivenSince(start, first.odometer) ?? 0) - (line.drivenSince(end) ?? 0)
      : line.between(addDays(start, -1), end)
  return {
    km,
    /** Whether something was paid for on that way. */
    includes: (paid: {ngay: string}) => paid !== first && paid.ngay >= start && paid.ngay <= end,
  }
}
