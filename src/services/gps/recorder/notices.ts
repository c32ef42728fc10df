import {MINUTE_MS} from '@/data/durations'
import {type TextKey, translate} from '@/i18n'
import {inTime} from '@/platform/inTime'
import {type NotificationData, notifications} from '@/platform/notifications'
import {text} from '@/platform/stores/shapes'
import {type Stored, storedEach} from '@/platform/stores/stored'
import {formatNumber} from '@/region'

const show = (title: string, body: string, data?: NotificationData): Promise<void> =>
  inTime(notifications.show({title, body, data}, 'trips')).catch(() => {})

/** What the recorder has done by itself. */
export function tell(key: TextKey, km?: number, data?: NotificationData): Promise<void> {
  const distance =
    km === undefined ? undefined : {km: formatNumber(km, Number.isInteger(km) ? 0 : 1)}
  return show('Tarquel', translate(key, distance), data)
}

/** The recorder has stopped itself, since for so long nobody has driven. */
export const tellOfShutdown = (afterMs: number): Promise<void> =>
  show('Tarquel', translate('gps_trips.notif_auto_shutdown', {min: afterMs / MINUTE_MS}))

const lockedBy = storedEach('gps_trip_locked_notified_*', text)
const permissionMissedOn = storedEach('gps_trip_missing_permission_notified_*', text)
const failedOn = storedEach('gps_trip_arm_failed_notified_*', text)

type Notice = {title: TextKey; body: TextKey}

const missingPermission: Notice = {
  title: 'gps_trips.missing_permission_title',
  body: 'gps_trips.missing_permission_short',
}
const onlyApproximate: Notice = {...missingPermission, body: 'gps_trips.approximate_location'}
const failures: Record<string, Notice> = {
  location_off: {title: 'gps_trips.location_off_title', body: 'gps_trips.location_off_short'},
  no_room: {title: 'gps_trips.arm_start_failed_title', body: 'gps_trips.no_room'},
  start_failed: {
    title: 'gps_trips.arm_start_failed_title',
    body: 'gps_trips.arm_start_failed_short',
  },
}

/** Tells once for each phone that holds the vehicle, and every time when it is unknown which one does. */
export const notifyVehicleLockedOnce = (vehicleId: number, holder: string | null): Promise<void> =>
  tellOnce(lockedBy(vehicleId), holder, {
    title: 'gps_trips.vehicle_locked_title',
    body: 'gps_trips.vehicle_locked_short',
  })

/** At most once a day, like `notifyArmFailedOnce`. */
export const notifyMissingPermissionOnce = (
  vehicleId: number,
  isApproximate: boolean,
): Promise<void> =>
  tellOnce(
    permissionMissedOn(vehicleId),
    today(),
    isApproximate ? onlyApproximate : missingPermission,
  )

export const notifyArmFailedOnce = (vehicleId: number, reason: string): Promise<void> =>
  tellOnce(failedOn(`${reason}_${vehicleId}`), today(), failures[reason] ?? missingPermission)

async function tellOnce(
  told: Stored<string>,
  occasion: string | null,
  {title, body}: Notice,
): Promise<void> {
  if (occasion !== null && (await told.getOr(null)) === occasion) return
  await show(translate(title), translate(body))
  if (occasion !== null) await told.set(occasion).catch(() => {})
}

/** In UTC: it only tells one day from the next. */
const today = (): string => new Date().toISOString().slice(0, 10)
