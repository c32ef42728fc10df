import type {GpsTrip} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {backgroundTasks} from '@/platform/backgroundTasks'
import {restoreSaved} from '@/stores/restore'
import {isTrackingActive} from '../tracking'
import {letRunOnAside, runSerialized} from './chain'
import {hasArrived} from './measure'
import {tell, tellOfShutdown} from './notices'
import {resumeTracking} from './pause'
import {requestPermissionsAndStart, type StartResult} from './start'
import {autoShutdown} from './stop'
import {readState} from './storage'
import {beginAnew, endTrip, queueEnded, waitsForRoom} from './trip'
import {
  type CutShort,
  type GpsTripState,
  idleLimitMs,
  isInTrip,
  isSilent,
  presentOf,
  SILENCE_MS,
  silenceMs,
} from './tripState'
import {isCarLinked, stopGpsLocationTask} from './updates'
import {carAfter} from './whoseRide'

const RECOVERY_TASK_NAME = 'GPS_TRIP_RECOVERY'
const EVERY_MINUTES = 15

/** For how long an interrupted trip can be resumed by the user. */
const RESUME_WINDOW_MS = 10 * MINUTE_MS

export const defineRecoveryTask = (): void =>
  backgroundTasks.definePeriodicTask(RECOVERY_TASK_NAME, async () => {
    await restoreSaved()
    await maybeAutoShutdownStale()
    await letRunOnAside()
  })

export const registerGpsRecoveryTask = (): Promise<void> =>
  backgroundTasks.registerPeriodic(RECOVERY_TASK_NAME, EVERY_MINUTES).catch(() => {})

/**
 * Ends or keeps a trip that a lost signal or a killed app has left. Resolves to whether there was
 * one.
 */
export const maybeAutoShutdownStale = (): Promise<boolean> =>
  runSerialized(async () => {
    const state = await readState()
    if (state.ended) return queueEnded(state)
    const isRunning = await isTrackingActive()
    if (isInTrip(state)) return isRunning ? endSilentTrip(state) : endInterruptedTrip(state)
    if (!isRunning) {
      // Soon resumed, it still becomes a trip.
      if (state.status !== 'waiting_start' || silenceMs(state) < RESUME_WINDOW_MS) return false
      await beginAnew({vehicleId: state.vehicleId})
      return true
    }
    if (!state.vehicleId) await stopGpsLocationTask()
    const isForgotten =
      state.status === 'idle' &&
      state.lastTs !== null &&
      silenceMs(state) >= idleLimitMs(state) &&
      !isCarLinked()
    if (isForgotten) await autoShutdown(state.vehicleId)
    return isForgotten
  })

async function endSilentTrip(state: GpsTripState): Promise<boolean> {
  if (!isSilent(state)) return false
  await stopGpsLocationTask()
  if (!hasArrived(state)) await cutOff(state, 'stale')
  else {
    await cutOff(state)
    await tellOfShutdown(SILENCE_MS)
  }
  return true
}

async function endInterruptedTrip(state: GpsTripState): Promise<boolean> {
  if (silenceMs(state) < RESUME_WINDOW_MS) return false
  const trip = await cutOff(state, 'interrupted')
  if (!trip && !(await waitsForRoom())) await tell('gps_trips.notif_discarded_short')
  return true
}

const cutOff = (state: GpsTripState, reason?: CutShort): Promise<GpsTrip | null> =>
  endTrip(state, carAfter(state), reason)

export type InterruptedTripInfo = {
  hasInterrupted: boolean
  canResume: boolean
  distanceKm: number
  durationMinutes: number
  timeSinceInterruptMin: number
  vehicleId: number | null
}

const nothingInterrupted: InterruptedTripInfo = {
  hasInterrupted: false,
  canResume: false,
  distanceKm: 0,
  durationMinutes: 0,
  timeSinceInterruptMin: 0,
  vehicleId: null,
}

const UNKNOWN_MINUTES = 99

export async function checkInterruptedTrip(): Promise<InterruptedTripInfo> {
  const state = await readState()
  if (!isInTrip(state) || (await isTrackingActive())) return nothingInterrupted
  const {startedAt, distanceKm, vehicleId, lastTs} = state
  const silence = silenceMs(state)
  const lasted = startedAt ? presentOf(state) - Date.parse(startedAt) : 0
  return {
    hasInterrupted: true,
    canResume: silence < RESUME_WINDOW_MS && vehicleId !== null,
    distanceKm,
    durationMinutes: Math.max(0, Math.round(lasted / MINUTE_MS)),
    timeSinceInterruptMin: lastTs === null ? UNKNOWN_MINUTES : Math.round(silence / MINUTE_MS),
    vehicleId,
  }
}

/** Starts recording again; the next positions continue the interrupted trip. */
export async function resumeInterruptedTrip(): Promise<StartResult> {
  const {vehicleId} = await readState()
  if (!vehicleId) return {ok: false, reason: 'start_failed', backgroundGranted: false}
  const result = await requestPermissionsAndStart(vehicleId)
  // Whoever goes on also ends a pause.
  if (result.ok) await resumeTracking()
  return result
}
