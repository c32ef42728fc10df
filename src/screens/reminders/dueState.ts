import {endsByDistance, type Reminder, type ReminderSuggestion} from '@/api/reminders'
import type {Tone} from '@/components/ink'
import type {Translate} from '@/i18n'
import {formattersFor, getRegionProfile, kmForDisplay, type RegionProfile} from '@/region'
import {displayDate, marketToday} from '@/region/day'

const TONES: Partial<Record<string, Tone>> = {
  qua_han: 'error',
  toi_han: 'error',
  sap_toi: 'warning',
  ok: 'success',
}

export const toneOf = ({status}: Pick<Reminder, 'status'>): Tone => TONES[status ?? ''] ?? 'quiet'

/** A distance without its unit, which the texts around it name. */
export const distanceText = (km: number | string, region: RegionProfile): string =>
  formattersFor(region).formatNumber(kmForDisplay(Number(km), region), 0)

/**
 * How far off a reminder is, by the calendar and by the odometer; null when neither is known. A date that
 * its distance won't reach isn't named.
 */
export function reminderRemainingText(
  reminder: Partial<Reminder>,
  t: Translate,
  region = getRegionProfile(),
): string | null {
  const {remaining_km: km, remaining_km_estimated, cho_xac_nhan, predicted_due_date} = reminder
  const about = cho_xac_nhan ? '~' : ''
  const days = endsByDistance(reminder, marketToday(region)) ? null : reminder.remaining_days
  const parts = [
    days != null && daysText(days, about, t),
    km === 0 && t('reminders.due_now'),
    !!km &&
      t(km < 0 ? 'reminders.over_km' : 'reminders.remaining_km', {
        n: (remaining_km_estimated ? '~' : about) + distanceText(Math.abs(km), region),
      }),
    days == null &&
      (km == null || km > 0) &&
      predicted_due_date &&
      t('reminders.predicted_date', {date: displayDate(predicted_due_date)}),
  ]
  return parts.filter(Boolean).join(' · ') || null
}

/** What remains, in few words: only what ends first, the days or the distance. */
export function shortRemainingText(
  reminder: Partial<Reminder>,
  t: Translate,
  region: RegionProfile,
): string | null {
  const {remaining_days, remaining_km, remaining_km_estimated, predicted_due_date} = reminder
  const {cho_xac_nhan} = reminder
  const left = endsByDistance(reminder, marketToday(region))
    ? {remaining_km, remaining_km_estimated}
    : {remaining_days, predicted_due_date}
  return reminderRemainingText({...left, cho_xac_nhan}, t, region)
}

function daysText(days: number, about: string, t: Translate): string {
  if (days === 0) return t('reminders.today')
  const n = about + Math.abs(days)
  return t(days < 0 ? 'reminders.overdue_days' : 'reminders.remaining_days', {n})
}

type Cycle = Pick<ReminderSuggestion, 'interval_km' | 'interval_thang'>

/** "Every 5,000 km / 6 months" */
export function cycleText(
  {interval_km: km, interval_thang: m}: Cycle,
  t: Translate,
  region: RegionProfile,
): string | null {
  if (!km) return m ? t('reminders.every_month', {m}) : null
  const every = distanceText(km, region)
  return m ? t('reminders.every_km_month', {km: every, m}) : t('reminders.every_km', {km: every})
}
