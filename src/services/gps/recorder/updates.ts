import {translate} from '@/i18n'
import {backgroundTasks} from '@/platform/backgroundTasks'
import {startObdKeepAlive, stopObdKeepAlive} from '@/services/obd/session/keepAlive'
import {useObdSessionStore} from '@/stores/obdSession'
import {GPS_TASK_NAME} from '../tracking'

const EVERY_MS = 5000

/** Positions come from now on, also behind a locked screen. They keep the adapter's link alive as well. */
export async function startUpdates(): Promise<void> {
  await backgroundTasks.startLocation(GPS_TASK_NAME, {
    accuracy: 'high',
    everyMs: EVERY_MS,
    title: translate('gps_trips.fg_notif_title'),
    body: translate('gps_trips.fg_notif_body'),
  })
  stopObdKeepAlive().catch(() => {})
}

export async function stopGpsLocationTask(): Promise<void> {
  await backgroundTasks.stopLocation(GPS_TASK_NAME).catch(() => {})
  if (useObdSessionStore.getState().connected) startObdKeepAlive()
}
