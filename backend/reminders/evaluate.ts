import {addDays, addMonths, daysBetween, isForeseeable} from '../days'
import {round} from '../figures'
import type {OdometerLine} from '../odometer/line'

export type Schedule = {
  che_do: 'chu_ky' | 'ngay_co_dinh' | 'mot_lan'
  interval_km: number | null
  interval_thang: number | null
  last_done_odo: number | null
  last_done_date: string | null
  /** The odometer is guessed and has nothing to do with the day. */
  is_odo_guessed?: number
  due_date: string | null
  is_active: boolean | number
  /** The day on which it was created or last renewed. All days are those of the vehicle's time zone. */
  counts_from: string
  /** The day on which somebody last gave its last time or its due date. */
  typed_on: string
}
export type Status = 'ok' | 'sap_toi' | 'toi_han' | 'qua_han'
export type Evaluation = {
  status: Status | null
  remaining_days: number | null
  remaining_km: number | null
  predicted_due_date: string | null
  percent_elapsed: number | null
}

/** From good to bad. */
export const statuses: Status[] = ['ok', 'sap_toi', 'toi_han', 'qua_han']

const SOON_DAYS = 30
const SOON_KM = 500
const SOON_SHARE = 1 / 5

/** A reminder falls due by time, by distance, or by whichever comes first. */
type Cycle = {remaining: number; length: number; soon: number}

/** How a reminder stands today; whichever of its cycles ends first decides. */
export function evaluate(reminder: Schedule, line: OdometerLine, today: string): Evaluation {
  const time = reminder.is_active ? timeCycle(reminder, today) : null
  const way = reminder.is_active ? wayCycle(reminder, line) : null
  const cycles = [time, way].filter(cycle => cycle !== null)
  const worst = Math.max(...cycles.map(({remaining, soon}) => stateOf(remaining, soon)))
  const elapsed = cycles.map(({remaining, length}) => (length > 0 ? 1 - remaining / length : 1))
  return {
    status: statuses[worst] ?? null,
    remaining_days: time?.remaining ?? null,
    remaining_km: way?.remaining ?? null,
    predicted_due_date: predict(time, way, line, today),
    percent_elapsed: cycles.length ? round(Math.max(0, ...elapsed) * 100, 1) : null,
  }
}

function stateOf(remaining: number, soon: number) {
  if (remaining < 0) return 3
  if (remaining === 0) return 2
  return remaining <= soon ? 1 : 0
}

function timeCycle(reminder: Schedule, today: string): Cycle | null {
  if (reminder.che_do !== 'chu_ky') {
    if (!reminder.due_date) return null
    const length = daysBetween(reminder.counts_from, reminder.due_date)
    return {remaining: daysBetween(today, reminder.due_date), length, soon: SOON_DAYS}
  }
  if (!reminder.interval_thang) return null
  const start = reminder.last_done_date ?? reminder.counts_from
  const due = addMonths(start, reminder.interval_thang)
  const length = daysBetween(start, due)
  return {
    remaining: daysBetween(today, due),
    length,
    soon: Math.min(SOON_DAYS, length * SOON_SHARE),
  }
}

function wayCycle(reminder: Schedule, line: OdometerLine): Cycle | null {
  const length = reminder.interval_km
  const driven = drivenSinceDone(reminder, line)
  if (reminder.che_do !== 'chu_ky' || !length || driven === null) return null
  return {remaining: round(length - driven), length, soon: Math.min(SOON_KM, length * SOON_SHARE)}
}

/** How far the vehicle came since the work was last done, or since the reminder was created. */
export function drivenSinceDone(reminder: Schedule, line: OdometerLine): number | null {
  const {last_done_date, last_done_odo, is_odo_guessed, counts_from, typed_on} = reminder
  if (last_done_date && !is_odo_guessed) return line.drivenSince(last_done_date, last_done_odo)
  return last_done_odo === null
    ? line.drivenSince(last_done_date ?? counts_from)
    : line.drivenSinceShown(last_done_odo, typed_on)
}

/** The day on which the first cycle ends, if the vehicle goes on as it did. */
function predict(time: Cycle | null, way: Cycle | null, line: OdometerLine, today: string) {
  const days = [time?.remaining, way && daysLeft(way, line, today)].filter(day => day != null)
  const first = Math.min(...days)
  return isForeseeable(first) ? addDays(today, first) : null
}

function daysLeft({remaining}: Cycle, {paceAhead, until}: OdometerLine, today: string) {
  if (!paceAhead || !until) return null
  const days = Math.ceil(remaining / paceAhead)
  // What has been driven since the latest reading counts, but no estimate makes anything overdue.
  return remaining < 0 ? days : Math.max(0, days - Math.max(0, daysBetween(until, today)))
}
