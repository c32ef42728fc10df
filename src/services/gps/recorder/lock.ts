import {isAxiosError} from 'axios'
import {changed} from '@/api/cache/changes'
import {getDeviceId} from '@/api/client/device'
import {gpsTripsApi} from '@/api/trips'
import {oneByOne} from '@/platform/oneByOne'
import {runAside} from './chain'

/** Claims and releases reach the server in order: a late release must not free a vehicle claimed anew. */
const next = oneByOne()

/** Another phone records this vehicle; `holder` is null when the server doesn't say which. */
type HeldElsewhere = {holder: string | null}

/**
 * Claims the vehicle for this phone. Null when that worked, and when the server can't be reached:
 * that stops nobody.
 */
export async function claimLock(vehicleId: number): Promise<HeldElsewhere | null> {
  try {
    const device = await getDeviceId()
    await next(() => gpsTripsApi.trackingLock.claim(vehicleId, device))
    changed('trackingLock')
  } catch (error) {
    if (isAxiosError<{holder_device_id?: string}>(error) && error.response?.status === 409)
      return {holder: error.response.data?.holder_device_id ?? null}
  }
  return null
}

export const releaseLock = (vehicleId: number): void =>
  runAside(async () => {
    const device = await getDeviceId()
    await next(() => gpsTripsApi.trackingLock.release(vehicleId, device))
    changed('trackingLock')
  })
