import {endsByDistance, type Reminder} from '@/api/reminders'
import type {Tone} from '@/components/ink'
import type {Translate} from '@/i18n'
import {displayDate} from '@/region/day'

type Remaining = {text: string; tone: Tone; bold: boolean}

/** How far off a reminder is: by its days, unless its distance ends before them. */
export function remainingText(reminder: Reminder, t: Translate, today: string): Remaining | null {
  const {remaining_km: km, due_date, status} = reminder
  const days = reminder.remaining_days ?? reminder.days_remaining
  if (days != null && !endsByDistance(reminder, today)) {
    const tone = days <= 30 ? 'error' : days <= 90 ? 'warning' : 'quiet'
    const text = days <= 0 ? t('dashboard.overdue') : t('dashboard.days_remaining', {days})
    return {text, tone, bold: true}
  }
  if (km != null) {
    const n = Math.abs(km).toLocaleString()
    return km <= 0
      ? {text: t('reminders.over_km', {n}), tone: 'error', bold: true}
      : {
          text: t('dashboard.km_remaining', {n}),
          tone: status === 'sap_toi' ? 'error' : 'quiet',
          bold: true,
        }
  }
  return due_date ? {text: displayDate(due_date) ?? '', tone: 'quiet', bold: false} : null
}
