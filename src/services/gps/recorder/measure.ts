import {HOUR_MS} from '@/data/durations'
import {readClock} from '@/platform/clock'
import type {Fix} from '@/platform/location'
import {haversineKm, type Place} from '../geometry'
import {type GpsTripState, isInTrip} from './tripState'

export const MOVING_KMH = 5
export const STANDING_KMH = 3
const FASTEST_KMH = 300

const GOOD_METRES = 50
const UNKNOWN_METRES = 999
/** A parked phone drifts by a few metres. */
const SHORTEST_STEP_KM = 0.008
const JUMP_KM = 0.5
const FASTEST_JUMP_KMH = 200
/** After so long without positions, the speed of the next one says nothing about the time before it. */
const SILENCE_MS = 30_000

export const accuracyOf = ({coords}: Fix): number => coords.accuracy ?? UNKNOWN_METRES

const isGood = (fix: Fix): boolean => accuracyOf(fix) <= GOOD_METRES

const lastFix = ({timestamp, coords}: Fix) => ({
  lastLat: coords.latitude,
  lastLng: coords.longitude,
  lastTs: timestamp,
  heardAt: readClock(),
  lastAccuracy: coords.accuracy ?? null,
})

const lastGoodFix = ({timestamp, coords}: Fix) => ({
  lastGoodLat: coords.latitude,
  lastGoodLng: coords.longitude,
  lastGoodTs: timestamp,
})

/** What the state remembers of a position that isn't measured itself. */
export const lastSeen = (fix: Fix): Partial<GpsTripState> => ({
  ...lastFix(fix),
  ...(isGood(fix) && lastGoodFix(fix)),
})

/** A position to show until the first one of the drive itself; nothing is measured from it. */
export const firstSeen = (fix: Fix): Partial<GpsTripState> => ({
  ...lastFix(fix),
  lastSpeedKmh: shownKmh(reportedKmh(fix) ?? 0),
})

const shownKmh = (kmh: number): number => Math.round(Math.min(kmh, FASTEST_KMH))

/** Null when the phone doesn't know. */
function reportedKmh({coords: {speed}}: Fix): number | null {
  return typeof speed === 'number' && speed >= 0 ? speed * 3.6 : null
}

const placeOf = ({coords}: Fix): Place => ({lat: coords.latitude, lng: coords.longitude})
const lastPlace = ({lastLat: lat, lastLng: lng}: GpsTripState): Place | null =>
  lat === null || lng === null ? null : {lat, lng}
const lastGoodPlace = ({lastGoodLat: lat, lastGoodLng: lng}: GpsTripState): Place | null =>
  lat === null || lng === null ? null : {lat, lng}

const kmBetween = (from: Place | null, to: Place | null): number | null =>
  from && to && haversineKm(from, to)

const elapsedMs = ({lastTs}: GpsTripState, {timestamp}: Fix): number =>
  lastTs === null ? 0 : timestamp - lastTs

/** Since the last position; 0 for a leap that no car makes. */
function averageKmh(before: GpsTripState, fix: Fix): number {
  const hours = elapsedMs(before, fix) / HOUR_MS
  const kmh = hours > 0 ? (kmBetween(lastPlace(before), placeOf(fix)) ?? 0) / hours : 0
  return kmh <= FASTEST_JUMP_KMH ? kmh : 0
}

/** As the phone says; where it doesn't know, from the way since the last position. */
export function speedOf(before: GpsTripState, fix: Fix): number {
  const reported = reportedKmh(fix)
  if (reported) return reported
  const stands = isInTrip(before) ? !isFarFromStand(before, fix) : reported === 0
  return stands ? 0 : averageKmh(before, fix)
}

/**
 * Tells a car that drives from one that stands where the phone doesn't know the speed; Android then says 0 too.
 * A parked phone's place drifts by more than the accuracies promise, so a car that stood has to get further away.
 */
function isFarFromStand(before: GpsTripState, fix: Fix): boolean {
  const metres = (kmBetween(lastGoodPlace(before), placeOf(fix)) ?? 0) * 1000
  const doubt = (before.lastAccuracy ?? UNKNOWN_METRES) + accuracyOf(fix)
  return metres > (before.lastSpeedKmh >= STANDING_KMH ? doubt : 3 * doubt)
}

type Measured = {
  state: GpsTripState
  /** How fast the car was since the last position, or is now if that is faster. */
  paceKmh: number
}

/** Adds a position to what is known of the trip. */
export function measured(before: GpsTripState, fix: Fix, speedKmh: number): Measured {
  const ms = elapsedMs(before, fix)
  const isAfterSilence = ms > SILENCE_MS
  const averagePace = isAfterSilence ? averageKmh(before, fix) : 0
  const hasDriven = isAfterSilence ? averagePace >= MOVING_KMH : speedKmh >= STANDING_KMH
  const hasJustStopped = !isAfterSilence && before.lastSpeedKmh >= STANDING_KMH
  const isUnderWay = hasDriven || hasJustStopped || speedKmh >= STANDING_KMH
  const timed = {
    ...before,
    ...(hasDriven ? {drivingMs: before.drivingMs + ms} : {haltMs: before.haltMs + ms}),
  }
  const state = {
    ...timed,
    ...(isUnderWay && underWay(timed, fix, speedKmh)),
    ...way(before, fix, isUnderWay || isAfterSilence),
    ...lastFix(fix),
    lastSpeedKmh: shownKmh(speedKmh),
    pointCount: before.pointCount + 1,
  }
  return {state, paceKmh: Math.max(speedKmh, averagePace)}
}

/** The trip lasts until here at least, so a halt before belongs to it. */
function underWay(state: GpsTripState, fix: Fix, speedKmh: number): Partial<GpsTripState> {
  const {idleMs, haltMs, speedSum, speedCount, maxSpeedKmh} = state
  const hasSpeed = speedKmh > 0 && speedKmh <= FASTEST_KMH
  return {
    drivenUntilTs: fix.timestamp,
    idleMs: idleMs + haltMs,
    haltMs: 0,
    ...(hasSpeed && {
      speedSum: speedSum + speedKmh,
      speedCount: speedCount + 1,
      maxSpeedKmh: Math.max(maxSpeedKmh, speedKmh),
    }),
  }
}

/**
 * The way since the last exact position. What doesn't count by itself is measured with the next step. A jump,
 * such as a tunnel leaves, counts if a car can have driven it.
 */
function way(before: GpsTripState, fix: Fix, counts: boolean): Partial<GpsTripState> {
  if (!isGood(fix)) return {}
  const here = lastGoodFix(fix)
  const km = kmBetween(lastGoodPlace(before), placeOf(fix))
  if (km === null) return here
  const distanceKm = before.distanceKm + km
  if (km < JUMP_KM)
    return counts && km >= SHORTEST_STEP_KM ? {...here, distanceKm} : {lastGoodTs: fix.timestamp}
  const hours = (fix.timestamp - (before.lastGoodTs ?? fix.timestamp)) / HOUR_MS
  return hours > 0 && km / hours <= FASTEST_JUMP_KMH ? {...here, distanceKm, hadGap: true} : here
}
