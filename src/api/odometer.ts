import {useQuery} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import dayjs from 'dayjs'
import {translate} from '@/i18n'
import {formatKm} from '@/region'
import type {Saved} from './cache/adding'
import type {PageAnswer} from './cache/listPages'
import {type LogEntry, vehicleLog} from './cache/vehicleLog'
import {apiClient} from './client/client'

export type OdometerReading = LogEntry & {
  /** Whole km, whatever unit the user types in. */
  odometer: number
  /** A note. */
  ghi_chu?: string | null
  km_since_last?: number | null
  /** Stands in for `km_since_last` in some answers. */
  delta?: number | null
  /** What to check in one that may be mistyped; it doesn't count until it was corrected or borne out. */
  warning?: string | null
}

export type OdometerFields = Pick<OdometerReading, 'odometer' | 'ghi_chu'> & {
  /** The day. Without one, a new reading is today's by the server's clock. */
  ngay?: string
}

/** What the server says of a vehicle's whole log, in km. */
export type OdometerListMeta = {
  odo_current?: number | null
  /** How far the vehicle has come since its first reading. */
  total_km_tracked?: number | null
}

/** What the server thinks of a reading that was sent. */
type Judgement = {
  /** False when the odometer still stands there, so that nothing was stored. */
  changed?: boolean
  warning?: string | null
}

export const odometerApi = {
  list: (vehicle: number, page = 1) =>
    apiClient.get<PageAnswer<OdometerReading, OdometerListMeta>>('/odometer', {
      params: {vehicle, page},
    }),
  create: (vehicle: number, data: OdometerFields, request?: AxiosRequestConfig) =>
    apiClient.post<Saved<OdometerReading, Judgement>>(
      `/vehicles/${vehicle}/odometer`,
      data,
      request,
    ),
  get: (id: number) => apiClient.get<{data: OdometerReading}>(`/odometer/${id}`),
  update: (id: number, data: OdometerFields) =>
    apiClient.put<Saved<OdometerReading, Judgement>>(`/odometer/${id}`, data),
  delete: (id: number) => apiClient.delete(`/odometer/${id}`),
}

type NewReading = OdometerFields & {vehicle_id: number}

export const {
  pageQuery: odometerPage,
  useEntry: useOdometerReading,
  useCreate: useCreateOdometer,
  useUpdate: useUpdateOdometer,
  useDelete: useDeleteOdometer,
  add: addReading,
} = vehicleLog({
  ...odometerApi,
  create: ({vehicle_id, ...data}: NewReading, request) =>
    odometerApi.create(vehicle_id, data, request),
  correct: (id, {vehicle_id, ...data}: NewReading) => odometerApi.update(id, data),
  record: 'reading',
  log: 'odometer',
  isSame: (stored, {odometer}) => stored.odometer === odometer,
  nameOf: ({odometer}, region) => translate('odometer.one_of', {km: formatKm(odometer, region)}),
})

/** Whether there are readings after that day, or may be: then today's odometer is wrong for it. */
export function useHasLaterReading(vehicleId: number | undefined, day: string): boolean {
  const isPast = day < dayjs().format('YYYY-MM-DD')
  const {data} = useQuery(odometerPage(isPast ? vehicleId : undefined))
  return isPast && (!data || data.data.some(({ngay}) => ngay.slice(0, 10) > day))
}
