import {dayOf, type GpsTripRow} from '@/api/trips'
import {drivenOn} from '@/data/drives'
import type {Translate} from '@/i18n'
import {formatNumber} from '@/region'

export type DayGroup = {
  /** The local day, as YYYY-MM-DD. */
  key: string
  /** Newest first. */
  trips: readonly GpsTripRow[]
}

/** A day whose trips stayed the same stays the same object, so that its card needn't be drawn anew. */
export function groupByDay(
  trips: readonly GpsTripRow[],
  before: readonly DayGroup[] = [],
): DayGroup[] {
  const days = new Map<string, GpsTripRow[]>()
  for (const trip of trips) {
    const key = dayOf(trip)
    const day = days.get(key)
    if (day) day.push(trip)
    else days.set(key, [trip])
  }
  const known = new Map(before.map(day => [day.key, day]))
  return [...days].map(([key, ofDay]) => {
    const same = known.get(key)
    const isSame =
      same?.trips.length === ofDay.length &&
      ofDay.every((trip, index) => trip === same.trips[index])
    return same && isSame ? same : {key, trips: ofDay}
  })
}

export const daySummary = (trips: readonly GpsTripRow[], t: Translate): string =>
  t('gps_trips.day_summary', {
    n: trips.length,
    km: formatNumber(drivenOn(trips).km, 1),
  })

/** In hours and minutes. */
export function formatDuration(seconds: number, t: Translate): string {
  const minutes = Math.round(seconds / 60)
  const h = Math.floor(minutes / 60)
  const m = minutes % 60
  return h > 0 ? t('gps_trips.duration_long', {h, m}) : t('gps_trips.duration', {min: m})
}

export const secondsOf = (trip: GpsTripRow): number =>
  (trip.driving_time_seconds ?? 0) + (trip.idle_time_seconds ?? 0)
