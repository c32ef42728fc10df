import dayjs from 'dayjs'
import type {Reminder} from '@/api/reminders'

const DAY = 'YYYY-MM-DD'

type Paper = Pick<Reminder, 'due_date' | 'due_month_day'>

/** The day on which a paper ends next: the old one, in the first later year that is still ahead. */
export function nextDueDay({due_date, due_month_day}: Paper): string {
  const old = dayjs(due_date?.slice(0, 10) || undefined)
  const today = dayjs().format(DAY)
  const dayAfter = (years: number) => {
    const month = old.startOf('month').add(years, 'year')
    const date = Math.min(due_month_day ?? old.date(), month.daysInMonth())
    return month.date(date).format(DAY)
  }
  let years = 1
  while (dayAfter(years) <= today) years++
  return dayAfter(years)
}

/** A paper's due day before and after. */
export type Renewal = {from: Reminder['due_date']; until: string}

/**
 * Until when a paper is renewed, unless the user says otherwise. A renewal that failed is proposed again: only
 * its answer may have been lost, and then another year would be one too many.
 */
export function proposedDueDay(paper: Paper, failed?: Renewal): string {
  const isSame = failed && [failed.from, failed.until].includes(paper.due_date)
  return isSame ? failed.until : nextDueDay(paper)
}
