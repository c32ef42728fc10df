import {type ReportKind, usePeriodReport} from '@/api/reports'
import type {Vehicle} from '@/api/vehicles'
import {useStateFor} from '@/components/useStateFor'
import {addDaysStr, spanOf} from './days'

type Asked = {
  vehicle: Vehicle | undefined
  kind: ReportKind
  /** A day of the period to begin with. */
  initialAt: string | undefined
  today: string
  /** With which the vehicle's log begins: it may be older than its entry in the app. */
  firstYear: number | undefined
}

export type PeriodView = ReturnType<typeof usePeriodView>

/** A month or quarter of a vehicle, and the ways to its neighbours: from the first record until today. */
export function usePeriodView({vehicle, kind, initialAt, today, firstYear}: Asked) {
  const [day, go] = useStateFor(`${vehicle?.id} ${kind} ${initialAt}`, () => initialAt)
  const span = day && spanOf(kind, day)
  // Whichever of its days is asked for, a period is loaded once. The running one is the server's to tell.
  const at = span && span.end < today ? span.start : undefined
  const query = usePeriodReport(vehicle?.id, kind, at)
  const {report, ...shown} = query.data ?? {kind, vehicleId: vehicle?.id}
  const told = report?.period_start && report.period_end
  const {start, end} = told
    ? {start: report.period_start, end: report.period_end}
    : spanOf(shown.kind, at ?? today)

  const previous = addDaysStr(start, -1)
  const next = addDaysStr(end, 1)
  const entered = vehicle?.created_at?.slice(0, 10)
  const isKnown = !entered || previous >= entered || previous >= `${firstYear}-01-01`
  return {
    query,
    report,
    /** May still be about what was shown before. */
    shown,
    start,
    previous: isKnown ? previous : null,
    next: next <= today ? next : null,
    go,
  }
}
