import type {GpsRoutePoint} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {sum} from '@/data/figures'
import {detectSharpCorners, type SharpCorner} from './corneringDetector'
import {
  computeDrivingScoreByDistance,
  type DrivingEvent,
  type DrivingScore,
  detectDrivingEvents,
  scoreFromCounts,
} from './drivingScore'

/** Adapter and recorder start and stop on their own; so far apart they still mean the same drive. */
const BUFFER_MINUTES = 10
const MOST_FOR_CORNERS = 10

type Route = readonly GpsRoutePoint[]

export type ScoredTrip = {
  startedAt: string
  endedAt: string
  distanceKm: number
  /** Null while unknown. */
  routePoints: Route | null
}

export type ScoredSession = {
  connectedAt: string
  durationSeconds: number
  harshBrakeCount: number
  harshAccelCount: number
  drivingScore: number
}

type UnifiedScore = {
  avgScore: number
  /** Sessions and trips that went into it. */
  unitsCounted: number
}

/** What happened on the way, in two lists because a corner has other figures. */
type Driving = {events: DrivingEvent[]; corners: SharpCorner[]}

const known = new WeakMap<Route, Driving & {km?: number; score?: DrivingScore}>()

/** A stored route never changes, so each is looked through once. */
export function drivingOn(route: Route): Driving {
  const driving = known.get(route) ?? {
    events: detectDrivingEvents(samplesOf(route)),
    corners: detectSharpCorners(route),
  }
  known.set(route, driving)
  return driving
}

const samplesOf = (route: Route) => route.map(({ts, spd}) => ({ts, speedKmh: spd}))

/** Null for a route of fewer than two points. */
export function scoreGpsTripStandalone({
  distanceKm,
  routePoints,
}: Pick<ScoredTrip, 'distanceKm' | 'routePoints'>): DrivingScore | null {
  if (!routePoints || routePoints.length < 2) return null
  const {events, corners} = drivingOn(routePoints)
  const before = known.get(routePoints)
  if (before?.score && before.km === distanceKm) return before.score
  const samples = samplesOf(routePoints)
  const score = computeDrivingScoreByDistance(events, distanceKm, samples, corners.length)
  known.set(routePoints, {events, corners, km: distanceKm, score})
  return score
}

type Span = Pick<ScoredSession, 'connectedAt' | 'durationSeconds'>

const spanOf = ({connectedAt, durationSeconds}: Span) => {
  const start = Date.parse(connectedAt)
  return {start, end: start + durationSeconds * 1000}
}

/** Between which times to look for trips of the same drive. */
export function spanAround(session: Span): [since: string, until: string] {
  const {start, end} = spanOf(session)
  const buffer = BUFFER_MINUTES * MINUTE_MS
  return [new Date(start - buffer).toISOString(), new Date(end + buffer).toISOString()]
}

/** Whether both are of the same drive. */
export function overlaps(session: ScoredSession, trip: ScoredTrip): boolean {
  const {start, end} = spanOf(session)
  const buffer = BUFFER_MINUTES * MINUTE_MS
  return Date.parse(trip.startedAt) <= end + buffer && Date.parse(trip.endedAt) >= start - buffer
}

/**
 * The adapter's score, less some points for the sharp corners that the recorder saw on the same
 * drive.
 */
export function scoreObdSessionMergedWithGps(
  session: ScoredSession,
  trips: readonly ScoredTrip[],
): number {
  const {harshBrakeCount, harshAccelCount, durationSeconds, drivingScore} = session
  const {start, end} = spanOf(session)
  const corners = trips
    .flatMap(({routePoints}) => (routePoints ? drivingOn(routePoints).corners : []))
    .filter(({at}) => at >= start && at <= end).length
  const score = (count: number) =>
    scoreFromCounts(harshBrakeCount, harshAccelCount, durationSeconds / 60, count)
  const change = Math.max(-MOST_FOR_CORNERS, score(corners) - score(0))
  return Math.min(100, Math.max(0, drivingScore + change))
}

const isUsable = (session: ScoredSession): boolean => {
  const {connectedAt, durationSeconds, harshBrakeCount, harshAccelCount, drivingScore} = session
  const figures = [Date.parse(connectedAt), harshBrakeCount, harshAccelCount, drivingScore]
  return figures.every(Number.isFinite) && Number.isFinite(durationSeconds) && durationSeconds >= 0
}

/** One score for all drives. A drive that adapter and recorder both recorded counts once. */
export function computeUnifiedDrivingScore(
  sessions: readonly ScoredSession[],
  trips: readonly ScoredTrip[],
): UnifiedScore | null {
  const merged = new Set<ScoredTrip>()
  const ofSessions = sessions.filter(isUsable).map(session => {
    const same = trips.filter(trip => overlaps(session, trip))
    for (const trip of same) merged.add(trip)
    return scoreObdSessionMergedWithGps(session, same)
  })
  const ofTrips = trips
    .filter(trip => !merged.has(trip))
    .flatMap(trip => scoreGpsTripStandalone(trip)?.score ?? [])
  const scores = [...ofSessions, ...ofTrips]
  if (!scores.length) return null
  return {avgScore: Math.round(sum(scores) / scores.length), unitsCounted: scores.length}
}
