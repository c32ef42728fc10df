import {isAxiosError} from 'axios'
import {changed} from '@/api/cache/changes'
import {isUnanswered} from '@/api/client/client'
import {getDeviceId} from '@/api/client/device'
import {sessionNumber} from '@/api/client/session'
import {gpsTripsApi} from '@/api/trips'
import {oneByOne} from '@/platform/oneByOne'
import {useNetworkStatusStore} from '@/stores/network'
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
  unreleased.delete(vehicleId)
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

/** Vehicles that the server may still take for recorded here, each with the session in which they were given up. */
const unreleased = new Map<number, {session: number}>()

/** Without a network this waits for one: until then no other phone could record the vehicle. */
export function releaseLock(vehicleId: number): void {
  unreleased.set(vehicleId, {session: sessionNumber()})
  runAside(() => release(vehicleId))
}

async function release(vehicleId: number): Promise<void> {
  const device = await getDeviceId()
  await next(async () => {
    const due = unreleased.get(vehicleId)
    if (due?.session !== sessionNumber()) return
    await gpsTripsApi.trackingLock.release(vehicleId, device).catch(error => {
      if (isUnanswered(error)) throw error
    })
    // Meanwhile it may have been claimed and given up once more.
    if (unreleased.get(vehicleId) === due) unreleased.delete(vehicleId)
  })
  changed('trackingLock')
}

useNetworkStatusStore.subscribe(({isOnline}) => {
  if (isOnline) for (const vehicleId of unreleased.keys()) runAside(() => release(vehicleId))
})
