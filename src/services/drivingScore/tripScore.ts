import type {GpsRoutePoint} from '@/api/trips'
import {certainOf} from '@/data/drives'
import {MINUTE_MS} from '@/data/durations'
import {sum} from '@/data/figures'
import {detectSharpCorners, type SharpCorner} from './corneringDetector'
import {
  computeDrivingScoreByDistance,
  type DrivingEvent,
  type DrivingScore,
  detectDrivingEvents,
  nightDrivingRatio,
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
  /** Null while its route is unknown, and where there is none. */
  driving: Driving | null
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
  /** Of all of these. */
  harshBrakeTotal: number
  harshAccelTotal: number
}

/**
 * What a route tells of how it was driven. Harsh moments are in two lists because a corner has other figures.
 * Phones keep it instead of the route: whoever changes what is found raises `DRIVING_RULES`.
 */
export type Driving = {
  events: Pick<DrivingEvent, 'type' | 'at' | 'fromKmh' | 'toKmh'>[]
  corners: SharpCorner[]
  /** The share of the time that was driven at night. */
  nightRatio: number
}

export const DRIVING_RULES = 1

const known = new WeakMap<Route, Driving | null>()

/** Null for a route of fewer than two points. A stored route never changes, so each is looked through once. */
export function drivingOn(route: Route): Driving | null {
  const before = known.get(route)
  if (before !== undefined) return before
  const driving = route.length < 2 ? null : lookThrough(route)
  known.set(route, driving)
  return driving
}

function lookThrough(route: Route): Driving {
  const certain = certainOf(route)
  const samples = certain.map(({ts, spd}) => ({ts, speedKmh: spd}))
  return {
    events: detectDrivingEvents(samples).map(({ms2: _, ...event}) => event),
    corners: detectSharpCorners(certain),
    nightRatio: nightDrivingRatio(route),
  }
}

export const scoreGpsTripStandalone = ({
  distanceKm,
  driving,
}: Pick<ScoredTrip, 'distanceKm' | 'driving'>): DrivingScore | null =>
  driving &&
  computeDrivingScoreByDistance(
    driving.events,
    distanceKm,
    driving.nightRatio,
    driving.corners.length,
  )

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
    .flatMap(({driving}) => driving?.corners ?? [])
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
    return {...session, score: scoreObdSessionMergedWithGps(session, same)}
  })
  const ofTrips = trips
    .filter(trip => !merged.has(trip))
    .flatMap(trip => scoreGpsTripStandalone(trip) ?? [])
  const drives = [...ofSessions, ...ofTrips]
  if (!drives.length) return null
  return {
    avgScore: Math.round(sum(drives.map(({score}) => score)) / drives.length),
    unitsCounted: drives.length,
    harshBrakeTotal: sum(drives.map(({harshBrakeCount}) => harshBrakeCount)),
    harshAccelTotal: sum(drives.map(({harshAccelCount}) => harshAccelCount)),
  }
}
