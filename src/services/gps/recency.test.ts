import {HOUR_MS} from '@/data/durations'
import {daysSinceEpochMs, daysSinceLastActivity, daysSinceLastTrip} from './recency'

const at = (time: string) => new Date(time).getTime()

it.each([
  ['2026-03-14T23:59:00', '2026-03-15T00:01:00', 1],
  ['2026-03-15T00:01:00', '2026-03-15T23:59:00', 0],
  ['2026-03-01T12:00:00', '2026-03-31T01:00:00', 30],
  ['no date', '2026-03-15T00:01:00', null],
])('counts the calendar days since a trip that ended at %s', (ended_at, now, days) => {
  expect(daysSinceLastTrip([{ended_at}], at(now))).toBe(days)
})

it('counts whole days since a connection, and takes the latest use that it knows', () => {
  const now = at('2026-03-15T12:00:00')
  expect(daysSinceEpochMs(now - 71 * HOUR_MS, now)).toBe(2)
  expect([daysSinceEpochMs(null), daysSinceEpochMs(Number.NaN), daysSinceLastTrip([])]).toEqual([
    null,
    null,
    null,
  ])
  expect([daysSinceLastActivity(null, 3, 5), daysSinceLastActivity(null, null)]).toEqual([3, null])
})
