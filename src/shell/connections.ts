import {connectClient} from '@/api/client'
import {connectScreens} from '@/navigation/built'
import {afterAnimations} from '@/platform/app'
import {installPushRules, syncPushTokenIfGranted} from '@/services/push'
import {connectSession, useAuthStore} from '@/stores/auth'
import {flushAllQueues} from '@/sync/flushAllQueues'
import {isScreenBuilt} from './builtScreens'
import {forgetOfflineVehicles, logoutSteps} from './logoutSteps'

/** Hands to the lower layers what they need of the upper ones, without knowing them. */
export function connectLayers(): void {
  connectClient({
    getToken: () => useAuthStore.getState().token,
    onUnauthorized: () => useAuthStore.getState().logout(),
    onSuccess: flushAllQueues,
  })
  connectSession({
    onSignedIn() {
      // A session that the phone can't read ends without a logout.
      forgetOfflineVehicles().catch(() => {})
      // The sign-in screens are still sliding away.
      afterAnimations(syncPushTokenIfGranted)
    },
    logoutSteps,
  })
  connectScreens(isScreenBuilt)
  installPushRules()
}
