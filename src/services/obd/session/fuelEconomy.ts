import {HOUR_MS} from '@/data/durations'
import {LONGEST_STEP_MS} from './record/distance'

/** Litres of fuel an hour for 1 g/s of air: 14.6 g of air burn 1 g of fuel, and a litre weighs 745 g. */
export const MAF_GS_TO_L_PER_HOUR = 3600 / (14.6 * 745)
export const MIN_SPEED_FOR_L100_KMH = 8
export const MAX_PLAUSIBLE_L100 = 60
export const MIN_TRIP_KM = 1

const HIGHEST_FLOW_LPH = 120
const SPEED_FRESH_MS = 3000
const SMOOTHING_MS = 4000
const SAMPLES_BEFORE_OUTPUT = 5
const INVALID_BEFORE_RESTART = 8
/** A rolling car needs no fuel, but not for that long: then the reading itself is in doubt. */
const FUEL_CUT = {belowLph: 0.05, fromKmh: 15, samples: 20}

export type FuelSource = 'fuel_rate' | 'maf'

export type FuelEconomySnapshot = {
  source: FuelSource
  lPerHour: number
  /** Null when the car is too slow for it to mean anything. */
  instantL100: number | null
  /** Null until the trip is long enough. */
  tripAvgL100: number | null
  tripKm: number
  tripLiters: number
  timestamp: number
}

type Sample = {at: number; lph: number; speed: number}

export const mafToLitersPerHour = (gramsPerSecond: number): number =>
  gramsPerSecond * MAF_GS_TO_L_PER_HOUR

const atStart = () => ({
  lastSpeed: null as {kmh: number; at: number} | null,
  validCount: 0,
  invalidRun: 0,
  isReady: false,
  average: null as {lph: number; speed: number} | null,
  previous: null as Sample | null,
  tripKm: 0,
  tripLiters: 0,
  lastFuelAt: 0,
  fuelCutRun: 0,
})

/** What the car burns now and has burnt on this trip, from its speed and its fuel or air flow. */
export function createFuelEconomyEstimator() {
  let state = atStart()
  let source: FuelSource = 'fuel_rate'

  function freshSpeed(at: number): number | null {
    const {lastSpeed} = state
    return lastSpeed && at - lastSpeed.at <= SPEED_FRESH_MS ? lastSpeed.kmh : null
  }

  /** Null when the flow or the speed can't be trusted. */
  function sampleOf(kind: FuelSource, value: number | null, at: number): Sample | null {
    const speed = freshSpeed(at)
    if (!isAmount(value) || speed === null) return null
    const lph = kind === 'maf' ? mafToLitersPerHour(value) : value
    if (lph > HIGHEST_FLOW_LPH) return null
    const isCut = lph < FUEL_CUT.belowLph && speed >= FUEL_CUT.fromKmh
    state.fuelCutRun = isCut ? state.fuelCutRun + 1 : 0
    return state.fuelCutRun < FUEL_CUT.samples ? {at, lph, speed} : null
  }

  function takeInvalid(isLost: boolean): void {
    state.validCount = 0
    state.invalidRun += 1
    // The engine burns on over a lost reading. A doubtful one says that it may not.
    if (!isLost) state.previous = null
    if (state.invalidRun < INVALID_BEFORE_RESTART) return
    state.isReady = false
    state.average = null
  }

  function take(sample: Sample): void {
    const {previous, average, lastFuelAt} = state
    state.invalidRun = 0
    state.validCount += 1
    state.isReady ||= state.validCount >= SAMPLES_BEFORE_OUTPUT

    const sinceLast = lastFuelAt > 0 ? Math.max(0, sample.at - lastFuelAt) : 0
    const weight = 1 - Math.exp(-sinceLast / SMOOTHING_MS)
    const towards = (from: number, to: number) => from + weight * (to - from)
    state.average = {
      lph: average ? towards(average.lph, sample.lph) : sample.lph,
      speed: average ? towards(average.speed, sample.speed) : sample.speed,
    }
    state.lastFuelAt = sample.at

    const step = previous ? sample.at - previous.at : 0
    if (previous && step > 0 && step <= LONGEST_STEP_MS) {
      state.tripLiters += (((previous.lph + sample.lph) / 2) * step) / HOUR_MS
      state.tripKm += (((previous.speed + sample.speed) / 2) * step) / HOUR_MS
    }
    state.previous = sample
  }

  function snapshot(at: number): FuelEconomySnapshot | null {
    const {isReady, average, tripKm, tripLiters} = state
    if (!isReady || !average) return null
    const instant =
      average.speed >= MIN_SPEED_FOR_L100_KMH ? (average.lph / average.speed) * 100 : null
    return {
      source,
      lPerHour: average.lph,
      instantL100: instant !== null && instant <= MAX_PLAUSIBLE_L100 ? instant : null,
      tripAvgL100:
        tripKm >= MIN_TRIP_KM ? Math.min(MAX_PLAUSIBLE_L100, (tripLiters / tripKm) * 100) : null,
      tripKm,
      tripLiters,
      timestamp: at,
    }
  }

  return {
    feedSpeed(kmh: number | null, at: number): void {
      if (isAmount(kmh)) state.lastSpeed = {kmh, at}
    },

    /** `value` is in litres an hour, or in grams of air a second. */
    feedFuel(kind: FuelSource, value: number | null, at: number): FuelEconomySnapshot | null {
      const sample = sampleOf(kind, value, at)
      if (sample) {
        source = kind
        take(sample)
      } else {
        takeInvalid(value === null)
      }
      return snapshot(at)
    },

    snapshot,
    totals: () => ({tripKm: state.tripKm, tripLiters: state.tripLiters}),
    reset(): void {
      state = atStart()
    },
  }
}

const isAmount = (value: number | null): value is number =>
  value !== null && Number.isFinite(value) && value >= 0
