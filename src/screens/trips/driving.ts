import {useQuery} from '@tanstack/react-query'
import {useEffect, useMemo} from 'react'
import {EXCLUDED_FROM_PERSIST_GC_TIME, queryClient} from '@/api/cache/queryClient'
import {sessionIsOpen} from '@/api/client/session'
import {useGpsTripRoutePoints} from '@/api/tripRoutes'
import {json} from '@/platform/stores/shapes'
import {storedEach} from '@/platform/stores/stored'
import {DRIVING_RULES, type Driving, drivingOn} from '@/services/drivingScore/tripScore'

/** By trip id; null where there was no way to tell anything. */
type Drivings = Readonly<Record<number, Driving | null>>

/** What the routes of a vehicle have told. They themselves are fifty times as large. */
const keptOf = storedEach(
  'driving_on_trips_*',
  json<{rules: number; trips: Drivings}>(({rules, trips}) => rules === DRIVING_RULES && trips),
)

const keyOf = (vehicleId: number) => ['trip-driving', vehicleId] as const

/** How trips were driven. Only the routes of those that this phone doesn't know yet are loaded for it. */
export function useDrivingOn(vehicleId: number, tripIds: readonly number[]) {
  const {data: kept} = useQuery({
    queryKey: keyOf(vehicleId),
    queryFn: async () => (await keptOf(vehicleId).getOr(null))?.trips ?? {},
    enabled: !!vehicleId,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: EXCLUDED_FROM_PERSIST_GC_TIME,
  })
  const unknown = useMemo(() => (kept ? tripIds.filter(id => !(id in kept)) : []), [kept, tripIds])
  const routes = useGpsTripRoutePoints(unknown)
  const found = useMemo(
    (): Drivings =>
      Object.fromEntries(Object.entries(routes.data).map(([id, route]) => [id, drivingOn(route)])),
    [routes.data],
  )
  useEffect(() => keep(vehicleId, found), [vehicleId, found])
  return {
    data: useMemo(() => ({...kept, ...found}), [kept, found]),
    isLoading: (!!vehicleId && !kept) || routes.isLoading,
    isError: routes.isError,
    retry: routes.retry,
  }
}

export type DrivingOnTrips = ReturnType<typeof useDrivingOn>

function keep(vehicleId: number, found: Drivings): void {
  // A logout wipes the phone while the screens are still open.
  if (!Object.keys(found).length || !sessionIsOpen()) return
  queryClient.setQueryData<Drivings>(keyOf(vehicleId), kept => ({...kept, ...found}))
  keptOf(vehicleId)
    .change(kept => ({rules: DRIVING_RULES, trips: {...kept?.trips, ...found}}))
    // They are only worked out once more.
    .catch(() => {})
}
