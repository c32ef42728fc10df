import type {Reminder} from '@/api/reminders'
import type {Translate} from '@/i18n'
import type {RegionProfile} from '@/region'
import {reminderRemainingText} from '../reminders/dueState'

const SOON_DAYS = 30

/** 0 for what is over, 1 for what is due today or at this odometer, 2 for all that can wait. */
function rankOf({status, remaining_days: days = null}: Reminder): 0 | 1 | 2 {
  if (status === 'qua_han' || (days !== null && days < 0)) return 0
  return status === 'toi_han' || days === 0 ? 1 : 2
}

export const isDue = (reminder: Reminder): boolean => rankOf(reminder) < 2

/** What is due, by date or by distance, and what will be within a month; the most pressing first. */
export const urgentReminders = (reminders: readonly Reminder[]): Reminder[] =>
  reminders
    .filter(one => isDue(one) || (one.remaining_days ?? Number.POSITIVE_INFINITY) <= SOON_DAYS)
    .sort((one, other) => rankOf(one) - rankOf(other) || daysOf(one) - daysOf(other))

/** A reminder that is due by its distance has no day to sort by, and stays in the order in which it came. */
function daysOf(reminder: Reminder): number {
  const days = reminder.remaining_days ?? Number.MAX_SAFE_INTEGER
  return isDue(reminder) && days > 0 ? Number.MAX_SAFE_INTEGER : days
}

/** What of a reminder is over or due, by days or distance; of one that can wait, the days it has left. */
export function urgencyText(
  reminder: Reminder,
  t: Translate,
  region: RegionProfile,
): string | null {
  const {remaining_days, remaining_km} = reminder
  const reached = (left: number | null | undefined) => (left != null && left <= 0 ? left : null)
  const due = {remaining_days: reached(remaining_days), remaining_km: reached(remaining_km)}
  return reminderRemainingText(due, t, region) ?? reminderRemainingText({remaining_days}, t, region)
}
