import {DAY_MS, HOUR_MS, MINUTE_MS} from '@/data/durations'
import {translate} from '@/i18n'

/** How long ago a phone was in touch, as of now. */
export function formatLastSeen(time: string | null | undefined): string {
  const ms = Date.now() - Date.parse(time ?? '')
  if (Number.isNaN(ms)) return translate('devices.last_seen_unknown')
  if (ms < MINUTE_MS) return translate('devices.last_seen_just_now')
  if (ms < HOUR_MS) return translate('devices.last_seen_minutes', {n: Math.floor(ms / MINUTE_MS)})
  if (ms < DAY_MS) return translate('devices.last_seen_hours', {n: Math.floor(ms / HOUR_MS)})
  return translate('devices.last_seen_days', {n: Math.floor(ms / DAY_MS)})
}
