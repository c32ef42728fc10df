import {MINUTE_MS} from '@/data/durations'
import {useObdSessionStore} from '@/stores/obdSession'
import {onceDriving} from '../../driving'
import {isTrackingActive} from '../tracking'
import {offerLocationAnew, onceLocationIsOn} from './locationSwitch'
import {notifyArmFailedOnce, notifyMissingPermissionOnce, notifyVehicleLockedOnce} from './notices'
import {
  endLeftOutDrive,
  getReadiness,
  hasOnlyApproximate,
  isAutoArmDisabled,
  isLeftOut,
} from './readiness'
import {maybeAutoShutdownStale} from './recovery'
import {requestPermissionsAndStart, type StartFailure} from './start'
import {stopTracking} from './stop'
import {onceReady} from './whileLinked'
import {awaitStart, goOverTo, moveTrip} from './whoseRide'

type ArmResult = {
  armed: boolean
  reason?:
    | 'user_disabled'
    | 'left_out'
    | 'already_active'
    | 'no_vehicle'
    | 'missing_permission'
    | 'error'
    | StartFailure
}

type ArmOptions = {
  guessed?: boolean
  /** The VIN of a car that was linked for the vehicle, but isn't its own. */
  unclaimed?: string | null
  /** The adapter has just been linked. False when only the app was opened: the vehicle is then still the same. */
  isNewLink?: boolean
  /** The linked car, parked until now, has been started. */
  isStart?: boolean
  /** An earlier attempt on this drive has failed, and has said so. */
  isAgain?: boolean
}

/** Another phone frees a vehicle only some time after its last drive. */
const CLAIM_AGAIN_MS = MINUTE_MS

/**
 * Arms the recorder when a car's adapter connects; with vehicle 0, the car is none of the account's. Whoever drives is
 * asked nothing: a notice says later what was missing.
 */
export async function autoArmIfReady(
  vehicleId: number,
  {
    guessed = false,
    unclaimed = null,
    isNewLink = true,
    isStart = false,
    isAgain = false,
  }: ArmOptions = {},
): Promise<ArmResult> {
  const car = {vehicleId, unclaimed}
  const tryAgain = () => {
    // The car may have turned out to be another vehicle's.
    const linked = useObdSessionStore.getState().vehicleId || vehicleId
    const its = linked === vehicleId ? car : {unclaimed: null}
    autoArmIfReady(linked, {guessed, ...its, isNewLink: false, isAgain: true})
  }
  if (isNewLink) {
    endLeftOutDrive()
    offerLocationAnew()
  }
  if (await isAutoArmDisabled()) return {armed: false, reason: 'user_disabled'}
  try {
    await maybeAutoShutdownStale()
    if (await isTrackingActive()) {
      await goOverTo(car, guessed, isNewLink || isStart)
      return {armed: false, reason: 'already_active'}
    }
    if (!vehicleId) return {armed: false, reason: 'no_vehicle'}
    if (isLeftOut()) return {armed: false, reason: 'left_out'}
    const {foreground, background, locationEnabled} = await getReadiness()
    if (!foreground || !background) {
      onceUnrecorded(async () => notifyMissingPermissionOnce(vehicleId, await hasOnlyApproximate()))
      return {armed: false, reason: 'missing_permission'}
    }
    if (!locationEnabled) {
      onceLocationIsOn(tryAgain)
      onceUnrecorded(() => notifyArmFailedOnce(vehicleId, 'location_off'))
      return {armed: false, reason: 'location_off'}
    }
    const {
      ok,
      reason = 'start_failed',
      lockedByDeviceId = null,
    } = await requestPermissionsAndStart(vehicleId, {guessed, byItself: true})
    // The user may have switched it off meanwhile.
    if (ok && (await isAutoArmDisabled())) {
      await stopTracking()
      return {armed: false, reason: 'user_disabled'}
    }
    if (ok) await awaitStart()
    if (ok && unclaimed) await moveTrip({vehicleId, unclaimed: null}, car)
    if (ok) return {armed: true}
    if (reason !== 'vehicle_locked') onceUnrecorded(() => notifyArmFailedOnce(vehicleId, reason))
    else {
      onceReady(tryAgain, CLAIM_AGAIN_MS)
      if (!isAgain || lockedByDeviceId) await notifyVehicleLockedOnce(vehicleId, lockedByDeviceId)
    }
    return {armed: false, reason}
  } catch {
    return {armed: false, reason: 'error'}
  }
}

let stopWaiting = () => {}

/** Leaves word once somebody drives without a record: until then nothing is lost, and they may still allow it. */
function onceUnrecorded(leaveWord: () => Promise<void>): void {
  stopWaiting()
  stopWaiting = onceDriving(async () => {
    if (!(await isTrackingActive())) await leaveWord()
  })
}
