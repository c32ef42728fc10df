import type {Reminder} from '@/api/reminders'
import {displayDate} from '@/components/text/day'
import type {Translate} from '@/i18n'
import type {Palette} from '@/stores/theme'

type Tones = Pick<Palette, 'error' | 'warning' | 'textSecondary'>
type Remaining = {text: string; color: string; bold: boolean}

/** How far off a reminder is. Days say more than a distance, and a distance more than a date. */
export function remainingText(reminder: Reminder, t: Translate, tones: Tones): Remaining | null {
  const {remaining_km: km, due_date} = reminder
  const days = reminder.remaining_days ?? reminder.days_remaining
  if (days != null) {
    const color = days <= 30 ? tones.error : days <= 90 ? tones.warning : tones.textSecondary
    const text = days <= 0 ? t('dashboard.overdue') : t('dashboard.days_remaining', {days})
    return {text, color, bold: true}
  }
  if (km != null) {
    const n = Math.abs(km).toLocaleString()
    return km <= 0
      ? {text: t('reminders.over_km', {n}), color: tones.error, bold: true}
      : {text: t('dashboard.km_remaining', {n}), color: tones.textSecondary, bold: true}
  }
  return due_date
    ? {text: displayDate(due_date) ?? '', color: tones.textSecondary, bold: false}
    : null
}
