import {recordsOwner} from '@/api/client/session'
import {MINUTE_MS} from '@/data/durations'
import {backgroundTasks} from '@/platform/backgroundTasks'
import type {Fix} from '@/platform/location'
import {restoreSaved} from '@/stores/restore'
import {GPS_TASK_NAME} from '../tracking'
import {runAside, runSerialized, untilNothingRunsAside} from './chain'
import {checks} from './checks'
import {accuracyOf, follow} from './follow'
import {tell} from './notices'
import {autoShutdown, renewTrackingLock} from './stop'
import {appendRoute, readState, writeState} from './storage'
import {beginAnew, type CutShort, saveTrip, vehicleAfter} from './trip'
import {type GpsTripState, isInTrip, isOvertaken, isSilent} from './tripState'
import {mustGoOn, stopGpsLocationTask} from './updates'

const CLAIM_EVERY_MS = 3 * MINUTE_MS

export function defineTrackingTask(): void {
  backgroundTasks.defineLocationTask(GPS_TASK_NAME, async fixes => {
    await restoreSaved()
    // A logout that the end of the app cut short has left it running.
    if (!recordsOwner()) await stopGpsLocationTask()
    else await handleAll(fixes)
    await untilNothingRunsAside()
  })
}

/** A phone that saves its battery tells some minutes of the way at once. */
async function handleAll(fixes: readonly Fix[]): Promise<void> {
  for (const fix of fixes)
    await runSerialized(() => handleLocation(fix, fix === fixes.at(-1))).catch(() => {})
}

/** One position: measured, warned of if the car is still there, and written down before the next one comes. */
export async function handleLocation(fix: Fix, isNewest = true): Promise<void> {
  const at = fix.timestamp
  let before = await readState()
  if (isOvertaken(before, at)) return
  if (isInTrip(before) && isSilent(before, at)) {
    await endTrip(before, before.lastTs ?? at, 'stale')
    before = await readState()
  }
  // Nobody records any more: they only went on for the adapter's link.
  if (!before.vehicleId) return stopGpsLocationTask()
  const {state, speedKmh, point, ends} = follow(before, fix)
  if (point) await appendRoute(point)
  if (isNewest && !before.paused) check(before, fix, speedKmh)
  if (ends === 'trip') return endTrip(state, at)
  if (ends === 'wait' && isNewest) {
    return mustGoOn() ? writeState({...state, idleSinceTs: at}) : autoShutdown(state.vehicleId)
  }
  await writeState(before.paused ? state : claimedAnew(state, at))
}

/** The recorder goes on and waits for the next one, unless it was only guessed whose trips these are. */
async function endTrip(state: GpsTripState, endTs: number, reason?: CutShort): Promise<void> {
  const vehicleId = vehicleAfter(state)
  const trip = await saveTrip(state, endTs, reason)
  if (!vehicleId) await stopGpsLocationTask()
  await beginAnew({vehicleId, hasHadTripSinceArm: true})
  if (trip && reason) await tell('gps_trips.notif_autosaved_stale', trip.distanceKm)
}

function check(before: GpsTripState, fix: Fix, gpsSpeedKmh: number): void {
  const driven = {
    lat: fix.coords.latitude,
    lng: fix.coords.longitude,
    accuracyM: accuracyOf(fix),
    prevLat: before.lastGoodLat,
    prevLng: before.lastGoodLng,
    gpsSpeedKmh,
    timestampMs: fix.timestamp,
  }
  for (const look of checks) runAside(() => look(driven))
}

/** The server frees a vehicle whose recorder has fallen silent. */
function claimedAnew(state: GpsTripState, at: number): GpsTripState {
  const {vehicleId, status, lastLockRenewTs} = state
  const isDue = lastLockRenewTs === null || at - lastLockRenewTs >= CLAIM_EVERY_MS
  if (!vehicleId || status === 'idle' || !isDue) return state
  runAside(() => renewTrackingLock(vehicleId))
  return {...state, lastLockRenewTs: at}
}
