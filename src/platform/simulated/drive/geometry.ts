import type {Point} from './streets'

const METRES_PER_DEGREE = 111_320

export const metresBetween = (from: Point, to: Point): number => Math.hypot(...offset(from, to))

/** The direction from one point to another: 0 is north, 90 is east. */
export function headingDegrees(from: Point, to: Point): number {
  const [north, east] = offset(from, to)
  return ((Math.atan2(east, north) * 180) / Math.PI + 360) % 360
}

/** Metres to the north and east. The earth counts as flat, since the round is only a few km wide. */
function offset(from: Point, to: Point): [north: number, east: number] {
  const shrink = Math.cos((from[0] * Math.PI) / 180)
  return [(to[0] - from[0]) * METRES_PER_DEGREE, (to[1] - from[1]) * METRES_PER_DEGREE * shrink]
}

export const pointBetween = (from: Point, to: Point, share: number): Point => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
]
