import {queryOptions} from '@tanstack/react-query'
import {EXCLUDED_FROM_PERSIST_GC_TIME} from '@/api/cache/queryClient'
import {MINUTE_MS} from '@/data/durations'
import {areServicesOn, getLocationFast} from '@/services/location'
import {PermissionManager} from '@/services/permissions'

export type Spot = {latitude: number; longitude: number}

type Denial = Error & {code: 'PERMISSION_DENIED'; canAskAgain: boolean}

export const isDenial = (error: unknown): error is Denial =>
  error instanceof Error && 'code' in error && error.code === 'PERMISSION_DENIED'

export class SwitchedOff extends Error {}

/** Where the phone is, asked for at most once in five minutes. */
export const deviceLocation = queryOptions({
  queryKey: ['deviceLocation'],
  async queryFn(): Promise<Spot> {
    const {granted, canAskAgain} = await PermissionManager.requestLocationForeground()
    if (!granted) {
      const denial = new Error('location_permission_denied')
      throw Object.assign(denial, {code: 'PERMISSION_DENIED', canAskAgain})
    }
    if (!(await areServicesOn())) throw new SwitchedOff()
    const {latitude, longitude} = (await getLocationFast()).coords
    return {latitude, longitude}
  },
  staleTime: 5 * MINUTE_MS,
  gcTime: EXCLUDED_FROM_PERSIST_GC_TIME,
  retry: false,
  // A network that comes back is no reason to ask the user again.
  refetchOnReconnect: false,
})
