import {refuseAll} from '@/platform/dialogs'
import {useAppAlertStore} from '@/platform/dialogs/alert'
import {notifications} from '@/platform/notifications'
import {sharing} from '@/platform/sharing'
import {stopTracking} from '@/services/gps/recorder'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'

/**
 * What a logout ends, and what it forgets in memory; the account's values on the phone go by themselves.
 * All start at once, and none keeps another from its work. A drive that still runs is ended into its queue:
 * that keeps it for an account whose session the server has ended, and for nobody else.
 */
export const logoutSteps: readonly (() => unknown)[] = [
  // Open dialogs would lie over the sign-in screen, and act for whoever comes next.
  refuseAll,
  () => useAppAlertStore.getState().hide(),
  disconnectAdapter,
  () => stopTracking(),
  () =>
    useObdSessionStore.getState().patch({
      pendingSyncCount: 0,
      lastSessionSaved: null,
      recordedDrives: [],
      unclaimedCars: [],
    }),
  () => useSelectedVehicleStore.getState().setSelectedVehicleId(null),
  () => sharing.forgetFiles(),
  () => notifications.setBadge(0),
  () => notifications.clearTray(),
  endConversation,
]

// The code of the adapter and of Kivo loads when it is first needed, not with the app.

async function endConversation(): Promise<void> {
  const {useKivoAgentStore} = await import('@/screens/kivo/kivo')
  useKivoAgentStore.getState().dispose()
}

async function disconnectAdapter(): Promise<void> {
  const {bleService} = await import('@/services/obd/bleService')
  // Also an adapter that is still being connected: it would come up for the next account.
  const disconnected = bleService.disconnect()
  const {obdLiveMonitor} = await import('@/services/obd/session/liveMonitor')
  obdLiveMonitor.forgetSession()
  await disconnected
}
