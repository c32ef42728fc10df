import {type TextKey, translate} from '@/i18n'
import {device} from '@/platform/app'
import {ask} from '@/platform/dialogs'
import {
  type AndroidPermission,
  checkAndroid,
  get,
  type PermissionAnswer,
  request,
  requestAndroid,
} from '@/platform/permissions'

export type {PermissionAnswer}

type Disclosure = {titleKey: TextKey; bodyKey: TextKey}

/** Scanning rests on the location permission before Android 12. */
const bluetoothPermissions = (): AndroidPermission[] =>
  device.apiLevel >= 31 ? ['BLUETOOTH_SCAN', 'BLUETOOTH_CONNECT'] : ['ACCESS_FINE_LOCATION']

/** The one place where the app reads and requests what the phone has to allow. */
export const PermissionManager = {
  async hasBluetooth(): Promise<boolean> {
    try {
      const held = await Promise.all(bluetoothPermissions().map(checkAndroid))
      return held.every(Boolean)
    } catch {
      return false
    }
  },

  async requestBluetooth(): Promise<PermissionAnswer> {
    const answers = Object.values(await requestAndroid(bluetoothPermissions()))
    return {
      granted: answers.every(answer => answer === 'granted'),
      canAskAgain: !answers.includes('never_ask_again'),
    }
  },

  getLocationForegroundStatus: () => get('location'),
  requestLocationForeground: () => request('location'),
  getLocationBackgroundStatus: () => get('backgroundLocation'),

  /** Says first what the position is used for while the app isn't open, and asks only if that is welcome. */
  async requestLocationBackground({titleKey, bodyKey}: Disclosure): Promise<PermissionAnswer> {
    return (
      (await heldBackgroundLocation()) ??
      ((await showBackgroundLocationDisclosure(titleKey, bodyKey))
        ? await requestForegroundThenBackground()
        : {granted: false, canAskAgain: true})
    )
  },

  /** For callers that have shown the disclosure themselves. */
  requestLocationBackgroundAlreadyDisclosed: async (): Promise<PermissionAnswer> =>
    (await heldBackgroundLocation()) ?? (await requestForegroundThenBackground()),

  getCameraStatus: () => get('camera'),
  requestCamera: () => request('camera'),
  requestMediaLibrary: () => request('photos'),
  requestMicrophone: () => request('microphone'),
  getNotificationStatus: () => get('notifications'),

  async requestNotifications(): Promise<PermissionAnswer> {
    const held = await get('notifications')
    return held.granted ? held : request('notifications')
  },
}

async function heldBackgroundLocation(): Promise<PermissionAnswer | null> {
  const held = await get('backgroundLocation').catch(() => null)
  return held?.granted ? held : null
}

async function requestForegroundThenBackground(): Promise<PermissionAnswer> {
  const foreground = await request('location')
  return foreground.granted
    ? request('backgroundLocation')
    : {granted: false, canAskAgain: foreground.canAskAgain}
}

export function showBackgroundLocationDisclosure(
  titleKey: TextKey,
  bodyKey: TextKey,
): Promise<boolean> {
  return new Promise(resolve =>
    ask({
      title: translate(titleKey),
      message: translate(bodyKey),
      buttons: [
        {
          text: translate('gps_trips.disclosure_cancel'),
          style: 'cancel',
          onPress: () => resolve(false),
        },
        {text: translate('gps_trips.disclosure_continue'), onPress: () => resolve(true)},
      ],
    }),
  )
}
