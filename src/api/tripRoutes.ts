import {type UseQueryResult, useQueries} from '@tanstack/react-query'
import {useMemo} from 'react'
import {certainOf} from '@/data/drives'
import {EXCLUDED_FROM_PERSIST_GC_TIME, queryClient} from './cache/queryClient'
import {type GpsRoutePoint, gpsTripsApi} from './trips'

const TRIPS_A_REQUEST = 150

type Route = GpsRoutePoint[]
type Asked = {id: number; give(route: Route): void; fail(error: unknown): void}

let asked: Asked[] = []

/** Routes that are wanted at the same time come in one answer. */
const loadRoute = (id: number) =>
  new Promise<Route>((give, fail) => {
    if (!asked.length) setTimeout(loadAsked)
    asked.push({id, give, fail})
  })

function loadAsked(): void {
  const all = asked.sort((one, other) => one.id - other.id)
  asked = []
  for (let first = 0; first < all.length; first += TRIPS_A_REQUEST) {
    loadTogether(all.slice(first, first + TRIPS_A_REQUEST))
  }
}

async function loadTogether(trips: readonly Asked[]): Promise<void> {
  try {
    const {data} = (await gpsTripsApi.routePoints(trips.map(({id}) => id))).data
    for (const {id, give} of trips) give(Array.isArray(data[id]) ? certainOf(data[id]) : [])
  } catch (error) {
    for (const {fail} of trips) fail(error)
  }
}

/**
 * The routes of many trips, by trip id: empty ones of trips without a way, and none while they aren't loaded. A
 * route never changes, so a list that grows asks only for those of its new trips.
 */
export function useGpsTripRoutePoints(tripIds: readonly number[]) {
  const key = [...new Set(tripIds)].join()
  const queries = useMemo(
    () =>
      (key ? key.split(',') : []).map(id => ({
        queryKey: ['gps_trip_route_points', id] as const,
        queryFn: () => loadRoute(Number(id)),
        staleTime: Number.POSITIVE_INFINITY,
        gcTime: EXCLUDED_FROM_PERSIST_GC_TIME,
      })),
    [key],
  )
  const combine = useMemo(() => byTrip(key.split(',')), [key])
  return {...useQueries({queries, combine}), retry: loadFailed}
}

export type TripRoutes = ReturnType<typeof useGpsTripRoutePoints>

const loadFailed = () =>
  queryClient.refetchQueries({
    queryKey: ['gps_trip_route_points'],
    type: 'active',
    predicate: ({state}) => state.status === 'error',
  })

const byTrip = (ids: readonly string[]) => (answers: UseQueryResult<Route>[]) => {
  const data: Record<number, Route> = {}
  for (const [index, answer] of answers.entries()) {
    if (answer.data) data[Number(ids[index])] = answer.data
  }
  return {
    data,
    isLoading: answers.some(({isLoading}) => isLoading),
    isError: answers.some(({isError}) => isError),
  }
}
