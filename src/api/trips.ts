import {queryOptions, useQuery} from '@tanstack/react-query'
import dayjs from 'dayjs'
import {useDeleting} from './cache/deleting'
import {type PageCounts, pageFrom} from './cache/listPages'
import {EXCLUDED_FROM_PERSIST_GC_TIME} from './cache/queryClient'
import {useUpdating} from './cache/updating'
import {apiClient, withList} from './client/client'

export type GpsRoutePoint = {
  lat: number
  lng: number
  /** Milliseconds since 1970. */
  ts: number
  /** Whole km/h. */
  spd: number
  /** Too inexact to measure from: see `certainOf`. */
  vague?: true
}

/** A finished trip as the recorder hands it over. */
export type GpsTrip = {
  vehicleId: number
  startedAt: string
  endedAt: string
  distanceKm: number
  avgSpeedKmh: number
  maxSpeedKmh: number
  idleTimeSeconds: number
  drivingTimeSeconds: number
  routePoints: GpsRoutePoint[]
  /** A note that says why a part of the route is missing. */
  ghiChu: string | null
}

/** A trip as the server lists it; its route comes from `routePoints`. */
export type GpsTripRow = {
  id: number
  vehicle_id: number
  started_at: string
  ended_at: string
  distance_km: number
  avg_speed_kmh: number | null
  max_speed_kmh: number | null
  idle_time_seconds: number | null
  driving_time_seconds: number | null
  /** A note. */
  ghi_chu?: string | null
  start_address?: string | null
  end_address?: string | null
}

export type TripPeriod = 'week' | 'month' | 'year'

/** Which phone records this vehicle's trips; without an id none does. */
type GpsTrackingLock = {
  holder_device_id?: string | null
  holder_device_name?: string | null
}

type TripList = {data: GpsTripRow[]; meta?: PageCounts}

async function loadTrips(params: object): Promise<{data: TripList}> {
  const {data} = await apiClient.get<TripList>('/gps/trips', {params})
  return {data: {...data, data: withList(data).data.map(withNumbers)}}
}

/** Figures may come as text. */
const withNumbers = (trip: GpsTripRow): GpsTripRow => ({
  ...trip,
  distance_km: Number(trip.distance_km ?? 0),
  avg_speed_kmh: figure(trip.avg_speed_kmh),
  max_speed_kmh: figure(trip.max_speed_kmh),
  idle_time_seconds: figure(trip.idle_time_seconds),
  driving_time_seconds: figure(trip.driving_time_seconds),
})

const figure = (value: number | null) => (value == null ? null : Number(value))

export const gpsTripsApi = {
  saveTrip: (trip: GpsTrip) =>
    apiClient.post('/gps/trips', {
      vehicle_id: trip.vehicleId,
      started_at: trip.startedAt,
      ended_at: trip.endedAt,
      distance_km: trip.distanceKm,
      avg_speed_kmh: trip.avgSpeedKmh,
      max_speed_kmh: trip.maxSpeedKmh,
      idle_time_seconds: trip.idleTimeSeconds,
      driving_time_seconds: trip.drivingTimeSeconds,
      route_points: trip.routePoints,
      ghi_chu: trip.ghiChu ?? null,
    }),
  trips: (vehicle_id: number, page = 1) => loadTrips({vehicle_id, page}),
  tripsInRange: (vehicle_id: number, since: string, until: string) =>
    loadTrips({vehicle_id, since, until}),
  periodStats: (vehicle_id: number, period: TripPeriod) =>
    apiClient.get<{data: {label: string; distance_km: number}[]}>('/gps/trips/stats', {
      params: {vehicle_id, period},
    }),
  latestTrip: (vehicle_id: number) =>
    apiClient.get<{data: GpsTripRow | null}>('/gps/trips/latest', {params: {vehicle_id}}),
  routePoints: (ids: readonly number[]) =>
    apiClient.get<{data: Record<string, GpsRoutePoint[]>}>('/gps/trips/route-points', {
      params: {ids: ids.join(',')},
    }),
  updateNote: (id: number, ghi_chu: string) => apiClient.patch(`/gps/trips/${id}`, {ghi_chu}),
  remove: (id: number) => apiClient.delete(`/gps/trips/${id}`),

  /** One phone records a vehicle's trips: a claim is refused with 409 while another one holds it. */
  trackingLock: {
    claim: (vehicle_id: number, device_id: string) =>
      apiClient.post('/gps/tracking-lock', {vehicle_id, device_id}),
    release: (vehicle_id: number, device_id: string) =>
      apiClient.delete('/gps/tracking-lock', {data: {vehicle_id, device_id}}),
    status: (vehicle_id: number) =>
      apiClient.get<GpsTrackingLock>('/gps/tracking-lock/status', {params: {vehicle_id}}),
  },
}

/** A trip belongs to the local day on which it began, as YYYY-MM-DD. */
export const dayOf = ({started_at}: GpsTripRow): string => dayjs(started_at).format('YYYY-MM-DD')

/** A page of a vehicle's trips, newest first. */
export const tripsPage = (vehicleId: number | undefined, page: number) =>
  queryOptions({
    queryKey: ['gps_trips', vehicleId, page],
    queryFn: async () => pageFrom((await gpsTripsApi.trips(vehicleId as number, page)).data),
    enabled: !!vehicleId,
  })

export const useLatestGpsTrip = (vehicleId: number | null | undefined) =>
  useQuery({
    queryKey: ['gps_trips_latest', vehicleId],
    queryFn: async () => (await gpsTripsApi.latestTrip(vehicleId as number)).data,
    select: ({data}) => data,
    enabled: !!vehicleId,
  })

export const useGpsTripPeriodStats = (vehicleId: number | null | undefined, period: TripPeriod) =>
  useQuery({
    queryKey: ['gps_trips_period_stats', vehicleId, period],
    queryFn: async () =>
      withList((await gpsTripsApi.periodStats(vehicleId as number, period)).data),
    select: ({data}) => data,
    enabled: !!vehicleId,
  })

/** Which phone records the vehicle's trips now; others may take over at any time. */
export const useGpsTrackingLock = (vehicleId: number) =>
  useQuery({
    queryKey: ['gps-tracking-lock-status', vehicleId],
    queryFn: async () => (await gpsTripsApi.trackingLock.status(vehicleId)).data,
    enabled: !!vehicleId,
    staleTime: 15_000,
    refetchInterval: 30_000,
    gcTime: EXCLUDED_FROM_PERSIST_GC_TIME,
  })

type Note = {id: number; note: string}

export const useNoteTrip = () =>
  useUpdating('trip', 'gps_trips', async ({id, note: ghi_chu}: Note) => {
    await gpsTripsApi.updateNote(id, ghi_chu)
    return {data: {id, ghi_chu}}
  })

export const useDeleteTrip = () => useDeleting('trip', 'gps_trips', gpsTripsApi.remove)
