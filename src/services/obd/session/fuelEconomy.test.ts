import {createFuelEconomyEstimator, type FuelSource} from './fuelEconomy'
import {fuelEconomyTone} from './fuelTone'
import {createObdDistanceEstimator} from './record/distance'

const START = 1_750_000_000_000

/** A car that is read once a second. */
function createTrip() {
  const estimator = createFuelEconomyEstimator()
  let at = START
  return {
    estimator,
    drive(seconds: number, kmh: number, flow: number | null, source: FuelSource = 'fuel_rate') {
      for (let second = 0; second < seconds; second++) {
        at += 1000
        estimator.feedSpeed(kmh, at)
        estimator.feedFuel(source, flow, at)
      }
      return estimator.snapshot(at)
    },
  }
}

it('says what the car burns after five good samples, from the first of them on', () => {
  const {drive} = createTrip()
  expect(drive(4, 60, 4.2)).toBeNull()
  expect(drive(1, 60, 4.2)).toEqual({
    source: 'fuel_rate',
    lPerHour: 4.2,
    instantL100: expect.closeTo(7),
    tripAvgL100: null,
    tripKm: expect.closeTo(4 / 60),
    tripLiters: expect.closeTo((4.2 * 4) / 3600),
    timestamp: START + 5000,
  })
  expect(drive(60, 60, 4.2)?.tripAvgL100).toBeCloseTo(7)
})

it('reckons with the air when the car tells no fuel, and leaves out what means nothing', () => {
  const {drive} = createTrip()
  const slow = drive(5, 5, 10, 'maf')
  expect(slow).toMatchObject({source: 'maf', instantL100: null})
  expect(slow?.lPerHour).toBeCloseTo(3.31, 2)
  expect(drive(60, 100, 90)?.instantL100).toBeNull()
  expect(drive(1, 100, 90)?.tripAvgL100).toBe(60)
})

it('outlasts seven bad samples without counting them, and starts anew after the eighth', () => {
  const {drive, estimator} = createTrip()
  const before = drive(10, 60, 6)
  expect(drive(4, 60, 130)).toEqual({...before, timestamp: START + 14_000})
  expect(drive(3, 60, null)).toEqual({...before, timestamp: START + 17_000})
  expect(drive(1, 60, -1)).toBeNull()
  expect(drive(4, 60, 3)).toBeNull()
  expect(drive(1, 60, 3)?.lPerHour).toBe(3)
  const {tripKm} = estimator.totals()
  expect(tripKm).toBeCloseTo(13 / 60)
  estimator.reset()
  expect(estimator.totals()).toEqual({tripKm: 0, tripLiters: 0})
})

it('counts what was burnt over a lost reading', () => {
  const {drive, estimator} = createTrip()
  for (const flow of [6, null, 6, 6, null, null, 6]) drive(1, 60, flow)
  expect(estimator.totals().tripLiters).toBeCloseTo((6 * 6) / 3600)
})

it('doubts a car that rolls without fuel for longer than 19 samples', () => {
  const {drive, estimator} = createTrip()
  drive(5, 60, 6)
  drive(19, 60, 0)
  const {tripKm} = estimator.totals()
  drive(30, 60, 0)
  expect(estimator.totals().tripKm).toBe(tripKm)
})

it.each([
  ['a fresh speed', 3000, 1000, true],
  ['a stale speed', 3500, 1000, false],
  ['a slow adapter', 0, 10_000, true],
  ['a long pause', 0, 20_000, false],
])('counts a step with %s or not', (_, speedAge, step, counts) => {
  const estimator = createFuelEconomyEstimator()
  estimator.feedSpeed(60, START)
  estimator.feedFuel('fuel_rate', 6, START)
  estimator.feedSpeed(60, START + step - speedAge)
  estimator.feedFuel('fuel_rate', 6, START + step)
  expect(estimator.totals().tripKm > 0).toBe(counts)
})

it.each([
  ['a steady minute', [60, 60, 60], 1000, 2 / 60],
  ['a jump', [60, 130], 1000, 0],
  ['a slow adapter', [60, 60, 60], 6000, 0.2],
  ['a pause', [60, 60], 20_000, 0],
  ['an impossible speed', [60, 350, 60, 60], 1000, 1 / 60],
  ['a lost speed', [60, null, 60], 1000, 2 / 60],
  ['too many lost speeds', [60, null, null, null, null, 60], 4000, 0],
])('adds up the way of %s', (_, speeds, step, km) => {
  const estimator = createObdDistanceEstimator()
  speeds.forEach((speed, index) => {
    estimator.feedSpeed(speed, START + index * step)
  })
  expect(estimator.totals().distanceKm).toBeCloseTo(km)
})

it.each([
  [7.2, 6, 'good'],
  [9, 6, 'warn'],
  [9.1, 6, 'high'],
  [9, 0, null],
  [null, 6, null],
  [9, undefined, null],
])('grades %p against the official %p as %p', (measured, official, tone) => {
  expect(fuelEconomyTone(measured, official)).toBe(tone)
})
