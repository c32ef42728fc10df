import {registerPushTokenAfterPermission} from '@/services/push'

/** After this time the form has slid away, and the phone's question stands over the screen below. */
const CLOSED_AFTER_MS = 500

/** Asks for the right to send notices. Right after a reminder was saved, users understand why. */
export function askForNotices(): void {
  setTimeout(registerPushTokenAfterPermission, CLOSED_AFTER_MS)
}
