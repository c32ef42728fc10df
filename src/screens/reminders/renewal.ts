import dayjs from 'dayjs'
import type {Reminder} from '@/api/reminders'

const DAY = 'YYYY-MM-DD'

type Paper = Pick<Reminder, 'due_date' | 'due_month_day' | 'renewal_months'>

/** The day on which a paper ends next: the old one, as many renewals later as it takes to lie ahead. */
export function nextDueDay({due_date, due_month_day, renewal_months = 12}: Paper): string {
  const old = dayjs(due_date?.slice(0, 10) || undefined)
  const today = dayjs().format(DAY)
  const dayAfter = (renewals: number) => {
    const month = old.startOf('month').add(renewals * renewal_months, 'month')
    const date = Math.min(due_month_day ?? old.date(), month.daysInMonth())
    return month.date(date).format(DAY)
  }
  let renewals = 1
  while (dayAfter(renewals) <= today) renewals++
  return dayAfter(renewals)
}

/** A paper's due day before and after. */
export type Renewal = {from: Reminder['due_date']; until: string}

/**
 * Until when a paper is renewed, unless the user says otherwise. A renewal that failed is proposed again: only
 * its answer may have been lost, and then another renewal would be one too many.
 */
export function proposedDueDay(paper: Paper, failed?: Renewal): string {
  const isSame = failed && [failed.from, failed.until].includes(paper.due_date)
  return isSame ? failed.until : nextDueDay(paper)
}
