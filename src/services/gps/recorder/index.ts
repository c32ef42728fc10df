import {defineTrackingTask} from './handleLocation'
import {defineRecoveryTask} from './recovery'
import {readState} from './storage'
import {isInTrip, SHORTEST_TRIP_KM} from './tripState'

export {autoArmIfReady} from './arm'
export {WAITING_STOP_MS} from './follow'
export {offerLocation} from './locationSwitch'
export {pauseTracking, resumeTracking} from './pause'
export {
  disableAutoArm,
  enableAutoArm,
  endLeftOutDrive,
  getReadiness,
  isAutoArmDisabled,
  leaveOutDrive,
  openBatterySettings,
  openLocationSettings,
  type Readiness,
} from './readiness'
export {
  checkInterruptedTrip,
  type InterruptedTripInfo,
  maybeAutoShutdownStale,
  registerGpsRecoveryTask,
  resumeInterruptedTrip,
} from './recovery'
export {requestPermissionsAndStart, type StartResult} from './start'
export {
  handleObdDisconnected,
  renewTrackingLock,
  saveTripSoFar,
  stopRecordingOf,
  stopTracking,
} from './stop'
export {readRoute as getRoutePoints, readState as getTripState} from './storage'
export {type GpsTripState, isInTrip, type RecordedCar} from './tripState'
export {moveTrip} from './whoseRide'

/** Called before anything else at a start: the system also starts the app only to deliver a position. */
export function defineRecorderTasks(): void {
  defineTrackingTask()
  defineRecoveryTask()
}

/** Whether the running trip is long enough to be saved. */
export async function hasRecordableTrip(): Promise<boolean> {
  const state = await readState()
  return isInTrip(state) && state.distanceKm >= SHORTEST_TRIP_KM
}
