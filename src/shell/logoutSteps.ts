import {storage} from '@/api/credentials'
import {clearServerCache} from '@/api/queryClient'
import {VEHICLES_OFFLINE_CACHE_KEY} from '@/api/vehicles'
import {kv} from '@/platform/stores'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {clearGpsQueue} from '@/sync/GpsTripSyncQueue'
import {
  clearConnectionIssueQueue,
  clearDtcReportQueue,
  clearDtcResolveQueue,
  clearObdSessionQueue,
} from '@/sync/obdQueues'
import {clearObdQueue} from '@/sync/olderObdTrips'

export const forgetOfflineVehicles = () => kv.remove(VEHICLES_OFFLINE_CACHE_KEY)

/**
 * All that a logout wipes from this phone, in order. Each step runs whatever became of those before
 * it; a new subsystem that keeps something of the account adds its line here.
 */
export const logoutSteps: readonly (() => unknown)[] = [
  disconnectAdapter,
  storage.deleteToken,
  storage.deleteUser,
  clearServerCache,
  forgetOfflineVehicles,
  clearGpsQueue,
  clearObdQueue,
  clearObdSessionQueue,
  clearDtcReportQueue,
  clearDtcResolveQueue,
  clearConnectionIssueQueue,
  () => useObdSessionStore.getState().patch({pendingSyncCount: 0, lastSessionSaved: null}),
  forgetPairings,
  () => useSelectedVehicleStore.getState().setSelectedVehicleId(null),
  // Screens were still mounted meanwhile and may have loaded once more.
  clearServerCache,
  forgetOfflineVehicles,
]

// The adapter's code loads when it is first needed, not with the app.
async function disconnectAdapter(): Promise<void> {
  const {bleService} = await import('@/services/obd/bleService')
  // Also one that is still being connected: it would come up for the next account.
  await bleService.disconnect()
}

async function forgetPairings(): Promise<void> {
  const {clearPairings} = await import('@/services/obd/pairings')
  await clearPairings()
}
