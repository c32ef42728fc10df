import {HOUR_MS, MINUTE_MS} from '@/data/durations'
import {msSince, readClock} from './clock'

it('counts on from where it was when the clock is set back, and never waits for it to catch up', () => {
  jest.useFakeTimers()
  const pass = (ms: number) => jest.setSystemTime(Date.now() + ms)
  const begun = readClock()
  pass(5 * MINUTE_MS)
  expect(msSince(begun)).toBe(5 * MINUTE_MS)
  pass(-HOUR_MS)
  expect(msSince(begun)).toBe(5 * MINUTE_MS)
  pass(MINUTE_MS)
  expect(msSince(begun)).toBe(6 * MINUTE_MS)

  // Stored in an earlier run, when the phone was a day ahead.
  expect(msSince(Date.now() + 24 * HOUR_MS)).toBe(24 * HOUR_MS)
})
