import {useQueries, useQuery} from '@tanstack/react-query'
import {useMemo, useState} from 'react'
import {type StoredObdSession, useRecentObdSessions} from '@/api/obd'
import {type GpsTripRow, gpsTripsApi} from '@/api/trips'
import {DAY_MS, MINUTE_MS} from '@/data/durations'
import {
  computeUnifiedDrivingScore,
  type Driving,
  overlaps,
  type ScoredSession,
  type ScoredTrip,
  spanAround,
} from '@/services/drivingScore/tripScore'
import {GPS_SCORE_STALE_DAYS} from '@/services/gps/recency'
import {useDrivingOn} from '../driving'

const NONE: readonly never[] = []

/** One score for the last month's drives with the adapter, the recorder or both. */
export function useUnifiedDrivingScore(vehicleId: number) {
  const [cutoff] = useState(() => Date.now() - GPS_SCORE_STALE_DAYS * DAY_MS)
  const {data, isLoading: loadsSessions} = useRecentObdSessions(vehicleId)
  const all = data?.data ?? NONE
  const sessions = useMemo(
    () => all.flatMap(toObdSessionLike).filter(session => endOf(session) >= cutoff),
    [all, cutoff],
  )
  const {trips, isLoading: loadsTrips} = useTripsAround(vehicleId, sessions)
  const recent = trips.filter(({ended_at}) => Date.parse(ended_at) >= cutoff)
  const recentIds = recent.map(({id}) => id).join()
  const driving = useDrivingOn(
    vehicleId,
    useMemo(() => (recentIds ? recentIds.split(',').map(Number) : []), [recentIds]),
  )

  return {
    data: computeUnifiedDrivingScore(
      sessions,
      recent.map(trip => toGpsTripLike(trip, driving.data[trip.id])),
    ),
    isLoading: loadsSessions || loadsTrips || driving.isLoading,
  }
}

/** The first page of the vehicle's trips, and those of sessions that it doesn't reach back to. */
function useTripsAround(vehicleId: number, sessions: readonly ScoredSession[]) {
  const first = useQuery({
    queryKey: ['gps_trips_page1_for_score', vehicleId],
    queryFn: async () => (await gpsTripsApi.trips(vehicleId)).data,
    enabled: !!vehicleId,
  })
  const newest = first.data?.data
  const isAll = first.data?.meta?.last_page === 1
  const uncovered =
    newest && !isAll
      ? sessions.filter(session => !newest.some(trip => overlaps(session, toGpsTripLike(trip))))
      : NONE
  const others = useQueries({
    queries: uncovered.map(session => ({
      queryKey: ['gps_trips_range_for_score', vehicleId, session.connectedAt] as const,
      queryFn: async () => (await gpsTripsApi.tripsInRange(vehicleId, ...spanAround(session))).data,
      staleTime: MINUTE_MS,
    })),
  })
  const found = [newest, ...others.map(({data}) => data?.data)].flatMap((rows = []) => rows)
  return {
    trips: [...new Map(found.map(trip => [trip.id, trip])).values()],
    isLoading: first.isLoading || others.some(({isLoading}) => isLoading),
  }
}

const endOf = ({connectedAt, durationSeconds}: ScoredSession): number =>
  Date.parse(connectedAt) + durationSeconds * 1000

/** Empty for a session that was too short to be scored. */
function toObdSessionLike(session: StoredObdSession): ScoredSession[] {
  const {harsh_brake_count, harsh_accel_count, driving_score} = session.summary ?? {}
  const hasTime = Number.isFinite(Date.parse(session.connected_at))
  if (
    !hasTime ||
    typeof harsh_brake_count !== 'number' ||
    typeof harsh_accel_count !== 'number' ||
    typeof driving_score !== 'number'
  )
    return []
  return [
    {
      connectedAt: session.connected_at,
      durationSeconds: session.duration_seconds,
      harshBrakeCount: harsh_brake_count,
      harshAccelCount: harsh_accel_count,
      drivingScore: driving_score,
    },
  ]
}

const toGpsTripLike = (trip: GpsTripRow, driving: Driving | null = null): ScoredTrip => ({
  startedAt: trip.started_at,
  endedAt: trip.ended_at,
  distanceKm: trip.distance_km,
  driving,
})
