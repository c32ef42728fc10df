import type {GpsRoutePoint} from '@/api/trips'
import {HOUR_MS, MINUTE_MS} from '@/data/durations'
import {fixAt, type Told} from '../../../../test/fixes'
import {drivingOn} from '../../drivingScore/tripScore'
import {follow} from './follow'
import {defaultTripState, type GpsTripState} from './tripState'

const START = Date.UTC(2026, 2, 2, 2)
const at = (seconds: number, told?: Told) => fixAt(START + seconds * 1000, told)

const armed: GpsTripState = {...defaultTripState, vehicleId: 1}
const driving: GpsTripState = {
  ...armed,
  status: 'active',
  startedAt: new Date(START).toISOString(),
  lastLat: 10,
  lastLng: 106,
  lastTs: START,
  lastGoodLat: 10,
  lastGoodLng: 106,
  lastGoodAccuracy: 5,
  lastGoodSinceTs: START,
  lastGoodTs: START,
  lastAccuracy: 5,
  lastSpeedKmh: 36,
  maxSpeedKmh: 36,
}

/** What became of the recorder after each of these speeds, told every few seconds. */
function statuses(before: GpsTripState, everySeconds: number, speeds: number[]): string[] {
  let state = before
  let metres = 0
  return speeds.map((kmh, index) => {
    metres += (kmh / 3.6) * everySeconds
    const step = follow(state, at((index + 1) * everySeconds, {kmh, metres}))
    state = step.state
    return step.ends ? `${step.ends} ends` : state.status
  })
}

const standing = (fixes: number): number[] => Array(fixes).fill(0)

it.each([
  [
    'begins a trip after 12 s',
    armed,
    5,
    [9, 9, 9, 9],
    'waiting_start waiting_start waiting_start active',
  ],
  [
    'begins anew after a slow one',
    armed,
    6,
    [9, 4, 9, 9, 9],
    'waiting_start beginning ends waiting_start waiting_start active',
  ],
  [
    'waits five minutes at a light',
    driving,
    60,
    [...standing(5), 6],
    'active active active active active active',
  ],
  [
    'goes on after a long halt',
    driving,
    60,
    [...standing(6), 6],
    'active active active active active waiting_stop active',
  ],
  [
    'ends after a long halt',
    driving,
    60,
    standing(7),
    'active active active active active waiting_stop trip ends',
  ],
  ['crawls on in a jam', driving, 150, [0, 3, 0, 0, 0], 'active active active active waiting_stop'],
  ['gives up what never moved', armed, 60, standing(5), 'idle idle idle idle wait ends'],
  ['splits a long trip', driving, 7200, [50, 50, 50], 'active active trip ends'],
])('%s', (_, before, everySeconds, speeds, expected) => {
  expect(statuses(before, everySeconds, speeds).join(' ')).toBe(expected)
})

it('begins a trip and ends it although the clock is set back', () => {
  const early = {...armed, speedStartTs: START + HOUR_MS, lastTs: START + HOUR_MS}
  expect(statuses(early, 5, [9, 9, 9, 9]).at(-1)).toBe('active')
  const halted = {...driving, idleStartTs: START + HOUR_MS, lastTs: START + HOUR_MS}
  expect(statuses(halted, 60, standing(8)).at(-1)).toBe('trip ends')
})

it('lets a trip last as long as it did when the clock is set back on the way', () => {
  const {state} = follow({...driving, lastTs: START + 10 * MINUTE_MS}, at(-HOUR_MS / 1000))
  expect(state.startedAt).toBe(new Date(START - HOUR_MS - 10 * MINUTE_MS).toISOString())
})

it('waits longer for the next drive than for the first', () => {
  const after = {...armed, hasHadTripSinceArm: true}
  expect(statuses(after, 60, standing(21)).indexOf('wait ends')).toBe(20)
})

it('waits on after an hour without positions: the car may be leaving a car park', () => {
  let {state} = follow(armed, at(0, {kmh: 0}))
  for (const seconds of [3600, 3605]) {
    const step = follow(state, at(seconds, {kmh: 0}))
    expect(step.ends).toBeUndefined()
    state = step.state
  }
})

