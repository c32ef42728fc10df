import {MINUTE_MS} from '@/data/durations'
import {readClock} from '@/platform/clock'
import type {Fix} from '@/platform/location'
import {
  averageKmh,
  elapsedMs,
  hasLeft,
  hasMoved,
  isAfterSilence,
  isGood,
  isSilenceAfter,
  lastFix,
  lastGoodFix,
  paceKmh,
  type Stretch,
  stretchTo,
} from './places'
import {FASTEST_KMH, MOVING_KMH, reportedKmh, STANDING_KMH, shownKmh, WALKING_KMH} from './speed'
import {type Figures, type GpsTripState, noFigures, nowhere, presentOf} from './tripState'

const JUMP_KM = 0.5
/** Nobody drives faster into a garage, where the phone falls silent. */
const GARAGE_KMH = 20
/** Nobody changes vehicles faster. */
const CHANGE_MS = MINUTE_MS

/** A position to show until the first one of the drive itself; nothing is measured from it. */
export const firstSeen = (fix: Fix): Partial<GpsTripState> => ({
  ...lastFix(fix),
  lastSpeedKmh: shownKmh(reportedKmh(fix) ?? 0),
})

/** The trip goes on from that position; what was driven until there doesn't count. */
export function goingOnFrom(fix: Fix, state: GpsTripState): GpsTripState {
  const seen = {...state, ...lastFix(fix), ...(isGood(fix) && lastGoodFix(fix))}
  return {...seen, lastSpeedKmh: 0, sinceStand: figuresOf(seen)}
}

/** The same where nobody knows the present place: unless it was known a moment ago, the next position tells. */
export function goingOnAnywhere(state: GpsTripState): GpsTripState {
  const at = presentOf(state)
  if (!isSilenceAfter(state, at)) return state
  const lost = {...nowhere, lastLat: null, lastLng: null, lastTs: at, heardAt: readClock()}
  return {...state, ...lost, sinceStand: null}
}

/** Before a trip: where the phone lies. */
export const resting = (before: GpsTripState, fix: Fix, speedKmh: number): GpsTripState => ({
  ...before,
  ...way(before, fix, hasLeft),
  ...noFigures,
  ...lastFix(fix),
  lastSpeedKmh: shownKmh(speedKmh),
})

/**
 * A trip that begins with that position. It set off somewhere between this one and the last; where speeds aren't
 * known, that shows only once it has left the place where it stood.
 */
export function settingOff(before: GpsTripState, fix: Fix): GpsTripState {
  const {lastLat, lastLng, lastTs, lastGoodTs} = before
  const {latitude, longitude} = fix.coords
  const begun = {...before, ...noFigures, lastGoodSinceTs: lastTs, lastTs: null}
  if (lastTs === null || lastTs !== lastGoodTs || isAfterSilence(before, fix))
    return {...begun, ...nowhere}
  if (!reportedKmh(fix)) return begun
  return {
    ...begun,
    lastGoodLat: ((lastLat ?? latitude) + latitude) / 2,
    lastGoodLng: ((lastLng ?? longitude) + longitude) / 2,
    lastGoodAccuracy: before.lastAccuracy,
  }
}

/** Whether the car stood, or its phone was carried away, while no positions came. */
const stoodSilent = (before: GpsTripState, fix: Fix): boolean =>
  isAfterSilence(before, fix) && averageKmh(before, fix) < WALKING_KMH

/**
 * Adds a position to what is known of the trip. After a stand, all that follows belongs to the trip only once the
 * car drives on, faster than anybody walks and to another place.
 */
export function measured(before: GpsTripState, fix: Fix, speedKmh: number): GpsTripState {
  const stood = before.sinceStand !== null || stoodSilent(before, fix)
  const fromStand = stretchTo(fix, before)
  // Too vague a place shows no way; then the phone's own word on its speed has to do.
  const isElsewhere = isGood(fix) ? hasMoved(fromStand) : !!reportedKmh(fix)
  const drives = !stood || (speedKmh >= WALKING_KMH && isElsewhere)
  const isBack = !drives && fromStand !== null && !hasLeft(fromStand)
  const known = {...before, ...before.sinceStand}
  const next = {
    ...known,
    ...times(known, fix, speedKmh),
    ...speeds(known, speedKmh),
    // A phone that is back where the car stood has driven nowhere.
    ...(isBack
      ? {...wayOf(before), lastGoodTs: fix.timestamp}
      : way(known, fix, drives ? hasMoved : hasLeft)),
    ...lastFix(fix),
    drivenUntilTs: fix.timestamp,
    lastSpeedKmh: shownKmh(speedKmh),
    isSpeedWorkedOut: !reportedKmh(fix) && speedKmh > 0,
    pointCount: before.pointCount + 1,
  }
  if (!drives) return {...next, ...figuresOf(before), sinceStand: figuresOf(next)}
  if (speedKmh < STANDING_KMH) return {...next, sinceStand: figuresOf(next)}
  const lateMs =
    stood && next.isSpeedWorkedOut ? unnoticedMs(before, next, stretchTo(fix, known)) : 0
  const {idleMs, drivingMs} = next
  const driven = {...next, idleMs: idleMs - lateMs, drivingMs: drivingMs + lateMs, sinceStand: null}
  const isLong = stood && fix.timestamp - (before.drivenUntilTs ?? fix.timestamp) >= CHANGE_MS
  if (!isLong) return driven
  const drivesOnAt = fix.timestamp
  return {...driven, lastStand: {until: figuresOf(before), from: figuresOf(driven), drivesOnAt}}
}

