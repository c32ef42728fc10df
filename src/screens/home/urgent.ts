import {daysLeft, endsByDistance, isDue, type Reminder} from '@/api/reminders'
import type {Translate} from '@/i18n'
import type {RegionProfile} from '@/region'
import {marketToday} from '@/region/day'
import {reminderRemainingText} from '../reminders/dueState'

const SOON_DAYS = 30

/** 0 for what is over, 1 for what is due today or at this odometer, 2 for what soon will be, 3 for the rest. */
export function pressureOf(reminder: Reminder): 0 | 1 | 2 | 3 {
  const {status, remaining_days: days = null, remaining_km: km = null} = reminder
  if (status === 'qua_han' || (days !== null && days < 0) || (km !== null && km < 0)) return 0
  if (isDue(reminder)) return 1
  return status === 'sap_toi' || (days !== null && days <= SOON_DAYS) ? 2 : 3
}

/** What is due or soon will be, by date or by distance; the most pressing first. */
export function urgentReminders(reminders: readonly Reminder[], region: RegionProfile): Reminder[] {
  const today = marketToday(region)
  const daysOf = (reminder: Reminder) => daysLeft(reminder, today) ?? Number.MAX_SAFE_INTEGER
  return reminders
    .filter(one => pressureOf(one) < 3)
    .sort((one, other) => pressureOf(one) - pressureOf(other) || daysOf(one) - daysOf(other))
}

/** How far off a reminder is, by whichever of its days and its distance ends first. */
export function urgencyText(
  reminder: Reminder,
  t: Translate,
  region: RegionProfile,
): string | null {
  const {remaining_days, remaining_km} = reminder
  const left = endsByDistance(reminder, marketToday(region)) ? {remaining_km} : {remaining_days}
  return reminderRemainingText(left, t, region)
}
