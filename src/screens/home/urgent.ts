import type {HomeSuggestion} from '@/api/home'
import {daysLeft, isDue, isOverdue, isSoon, type Reminder} from '@/api/reminders'
import type {RegionProfile} from '@/region'
import {marketToday} from '@/region/day'

/** With such a fault the car mustn't be driven on, so that everything else can wait. */
export const stopsCar = ({covers, severity}: HomeSuggestion): boolean =>
  covers === 'obd' && severity === 'urgent'

/** 0 for what is over, 1 for what is due today or at this odometer, 2 for what soon will be, 3 for the rest. */
export function pressureOf(reminder: Reminder): 0 | 1 | 2 | 3 {
  if (isOverdue(reminder)) return 0
  if (isDue(reminder)) return 1
  return isSoon(reminder) ? 2 : 3
}

/** What is due or soon will be, by date or by distance; the most pressing first. */
export function urgentReminders(reminders: readonly Reminder[], region: RegionProfile): Reminder[] {
  const today = marketToday(region)
  const daysOf = (reminder: Reminder) => daysLeft(reminder, today) ?? Number.MAX_SAFE_INTEGER
  return reminders
    .filter(one => pressureOf(one) < 3)
    .sort((one, other) => pressureOf(one) - pressureOf(other) || daysOf(one) - daysOf(other))
}
