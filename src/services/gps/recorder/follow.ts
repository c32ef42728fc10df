import type {GpsRoutePoint} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {readClock} from '@/platform/clock'
import type {Fix} from '@/platform/location'
import {haversineKm} from '../geometry'
import {type GpsTripState, idleLimitMs, isInTrip, isSilent, LONGEST_TRIP_MS} from './tripState'

const MOVING_KMH = 5
const STANDING_KMH = 3
const FASTEST_KMH = 300
const START_MS = 12_000
/** Standing for so long ends a trip. */
export const WAITING_STOP_MS = 5 * MINUTE_MS

const GOOD_METRES = 50
const UNKNOWN_METRES = 999
/** A parked phone drifts by a few metres. */
const SHORTEST_STEP_KM = 0.008
const JUMP_KM = 0.5
const LONGEST_JUMP_SECONDS = 600
const FASTEST_JUMP_KMH = 200
const LONGEST_ELAPSED_MS = 30_000

type Step = {
  state: GpsTripState
  speedKmh: number
  /** What the position adds to the route. */
  point?: GpsRoutePoint
  /** What it brings to an end: the trip, or the wait for one. */
  ends?: 'trip' | 'wait'
}

/** What a new position makes of the recorder's state. */
export function follow(known: GpsTripState, fix: Fix): Step {
  const at = fix.timestamp
  const before = onClockOf(at, known)
  if (before.paused) {
    const state = {...before, ...lastSeen(fix), lastSpeedKmh: 0}
    return {state, speedKmh: 0, ends: isOverdue(before, at) ? 'trip' : undefined}
  }
  const speedKmh = speedOf(before, fix)
  const spd = shownKmh(speedKmh)
  const seen = {...lastSeen(fix), lastSpeedKmh: spd}
  if (!isInTrip(before)) return {speedKmh, ...awaitStart(before, seen, speedKmh, at)}

  const state = {...before, ...measured(before, fix, speedKmh), ...seen}
  const {latitude: lat, longitude: lng} = fix.coords
  const next = before.status === 'active' ? drive : awaitStop
  return {speedKmh, point: {lat, lng, ts: at, spd}, ...next(state, speedKmh, at)}
}

/**
 * When the clock is set back, all remembered times move back with it, or they would lie in the
 * future.
 */
function onClockOf(at: number, state: GpsTripState): GpsTripState {
  const backMs = (state.lastTs ?? at) - at
  if (backMs <= 0) return state
  const moved = (ts: number | null) => ts && ts - backMs
  return {
    ...state,
    startedAt: state.startedAt && new Date(Date.parse(state.startedAt) - backMs).toISOString(),
    lastTs: at,
    lastGoodTs: moved(state.lastGoodTs),
    speedStartTs: moved(state.speedStartTs),
    idleStartTs: moved(state.idleStartTs),
    idleSinceTs: moved(state.idleSinceTs),
    lastLockRenewTs: moved(state.lastLockRenewTs),
  }
}

export const accuracyOf = ({coords}: Fix): number => coords.accuracy ?? UNKNOWN_METRES

const isGood = (fix: Fix): boolean => accuracyOf(fix) <= GOOD_METRES

const lastFix = ({timestamp, coords}: Fix) => ({
  lastLat: coords.latitude,
  lastLng: coords.longitude,
  lastTs: timestamp,
  heardAt: readClock(),
  lastAccuracy: coords.accuracy ?? null,
})

/** What the state remembers of a position. */
export function lastSeen(fix: Fix): Partial<GpsTripState> {
  const seen = lastFix(fix)
  const {lastLat: lastGoodLat, lastLng: lastGoodLng, lastTs: lastGoodTs} = seen
  return isGood(fix) ? {...seen, lastGoodLat, lastGoodLng, lastGoodTs} : seen
}

/** A position to show until the first one of the drive itself; nothing is measured from it. */
export const firstSeen = (fix: Fix): Partial<GpsTripState> => ({
  ...lastFix(fix),
  lastSpeedKmh: shownKmh(reportedKmh(fix) ?? 0),
})

const shownKmh = (kmh: number): number => Math.round(Math.min(kmh, FASTEST_KMH))

const elapsedMs = ({lastTs}: GpsTripState, {timestamp}: Fix): number =>
  lastTs === null ? 0 : Math.min(timestamp - lastTs, LONGEST_ELAPSED_MS)

/** Null when the phone doesn't know. */
function reportedKmh({coords: {speed}}: Fix): number | null {
  return typeof speed === 'number' && speed >= 0 ? speed * 3.6 : null
}

