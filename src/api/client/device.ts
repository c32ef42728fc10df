import {app} from '@/platform/app'
import {text} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {untilDone} from '@/platform/untilDone'

const storedId = stored('app_device_id', text)
const FALLBACK_ID = 'fallback-device'

/** What identifies this phone to the backend. */
type DeviceMeta = {device_id: string; device_name: string; platform: 'android'}

const findDeviceId = untilDone(async () => {
  const given = await app.androidId().catch(() => '')
  if (given) return given
  const known = await storedId.get()
  const id = known ?? randomId()
  // A known one is written again too: only then does the store protect it as this version asks.
  const written = storedId.set(id)
  await (known ? written.catch(() => {}) : written)
  return id
})

/** Stable for this phone; never fails. */
export const getDeviceId = (): Promise<string> => findDeviceId().catch(() => FALLBACK_ID)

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
