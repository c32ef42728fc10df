import {app} from '@/platform/app'
import {secure} from '@/platform/stores'

const DEVICE_ID_KEY = 'app_device_id'
const FALLBACK_ID = 'fallback-device'

/** What identifies this phone to the backend. */
export type DeviceMeta = {device_id: string; device_name: string; platform: 'android'}

let finding: Promise<string> | undefined

/** Stable for this phone; never fails. */
export function getDeviceId(): Promise<string> {
  finding ??= findDeviceId()
  return finding.catch(() => {
    finding = undefined
    return FALLBACK_ID
  })
}

async function findDeviceId(): Promise<string> {
  const given = await app.androidId().catch(() => '')
  if (given) return given
  const stored = await secure.get(DEVICE_ID_KEY)
  if (stored) {
    renewEntry(stored).catch(() => {})
    return stored
  }
  const generated = randomId()
  await secure.set(DEVICE_ID_KEY, generated)
  return generated
}

/** Only a new entry takes the store's current protection. */
async function renewEntry(id: string): Promise<void> {
  await secure.remove(DEVICE_ID_KEY)
  await secure.set(DEVICE_ID_KEY, id)
}

export async function deviceMeta(): Promise<DeviceMeta> {
  return {
    device_id: await getDeviceId(),
    device_name: app.device.name || 'Android',
    platform: 'android',
  }
}

const randomId = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, place => {
    const digit = Math.floor(Math.random() * 16)
    return (place === 'x' ? digit : (digit % 4) + 8).toString(16)
  })
