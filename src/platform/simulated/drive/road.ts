import {headingDegrees, metresBetween, pointBetween} from './geometry'
import {type Point, STREETS} from './streets'

const STEP_METRES = 5
/** The sideways acceleration in bends, in m/s², that passengers still find pleasant. */
const CORNERING = 2.2
const SLOWEST_BEND = 4

type Place = {
  point: Point
  /** From the start of the round. */
  metres: number
  /** In m/s: the usual speed on this street, and the fastest for the bend. */
  usual: number
  bend: number
  /** The wait at a traffic light; 0 where there is none. */
  lightSeconds: number
}

let surveyed: readonly Place[] | undefined

/** The round in small steps, which ends where it begins. It is worked out at its first use. */
export const road = (): readonly Place[] => {
  surveyed ??= survey()
  return surveyed
}
export const roundMetres = (): number => road().at(-1)?.metres ?? 0

function survey(): Place[] {
  const points: Point[] = []
  const wishes: number[] = []
  const lights = new Map<number, number>()
  for (const {points: corners, drivenKmh, lightSeconds} of STREETS) {
    for (const [leg, end] of corners.slice(1).entries()) {
      const start = corners[leg] ?? end
      const count = Math.round(metresBetween(start, end) / STEP_METRES)
      for (let part = 0; part < count; part++) {
        points.push(pointBetween(start, end, part / count))
        // The speed varies a little, as that of a real driver.
        wishes.push((drivenKmh / 3.6) * (1 + 0.07 * Math.sin(points.length / 37)))
      }
    }
    lights.set(points.length, lightSeconds)
  }
  points.push(...points.slice(0, 1))

  let metres = 0
  return points.map((point, index) => {
    metres += metresBetween(points[index - 1] ?? point, point)
    return {
      point,
      metres,
      usual: wishes[index] ?? 0,
      bend: bendSpeed(points, index),
      lightSeconds: lights.get(index) ?? 0,
    }
  })
}

function bendSpeed(points: Point[], index: number): number {
  const before = points[index - 2]
  const here = points[index]
  const after = points[index + 2]
  if (!before || !here || !after) return Number.POSITIVE_INFINITY
  const turn = Math.abs(headingDegrees(before, here) - headingDegrees(here, after))
  const radians = (Math.min(turn, 360 - turn) * Math.PI) / 180
  return Math.max(SLOWEST_BEND, Math.sqrt((CORNERING * 2 * STEP_METRES) / radians))
}
