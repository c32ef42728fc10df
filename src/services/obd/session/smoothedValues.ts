import type {LiveSnapshot} from '../elm327'

/** By whether they are smoothed. The speed stays as read. */
const STEADIED = {
  rpm: true,
  engineLoadPct: true,
  coolantTempC: true,
  fuelLevelPct: false,
  oilTempC: false,
  throttlePct: true,
  controlModuleVoltage: true,
}
const NAMES = Object.keys(STEADIED) as (keyof typeof STEADIED)[]

/** The car may leave out a reading, but after so many in a row it no longer tells the value. */
export const MISSED_READINGS = 3

/** Half of a change shows after about a second, however often the car is read. */
const SMOOTHING_MS = 1400

/** Steadier values for the eye, each for as long as the car tells it. */
export function createSmoothedValues() {
  let last: Partial<LiveSnapshot> = {}
  const missed: Partial<Record<keyof typeof STEADIED, number>> = {}
  return {
    take(snapshot: LiveSnapshot): LiveSnapshot {
      const smoothed = {...snapshot}
      const elapsedMs = snapshot.timestamp - (last.timestamp ?? snapshot.timestamp)
      const weight = 1 - Math.exp(-Math.max(0, elapsedMs) / SMOOTHING_MS)
      for (const name of NAMES) {
        const value = snapshot[name]
        const misses = value === null ? (missed[name] ?? 0) + 1 : 0
        const before = misses < MISSED_READINGS ? (last[name] ?? null) : null
        // An engine that has stopped doesn't run out slowly, nor does one that starts begin at nothing.
        const isAtOnce = value !== null && (value === 0 || before === 0 || !STEADIED[name])
        smoothed[name] = isAtOnce ? value : ewmaStep(before, value, weight)
        missed[name] = misses
      }
      last = smoothed
      return smoothed
    },
    /** Begins anew after a gap: the next values don't follow from the last ones. */
    restart(): void {
      last = {}
    },
  }
}

/** One step of exponential smoothing: a missing reading changes nothing. */
export function ewmaStep(prev: number | null, x: number | null, weight: number): number | null {
  if (x === null || prev === null) return x ?? prev
  return weight * x + (1 - weight) * prev
}