/** The trip until its last long stand, and what has been driven since; null where it had none. */
export function splitAtStand(state: GpsTripState): [GpsTripState, GpsTripState] | null {
  const {lastStand, ...now} = state
  if (!lastStand) return null
  const {until, from, drivesOnAt} = lastStand
  const since = {
    ...state,
    lastStand: null,
    startedAt: new Date(drivesOnAt).toISOString(),
    distanceKm: now.distanceKm - from.distanceKm,
    speedSum: now.speedSum - from.speedSum,
    speedCount: now.speedCount - from.speedCount,
    drivingMs: now.drivingMs - from.drivingMs,
    idleMs: now.idleMs - from.idleMs,
    hadGap: now.hadGap && !from.hadGap,
  }
  return [{...state, ...until, sinceStand: null}, since]
}

/** Whether the car drives, or at least its phone has just got to another place. */
export const isOnTheMove = ({sinceStand, lastTs}: GpsTripState): boolean =>
  !sinceStand || sinceStand.lastGoodSinceTs === lastTs

/** Whether the car stood when it was last seen, or rolled to its place in a garage: its silence cuts nothing off. */
export const hasArrived = ({sinceStand, lastSpeedKmh}: GpsTripState): boolean =>
  sinceStand !== null || lastSpeedKmh < GARAGE_KMH

/**
 * A car of unknown speed has driven for a while before that is certain: for as long as the way since its stand
 * takes at the pace of the last stretch.
 */
function unnoticedMs(stand: Figures, now: Figures, last: Stretch | null): number {
  const ms = last ? ((now.distanceKm - stand.distanceKm) / last.km) * last.ms : 0
  return Math.min(ms, now.idleMs - stand.idleMs)
}

function times(known: GpsTripState, fix: Fix, speedKmh: number): Partial<GpsTripState> {
  const ms = elapsedMs(known, fix)
  const hasDriven = isAfterSilence(known, fix)
    ? averageKmh(known, fix) >= MOVING_KMH
    : speedKmh >= STANDING_KMH
  return hasDriven ? {drivingMs: known.drivingMs + ms} : {idleMs: known.idleMs + ms}
}

function speeds(known: GpsTripState, speedKmh: number): Partial<GpsTripState> {
  const isUnderWay = speedKmh >= STANDING_KMH || known.lastSpeedKmh >= STANDING_KMH
  if (!isUnderWay || speedKmh <= 0 || speedKmh > FASTEST_KMH) return {}
  return {
    speedSum: known.speedSum + speedKmh,
    speedCount: known.speedCount + 1,
    maxSpeedKmh: Math.max(known.maxSpeedKmh, speedKmh),
  }
}

/**
 * The way since the last certain place. What is too short to count by itself is measured with the next step. A
 * jump, such as a tunnel leaves, counts if a car can have driven it.
 */
function way(known: GpsTripState, fix: Fix, isElsewhere: typeof hasMoved): Partial<GpsTripState> {
  if (!isGood(fix)) return {}
  const here = lastGoodFix(fix)
  const stretch = stretchTo(fix, known)
  if (!stretch) return here
  if (!isElsewhere(stretch)) return {lastGoodTs: fix.timestamp}
  const {km} = stretch
  const distanceKm = known.distanceKm + km
  if (km < JUMP_KM) return {...here, distanceKm}
  const ms = fix.timestamp - (known.lastGoodTs ?? fix.timestamp)
  return paceKmh(km, ms) > 0 ? {...here, distanceKm, hadGap: true} : here
}

const wayOf = (state: GpsTripState) => ({
  distanceKm: state.distanceKm,
  hadGap: state.hadGap,
  lastGoodLat: state.lastGoodLat,
  lastGoodLng: state.lastGoodLng,
  lastGoodAccuracy: state.lastGoodAccuracy,
  lastGoodSinceTs: state.lastGoodSinceTs,
  lastGoodTs: state.lastGoodTs,
})

const figuresOf = (state: GpsTripState): Figures => ({
  ...wayOf(state),
  maxSpeedKmh: state.maxSpeedKmh,
  speedSum: state.speedSum,
  speedCount: state.speedCount,
  drivingMs: state.drivingMs,
  idleMs: state.idleMs,
  drivenUntilTs: state.drivenUntilTs,
})
