import type {GpsTrip} from '@/api/trips'
import {isTrackingActive} from '../tracking'
import {runSerialized} from './chain'
import {claimLock, releaseLock} from './lock'
import {tell, tellOfShutdown} from './notices'
import {readState} from './storage'
import {beginAnew, endTrip, endTripQuietly, waitsForRoom} from './trip'
import {cutShortBy, type GpsTripState, idleLimitMs, isInTrip, SHORTEST_TRIP_KM} from './tripState'
import {stopGpsLocationTask} from './updates'

/** Ends recording for good; gives the trip that was saved. */
export async function stopTracking(save = true): Promise<GpsTrip | null> {
  // Positions stop first, so that none waits in the chain behind this step.
  const wasRunning = await isTrackingActive()
  if (wasRunning) await stopGpsLocationTask()
  return runSerialized(async () => {
    const state = await readState()
    // Who saves the trip says that it is this vehicle's, also if its car never said that it started.
    const own = {...state, awaitsStart: false}
    const trip = save ? await endTripQuietly(own, {}, cutShortBy(state, wasRunning)) : null
    if (!save) await beginAnew()
    if (state.vehicleId) releaseLock(state.vehicleId)
    return trip
  })
}

/** Saves the running trip as far as it has come; what follows is the next one. */
export const saveTripSoFar = (): Promise<void> =>
  runSerialized(async () => {
    const state = await readState()
    if (!isInTrip(state) || state.distanceKm < SHORTEST_TRIP_KM) return
    const {vehicleId, unclaimed, vehicleGuessed, paused} = state
    const status = paused ? 'waiting_start' : 'idle'
    const car = {vehicleId, unclaimed, vehicleGuessed}
    await endTrip(state, {...car, paused, status, hasHadTripSinceArm: true})
  })

/** For a vehicle that was deleted: its running trip is dropped, since nothing could take it. */
export async function stopRecordingOf(vehicleId: number): Promise<void> {
  if ((await readState()).vehicleId === vehicleId) await stopTracking(false)
}

/** Stops a recorder that has waited too long for a drive. Call it within a step of the chain. */
export async function autoShutdown(vehicleId: number | null): Promise<void> {
  if (await isTrackingActive()) await stopGpsLocationTask()
  const waitedMs = idleLimitMs(await readState())
  await beginAnew({vehicleId})
  await tellOfShutdown(waitedMs)
}

/** Claims the vehicle again, or gives it up to the phone that has it by now. */
export async function renewTrackingLock(vehicleId: number): Promise<void> {
  if (await claimLock(vehicleId)) await handleLockLost(vehicleId)
}

const isRecording = (state: GpsTripState) => isInTrip(state) || state.status === 'waiting_start'

async function handleLockLost(vehicleId: number): Promise<void> {
  const state = await readState()
  if (state.vehicleId !== vehicleId || !isRecording(state)) return
  const trip = await stopTracking(!state.awaitsStart)
  if (trip) await tell('gps_trips.notif_autosaved_lock_lost', trip.distanceKm)
  else if (!(await waitsForRoom())) await tell('gps_trips.notif_discarded_lock_lost')
}

/** Ends the trip when the user unlinks the adapter. */
export async function handleObdDisconnected(vehicleId: number): Promise<void> {
  try {
    const state = await readState()
    if (state.vehicleId !== vehicleId) return
    if (state.status === 'idle' && !(await isTrackingActive())) return
    const trip = await stopTracking(!state.awaitsStart)
    const data = {type: 'gps_trip_saved', vehicleId}
    if (trip) await tell('gps_trips.notif_autosaved_obd_disconnect', trip.distanceKm, data)
  } catch {}
}
