import type {GpsTrip} from '@/api/trips'
import {round} from '@/data/figures'
import {type TextKey, translate} from '@/i18n'
import {
  areTripsWritten,
  enqueueTrip,
  flushPendingGpsTrips,
  type QueuedTrip,
} from '@/sync/GpsTripSyncQueue'
import {runAside} from './chain'
import {splitAtStand} from './measure'
import {tell} from './notices'
import {shownKmh} from './speed'
import {clearRoute, readRoute, readState, writeRoute, writeState} from './storage'
import {thinOut} from './thinOut'
import {
  type CutShort,
  defaultTripState,
  type GpsTripState,
  isInTrip,
  SHORTEST_TRIP_KM,
} from './tripState'

/**
 * The finished trip; null when there is none, or too little of it. However it was ended, it goes until the car
 * came to its last stand.
 */
async function finalizeTrip(state: GpsTripState, reason?: CutShort): Promise<QueuedTrip | null> {
  const {startedAt, vehicleId, unclaimed, distanceKm, speedSum, speedCount} = state
  if (!startedAt || !vehicleId || state.awaitsStart || distanceKm < SHORTEST_TRIP_KM) return null
  // An earlier version didn't store `drivenUntilTs`.
  const end = state.drivenUntilTs ?? state.lastTs ?? Date.parse(startedAt)
  const route = (await readRoute()).filter(({ts}) => ts <= end)
  return {
    vehicleId,
    unclaimed: unclaimed ?? undefined,
    startedAt,
    endedAt: new Date(end).toISOString(),
    distanceKm: round(distanceKm, 1),
    avgSpeedKmh: speedCount ? shownKmh(speedSum / speedCount) : 0,
    maxSpeedKmh: shownKmh(state.maxSpeedKmh),
    idleTimeSeconds: Math.round(state.idleMs / 1000),
    drivingTimeSeconds: Math.round(state.drivingMs / 1000),
    routePoints: [...thinOut(route)],
    ghiChu: noteOf(state, reason),
  }
}

function noteOf({hadGap}: GpsTripState, reason?: CutShort): string | null {
  if (reason) return translate(`gps_trips.note_truncated_${reason}`)
  return hadGap ? translate('gps_trips.note_signal_gap') : null
}

let lastOffered = ''

/** Whether the phone has written the trip down by now; the server gets it later. */
async function isQueued(trip: QueuedTrip): Promise<boolean> {
  // A trip that the phone has refused stays in the queue's memory.
  if (trip.startedAt === lastOffered) return areTripsWritten()
  lastOffered = trip.startedAt
  const isWritten = await enqueueTrip(trip)
  runAside(flushPendingGpsTrips)
  return isWritten
}

const cutShort: Record<CutShort, TextKey> = {
  stale: 'gps_trips.notif_autosaved_stale',
  interrupted: 'gps_trips.notif_autosaved_interrupted',
}

/** Like `endTripQuietly`, and tells of a trip that was cut short. */
export async function endTrip(
  state: GpsTripState,
  next: Partial<GpsTripState> = {},
  reason: CutShort | undefined = state.ended?.reason,
): Promise<GpsTrip | null> {
  const trip = await endTripQuietly(state, next, reason)
  if (trip && reason) await tell(cutShort[reason], trip.distanceKm)
  return trip
}

/**
 * Ends the trip, if there is one, and begins anew with what is given as `next`. Gives the trip once it is
 * queued; null when it isn't worth keeping. A phone without room for it keeps it here, marked as ended, until
 * a later call has queued it; `waitsForRoom` then tells.
 */
export async function endTripQuietly(
  state: GpsTripState,
  next: Partial<GpsTripState> = {},
  reason: CutShort | undefined = state.ended?.reason,
): Promise<GpsTrip | null> {
  const trip = isInTrip(state) || state.ended ? await finalizeTrip(state, reason) : null
  if (trip) {
    // Written first: should the app end before the trip is queued, the next drive still won't join it.
    const {vehicleId = null, unclaimed = null} = next
    const ended = {reason, next: {vehicleId, unclaimed}}
    if (!state.ended) await writeState({...state, status: 'idle', paused: false, ended})
    if (!(await isQueued(trip))) {
      if (!state.ended) await tell('gps_trips.no_room')
      return null
    }
  }
  await beginAnew(next)
  return trip
}

/** The moving trip is that of the car given in `next`, but only since the last stand at which somebody could change. */
export async function handOver(state: GpsTripState, next: Partial<GpsTripState>): Promise<void> {
  const [before, since] = splitAtStand(state) ?? [null, state]
  const route = (await readRoute()).filter(({ts}) => ts >= Date.parse(since.startedAt ?? ''))
  const maxSpeedKmh = before ? Math.max(0, ...route.map(({spd}) => spd)) : since.maxSpeedKmh
  const going = next.vehicleId ? {...since, maxSpeedKmh, ...next} : next
  if (before) await endTrip(before, going)
  else await beginAnew(going)
  if (!next.vehicleId || (await waitsForRoom())) return
  await writeRoute(route)
}

/** Tries again to queue the last trip; resolves to whether that worked. */
export async function queueEnded(state: GpsTripState): Promise<boolean> {
  await endTrip(state, {...state.ended?.next, hasHadTripSinceArm: true})
  return !(await waitsForRoom())
}

/** Whether the last trip still waits until the phone can queue it. Meanwhile none can be recorded. */
export const waitsForRoom = async (): Promise<boolean> => (await readState()).ended !== null

export async function beginAnew(state: Partial<GpsTripState> = {}): Promise<void> {
  await clearRoute()
  await writeState({...defaultTripState, ...state})
}
