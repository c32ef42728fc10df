import type {TripRoutes} from '@/api/tripRoutes'
import type {GpsRoutePoint} from '@/api/trips'
import type {Translate} from '@/i18n'
import type {DrivingEvent} from '@/services/drivingScore/drivingScore'
import {drivingOn} from '@/services/drivingScore/tripScore'
import type {Place} from '@/services/gps/geometry'

export type HarshMoment = {
  key: string
  type: DrivingEvent['type'] | 'cornering'
  atMs: number
  detail: string
  route: readonly GpsRoutePoint[]
}

/** The harsh moments of all trips whose route has loaded, newest first. */
export const eventsOf = (
  tripIds: readonly number[],
  routes: TripRoutes['data'],
  t: Translate,
): HarshMoment[] =>
  tripIds
    .flatMap(id => momentsOf(id, routes[id] ?? [], t))
    .sort((one, other) => other.atMs - one.atMs)

function momentsOf(tripId: number, route: readonly GpsRoutePoint[], t: Translate): HarshMoment[] {
  const {events, corners} = drivingOn(route)
  const moments = [
    ...events.map(({type, at, fromKmh, toKmh}) => ({
      key: `${tripId}-${type}-${at}`,
      type,
      atMs: at,
      detail: `${Math.round(fromKmh)} → ${Math.round(toKmh)} km/h`,
    })),
    ...corners.map(({at, bearingChangeDeg, speedKmh}) => ({
      key: `${tripId}-corner-${at}`,
      type: 'cornering' as const,
      atMs: at,
      detail: t('gps_trips.corner_detail', {
        deg: Math.round(bearingChangeDeg),
        kmh: Math.round(speedKmh),
      }),
    })),
  ]
  return moments.map(moment => ({...moment, route}))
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
