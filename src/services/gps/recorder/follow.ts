import type {GpsRoutePoint} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import type {Fix} from '@/platform/location'
import {goingOnFrom, isOnTheMove, measured, resting, settingOff} from './measure'
import {averageKmh, isAfterSilence, isGood} from './places'
import {MOVING_KMH, shownKmh, speedOf, WALKING_KMH} from './speed'
import {
  type Figures,
  type GpsTripState,
  idleLimitMs,
  isInTrip,
  isSilent,
  LONGEST_TRIP_MS,
  setBackMs,
} from './tripState'

const START_MS = 12_000
/** Standing for so long ends a trip. */
export const WAITING_STOP_MS = 5 * MINUTE_MS

/** Positions that come more often, since another app wants them, only add up their errors. */
const OFTEN_MS = 4000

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
    const state = goingOnFrom(fix, before)
    return {state, speedKmh: 0, ends: isOverdue(before, at) ? 'trip' : undefined}
  }
  const speedKmh = speedOf(before, fix)
  const sinceLastMs = at - (known.lastTs ?? 0)
  if (before.status !== 'idle' && sinceLastMs >= 0 && sinceLastMs < OFTEN_MS)
    return {state: before, speedKmh}
  const {latitude: lat, longitude: lng} = fix.coords
  const point: GpsRoutePoint = {lat, lng, ts: at, spd: shownKmh(speedKmh)}
  if (!isGood(fix)) point.vague = true
  const silentKmh = isAfterSilence(before, fix) ? averageKmh(before, fix) : null
  const isForgotten =
    isBeginning(before) && silentKmh !== null && (silentKmh < MOVING_KMH || isSilent(before, at))
  if (isInTrip(before) && !isForgotten) {
    const next = before.status === 'active' ? drive : awaitStop
    return {speedKmh, point, ...next(measured(before, fix, speedKmh), at)}
  }
  const isNew = before.status === 'idle' || isForgotten
  if (speedKmh < MOVING_KMH && (isNew || silentKmh === null))
    return {speedKmh, ...rest(before, fix, speedKmh)}
  const from = isNew ? {...settingOff(before, fix), speedStartTs: null} : before
  const state = begin(measured(from, fix, speedKmh), at)
  return {speedKmh, point, state, ends: isForgotten ? 'beginning' : undefined}
}

/** When the clock is set, all remembered times move with it, or they would lie in the future or in another year. */
function onClockOf(at: number, state: GpsTripState): GpsTripState {
  const backMs = setBackMs(state.lastTs ?? at, at)
  if (!backMs) return state
  const moved = (ts: number | null) => ts && ts - backMs
  const {startedAt, sinceStand, lastStand} = state
  const seen = (figures: Figures) => ({
    lastGoodSinceTs: moved(figures.lastGoodSinceTs),
    lastGoodTs: moved(figures.lastGoodTs),
    drivenUntilTs: moved(figures.drivenUntilTs),
  })
  return {
    ...state,
    ...seen(state),
    sinceStand: sinceStand && {...sinceStand, ...seen(sinceStand)},
    lastStand: lastStand && {
      ...lastStand,
      until: {...lastStand.until, ...seen(lastStand.until)},
      drivesOnAt: lastStand.drivesOnAt - backMs,
    },
    startedAt: startedAt && new Date(Date.parse(startedAt) - backMs).toISOString(),
    lastTs: at,
    speedStartTs: moved(state.speedStartTs),
    idleStartTs: moved(state.idleStartTs),
    idleSinceTs: moved(state.idleSinceTs),
    lastLockRenewTs: moved(state.lastLockRenewTs),
  }
}

/** A trip that may yet prove to be the way to the car: a stand without reception then ends it. */
const isBeginning = ({status, maxSpeedKmh}: GpsTripState): boolean =>
  status === 'waiting_start' || (status !== 'idle' && maxSpeedKmh < WALKING_KMH)

type Next = Pick<Step, 'state' | 'ends'>

function rest(before: GpsTripState, fix: Fix, speedKmh: number): Next {
  const at = fix.timestamp
  // After a silence the wait begins anew: whoever comes out of a car park, or has set the clock, may well drive off now.
  const idleSinceTs = (isSilent(before, at) ? null : before.idleSinceTs) ?? at
  const state = {...resting(before, fix, speedKmh), speedStartTs: null}
  const isTooLong = at - idleSinceTs >= idleLimitMs(before)
  const ends = before.status !== 'idle' ? 'beginning' : isTooLong ? 'wait' : undefined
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

function drive(state: GpsTripState, at: number): Next {
  if (isOverdue(state, at)) return {state, ends: 'trip'}
  if (isOnTheMove(state)) return {state: {...state, idleStartTs: null}}
  const idleStartTs = state.idleStartTs ?? at
  const status = at - idleStartTs >= WAITING_STOP_MS ? 'waiting_stop' : 'active'
  return {state: {...state, idleStartTs, status}}
}

function awaitStop(state: GpsTripState, at: number): Next {
  if (isOnTheMove(state)) return {state: {...state, status: 'active', idleStartTs: null}}
  const {idleStartTs} = state
  // `idleStartTs` is null after a pause: nobody knows since when the car has been standing.
  const isOver = idleStartTs !== null && at - idleStartTs >= WAITING_STOP_MS
  return {state, ends: isOver ? 'trip' : undefined}
}

const isOverdue = ({startedAt}: GpsTripState, at: number): boolean =>
  startedAt !== null && at - Date.parse(startedAt) >= LONGEST_TRIP_MS
