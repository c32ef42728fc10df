import type {Driver} from './drivers'
import {headingDegrees, pointBetween} from './geometry'
import {road, roundMetres} from './road'
import type {Point} from './streets'

const STOPS_APART_METRES = 30
const SHORT_STOP_SECONDS = 5
/** Brakes a trace harder than planned. Otherwise rounding could leave a crawl instead of a stop. */
const FIRMER = 1.001

type Step = {
  point: Point
  /** From the start of the round. */
  metres: number
  /** Metres per second. */
  speed: number
  arrives: number
  leaves: number
}

/** How a driver drives to the end of the round, step by step. Times are in seconds since its beginning. */
export type Way = readonly Step[]

export type Motion = {
  point: Point
  heading: number
  metres: number
  /** In m/s and m/s². */
  speed: number
  acceleration: number
}

type Start = Pick<Motion, 'point' | 'metres' | 'speed'>

const atRest = (): Start => ({point: road()[0]?.point ?? [0, 0], metres: 0, speed: 0})

export const secondsOf = (way: Way): number => way.at(-1)?.leaves ?? 0

/** Place and speed at a time. The speed fits the distance exactly. */
export function motionOn(way: Way, seconds: number): Motion {
  const index = lastReached(way, seconds)
  const here = stepAt(way, index)
  const next = stepAt(way, index + 1)
  const heading =
    index + 1 < way.length
      ? headingDegrees(here.point, next.point)
      : headingDegrees(stepAt(way, index - 1).point, here.point)
  if (seconds < here.leaves || next === here) {
    return {point: here.point, heading, metres: here.metres, speed: 0, acceleration: 0}
  }
  const elapsed = seconds - here.leaves
  const acceleration = (next.speed - here.speed) / (next.arrives - here.leaves)
  const driven = here.speed * elapsed + (acceleration * elapsed ** 2) / 2
  return {
    point: pointBetween(here.point, next.point, driven / (next.metres - here.metres)),
    heading,
    metres: here.metres + driven,
    speed: here.speed + acceleration * elapsed,
    acceleration,
  }
}

function stepAt(way: Way, index: number): Step {
  const step = way[Math.min(Math.max(index, 0), way.length - 1)]
  if (!step) throw new Error('The way leads nowhere')
  return step
}

function lastReached(way: Way, seconds: number): number {
  let low = 0
  let high = way.length - 1
  while (low < high) {
    const middle = Math.ceil((low + high) / 2)
    if (stepAt(way, middle).arrives <= seconds) low = middle
    else high = middle - 1
  }
  return low
}

/** Plans the way to the end of the round, from a standing start or from the car's present motion. */
export function planWay(driver: Driver, start: Start = atRest()): Way {
  const {acceleration, braking} = driver
  const steps = [{...start, wait: 0, arrives: 0, leaves: 0}, ...wishes(driver, start.metres)]
  for (let index = steps.length - 2; index > 0; index--) {
    const [step, next] = steps.slice(index, index + 2)
    if (step && next) step.speed = Math.min(step.speed, reachable(next, step, braking))
  }
  steps.slice(1).forEach((step, index) => {
    const previous = steps[index] ?? step
    const slowest = index < steps.length - 2 ? reachable(previous, step, -braking * FIRMER) : 0
    const fastest = reachable(previous, step, acceleration)
    step.speed = Math.max(slowest, Math.min(step.speed, fastest))
    const pace = (previous.speed + step.speed) / 2
    step.arrives = previous.leaves + (step.metres - previous.metres) / pace
    step.leaves = step.arrives + (step.speed ? 0 : step.wait)
  })
  return steps
}

/** The driver's wanted speeds and stops on the rest of the round. */
function wishes({kmh, stopsEveryMetres = Number.POSITIVE_INFINITY}: Driver, from: number) {
  let lastStop = from
  return road()
    .filter(({metres}) => metres > from)
    .map(place => {
      const {point, metres, usual, bend, lightSeconds} = place
      const sinceStop = metres - lastStop
      const isDue = sinceStop >= (lightSeconds ? STOPS_APART_METRES : stopsEveryMetres)
      const left = roundMetres() - metres
      const stops = left === 0 || (isDue && left >= STOPS_APART_METRES)
      if (stops) lastStop = metres
      const speed = Math.min(kmh === undefined ? usual : kmh / 3.6, bend)
      const wait = lightSeconds || SHORT_STOP_SECONDS
      return {point, metres, speed: stops ? 0 : speed, wait, arrives: 0, leaves: 0}
    })
}

type Moving = {metres: number; speed: number}

/** The speed at `to` after a steady acceleration from the speed at `from`. */
const reachable = (from: Moving, to: Moving, rate: number): number =>
  Math.sqrt(Math.max(0, from.speed ** 2 + 2 * rate * Math.abs(to.metres - from.metres)))