function speedOf(before: GpsTripState, fix: Fix): number {
  const reported = reportedKmh(fix)
  if (reported !== null) return reported
  const km = kmFrom(before.lastLat, before.lastLng, fix)
  const hours = elapsedMs(before, fix) / 3_600_000
  return km !== null && km < JUMP_KM && hours > 0 ? km / hours : 0
}

function kmFrom(lat: number | null, lng: number | null, {coords}: Fix): number | null {
  if (lat === null || lng === null) return null
  return haversineKm({lat, lng}, {lat: coords.latitude, lng: coords.longitude})
}

function measured(before: GpsTripState, fix: Fix, speedKmh: number): Partial<GpsTripState> {
  const {idleMs, drivingMs, speedSum, speedCount, maxSpeedKmh, pointCount} = before
  const elapsed = elapsedMs(before, fix)
  const hasSpeed = speedKmh > 0 && speedKmh <= FASTEST_KMH
  return {
    ...measuredWay(before, fix),
    ...(speedKmh < STANDING_KMH ? {idleMs: idleMs + elapsed} : {drivingMs: drivingMs + elapsed}),
    ...(hasSpeed && {
      speedSum: speedSum + speedKmh,
      speedCount: speedCount + 1,
      maxSpeedKmh: Math.max(maxSpeedKmh, speedKmh),
    }),
    pointCount: pointCount + 1,
  }
}

/**
 * The way since the last exact position. A jump, such as a tunnel leaves, counts if a car can have
 * driven it.
 */
function measuredWay(before: GpsTripState, fix: Fix): Partial<GpsTripState> {
  const km = isGood(fix) ? kmFrom(before.lastGoodLat, before.lastGoodLng, fix) : null
  if (km === null || km < SHORTEST_STEP_KM) return {}
  const distanceKm = before.distanceKm + km
  if (km < JUMP_KM) {
    const reported = reportedKmh(fix)
    return reported !== null && reported < STANDING_KMH ? {} : {distanceKm}
  }
  const seconds = (fix.timestamp - (before.lastGoodTs ?? fix.timestamp)) / 1000
  const isDrivable =
    seconds > 0 && seconds <= LONGEST_JUMP_SECONDS && (km / seconds) * 3600 <= FASTEST_JUMP_KMH
  return isDrivable ? {distanceKm, hadGap: true} : {}
}

type Next = Pick<Step, 'state' | 'ends'>

function awaitStart(
  before: GpsTripState,
  seen: Partial<GpsTripState>,
  speedKmh: number,
  at: number,
): Next {
  const state = {...before, ...seen}
  if (speedKmh < MOVING_KMH) {
    const idleSinceTs = before.idleSinceTs ?? at
    return {
      state: {...state, status: 'idle', speedStartTs: null, idleSinceTs},
      ends: at - idleSinceTs >= idleLimitMs(before) ? 'wait' : undefined,
    }
  }
  const speedStartTs = (isSilent(before, at) ? null : before.speedStartTs) ?? at
  const moving = {...state, speedStartTs, idleSinceTs: null}
  if (at - speedStartTs < START_MS) return {state: {...moving, status: 'waiting_start'}}
  const startedAt = new Date(speedStartTs).toISOString()
  return {state: {...moving, status: 'active', startedAt, distanceKm: 0, idleStartTs: null}}
}

function drive(state: GpsTripState, speedKmh: number, at: number): Next {
  if (isOverdue(state, at)) return {state, ends: 'trip'}
  if (speedKmh >= STANDING_KMH) return {state: {...state, idleStartTs: null}}
  const idleStartTs = state.idleStartTs ?? at
  const status = at - idleStartTs >= WAITING_STOP_MS ? 'waiting_stop' : 'active'
  return {state: {...state, idleStartTs, status}}
}

function awaitStop(state: GpsTripState, speedKmh: number, at: number): Next {
  if (speedKmh >= MOVING_KMH) return {state: {...state, status: 'active', idleStartTs: null}}
  const {idleStartTs} = state
  // `idleStartTs` is null after a pause: nobody knows since when the car has been standing.
  const isOver = idleStartTs !== null && at - idleStartTs >= WAITING_STOP_MS
  return {state, ends: isOver ? 'trip' : undefined}
}

const isOverdue = ({startedAt}: GpsTripState, at: number): boolean =>
  startedAt !== null && at - Date.parse(startedAt) >= LONGEST_TRIP_MS
