import type {GpsRoutePoint} from '@/api/trips'
import type {Translate} from '@/i18n'
import type {DrivingEvent} from '@/services/drivingScore/drivingScore'
import type {Driving} from '@/services/drivingScore/tripScore'
import type {Place} from '@/services/gps/geometry'
import type {DrivingOnTrips} from '../driving'

export type HarshMoment = {
  key: string
  type: DrivingEvent['type'] | 'cornering'
  atMs: number
  detail: string
  tripId: number
}

/** The harsh moments of all trips whose driving is known, newest first. */
export const eventsOf = (
  tripIds: readonly number[],
  driving: DrivingOnTrips['data'],
  t: Translate,
): HarshMoment[] =>
  tripIds
    .flatMap(id => momentsOf(id, driving[id] ?? null, t))
    .sort((one, other) => other.atMs - one.atMs)

function momentsOf(tripId: number, driving: Driving | null, t: Translate): HarshMoment[] {
  const {events = [], corners = []} = driving ?? {}
  return [
    ...events.map(({type, at, fromKmh, toKmh}) => ({
      key: `${tripId}-${type}-${at}`,
      type,
      tripId,
      atMs: at,
      detail: `${Math.round(fromKmh)} → ${Math.round(toKmh)} km/h`,
    })),
    ...corners.map(({at, bearingChangeDeg, speedKmh}) => ({
      key: `${tripId}-corner-${at}`,
      type: 'cornering' as const,
      tripId,
      atMs: at,
      detail: t('gps_trips.corner_detail', {
        deg: Math.round(bearingChangeDeg),
        kmh: Math.round(speedKmh),
      }),
    })),
  ]
}

/** Where the car was at that time, or as near to it as is known; null without any point. */
export function nearestPoint(points: readonly GpsRoutePoint[], atMs: number): Place | null {
  const [first] = points
  if (!first) return null
  const away = ({ts}: GpsRoutePoint) => Math.abs(ts - atMs)
  const {lat, lng} = points.reduce(
    (best, point) => (away(point) < away(best) ? point : best),
    first,
  )
  return {lat, lng}
}
