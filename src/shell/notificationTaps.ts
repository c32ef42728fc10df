import {navigateFromUrl} from '@/navigation/linkRouter'
import {navigationRef} from '@/navigation/ref'
import type {NotificationData} from '@/platform/notifications'
import {useAuthStore} from '@/stores/auth'

/** Opens what a tapped notification is about; dropped while there is no screen to open it on. */
export function openNotification(data: NotificationData): void {
  if (!navigationRef.isReady() || !useAuthStore.getState().token) return
  const vehicleId = Number(data.vehicleId) || undefined
  if (data.type === 'dtc_alert' && vehicleId) navigationRef.navigate('ObdReport', {vehicleId})
  else if (data.type === 'gps_trip_saved' && vehicleId)
    navigationRef.navigate('GpsTrips', {vehicleId})
  else if (typeof data.url === 'string') navigateFromUrl(navigationRef, data.url, vehicleId)
}
