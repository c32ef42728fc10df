import {addMonths, nextAnniversary} from '../days'
import type {OdometerLine} from '../odometer/line'
import type {Values} from '../store/store'
import type {Schedule} from './evaluate'

export type Marks = {last_done_odo?: number | null; last_done_date?: string | null}

/** The columns that change when the work was done. Without an odometer, it is estimated for that day. */
export function whenDone(
  {che_do, due_date}: Pick<Schedule, 'che_do' | 'due_date'>,
  {last_done_odo, last_done_date}: Marks,
  line: OdometerLine,
  today: string,
): Values {
  // A renewal sends its new due date under the same name.
  if (che_do === 'ngay_co_dinh') {
    return {due_date: last_done_date ?? nextAnniversary(addMonths(due_date ?? today, 12), today)}
  }
  const date = last_done_date ?? today
  const odometer = last_done_odo ?? (date === today ? line.current : line.at(date))
  return {
    last_done_date: date,
    last_done_odo: odometer === null ? null : Math.round(odometer),
    ...(che_do === 'mot_lan' && {is_active: false}),
  }
}
