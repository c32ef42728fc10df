import {metresBetween, type Point} from '@/platform/simulated/drive'
import {randomFrom} from '../random'
import {PLACES} from './network'
import {ROADS} from './roads'

type House = {ring: Point[]; height: number}

const WIDTH = 24
const GAP = 3
const FROM_THE_ROAD = 22
const CLEAR_METRES = 17
const DEGREE_METRES = 111_320

/** Rows of houses along the roads, the same ones every time. None stands on another road. */
export function housesOnRoads(): House[] {
  const random = randomFrom(1)
  return ROADS.filter(({kind}) => kind !== 'motorway')
    .flatMap(({points}) => points.slice(1).flatMap((to, corner) => row(points[corner] ?? to, to)))
    .filter(({ring}) => ring.every(isClear))

  function row(from: Point, to: Point): House[] {
    const metres = metresBetween(from, to)
    const shrink = Math.cos((to[0] * Math.PI) / 180)
    const north = ((to[0] - from[0]) * DEGREE_METRES) / metres
    const east = ((to[1] - from[1]) * DEGREE_METRES * shrink) / metres
    const at = (ahead: number, right: number): Point => [
      from[0] + (north * ahead - east * right) / DEGREE_METRES,
      from[1] + (east * ahead + north * right) / DEGREE_METRES / shrink,
    ]
    const house = (start: number, side: 1 | -1): House => {
      const [near, far] = [side * FROM_THE_ROAD, side * (FROM_THE_ROAD + random.whole(14, 30))]
      const end = start + WIDTH
      const height = random.chance(0.08) ? random.whole(40, 90) : random.whole(6, 22)
      return {ring: [at(start, near), at(end, near), at(end, far), at(start, far)], height}
    }
    const starts = Array.from({length: metres / (WIDTH + GAP)}, (_, index) => index * (WIDTH + GAP))
    return starts.flatMap(start => [house(start, 1), house(start, -1)])
  }
}

const isClear = (corner: Point) =>
  !PLACES.some(
    ({point}) =>
      Math.abs(point[0] - corner[0]) * DEGREE_METRES < CLEAR_METRES &&
      metresBetween(point, corner) < CLEAR_METRES,
  )
