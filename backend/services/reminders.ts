import {addMonths} from '../days'
import {itemKey} from '../maintenance/items'
import type {OdometerLine} from '../odometer/line'
import {whenDone} from '../reminders/done'
import type {Schedule} from '../reminders/evaluate'
import type {Values} from '../store/store'

type Service = {hang_muc: string; ngay: string; odometer: number | null}
type Reminder = Schedule & {hang_muc: string; cho_xac_nhan: number | boolean}
type Change = {
  /** A service was logged, not corrected or deleted. */
  isNew: boolean
  /** The day that it had before it was corrected or deleted. */
  before?: string
}

/** Papers that are paid for in the half year before their due date count as renewed. */
const MONTHS_AHEAD = 6

/** What a change of the log changes in a reminder, if anything. The services come newest first. */
export function followed(
  reminder: Reminder,
  services: Service[],
  change: Change,
  line: OdometerLine,
  today: string,
): Values | undefined {
  const item = itemKey(reminder.hang_muc)
  const latest = services.find(({hang_muc}) => itemKey(hang_muc) === item)
  if (!latest || !reminder.is_active || !isNews(reminder, latest.ngay, change)) return undefined
  const {ngay: last_done_date, odometer: last_done_odo} = latest
  const marks = reminder.che_do === 'chu_ky' ? {last_done_date, last_done_odo} : {}
  return {...whenDone(reminder, marks, line, today), cho_xac_nhan: false}
}

function isNews(reminder: Reminder, day: string, {isNew, before}: Change) {
  const {che_do, last_done_date, due_date, created_at} = reminder
  if (che_do === 'chu_ky') {
    const isGuess = reminder.cho_xac_nhan || last_done_date === null
    return isGuess || day >= last_done_date || last_done_date === before
  }
  if (!isNew) return false
  if (che_do === 'mot_lan') return day >= created_at
  return due_date !== null && day > addMonths(due_date, -MONTHS_AHEAD)
}
