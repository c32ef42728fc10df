import {headingDegrees, metresBetween, pointBetween} from './geometry'
import {type Point, STREETS} from './streets'

const STEP_METRES = 5
const ACCELERATION = 1.3
const BRAKING = 1.8
/** Sideways acceleration that passengers still find pleasant. */
const CORNERING = 2.2
const SLOWEST_BEND = 4

type Step = {
  point: Point
  /** From the start of the round. */
  metres: number
  /** Metres per second. */
  speed: number
  arrives: number
  leaves: number
}

type Motion = {
  point: Point
  heading: number
  metres: number
  /** m/s and m/s². */
  speed: number
  acceleration: number
}

const steps = planRound()

export const ROUND_SECONDS = steps.at(-1)?.leaves ?? 0
export const ROUND_METRES = steps.at(-1)?.metres ?? 0

/** The motion at a time within the round; the speed is exactly the change of the way. */
export function motionAt(seconds: number): Motion {
  const index = lastReached(seconds)
  const here = stepAt(index)
  const next = stepAt(index + 1)
  const heading =
    index + 1 < steps.length
      ? headingDegrees(here.point, next.point)
      : headingDegrees(stepAt(index - 1).point, here.point)
  if (seconds < here.leaves || next === here) {
    return {point: here.point, heading, metres: here.metres, speed: 0, acceleration: 0}
  }
  const elapsed = seconds - here.leaves
  const acceleration = (next.speed - here.speed) / (next.arrives - here.leaves)
  const way = here.speed * elapsed + (acceleration * elapsed ** 2) / 2
  return {
    point: pointBetween(here.point, next.point, way / (next.metres - here.metres)),
    heading,
    metres: here.metres + way,
    speed: here.speed + acceleration * elapsed,
    acceleration,
  }
}

function stepAt(index: number): Step {
  const step = steps[Math.min(Math.max(index, 0), steps.length - 1)]
  if (!step) throw new Error('The round has no streets')
  return step
}

function lastReached(seconds: number): number {
  let low = 0
  let high = steps.length - 1
  while (low < high) {
    const middle = Math.ceil((low + high) / 2)
    if (stepAt(middle).arrives <= seconds) low = middle
    else high = middle - 1
  }
  return low
}

/** The round in small steps, each with the speed that its street, its bends and its lights allow. */
function planRound(): Step[] {
  const points: Point[] = []
  const wishes: number[] = []
  const lights = new Map<number, number>()
  for (const {points: corners, drivenKmh, lightSeconds} of STREETS) {
    for (const [leg, end] of corners.slice(1).entries()) {
      const start = corners[leg] ?? end
      const count = Math.round(metresBetween(start, end) / STEP_METRES)
      for (let part = 0; part < count; part++) {
        points.push(pointBetween(start, end, part / count))
        // No foot holds a pedal quite still.
        wishes.push((drivenKmh / 3.6) * (1 + 0.07 * Math.sin(points.length / 37)))
      }
    }
    lights.set(points.length, lightSeconds)
  }
  points.push(...points.slice(0, 1))

  let metres = 0
  const planned = points.map((point, index): Step => {
    metres += metresBetween(points[index - 1] ?? point, point)
    const stops = index === 0 || lights.has(index)
    const speed = stops ? 0 : Math.min(wishes[index] ?? 0, bendSpeed(points, index))
    return {point, metres, speed, arrives: 0, leaves: 0}
  })
  // Nobody brakes or speeds up harder than a calm driver would.
  for (let index = planned.length - 2; index >= 0; index--) {
    restrain(planned[index], planned[index + 1], BRAKING)
  }
  planned.forEach((step, index) => {
    const previous = planned[index - 1]
    if (previous) {
      restrain(step, previous, ACCELERATION)
      const pace = (previous.speed + step.speed) / 2
      step.arrives = previous.leaves + (step.metres - previous.metres) / pace
    }
    step.leaves = step.arrives + (lights.get(index) ?? 0)
  })
  return planned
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

function restrain(step: Step | undefined, neighbour: Step | undefined, rate: number): void {
  if (!step || !neighbour) return
  const reachable = neighbour.speed ** 2 + 2 * rate * Math.abs(step.metres - neighbour.metres)
  step.speed = Math.min(step.speed, Math.sqrt(reachable))
}
