import {addMonths, roundsSince} from '../days'
import type {Values} from '../store/store'
import type {Schedule} from './evaluate'

export type Marks = {last_done_odo?: number | null; last_done_date?: string | null}

/** The columns that change when somebody says that the work was done, today unless told otherwise. */
export function whenDone(
  {che_do, due_date}: Pick<Schedule, 'che_do' | 'due_date'>,
  {last_done_odo, last_done_date}: Marks,
  months: number,
  today: string,
): Values {
  // A renewal sends its new due date under the same name.
  if (che_do === 'ngay_co_dinh') {
    return {due_date: last_done_date ?? nextRound(due_date ?? today, months, today)}
  }
  return {
    last_done_date: last_done_date ?? today,
    last_done_odo: last_done_odo ?? null,
    is_odo_guessed: false,
    ...(che_do === 'mot_lan' && {is_active: false}),
  }
}

/** One cycle after the old day, or as many as it takes to lie ahead. */
const nextRound = (day: string, months: number, today: string) =>
  addMonths(day, months * (roundsSince(day, months, today) + 1))

/**
 * The last time as it is to be stored. What a form returns as it was shown isn't the user's word: it may
 * come from a service that is deleted later. The odometer of such a service doesn't go with another day.
 */
export function typedMarks(
  sent: Required<Marks>,
  shown: Required<Marks>,
  stored: Required<Marks>,
): Required<Marks> | undefined {
  const isSameOdometer = sent.last_done_odo === shown.last_done_odo
  if (isSameOdometer && sent.last_done_date === shown.last_done_date) return undefined
  const isOwn = !isSameOdometer || stored.last_done_odo === shown.last_done_odo
  return {
    last_done_date: sent.last_done_date,
    last_done_odo: isOwn ? sent.last_done_odo : null,
  }
}
