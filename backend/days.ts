import {DAY_MS} from '@/data/durations'

/** Days since 1970, so that days can be counted and drawn on a line. */
export const dayNumber = (day: string) => Math.round(Date.parse(day.slice(0, 10)) / DAY_MS)
export const dayNumbered = (number: number) => new Date(number * DAY_MS).toISOString().slice(0, 10)
export const addDays = (day: string, days: number) => dayNumbered(dayNumber(day) + days)
export const daysBetween = (from: string, to: string) => dayNumber(to) - dayNumber(from)

/** Within ten years. Otherwise a vehicle that hardly moves is told its next refuel centuries ahead. */
export const isForeseeable = (days: number) => Math.abs(days) <= 3660

/** The same date so many months later, or that month's last day; with `date`, that one of its days. */
export function sameDateAfter(day: string, months: number, date = dateOf(day)) {
  const [year = 0, month = 1] = day.split('-').map(Number)
  const lastDate = new Date(Date.UTC(year, month + months, 0)).getUTCDate()
  const moved = new Date(Date.UTC(year, month - 1 + months, Math.min(date, lastDate)))
  return moved.toISOString().slice(0, 10)
}

/**
 * How often so many months have passed since that day. Each round is counted from the day itself: a yearly
 * one that begins on 29 February comes back to it.
 */
export function roundsSince(day: string, months: number, today: string, date = dateOf(day)) {
  let rounds = 0
  while (sameDateAfter(day, months * (rounds + 1), date) <= today) rounds++
  return rounds
}

/** The 15 of "2026-03-15". */
export const dateOf = (day: string) => Number(day.slice(8, 10))
export const monthOf = (day: string) => day.slice(0, 7)

type Calendar = {format: Intl.DateTimeFormat; days: Map<number, string>}
const calendars = new Map<string, Calendar>()

/** Clocks everywhere differ by whole quarters of an hour, so none of these has two days. */
const QUARTER_MS = 15 * 60_000

/** The calendar day of a moment in a time zone. A long log asks for thousands, again and again. */
export function dayIn(timezone: string, moment: Date | string): string {
  let calendar = calendars.get(timezone)
  if (!calendar) {
    // Canada writes dates as we store them: "2026-03-15".
    calendar = {format: new Intl.DateTimeFormat('en-CA', {timeZone: timezone}), days: new Map()}
    calendars.set(timezone, calendar)
  }
  const quarter = Math.floor(new Date(moment).getTime() / QUARTER_MS)
  const day = calendar.days.get(quarter) ?? calendar.format.format(quarter * QUARTER_MS)
  calendar.days.set(quarter, day)
  return day
}

/** When a day begins in a time zone. */
export function startOf(timezone: string, day: string): number {
  // From 14 hours before that of Greenwich to 12 hours after it.
  let [before, from] = [-57, 48]
  while (from - before > 1) {
    const middle = (before + from) >> 1
    const moment = new Date(Date.parse(day) + middle * QUARTER_MS)
    if (dayIn(timezone, moment) >= day) from = middle
    else before = middle
  }
  return Date.parse(day) + from * QUARTER_MS
}