it('counts a trip and its way from its first fast position', () => {
  let state = armed
  for (const seconds of [0, 5, 10, 15, 20]) {
    state = follow(state, at(seconds, {metres: seconds * 10})).state
  }
  expect(state.startedAt).toBe(new Date(START).toISOString())
  expect(state.distanceKm).toBeCloseTo(0.2, 4)
  expect(state).toMatchObject({pointCount: 5, drivingMs: 20_000})
})

it('takes two fast positions an hour apart for two beginnings', () => {
  const waiting = follow(armed, at(0)).state
  expect(follow(waiting, at(3600)).state.speedStartTs).toBe(START + HOUR_MS)
})

it.each<[string, number, Told, number, boolean]>([
  ['drift', 5, {metres: 6, kmh: 4}, 0, false],
  ['a step', 5, {metres: 20}, 20, false],
  ['a step of unknown speed', 5, {metres: 20, kmh: null}, 20, false],
  ['the last step before a halt', 5, {metres: 20, kmh: 1}, 20, false],
  ['a tunnel', 20, {metres: 600}, 600, true],
  ['a leap no car makes', 5, {metres: 600}, 0, false],
  ['a signal lost for 14 minutes', 14 * 60, {metres: 9000}, 9000, true],
  ['a vague position', 5, {metres: 20, accuracy: 60}, 0, false],
  ['a position of unknown accuracy', 5, {metres: 20, accuracy: null}, 0, false],
])('measures %s', (_, seconds, told, metres, hadGap) => {
  const {state, point} = follow(driving, at(seconds, told))
  expect(state.distanceKm * 1000).toBeCloseTo(metres, 0)
  expect(state.hadGap).toBe(hadGap)
  expect(point?.lat).toBe(at(seconds, told).coords.latitude)
  expect(state.lastGoodTs === START).toBe(told.accuracy !== undefined)
})

it.each<[string, number, Told, number]>([
  ['as the phone says', 5, {kmh: 72}, 72],
  ['from the way', 5, {metres: 50, kmh: -1}, 36],
  ['from the way after a silence', 60, {metres: 300, kmh: null}, 18],
  ['from the way where the phone says 0 for unknown', 5, {metres: 50, kmh: 0}, 36],
  ['as none where the phone has hardly moved', 5, {metres: 7, kmh: 0}, 0],
  ['as none after a leap', 5, {metres: 600, kmh: null}, 0],
])('tells the speed %s', (_, seconds, told, kmh) => {
  expect(follow(driving, at(seconds, told)).speedKmh).toBeCloseTo(kmh, 0)
})

it('measures what a car crawls at a light with its next step, and the drift there not at all', () => {
  let state = driving
  const wayAt = (seconds: number, metres: number, kmh: number) => {
    state = follow(state, at(seconds, {metres, kmh})).state
    return Math.round(state.distanceKm * 1000)
  }
  expect([wayAt(5, 0, 0), wayAt(10, 12, 1), wayAt(15, -9, 1), wayAt(20, 20, 2)]).toEqual([
    0, 0, 0, 0,
  ])
  expect(wayAt(25, 60, 20)).toBe(60)
})

it('counts nothing while paused, and ends a trip forgotten that way', () => {
  const paused = {...driving, paused: true, distanceKm: 3}
  const {state, point, ends} = follow(paused, at(5, {metres: 300}))
  expect(state).toMatchObject({distanceKm: 3, drivingMs: 0, lastGoodTs: START + 5000})
  expect([point, ends]).toEqual([undefined, undefined])
  expect(follow(paused, at(6 * 3600)).ends).toBe('trip')
})

it('keeps standing apart from driving, after a silence by the way', () => {
  let state = driving
  for (const [seconds, kmh, metres] of [
    [5, 20, 0],
    [10, 2, 0],
    [15, 2, 0],
    [15 + 10 * 60, 40, 50],
    [15 + 14 * 60, 2, 3000],
  ] as const) {
    state = follow(state, at(seconds, {kmh, metres})).state
  }
  expect(state).toMatchObject({
    idleMs: 10_000 + 10 * MINUTE_MS,
    drivingMs: 5000 + 4 * MINUTE_MS,
    maxSpeedKmh: 40,
  })
  expect(state.speedSum / state.speedCount).toBeCloseTo(16)
})

