import {DAY_MS} from '@/data/durations'
import {number} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'

const dismissedAt = stored('obd_hw_banner_dismissed_at', number)
const dismissals = stored('obd_hw_banner_dismiss_count', number)

/** How long it stays away after the first, the second and every later time. */
const REST_DAYS = [3, 7, 30]

export async function isOfferDue(): Promise<boolean> {
  const [count, at] = await Promise.all([dismissals.getOr(0), dismissedAt.getOr(0)])
  if (count <= 0) return true
  const days = REST_DAYS[Math.min(count, REST_DAYS.length) - 1] ?? 0
  return Date.now() - at >= days * DAY_MS
}

/** Where the phone refuses, it is back the next time. */
export async function dismissOffer(): Promise<void> {
  const change = dismissals.change(count => (count ?? 0) + 1)
  await Promise.allSettled([change, dismissedAt.set(Date.now())])
}
