import type {GpsRoutePoint} from '@/api/trips'
import type {DriveEvent, DriveEventKind} from '@/components/routeMap/types'
import {drivingOn} from '@/services/drivingScore/tripScore'

/** Harsh events and corners, each where the car was at that moment. */
export function driveEventsOn(route: readonly GpsRoutePoint[]): DriveEvent[] {
  const places = new Map(route.map(point => [point.ts, point]))
  const {events = [], corners = []} = drivingOn(route) ?? {}
  const found: {kind: DriveEventKind; at: number}[] = [
    ...events.map(({type, at}) => ({kind: type, at})),
    ...corners.map(({at}) => ({kind: 'sharp_corner' as const, at})),
  ]
  return found.flatMap(({kind, at}) => {
    const place = places.get(at)
    return place ? [{kind, at, lat: place.lat, lng: place.lng}] : []
  })
}
