import type {GpsRoutePoint} from '@/api/trips'
import {
  computeUnifiedDrivingScore,
  DRIVING_RULES,
  drivingOn,
  overlaps,
  type ScoredSession,
  type ScoredTrip,
  scoreGpsTripStandalone,
  scoreObdSessionMergedWithGps,
} from './tripScore'

const at = (time: string) => `2026-03-15T${time}:00.000Z`

const session = (from: string, more: Partial<ScoredSession> = {}): ScoredSession => ({
  connectedAt: at(from),
  durationSeconds: 1800,
  harshBrakeCount: 0,
  harshAccelCount: 0,
  drivingScore: 90,
  ...more,
})
const trip = (from: string, to: string, route: GpsRoutePoint[] = []) => ({
  startedAt: at(from),
  endedAt: at(to),
  distanceKm: 10,
  driving: drivingOn(route),
})

/** Fast round the block, at 45 km/h: a corner every five seconds. */
const withCorners = (from: string, corners: number): GpsRoutePoint[] =>
  Array.from({length: corners + 2}, (_, index) => ({
    lat: 10.77 + Math.ceil(index / 2) * 0.00056,
    lng: 106.69 + Math.floor(index / 2) * 0.00056,
    ts: Date.parse(at(from)) + index * 5000,
    spd: 45,
  }))

it('takes a trip that begins within ten minutes of a session for the same drive', () => {
  expect(overlaps(session('10:00'), trip('10:35', '11:00'))).toBe(true)
  expect(overlaps(session('10:00'), trip('10:41', '11:00'))).toBe(false)
  expect(overlaps(session('10:00'), trip('09:20', '09:50'))).toBe(true)
  expect(overlaps(session('10:00'), trip('09:20', '09:49'))).toBe(false)
})

it('lets the corners of a session cost some points, and those before and after it none', () => {
  const score = (...trips: ScoredTrip[]) =>
    scoreObdSessionMergedWithGps(session('10:00', {harshBrakeCount: 1}), trips)
  expect(score()).toBe(90)
  expect(score(trip('10:05', '10:20'))).toBe(90)
  expect(score(trip('10:05', '10:20', withCorners('10:05', 2)))).toBe(83)
  expect(score(trip('10:05', '10:20', withCorners('10:05', 12)))).toBe(80)
  expect(score(trip('10:32', '10:50', withCorners('10:32', 12)))).toBe(90)
})

it('counts each drive once, whoever recorded it', () => {
  const alone = trip('15:00', '15:30', withCorners('15:00', 0))
  const sessions = [session('10:00', {drivingScore: 80}), session('10:45', {drivingScore: 71})]
  // The middle one belongs to both sessions.
  const trips = [alone, trip('10:30', '10:44', withCorners('10:31', 0)), trip('20:00', '20:30')]
  expect(computeUnifiedDrivingScore(sessions, trips)).toMatchObject({avgScore: 84, unitsCounted: 3})
  const unusable = [{connectedAt: ''}, {durationSeconds: -1}, {drivingScore: Number.NaN}]
  const none = unusable.map(fault => session('10:00', fault))
  expect(computeUnifiedDrivingScore(none, [trip('20:00', '20:30')])).toBeNull()
})

it('scores a trip by its distance, and one without a way not at all', () => {
  const route = withCorners('10:00', 5)
  const driving = drivingOn(route)
  expect(scoreGpsTripStandalone({distanceKm: 10, driving})).toMatchObject({
    corneringCount: 5,
    score: 50,
  })
  expect(scoreGpsTripStandalone({distanceKm: 50, driving})?.score).toBe(90)
  expect(drivingOn(route.slice(0, 1))).toBeNull()
})

it('finds on a route what its number of rules stands for: other findings need another number', () => {
  const start = Date.parse(at('16:00'))
  const braking = [60, 60, 20].map((spd, index) => ({
    lat: 10.77,
    lng: 106.69 + index * 0.0006,
    ts: start + index * 3000,
    spd,
  }))
  const {events, corners} = drivingOn([...braking, ...withCorners('16:01', 1)]) ?? {}
  expect({rules: DRIVING_RULES, events, corners}).toEqual({
    rules: 1,
    events: [{type: 'harsh_brake', at: start + 6000, fromKmh: 60, toKmh: 20}],
    corners: [{at: start + 70_000, speedKmh: 45, bearingChangeDeg: expect.closeTo(90, 0)}],
  })
})
