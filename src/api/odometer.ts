import {queryOptions, useQuery} from '@tanstack/react-query'
import dayjs from 'dayjs'
import {type Addition, addRecord, useAdding} from './cache/adding'
import {useDeleting} from './cache/deleting'
import {addToLog} from './cache/listedRows'
import {entriesBackTo, reachesBackTo} from './cache/logPages'
import {queryClient} from './cache/queryClient'
import {useStoredRecord} from './cache/storedRecord'
import {useUpdating} from './cache/updating'
import {apiClient} from './client/client'

export type OdometerReading = {
  id: number
  vehicle_id: number
  /** Whole km, whatever unit the user types in. */
  odometer: number
  ngay: string
  ghi_chu?: string | null
  km_since_last?: number | null
  /** Stands in for `km_since_last` in some answers. */
  delta?: number | null
}

export type OdometerFields = Pick<OdometerReading, 'odometer' | 'ngay' | 'ghi_chu'>

/** Distances are km. */
type OdometerListMeta = {
  odo_current?: number | null
  /** What the server has recorded of the vehicle's way. */
  total_km_tracked?: number | null
  current_page?: number
  last_page?: number
}

export type OdometerList = {data: OdometerReading[]; meta?: OdometerListMeta}

/** What the server thinks of a reading that it has taken. */
type Judgement = {
  data: OdometerReading
  message?: string
  meta?: {
    /** False when the odometer still stands there, so that nothing was stored. */
    changed?: boolean
    warning?: string | null
  }
}

export const odometerApi = {
  list: (vehicle: number, page = 1) =>
    apiClient.get<OdometerList | OdometerReading[]>('/odometer', {params: {vehicle, page}}),
  create: (vehicle: number, data: NewReading['data']) =>
    apiClient.post<Judgement>(`/vehicles/${vehicle}/odometer`, data),
  get: (id: number) => apiClient.get<{data: OdometerReading}>(`/odometer/${id}`),
  update: (id: number, data: OdometerFields) => apiClient.put<Judgement>(`/odometer/${id}`, data),
  delete: (id: number) => apiClient.delete(`/odometer/${id}`),
}

/** One page of a vehicle's log, for whoever observes several at once. */
export const odometerPage = (vehicleId: number, page = 1) =>
  queryOptions({
    queryKey: ['odometer', vehicleId, page],
    queryFn: () => loadPage(vehicleId, page),
  })

async function loadPage(vehicleId: number, page: number): Promise<OdometerList> {
  const {data} = await odometerApi.list(vehicleId, page)
  return Array.isArray(data) ? {data} : data
}

/** Whether the log went on after that day, or may have, so that today's odometer would be wrong for it. */
export function useHasLaterReading(vehicleId: number | undefined, day: string): boolean {
  const isPast = day < dayjs().format('YYYY-MM-DD')
  const {data} = useQuery({...odometerPage(vehicleId ?? 0), enabled: !!vehicleId && isPast})
  return isPast && (!data || data.data.some(({ngay}) => ngay.slice(0, 10) > day))
}

export const useOdometerReading = (id: number) =>
  useStoredRecord<OdometerReading>(['odometer-reading', id], () => odometerApi.get(id))

/** Without a day it is today's, by the server's clock. */
export type NewReading = {
  vehicleId: number
  data: Omit<OdometerFields, 'ngay'> & {ngay?: string}
}

const dayOf = ({data}: NewReading): string => data.ngay ?? dayjs().format('YYYY-MM-DD')

const readingAddition: Addition<NewReading, OdometerReading, Judgement['meta']> = {
  record: 'reading',
  show: reading => addToLog('odometer', reading),
  create: ({vehicleId, data}) => odometerApi.create(vehicleId, data),
  delete: odometerApi.delete,
  remembered(reading) {
    const newest = queryClient.getQueryData(odometerPage(reading.vehicleId).queryKey)
    return newest && reachesBackTo(dayOf(reading), newest) ? newest.data : undefined
  },
  load: reading => entriesBackTo(dayOf(reading), page => loadPage(reading.vehicleId, page)),
  isSame: (stored, reading) =>
    stored.ngay.startsWith(dayOf(reading)) && stored.odometer === reading.data.odometer,
}

export function useCreateOdometer(vehicleId: number | undefined) {
  // Only to be remembered, in case that the answer to the new one is lost.
  useQuery({...odometerPage(vehicleId ?? 0), enabled: !!vehicleId, notifyOnChangeProps: []})
  return useAdding(readingAddition)
}

export const addReading = (reading: NewReading) => addRecord(readingAddition, reading)

type ReadingUpdate = {id: number; data: OdometerFields}

export const useUpdateOdometer = () =>
  useUpdating('reading', 'odometer', ({id, data}: ReadingUpdate) => odometerApi.update(id, data))

export const useDeleteOdometer = () => useDeleting('reading', 'odometer', odometerApi.delete)
