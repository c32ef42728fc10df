import {DAY_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import type {Stored} from '@/platform/stores/stored'

/** How long it stays away after the first, the second and every later time. */
const REST_DAYS = [3, 7, 30]

/** A banner that may be closed, and that rests for longer each time it is. */
export const restingOffer = (dismissals: Stored<number>, dismissedAt: Stored<number>) => ({
  /** Rejects when the phone can't tell. */
  async isRested(): Promise<boolean> {
    const [count, at] = await Promise.all([dismissals.get(), dismissedAt.get()])
    if (!count || count < 0) return true
    const days = REST_DAYS[Math.min(count, REST_DAYS.length) - 1] ?? 0
    return msSince(at ?? 0) >= days * DAY_MS
  },

  /** If the phone can't store it, the banner is back the next time. */
  async dismiss(): Promise<void> {
    const change = dismissals.change(count => (count ?? 0) + 1)
    await Promise.allSettled([change, dismissedAt.set(Date.now())])
  },
})
