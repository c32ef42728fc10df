import {metresBetween, type Point, pointBetween} from '@/platform/simulated/drive'
import {ROADS} from './roads'

export type Place = {point: Point; next: Map<Place, {metres: number; seconds: number}>}

const STEP_METRES = 25
/** Which part of the limit one drives on average, in traffic. */
const PACE = 0.6

/** The points of all roads, a short step apart, each with its neighbours. */
export const PLACES = survey()

/** Roads meet where they share a corner. */
function survey(): Place[] {
  const places = new Map<string, Place>()
  function placeAt(point: Point): Place {
    const place = places.get(String(point)) ?? {point, next: new Map()}
    places.set(String(point), place)
    return place
  }
  for (const {points, kmh} of ROADS) {
    for (const [corner, to] of points.slice(1).entries()) {
      const from = points[corner] ?? to
      const steps = Math.ceil(metresBetween(from, to) / STEP_METRES)
      for (let step = 0; step < steps; step++) {
        const ends = [step, step + 1].map(at =>
          at < steps ? pointBetween(from, to, at / steps) : to,
        )
        const [one, other] = ends.map(placeAt) as [Place, Place]
        const metres = metresBetween(one.point, other.point)
        const leg = {metres, seconds: metres / ((kmh / 3.6) * PACE)}
        one.next.set(other, leg)
        other.next.set(one, leg)
      }
    }
  }
  return [...places.values()]
}
