import type {ReportKind} from '@/api/reports'
import type {Translate} from '@/i18n'
import {fmtMonthLabel} from '@/region/months'

/*
 * Days are texts like "2024-05-31", which compare as texts. They are counted on the calendar, free of
 * time zones.
 */

const textOf = (date: Date): string => date.toISOString().slice(0, 10)

export function addDaysStr(day: string, count: number): string {
  const date = new Date(`${day.slice(0, 10)}T00:00:00Z`)
  date.setUTCDate(date.getUTCDate() + count)
  return textOf(date)
}

export type Span = {start: string; end: string}

/** The month or quarter that holds a day, for as long as the server hasn't told. */
export function spanOf(kind: ReportKind, day: string): Span {
  const [year = 0, month = 1] = day.split('-').map(Number)
  const months = kind === 'month' ? 1 : 3
  const first = month - 1 - ((month - 1) % months)
  return {
    start: textOf(new Date(Date.UTC(year, first, 1))),
    end: textOf(new Date(Date.UTC(year, first + months, 0))),
  }
}

/** "03/2025" or a quarter's name, for any day of it. */
export function fmtPeriodLabel(kind: ReportKind, day: string, t: Translate): string {
  if (kind === 'month') return fmtMonthLabel(day)
  const [year = '', month] = day.split('-')
  return t('reports.period_label_quarter', {q: Math.ceil(Number(month) / 3), year})
}
