import type {GpsRoutePoint} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import type {Fix} from '@/platform/location'
import {lastSeen, MOVING_KMH, measured, STANDING_KMH, speedOf} from './measure'
import {
  type GpsTripState,
  idleLimitMs,
  isInTrip,
  isSilent,
  LONGEST_TRIP_MS,
  noFigures,
  nowhere,
} from './tripState'

const START_MS = 12_000
/** Standing for so long ends a trip. */
export const WAITING_STOP_MS = 5 * MINUTE_MS

type Step = {
  state: GpsTripState
  speedKmh: number
  /** What the position adds to the route. */
  point?: GpsRoutePoint
  /** What it brings to an end: the trip, a beginning that became none, or the wait for one. */
  ends?: 'trip' | 'beginning' | 'wait'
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
  const isForgotten = before.status === 'waiting_start' && isSilent(before, at)
  const isNew = before.status === 'idle' || isForgotten
  const from = isNew ? {...before, ...noFigures, ...nowhere, speedStartTs: null} : before
  const {state, paceKmh} = measured(from, fix, speedKmh)
  const {latitude: lat, longitude: lng} = fix.coords
  const point = {lat, lng, ts: at, spd: state.lastSpeedKmh}
  if (isInTrip(before)) {
    const next = before.status === 'active' ? drive : awaitStop
    return {speedKmh, point, ...next(state, paceKmh, at)}
  }
  if (paceKmh < MOVING_KMH) return {speedKmh, ...rest(before, fix, state.lastSpeedKmh)}
  return {speedKmh, point, state: begin(state, at), ends: isForgotten ? 'beginning' : undefined}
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
    drivenUntilTs: moved(state.drivenUntilTs),
    speedStartTs: moved(state.speedStartTs),
    idleStartTs: moved(state.idleStartTs),
    idleSinceTs: moved(state.idleSinceTs),
    lastLockRenewTs: moved(state.lastLockRenewTs),
  }
}

type Next = Pick<Step, 'state' | 'ends'>

function rest(before: GpsTripState, fix: Fix, lastSpeedKmh: number): Next {
  const at = fix.timestamp
  const idleSinceTs = before.idleSinceTs ?? at
  const state = {...before, ...noFigures, ...lastSeen(fix), lastSpeedKmh, speedStartTs: null}
  const isTooLong = at - idleSinceTs >= idleLimitMs(before)
  const ends = before.status === 'waiting_start' ? 'beginning' : isTooLong ? 'wait' : undefined
  return {state: {...state, status: 'idle', idleSinceTs}, ends}
}

/** The trip counts from its first fast position, but is one only when it has gone on for a while. */
function begin(state: GpsTripState, at: number): GpsTripState {
  const speedStartTs = state.speedStartTs ?? at
  const moving = {...state, speedStartTs, idleSinceTs: null}
  if (at - speedStartTs < START_MS) return {...moving, status: 'waiting_start'}
  const startedAt = new Date(speedStartTs).toISOString()
  return {...moving, status: 'active', startedAt, idleStartTs: null}
}

function drive(state: GpsTripState, paceKmh: number, at: number): Next {
  if (isOverdue(state, at)) return {state, ends: 'trip'}
  if (paceKmh >= STANDING_KMH) return {state: {...state, idleStartTs: null}}
  const idleStartTs = state.idleStartTs ?? at
  const status = at - idleStartTs >= WAITING_STOP_MS ? 'waiting_stop' : 'active'
  return {state: {...state, idleStartTs, status}}
}

function awaitStop(state: GpsTripState, paceKmh: number, at: number): Next {
  if (paceKmh >= MOVING_KMH) return {state: {...state, status: 'active', idleStartTs: null}}
  const {idleStartTs} = state
  // `idleStartTs` is null after a pause: nobody knows since when the car has been standing.
  const isOver = idleStartTs !== null && at - idleStartTs >= WAITING_STOP_MS
  return {state, ends: isOver ? 'trip' : undefined}
}

const isOverdue = ({startedAt}: GpsTripState, at: number): boolean =>
  startedAt !== null && at - Date.parse(startedAt) >= LONGEST_TRIP_MS
