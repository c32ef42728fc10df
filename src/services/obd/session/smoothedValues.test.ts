import type {LiveSnapshot} from '../elm327'
import {createSmoothedValues} from './smoothedValues'

const after = (everyMs: number, steps: number) => {
  const {take} = createSmoothedValues()
  const at = (timestamp: number, rpm: number) =>
    take({rpm, engineLoadPct: null, timestamp} as LiveSnapshot).rpm
  at(0, 800)
  let rpm: number | null = null
  for (let step = 1; step <= steps; step++) rpm = at(step * everyMs, 1800)
  return rpm
}

it('follows the car in the same time, however often it is read', () => {
  expect(after(3000, 1)).toBeGreaterThan(1650)
  expect(after(500, 6)).toBeCloseTo(after(3000, 1) ?? 0)
  expect(after(500, 1)).toBeLessThan(1200)
})

it('keeps a value over a lost answer or two, and each for itself no longer', () => {
  const {take} = createSmoothedValues()
  const told = {rpm: 2000, coolantTempC: 86, oilTempC: 90, speedKmh: 40}
  const untold = {...told, coolantTempC: null, oilTempC: null, speedKmh: null}
  const read = (values: Partial<LiveSnapshot>, reading: number) => {
    const shown = take({...values, timestamp: reading * 3000} as LiveSnapshot)
    return [shown.rpm, shown.coolantTempC, shown.oilTempC, shown.speedKmh]
  }
  const shown = [told, untold, untold, told, untold, untold, untold, untold].map(read)
  const all = [2000, 86, 90, 40]
  const kept = [2000, 86, 90, null]
  const gone = [2000, null, null, null]
  expect(shown).toEqual([all, kept, kept, all, kept, kept, gone, gone])
  // What comes back doesn't follow from what was.
  expect(read({...told, coolantTempC: 113}, 8)).toEqual([2000, 113, 90, 40])
})
