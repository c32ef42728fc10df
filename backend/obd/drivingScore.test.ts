import {drivingStatistics} from './drivingScore'

const drives = (...scores: unknown[]) =>
  scores.map(driving_score => ({driving_score, harsh_brake_count: 1, harsh_accel_count: null}))

it.each([
  [[90, 88, 80, 80], 'up', 85],
  [[80, 80, 83, 83], 'stable', 82],
  [[70, 90, 90, 90, 90], 'down', 86],
  [[90, 50, 50], null, 63],
])('of %j is %s', (scores, trend, avg_score) => {
  expect(drivingStatistics(drives(...scores))).toMatchObject({trend, avg_score})
})

it('counts the last ten drives that have a score', () => {
  const scores = [null, '90', 900, ...Array(10).fill(80), 0]
  expect(drivingStatistics(drives(...scores))).toEqual({
    avg_score: 80,
    trend: 'stable',
    harsh_brake_total: 10,
    harsh_accel_total: 0,
    sessions_counted: 10,
  })
  expect(drivingStatistics(drives(null))).toBeUndefined()
})
