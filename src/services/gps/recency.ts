import dayjs from 'dayjs'
import type {GpsTripRow} from '@/api/trips'
import {DAY_MS} from '@/data/durations'

/** A driving score says nothing any more once the vehicle has stood for longer. */
export const GPS_SCORE_STALE_DAYS = 30

type Days = number | null

/** Whole spans of 24 hours since a moment; null without one. */
export function daysSinceEpochMs(ms: number | null | undefined, now = Date.now()): Days {
  return ms == null || Number.isNaN(ms) ? null : Math.floor((now - ms) / DAY_MS)
}

/** Calendar days since the newest trip ended; it comes first in the list. */
export function daysSinceLastTrip(
  trips: readonly Pick<GpsTripRow, 'ended_at'>[] | null | undefined,
  now = Date.now(),
): Days {
  const end = dayjs(trips?.[0]?.ended_at ?? null)
  if (!end.isValid()) return null
  // Rounded, since a day may have an hour more or less.
  return Math.round(dayjs(now).startOf('day').diff(end.startOf('day'), 'day', true))
}

export function daysSinceLastActivity(...counts: readonly Days[]): Days {
  const known = counts.filter(count => count !== null)
  return known.length ? Math.min(...known) : null
}
