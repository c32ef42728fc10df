import {type UseQueryResult, useQueries} from '@tanstack/react-query'
import dayjs from 'dayjs'
import {useMemo} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {obdApi, type StoredObdSession} from '@/api/obd'
import {type TimelineEntry, timelinePage} from '@/api/timeline'
import {type GpsTripRow, gpsTripsApi} from '@/api/trips'
import {useLoadingOn, usePages} from '@/components/lists/pages'

/** How many days the journal looks back: at first, and each time that more are wanted. */
export const WINDOWS = [7, 30, 90] as const

export type JournalEntry = {date: string} & (
  | {type: 'logged'; raw: TimelineEntry}
  | {type: 'gps_trip'; raw: GpsTripRow}
  | {type: 'obd_session'; raw: StoredObdSession}
)

/**
 * What was logged for a vehicle and how it was driven in the last days, newest first. Each source shows
 * what it has, whatever became of the others.
 */
export function useJournalFeed(vehicleId: number | undefined, days: number) {
  const since = firstDay(days).valueOf()
  const windows = WINDOWS.filter(window => window <= days)
  const log = useLogBackTo(vehicleId, since)
  const trips = useQueries({
    queries: windows.map(window => tripsWithin(vehicleId, window)),
    combine: widest<GpsTripRow>,
  })
  const sessions = useQueries({
    queries: windows.map(window => sessionsWithin(vehicleId, window)),
    combine: widest<StoredObdSession>,
  })
  const sources = [log, trips, sessions]

  // What came between rows that are already read would push them away from the finger.
  const from = Math.max(since, ...sources.map(({isLoading, reaches}) => (isLoading ? reaches : 0)))
  const items = useMemo(() => {
    const entries: JournalEntry[] = [
      ...log.rows.map(raw => ({type: 'logged' as const, date: raw.date, raw})),
      ...trips.rows.map(raw => ({type: 'gps_trip' as const, date: raw.started_at, raw})),
      ...sessions.rows.map(raw => ({type: 'obd_session' as const, date: raw.connected_at, raw})),
    ]
    return entries
      .map(entry => ({entry, time: timeOf(entry.date)}))
      .filter(({time}) => time >= from)
      .sort((one, other) => other.time - one.time)
      .map(({entry}) => entry)
  }, [log.rows, trips.rows, sessions.rows, from])

  const drives = {queryKey: ['journal'], type: 'active'} as const
  return {
    items,
    isLoading: sources.some(({isLoading}) => isLoading),
    isMissing: sources.some(({isMissing}) => isMissing),
    retry() {
      log.retry()
      queryClient.refetchQueries({...drives, predicate: ({state}) => state.status === 'error'})
    },
    refetch: () => Promise.all([log.refresh(), queryClient.refetchQueries(drives)]),
  }
}

/** A day without a time begins at midnight, so that its refuels stand below its trips. */
const timeOf = (date: string): number => dayjs(date).valueOf()

const firstDay = (days: number) => dayjs().startOf('day').subtract(days, 'day')

/** The log back to that moment, in as many pages as it takes. */
function useLogBackTo(vehicleId: number | undefined, since: number) {
  const log = usePages({
    vehicleIds: [vehicleId],
    pageQuery: timelinePage,
    family: ['timeline', vehicleId],
  })
  const last = log.rows.at(-1)
  const reaches = last ? timeOf(last.date) : Number.POSITIVE_INFINITY
  return {...useLoadingOn(log, reaches >= since), reaches}
}

// The keys of both queries hold a day, not a moment, so that cached answers are found again.

const tripsWithin = (vehicleId: number | undefined, days: number) => {
  const since = firstDay(days)
  return {
    queryKey: ['journal', 'gps_trips', vehicleId, since.format('YYYY-MM-DD')] as const,
    queryFn: async () => {
      const span = [since.toISOString(), new Date().toISOString()] as const
      return (await gpsTripsApi.tripsInRange(vehicleId as number, ...span)).data
    },
    enabled: !!vehicleId,
  }
}

const sessionsWithin = (vehicleId: number | undefined, days: number) => ({
  queryKey: ['journal', 'obd_sessions', vehicleId, firstDay(days).format('YYYY-MM-DD')] as const,
  // The server counts back from this hour, while the first day is shown whole.
  queryFn: async () => (await obdApi.historySessions(vehicleId as number, days + 1)).data,
  enabled: !!vehicleId,
})

/** The rows of the widest window that has answered; the narrower ones lie within it. */
function widest<Row>(answers: UseQueryResult<{data?: Row[]}>[]) {
  const answered = answers.findLastIndex(({data}) => data)
  const wanted = answers.at(-1)
  const days = WINDOWS[answered]
  return {
    rows: answers[answered]?.data?.data ?? [],
    /** The moment from which they are complete. */
    reaches: days ? firstDay(days).valueOf() : Number.POSITIVE_INFINITY,
    isLoading: !!wanted?.isLoading,
    isMissing: !!wanted?.isLoadingError && !wanted.isFetching,
  }
}
