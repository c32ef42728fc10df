import {addDays, addMonths, daysBetween, isForeseeable} from '../days'
import {round} from '../figures'
import type {OdometerLine} from '../odometer/line'

export type Schedule = {
  che_do: 'chu_ky' | 'ngay_co_dinh' | 'mot_lan'
  interval_km: number | null
  interval_thang: number | null
  last_done_odo: number | null
  last_done_date: string | null
  due_date: string | null
  is_active: boolean
  /** The day, in the vehicle's time zone. */
  created_at: string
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
    predicted_due_date: predict(time, way, line.pace, today),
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
    const length = daysBetween(reminder.created_at, reminder.due_date)
    return {remaining: daysBetween(today, reminder.due_date), length, soon: SOON_DAYS}
  }
  if (!reminder.interval_thang) return null
  const start = reminder.last_done_date ?? reminder.created_at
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
  if (reminder.che_do !== 'chu_ky' || !length) return null
  const from = reminder.last_done_odo ?? line.at(reminder.last_done_date ?? reminder.created_at)
  if (from === null || line.current === null) return null
  // If the work was done at a higher odometer than the last reading, nothing of the new cycle is driven.
  const remaining = round(length - Math.max(0, line.current - from))
  return {remaining, length, soon: Math.min(SOON_KM, length * SOON_SHARE)}
}

/** The day on which the first cycle ends, if the vehicle goes on as it did. */
function predict(time: Cycle | null, way: Cycle | null, pace: number | null, today: string) {
  const days = [
    ...(time ? [time.remaining] : []),
    ...(way && pace ? [Math.ceil(way.remaining / pace)] : []),
  ]
  const first = Math.min(...days)
  return isForeseeable(first) ? addDays(today, first) : null
}
