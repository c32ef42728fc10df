import {type DrivingRoutes, mapsApi} from '@/api/maps'
import {distanceToSegmentM, flatGround, haversineKm, type Place} from './geometry'

type LatLng = readonly [lat: number, lng: number]

export type SimpleRoute = {
  points: readonly LatLng[]
  distanceM: number
  durationS: number
}

/** How far a vehicle gets between two positions, and how far off a position may be. */
const AROUND_M = 300
const NEAR_M = 100
/** What a metre along the route adds to a point's distance. Back costs more: few vehicles turn round. */
const AHEAD = 0.05
const BACK = 0.5

/** The ways to drive there, the server's favourite first; none when they can't be had. */
export async function fetchSimpleRoutes(from: Place, to: Place): Promise<SimpleRoute[]> {
  try {
    return routesIn(await mapsApi.driving(from, to))
  } catch {
    return []
  }
}

const routesIn = ({code, routes = []}: DrivingRoutes): SimpleRoute[] =>
  code === 'Ok'
    ? routes.flatMap(({geometry, distance, duration}) => {
        const points = (geometry?.coordinates ?? []).map(([lng, lat]): LatLng => [lat, lng])
        return points.length ? [{points, distanceM: distance, durationS: duration}] : []
      })
    : []

/**
 * What is left of the route from its point nearest to the position. `reached` is that point's index, to be
 * handed in the next time as `last`: where a route passes the same place twice, it tells the two apart.
 */
export function remainingAlongRoute(route: SimpleRoute, position: Place, last = 0) {
  const {points} = route
  const left = lengthsLeft(route)
  const here = flatGround(position)
  const away = (index: number) => haversineM(points[index], [position.lat, position.lng])
  // A straight road has few points: the vehicle may be on it and far from each of them.
  const isOnWay = (from?: LatLng, to?: LatLng) =>
    !!from && !!to && distanceToSegmentM(here, from, to) <= NEAR_M
  const awayAround = (index: number) => {
    const ahead = (left[last] ?? 0) - (left[index] ?? 0)
    const isAround = Math.abs(ahead) <= AROUND_M || Math.abs(index - last) <= 1
    const [before, point, after] = [points[index - 1], points[index], points[index + 1]]
    if (!isAround || !(isOnWay(before, point) || isOnWay(point, after)))
      return Number.POSITIVE_INFINITY
    return away(index) + (ahead > 0 ? AHEAD * ahead : -BACK * ahead)
  }
  const reached = indexOfLeast(left, awayAround) ?? indexOfLeast(left, away)
  if (reached === undefined) return null
  const distanceM = left[reached] ?? 0
  return {distanceM, durationS: durationFor(route, distanceM), reached}
}

/** The time that a part of the route takes. */
export const durationFor = ({durationS, distanceM}: SimpleRoute, metres: number): number =>
  distanceM > 0 ? (durationS * metres) / distanceM : 0

function indexOfLeast(list: readonly unknown[], valueAt: (index: number) => number) {
  let least = Number.POSITIVE_INFINITY
  let found: number | undefined
  for (const index of list.keys()) {
    const value = valueAt(index)
    if (value < least) [least, found] = [value, index]
  }
  return found
}

const known = new WeakMap<SimpleRoute, number[]>()

/** Metres from each point to the end: measured once, asked at each position. */
function lengthsLeft(route: SimpleRoute): number[] {
  const lengths = known.get(route) ?? []
  if (!known.has(route)) {
    let metres = 0
    for (let index = route.points.length - 1; index >= 0; index--) {
      metres += haversineM(route.points[index], route.points[index + 1])
      lengths[index] = metres
    }
    known.set(route, lengths)
  }
  return lengths
}

/** Nothing lies beyond the last point. */
const haversineM = (from?: LatLng, to?: LatLng): number =>
  from && to ? 1000 * haversineKm({lat: from[0], lng: from[1]}, {lat: to[0], lng: to[1]}) : 0
