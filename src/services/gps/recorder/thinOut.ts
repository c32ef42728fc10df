import type {GpsRoutePoint} from '@/api/trips'
import {drivingOn} from '@/services/drivingScore/tripScore'

export const MAX_ROUTE_POINTS = 500
/** Scores compare only points that follow each other this closely. */
const LONGEST_GAP_MS = 10_000
/** Up to this spacing of the points, all harsh moments are kept. */
const ALL_HARSH_UNTIL_MS = 60_000

/**
 * Shortens a long route, its calm stretches first and each part of it alike. How it was driven is read from
 * neighbouring points, so the points of a harsh moment stay together, and elsewhere two by two stay.
 */
export function thinOut(route: readonly GpsRoutePoint[]): readonly GpsRoutePoint[] {
  if (route.length <= MAX_ROUTE_POINTS) return route
  const harsh = harshMoments(route)
  for (let apartMs = 2 * LONGEST_GAP_MS; ; apartMs *= 1.25) {
    const thinner = spaced(route, harsh, apartMs)
    if (thinner.length <= MAX_ROUTE_POINTS * 0.8) return thinner
  }
}

/** By their times, from how many points each is read. */
function harshMoments(route: readonly GpsRoutePoint[]): ReadonlyMap<number, number> {
  const {events = [], corners = []} = drivingOn(route) ?? {}
  return new Map([
    ...events.map(({at}) => [at, 2] as const),
    ...corners.map(({at}) => [at, 3] as const),
  ])
}

function spaced(
  route: readonly GpsRoutePoint[],
  harsh: ReadonlyMap<number, number>,
  apartMs: number,
): GpsRoutePoint[] {
  const isCertain = ({vague}: GpsRoutePoint) => !vague
  const ends = [route.findIndex(isCertain), route.findLastIndex(isCertain)]
  const keep = new Set([0, ...ends, route.length - 1])
  let lastHarsh = Number.NEGATIVE_INFINITY
  for (const [index, {ts}] of route.entries()) {
    const points = harsh.get(ts)
    if (!points || ts - lastHarsh < apartMs - ALL_HARSH_UNTIL_MS) continue
    for (let before = 0; before < points; before++) keep.add(index - before)
    lastHarsh = ts
  }
  let last = Number.NEGATIVE_INFINITY
  let isAlone = false
  return route.filter(({ts}, index) => {
    const completesPair = isAlone && ts - last <= LONGEST_GAP_MS
    if (!keep.has(index) && !completesPair && ts - last < apartMs) return false
    isAlone = !keep.has(index) && !completesPair
    last = ts
    return true
  })
}
