import dayjs from 'dayjs'
import type {Reminder} from '@/api/reminders'

const DAY = 'YYYY-MM-DD'

/** The day on which a paper ends next: the old one, in the first later year that is still ahead. */
export function nextDueDay(dueDay: string | null | undefined): string {
  const old = dayjs(dueDay?.slice(0, 10) || undefined)
  const today = dayjs().format(DAY)
  let years = 1
  while (old.add(years, 'year').format(DAY) <= today) years++
  return old.add(years, 'year').format(DAY)
}

/** A paper's due day before and after. */
export type Renewal = {from: Reminder['due_date']; until: string}

/**
 * Until when a paper is renewed, unless the user says otherwise. A renewal that failed is proposed again: only
 * its answer may have been lost, and then another year would be one too many.
 */
export function proposedDueDay({due_date}: Reminder, failed?: Renewal): string {
  const isSame = failed && [failed.from, failed.until].includes(due_date)
  return isSame ? failed.until : nextDueDay(due_date)
}
