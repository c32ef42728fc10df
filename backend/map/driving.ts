import {metresBetween, type Point} from '@/platform/simulated/drive'
import {PLACES, type Place} from './network'

type Way = {places: Place[]; distance: number; duration: number}

/** There is no route from or to a place that is farther from every road. */
const REACH_METRES = 3000
/** For the second way, roads of the first one count as so many times longer. */
const AVOIDED = 4
/** A second way that takes so many times as long is left out. */
const WORTH = 2

/** The ways there, the fastest one first; none between places that no road joins. */
export function waysBetween(from: Point, to: Point) {
  const [start, end] = [nearest(from), nearest(to)]
  const best = start && end && wayBetween(start, end)
  if (!best) return []
  const second = wayBetween(start, end, new Set(best.places))
  const isOther = second?.places.some(place => !best.places.includes(place))
  const isWorth = isOther && second && second.duration < best.duration * WORTH
  const ways = isWorth ? [best, second] : [best]
  return ways.map(({places, ...way}) => ({...way, points: places.map(({point}) => point)}))
}

function wayBetween(start: Place, end: Place, avoided = new Set<Place>()): Way | undefined {
  type Step = {place: Place; cost: number; before?: Step}
  const reached = new Set<Place>()
  const open: Step[] = [{place: start, cost: 0}]
  while (open.length) {
    const step = open.reduce((one, other) => (other.cost < one.cost ? other : one))
    open.splice(open.indexOf(step), 1)
    const {place, cost} = step
    if (reached.has(place)) continue
    reached.add(place)
    if (place === end) return walked(step)
    for (const [next, {seconds}] of place.next) {
      const isAvoided = avoided.has(place) && avoided.has(next)
      open.push({place: next, cost: cost + seconds * (isAvoided ? AVOIDED : 1), before: step})
    }
  }

  function walked(last: Step): Way {
    const way: Way = {places: [last.place], distance: 0, duration: 0}
    for (let step = last; step.before; step = step.before) {
      const {place} = step.before
      const {metres = 0, seconds = 0} = place.next.get(step.place) ?? {}
      way.places.unshift(place)
      way.distance += metres
      way.duration += seconds
    }
    return way
  }
}

function nearest(point: Point): Place | undefined {
  let [found, metres]: [Place | undefined, number] = [undefined, REACH_METRES]
  for (const place of PLACES) {
    const away = metresBetween(place.point, point)
    if (away < metres) [found, metres] = [place, away]
  }
  return found
}
