import type {GpsTrip} from '@/api/trips'
import {round} from '@/data/figures'
import {translate} from '@/i18n'
import {enqueueTrip, flushPendingGpsTrips} from '@/sync/GpsTripSyncQueue'
import {runAside} from './chain'
import {clearRoute, readRoute, writeState} from './storage'
import {thinOut} from './thinOut'
import {
  defaultTripState,
  type GpsTripState,
  isInTrip,
  isSilent,
  isVehicleClaimConfirmed,
  SHORTEST_TRIP_KM,
} from './tripState'

/** Why a trip ended before the drive did. */
export type CutShort = 'stale' | 'interrupted'

const FASTEST_KMH = 300

/** The finished trip; null when there is none, or too little of it. */
async function finalizeTrip(
  state: GpsTripState,
  endTs = endOf(state),
  reason?: CutShort,
): Promise<GpsTrip | null> {
  const {startedAt, vehicleId, distanceKm, speedSum, speedCount} = state
  if (!startedAt || !vehicleId || distanceKm < SHORTEST_TRIP_KM) return null
  const speed = (kmh: number) => Math.min(Math.round(kmh), FASTEST_KMH)
  return {
    vehicleId,
    startedAt,
    endedAt: new Date(endTs).toISOString(),
    distanceKm: round(distanceKm, 1),
    avgSpeedKmh: speedCount ? speed(speedSum / speedCount) : 0,
    maxSpeedKmh: speed(state.maxSpeedKmh),
    idleTimeSeconds: Math.round(state.idleMs / 1000),
    drivingTimeSeconds: Math.round(state.drivingMs / 1000),
    routePoints: [...thinOut(await readRoute())],
    ghiChu: noteOf(state, reason),
  }
}

/**
 * When a trip ends: now, or at its last position if that was long ago or lies ahead of the phone's
 * clock.
 */
function endOf(state: GpsTripState): number {
  const now = Date.now()
  const {lastTs} = state
  return lastTs !== null && (lastTs > now || isSilent(state, now)) ? lastTs : now
}

function noteOf({hadGap}: GpsTripState, reason?: CutShort): string | null {
  if (reason) return translate(`gps_trips.note_truncated_${reason}`)
  return hadGap ? translate('gps_trips.note_signal_gap') : null
}

let lastQueued = ''

/** Waits until the phone has the trip, not until the server has. */
async function enqueueTripFromTask(trip: GpsTrip): Promise<void> {
  // If the phone couldn't store that the trip has ended, the next position ends it again.
  const name = `${trip.vehicleId} ${trip.startedAt}`
  if (name !== lastQueued) await enqueueTrip(trip)
  lastQueued = name
  runAside(flushPendingGpsTrips)
}

/** Queues what the running trip has come to; null when that isn't worth keeping. */
export async function saveTrip(
  state: GpsTripState,
  endTs?: number,
  reason?: CutShort,
): Promise<GpsTrip | null> {
  const trip = isInTrip(state) ? await finalizeTrip(state, endTs, reason) : null
  if (trip) await enqueueTripFromTask(trip)
  return trip
}

export async function beginAnew(state: Partial<GpsTripState> = {}): Promise<void> {
  await clearRoute()
  await writeState({...defaultTripState, ...state})
}

/** The vehicle of the next trip: the same one, unless it was only a guess. */
export const vehicleAfter = (state: GpsTripState): number | null =>
  isVehicleClaimConfirmed(state) ? state.vehicleId : null
