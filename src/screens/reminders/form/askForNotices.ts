import {registerPushTokenAfterPermission} from '@/services/push'

/** By then the form has slid away, and the phone's question stands over what lies below. */
const CLOSED_AFTER_MS = 500

/** Whoever has just saved a reminder understands why the app would like to send notices. */
export function askForNotices(): void {
  setTimeout(registerPushTokenAfterPermission, CLOSED_AFTER_MS)
}
