import {
  computeDrivingScoreByDistance,
  computeDrivingScoreByDuration,
  computeSessionScoreBreakdown,
  detectDrivingEvents,
  drivingScoreBandKey,
  idleDrivingPenalty,
  isNightHour,
  nightDrivingRatio,
  scoreFromCounts,
} from './drivingScore'

const at = (hour: number, second = 0) => new Date(2025, 2, 10, hour, 0, second).getTime()

it.each([
  ['a hard stop', [50, 30], 1.5, ['harsh_brake']],
  ['a calm start', [0, 30], 3, []],
  ['a hard start', [0, 32], 3, ['harsh_accel']],
  ['one too long ago', [200, 0], 10.1, []],
  ['one in no time', [50, 0], 0, []],
  ['a long stop, read often', [80, 60, 40, 20], 1, Array(3).fill('harsh_brake')],
])('finds in %s what was harsh', (_, speeds, seconds, types) => {
  const samples = speeds.map((speedKmh, index) => ({ts: 1e12 + index * seconds * 1000, speedKmh}))
  const events = detectDrivingEvents([...samples].reverse())
  expect(events.map(({type}) => type)).toEqual(types)
  if (events[0])
    expect(events[0]).toMatchObject({at: samples[1]?.ts, fromKmh: speeds[0], toKmh: speeds[1]})
})

it.each([
  [[2, 1, 10], 60],
  [[1, 0, 5], 70],
  [[0, 0, 10, 2], 80],
  [[0, 0, 10, Number.NaN], 100],
  [[0, 0, 0], 100],
  [[1, 0, 0], 0],
  [[20, 0, 1], 0],
] as const)('scores %p with %p', (counts, score) => {
  expect(scoreFromCounts(...(counts as unknown as [number, number, number]))).toBe(score)
})

it.each([
  [40, 60, 1],
  [30, 70, 0],
  [100, 0, 10],
  [0, 0, 0],
])('takes for %p s idle and %p s driven %p points', (idle, driving, points) => {
  expect(idleDrivingPenalty(idle, driving)).toBe(points)
})

it('takes the night and the idling off, but never more than there is', () => {
  const night = {
    harshBrakeCount: 0,
    harshAccelCount: 0,
    unitsTravelled: 10,
    nightDrivingRatio: 0.25,
  }
  expect(computeSessionScoreBreakdown(night)).toEqual({score: 97, nightPenalty: 3, idlePenalty: 0})
  expect(
    computeSessionScoreBreakdown({
      ...night,
      harshAccelCount: 9.5,
      nightDrivingRatio: 1,
      idleSeconds: 100,
      drivingSeconds: 0,
    }),
  ).toEqual({score: 0, nightPenalty: 10, idlePenalty: 10})
})

it('measures the night by the clock of the phone', () => {
  expect([22, 23, 0, 4, 5].map(isNightHour)).toEqual([false, true, true, true, false])
  const samples = [at(22, 0), at(22, 10), at(23, 0), at(23, 5), at(23, 10)].map(ts => ({ts}))
  expect(nightDrivingRatio(samples)).toBe(0.5)
  expect(nightDrivingRatio([])).toBe(0)
})

it('scores a trip by its way and a session by its time, which counts as five minutes at least', () => {
  const samples = [
    {ts: at(12, 0), speedKmh: 60},
    {ts: at(12, 2), speedKmh: 20},
  ]
  const events = detectDrivingEvents(samples)
  const counts = {harshBrakeCount: 1, harshAccelCount: 0}
  expect(computeDrivingScoreByDistance(events, 10, nightDrivingRatio(samples), 1)).toEqual({
    ...counts,
    corneringCount: 1,
    score: 75,
  })
  expect(computeDrivingScoreByDuration(events, 1)).toEqual({
    ...counts,
    corneringCount: 0,
    score: 70,
  })
})

it.each([
  [80, 'good'],
  [79, 'fair'],
  [50, 'fair'],
  [49, 'poor'],
  [null, 'poor'],
])('calls %p %s', (score, band) => {
  expect(drivingScoreBandKey(score)).toBe(`obd.driving_score_band_${band}`)
})
