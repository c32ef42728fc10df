import {sum} from '@/data/figures'
/** A value at a time, in ms. */
export type TimePoint = {t: number; v: number}

/** The times and values that a plot spans, and its place and size on the screen; y grows downwards. */
export type TimePlot = {
  left: number
  width: number
  height: number
  from: number
  to: number
  bottom: number
  top: number
}

export const xOf = ({left, width, from, to}: TimePlot, t: number): number =>
  left + ((t - from) / Math.max(1, to - from)) * width

export const yOf = ({height, bottom, top}: TimePlot, v: number): number =>
  height - ((v - bottom) / (top - bottom)) * height

/** The point whose time is nearest to that place: readings don't come evenly. */
export const pointAt = (
  {left, width, from, to}: TimePlot,
  points: readonly TimePoint[],
  x: number,
): TimePoint | undefined => nearestTo(points, from + ((x - left) / width) * (to - from))

export const nearestTo = (points: readonly TimePoint[], t: number): TimePoint | undefined =>
  points.reduce<TimePoint | undefined>(
    (best, point) => (best && Math.abs(best.t - t) <= Math.abs(point.t - t) ? best : point),
    undefined,
  )

/** Readings come every few seconds. After a longer silence nobody knows how the value went meanwhile. */
const LONGEST_STEP_MS = 10_000

/** The points that follow each other closely enough to be joined. */
export function stretchesOf(points: readonly TimePoint[]): TimePoint[][] {
  const stretches: TimePoint[][] = []
  for (const point of points) {
    const last = stretches.at(-1)
    if (last && point.t - (last.at(-1)?.t ?? 0) <= LONGEST_STEP_MS) last.push(point)
    else stretches.push([point])
  }
  return stretches
}

export type Range = {min: number; max: number; average: number}

/** Undefined without any point. */
export function rangeOf(points: readonly TimePoint[]): Range | undefined {
  if (!points.length) return undefined
  const values = points.map(({v}) => v)
  return {
    min: Math.min(...values),
    max: Math.max(...values),
    average: sum(values) / values.length,
  }
}
