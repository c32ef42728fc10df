import {androidId, device} from '@/platform/app'
import {secure} from '@/platform/stores'

const DEVICE_ID_KEY = 'app_device_id'
const FALLBACK_ID = 'fallback-device'

/** What identifies this phone to the backend. */
export type DeviceMeta = {device_id: string; device_name: string; platform: 'android'}

let known: string | undefined

/** Stable for this phone; never fails. */
export async function getDeviceId(): Promise<string> {
  known ??= (await androidId().catch(() => '')) || undefined
  if (known) return known
  try {
    known = (await secure.get(DEVICE_ID_KEY)) || undefined
    if (!known) {
      const generated = randomId()
      await secure.set(DEVICE_ID_KEY, generated)
      known = generated
    }
    return known
  } catch {
    return FALLBACK_ID
  }
}

export async function deviceMeta(): Promise<DeviceMeta> {
  return {
    device_id: await getDeviceId(),
    device_name: device.name || 'Android',
    platform: 'android',
  }
}

const randomId = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, place => {
    const digit = Math.floor(Math.random() * 16)
    return (place === 'x' ? digit : (digit % 4) + 8).toString(16)
  })
