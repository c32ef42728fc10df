import type {Place} from '@/services/gps/geometry'
import type {TimedRoute} from '../types'

/** Where the car is at one moment of the replay. */
export type Stand = Place & {
  route: TimedRoute
  /** Milliseconds, as the times of the route count them. */
  time: number
  /** The car is between the point `index` and the next one, `share` of the way (0 to 1). */
  index: number
  share: number
}

const between = (low: number, value: number, high: number) => Math.min(high, Math.max(low, value))

/**
 * The routes one after the other, without the pauses between them. Each takes as much of the replay as it
 * took to drive, but counts as `shortestMs` at least.
 */
export function createTimeline(routes: readonly TimedRoute[], shortestMs: number) {
  let totalMs = 0
  const drives = routes.map(route => {
    const {times} = route
    const start = times[0] ?? 0
    const ms = Math.max(shortestMs, (times[times.length - 1] ?? 0) - start)
    const drive = {route, start, ms, after: totalMs}
    totalMs += ms
    return drive
  })

  function standAt(fraction: number): Stand {
    const passed = fraction * totalMs
    const current = drives.filter(({after}) => after <= passed).pop() ?? drives[0]
    if (!current) throw new Error('There is nothing to replay')
    const {route, start, ms, after} = current
    return standOn(route, start + Math.min(ms, passed - after))
  }
  return {totalMs, standAt}
}

function standOn(route: TimedRoute, time: number): Stand {
  const {points, times} = route
  const next = times.findIndex((end, index) => index > 0 && time <= end)
  const index = next < 0 ? points.length - 2 : next - 1
  const [start = 0, end = 0] = times.slice(index, index + 2)
  const share = end > start ? between(0, (time - start) / (end - start), 1) : 0
  const [from, to] = points.slice(index, index + 2) as [Place, Place]
  return {
    route,
    time,
    index,
    share,
    lat: from.lat + (to.lat - from.lat) * share,
    lng: from.lng + (to.lng - from.lng) * share,
  }
}