type Row = [seconds: number, told: Told]
/** At one speed from a time and a place on. `told` is what the phone says instead. */
const ride = (from: number, to: number, kmh: number, metres = 0, told: Told = {}): Row[] =>
  Array.from({length: (to - from) / 5 + 1}, (_, index) => [
    from + index * 5,
    {kmh, metres: metres + (index * 5 * kmh) / 3.6, ...told},
  ])

function tripOf(rows: Row[]) {
  let state = armed
  const route: GpsRoutePoint[] = []
  for (const [seconds, told] of rows) {
    const step = follow(state, at(seconds, told))
    state = step.state
    if (step.point) route.push(step.point)
    if (step.ends === 'trip') break
  }
  const {startedAt, drivenUntilTs, distanceKm, maxSpeedKmh, drivingMs} = state
  const since = (ts: number) => (ts - START) / 1000
  return {
    km: Math.round(distanceKm * 10) / 10,
    top: Math.round(maxSpeedKmh),
    driven: drivingMs / 1000,
    from: since(Date.parse(startedAt ?? '')),
    until: since(drivenUntilTs ?? 0),
    harsh: [drivingOn(route)?.events, drivingOn(route)?.corners].flat().length,
  }
}

const parked = ride(125, 150, 0, 1200)

it.each<[string, Row[]]>([
  ['walks away from it', [...ride(155, 475, 4.5, 1200), ...ride(480, 900, 0, 1600)]],
  ['is heard again at the office', ride(600, 1200, 0, 1800, {accuracy: 25})],
  [
    'believes for a minute to be elsewhere',
    [...ride(155, 210, 0, 1460), ...ride(215, 600, 0, 1200)],
  ],
  ['once says 4 km/h on its seat', [...ride(155, 370, 0, 1200), [375, {kmh: 4, metres: 1200}]]],
])('ends a trip where the car was parked although its phone %s', (_, after) => {
  expect(tripOf([...ride(0, 120, 36), ...parked, ...after])).toEqual({
    km: 1.2,
    top: 36,
    driven: 120,
    from: 0,
    until: 125,
    harsh: 0,
  })
})

it('goes on after a light although no place is certain any more', () => {
  const {km, until} = tripOf([
    ...ride(0, 120, 36),
    ...ride(125, 150, 0, 1200),
    ...ride(155, 900, 40, 1200, {accuracy: 65}),
    ...ride(905, 960, 40, 9500),
  ])
  expect([km > 9.9, until]).toEqual([true, 960])
})

it('ends a trip where the phone fell silent in a garage, and begins one where it comes out', () => {
  const walk: Row[] = [[0, {kmh: 5.5}]]
  const left = ride(1200, 1800, 0, 2000)
  expect(tripOf([...walk, ...ride(600, 720, 36, 30), ...left])).toMatchObject({
    km: 1.2,
    from: 600,
    until: 720,
  })
})

it.each([
  ['null', null, 5],
  ['0', 0, 5],
  ['0 and vague places', 0, 46],
])(
  'records a drive whose speeds the phone gives as %s, and nothing harsh on it',
  (_, kmh, accuracy) => {
    const {km, from, until, driven, harsh} = tripOf([
      ...ride(-60, -5, 0, 0, {kmh, accuracy}),
      ...ride(0, 600, 65, 0, {kmh, accuracy}),
    ])
    expect([km > 10, from < 45, until, driven > 540, harsh]).toEqual([true, true, 600, true, 0])
  },
)

it.each<[string, Row[], number]>([
  ['the car brakes', ride(65, 75, 0, 1343), 1],
  ['the phone loses the speed', ride(65, 100, 77, 1390, {kmh: 0}), 0],
  [
    'a tunnel begins, and ends',
    [...ride(65, 100, 77, 1390, {kmh: 0, accuracy: 200}), ...ride(105, 130, 77, 2246)],
    0,
  ],
  [
    'the phone guesses its places',
    [-200, 200, -200, 200].map((east, index) => [
      65 + 5 * index,
      {kmh: 77, metres: 1390 + 107 * index, east, accuracy: 60},
    ]),
    0,
  ],
])('tells harsh driving after 77 km/h from what happens when %s', (_, after, harsh) => {
  expect(tripOf([...ride(0, 60, 77), ...after]).harsh).toBe(harsh)
})
