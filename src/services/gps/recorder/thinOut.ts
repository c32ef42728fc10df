import type {GpsRoutePoint} from '@/api/trips'
import {detectSharpCorners} from '@/services/drivingScore/corneringDetector'

export const MAX_ROUTE_POINTS = 500
/** Scores compare only points that follow each other this closely. */
const LONGEST_GAP_MS = 10_000
/** Up to this spacing of the points, all corners are kept. */
const ALL_CORNERS_UNTIL_MS = 60_000

/**
 * Shortens a long route, its straight stretches first and each part of it alike. Corners and night driving are
 * read from neighbouring points, so the three points of a corner stay together, and elsewhere two by two stay.
 */
export function thinOut(route: readonly GpsRoutePoint[]): readonly GpsRoutePoint[] {
  if (route.length <= MAX_ROUTE_POINTS) return route
  const corners = new Set(detectSharpCorners(route).map(({at}) => at))
  for (let apartMs = 2 * LONGEST_GAP_MS; ; apartMs *= 1.25) {
    const thinner = spaced(route, corners, apartMs)
    if (thinner.length <= MAX_ROUTE_POINTS * 0.8) return thinner
  }
}

function spaced(
  route: readonly GpsRoutePoint[],
  corners: ReadonlySet<number>,
  apartMs: number,
): GpsRoutePoint[] {
  const keep = new Set([0, route.length - 1])
  let lastCorner = Number.NEGATIVE_INFINITY
  for (const [index, {ts}] of route.entries()) {
    if (!corners.has(ts) || ts - lastCorner < apartMs - ALL_CORNERS_UNTIL_MS) continue
    for (const before of [0, 1, 2]) keep.add(index - before)
    lastCorner = ts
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
