import {HOUR_MS} from '@/data/durations'

const FASTEST_KMH = 300
/** Slow adapters need several seconds for a round of readings, and a lost link as long to come back. */
export const LONGEST_STEP_MS = 15_000
const LARGEST_CHANGE_KMH = 60

/** The way that the speeds of a session add up to. */
export function createObdDistanceEstimator() {
  let distanceKm = 0
  let previous: {at: number; speed: number} | null = null

  return {
    feedSpeed(speed: number | null, at: number): void {
      // The way goes on over a lost reading, as long as the step stays short enough.
      if (speed === null) return
      if (!(speed >= 0 && speed <= FASTEST_KMH)) {
        previous = null
        return
      }
      if (previous) {
        const elapsed = at - previous.at
        const isPlausible =
          elapsed > 0 &&
          elapsed <= LONGEST_STEP_MS &&
          Math.abs(speed - previous.speed) <= LARGEST_CHANGE_KMH
        if (isPlausible) distanceKm += (((previous.speed + speed) / 2) * elapsed) / HOUR_MS
      }
      previous = {at, speed}
    },
    totals: () => ({distanceKm}),
    reset(): void {
      distanceKm = 0
      previous = null
    },
  }
}
