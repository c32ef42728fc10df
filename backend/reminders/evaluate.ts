import {SOON_DAYS} from '@/data/durations'
import {addDays, daysBetween, isForeseeable, sameDateAfter} from '../days'
import {round} from '../figures'
import type {OdometerLine} from '../odometer/line'

export type Schedule = {
  /** How it falls due: again and again by its interval, each year on the same day, or once. */
  che_do: 'chu_ky' | 'ngay_co_dinh' | 'mot_lan'
  interval_km: number | null
  /** The interval in months. */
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
  /** How far it is likely to have come, where no reading tells it; what is left rests on that too. */
  likely_km: number | null
}

/** From good to bad. */
export const statuses: Status[] = ['ok', 'sap_toi', 'toi_han', 'qua_han']

const SOON_KM = 500
const SOON_SHARE = 1 / 5

/** A reminder falls due by time, by distance, or by whichever comes first. */
type Cycle = {remaining: number; length: number; soon: number}
type Way = Cycle & {
  /** How far it came, where only its usual pace tells that: no reading shows the beginning or the end. */
  likely: number | null
}

/** How a reminder stands today; whichever of its cycles ends first decides. */
export function evaluate(reminder: Schedule, line: OdometerLine, today: string): Evaluation {
  const time = reminder.is_active ? timeCycle(reminder, today) : null
  const way = reminder.is_active ? wayCycle(reminder, line, today) : null
  const cycles = [time, way].filter(cycle => cycle !== null)
  const elapsed = cycles.map(({remaining, length}) => (length > 0 ? 1 - remaining / length : 1))
  return {
    status: statuses[Math.max(...cycles.map(stateOf))] ?? null,
    remaining_days: time?.remaining ?? null,
    remaining_km: way?.remaining ?? null,
    predicted_due_date: predict(time, way, line, today),
    percent_elapsed: cycles.length ? round(Math.max(0, ...elapsed) * 100, 1) : null,
    likely_km: way?.likely ?? null,
  }
}

function stateOf({remaining, soon}: Cycle) {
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
  const due = sameDateAfter(start, reminder.interval_thang)
  const length = daysBetween(start, due)
  return {
    remaining: daysBetween(today, due),
    length,
    soon: Math.min(SOON_DAYS, length * SOON_SHARE),
  }
}

function wayCycle(reminder: Schedule, line: OdometerLine, today: string): Way | null {
  const length = reminder.interval_km
  const driven = drivenSinceDone(reminder, line)
  if (reminder.che_do !== 'chu_ky' || !length || !driven) return null
  const read = round(length - driven.read)
  if (driven.likely === null && read >= 0) return null
  const pace = line.paceAhead ?? 0
  const likely = (driven.likely ?? driven.read) + pace * daysUnread(reminder, line, today)
  const isRead = read < 0 || round(likely) === round(driven.read)
  return {
    // No estimate makes anything overdue.
    remaining: isRead ? read : Math.max(0, round(length - likely)),
    length,
    soon: Math.min(Math.max(SOON_KM, pace * SOON_DAYS), length * SOON_SHARE),
    likely: isRead ? null : round(likely),
  }
}

/** The days of this cycle that no reading covers yet: the work may have been done after the last one. */
function daysUnread(reminder: Schedule, {until}: OdometerLine, today: string) {
  const {last_done_date, last_done_odo, counts_from} = reminder
  const start = last_done_date ?? (last_done_odo === null ? counts_from : '')
  if (!until) return 0
  return Math.max(0, daysBetween(start > until ? start : until, today))
}

/**
 * How far the vehicle came since the work was last done, or since the reminder was created: as far as there
 * are readings, and with what it is likely to have driven before them, where somebody can tell.
 */
export function drivenSinceDone(reminder: Schedule, line: OdometerLine) {
  const {last_done_date, last_done_odo, is_odo_guessed, counts_from, typed_on} = reminder
  const isDated = last_done_date && (!is_odo_guessed || last_done_odo === null)
  const read = isDated
    ? line.drivenSince(last_done_date, last_done_odo)
    : last_done_odo === null
      ? line.drivenSince(counts_from)
      : line.drivenSinceShown(last_done_odo, typed_on)
  if (read === null) return null
  return {read, likely: isDated ? line.likelySince(last_done_date, last_done_odo) : read}
}

/**
 * The day on which the first cycle ends, if the vehicle goes on as it did. Nobody knows on which day a
 * distance was reached.
 */
function predict(time: Cycle | null, way: Way | null, {paceAhead}: OdometerLine, today: string) {
  const days = time?.remaining ?? Infinity
  const isReached = way !== null && way.remaining <= 0
  if (isReached && days > 0) return null
  const daysOfWay = way && paceAhead && !isReached ? Math.ceil(way.remaining / paceAhead) : Infinity
  const first = Math.min(days, daysOfWay)
  return isForeseeable(first) ? addDays(today, first) : null
}
