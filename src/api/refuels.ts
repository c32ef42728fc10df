import {keepPreviousData, useQuery} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {translate} from '@/i18n'
import {formatLiters, formatVND} from '@/region'
import {type LogEntry, type Period, vehicleLog} from './cache/vehicleLog'
import {apiClient} from './client/client'

/** In litres, km and the vehicle's own currency, whatever units the form shows. */
export type Refuel = LogEntry & {
  fuel_type_id?: number | null
  /** The type's name when the refuel was saved. */
  fuel_type?: string | null
  /** What was paid in total. */
  tong_tien?: number | null
  /** Litres. */
  so_lit?: number | null
  /** The price of a litre. */
  gia_lit?: number | null
  odometer?: number | null
  /** The filling station. */
  cay_xang?: string | null
  /** A note. */
  ghi_chu?: string | null
  /** Anything but false is a full tank. */
  is_full_tank?: boolean
  /** What the vehicle has used, in L/100 km. */
  l100km?: number | null
  l100km_estimated?: boolean
  km_since_last?: number | null
  /** Worked out by the server for a refuel without odometer. */
  est_odo?: number | null
  /** What to check in one that looks mistyped; in lists only. */
  warning?: string | null
}

export type RefuelFields = Omit<
  Refuel,
  'id' | 'dinh_kem_url' | 'l100km' | 'l100km_estimated' | 'km_since_last' | 'est_odo' | 'warning'
> & {
  /** The odometer is what the form had filled in, not what somebody read. */
  is_odometer_filled_in?: boolean
}

/** What the server works out over the refuels of a period, or over all of them. */
export type RefuelListMeta = {
  consumption?: {
    l100km?: number | null
    l100km_estimated?: boolean
    /** Litres in total. */
    tong_lit?: number | null
    /** What was paid in total. */
    tong_tien?: number | null
  } | null
  prediction?: {
    /** 0 or less: due, or overdue by so many days. */
    days_left?: number | null
    next_date?: string | null
  } | null
  extended_stats?: {
    total_count: number
    cost_per_day?: number | null
    cost_per_km?: number | null
    monthly_cost_projection?: number | null
    price_per_liter_min?: number | null
    price_per_liter_max?: number | null
    price_per_liter_avg?: number | null
    consumption_min?: number | null
    consumption_max?: number | null
    avg_distance_between_refuels?: number | null
  } | null
}

type RefuelList = {data: Refuel[]; meta?: RefuelListMeta; next_page_url?: string | null}

/** What a litre of one fuel type costs on one day. */
export type FuelPrice = {
  /** The price. */
  gia?: number | null
  /** The price in the second price zone. */
  gia_vung2?: number | null
  /** The type is no longer sold. */
  ngung_ban?: boolean
  /** A reference price, not a published one. */
  uoc_luong?: boolean
  /** Since when the price applies, as it is to be shown. */
  hieu_luc?: string | null
}

export type Station = {
  name?: string | null
  addr?: string | null
  /** Metres. */
  dist?: number | null
  lat?: number
  lng?: number
  fuel_types?: string[]
  /** Of a charger, in kW. */
  power?: number | string | null
}

/** `supported` is false where the service knows no stations at all. */
type NearbyStations = {stations?: Station[]; supported?: boolean}

/** Where cars of each make charge, in the countries that tell them apart. */
export type ChargingBrand = 'VinFast' | 'BYD'
export type NearbyCharging = NearbyStations & {
  groups?: Partial<Record<ChargingBrand, Station[]>> | null
  /** The brand to begin with. */
  default_hang?: string | null
}

/** What looks wrong in a refuel that was just saved. */
type SavedMeta = {warning_missed_fill?: boolean; warning?: string | null}

export const refuelsApi = {
  list: (vehicle: number, page = 1, range: Period = {}) =>
    apiClient.get<RefuelList>('/refuels', {
      params: {vehicle, page, from: range.from, to: range.to},
    }),
  get: (id: number) => apiClient.get<{data: Refuel}>(`/refuels/${id}`),
  create: (data: RefuelFields, request?: AxiosRequestConfig) =>
    apiClient.post<{data: Refuel; meta?: SavedMeta}>('/refuels', data, request),
  update: (id: number, data: Omit<RefuelFields, 'vehicle_id'>) =>
    apiClient.put<{data: Refuel; meta?: SavedMeta}>(`/refuels/${id}`, data),
  delete: (id: number) => apiClient.delete(`/refuels/${id}`),
  nearbyStations: async (lat: number, lon: number, vehicle?: number | null) => {
    const params = {lat, lon, vehicle: vehicle || undefined}
    const {data} = await apiClient.get<NearbyStations>('/refuels/nearby-stations', {params})
    return data
  },
  nearbyCharging: async (lat: number, lon: number, vehicle?: number | null) => {
    const params = {lat, lon, vehicle: vehicle || undefined}
    const {data} = await apiClient.get<NearbyCharging>('/refuels/nearby-charging', {params})
    return data
  },
  fuelPrice: (fuel_type_id: number, ngay: string) =>
    apiClient.get<FuelPrice>('/refuels/fuel-price', {params: {fuel_type_id, ngay}}),
}

export const {
  pageQuery: refuelPage,
  useEntry: useRefuel,
  useCreate: useCreateRefuel,
  useUpdate: useUpdateRefuel,
  useDelete: useDeleteRefuel,
  add: addRefuel,
} = vehicleLog({
  ...refuelsApi,
  correct: (id, {vehicle_id, ...data}: RefuelFields) => refuelsApi.update(id, data),
  record: 'refuel',
  log: 'refuels',
  canRepeat: true,
  isSame: (stored, {tong_tien, so_lit}) =>
    stored.tong_tien === (tong_tien ?? stored.tong_tien) && isAlike(stored.so_lit, so_lit),
  nameOf: ({tong_tien, so_lit}, region) =>
    translate('refuels.one_of', {
      amount: tong_tien ? formatVND(tong_tien, region) : formatLiters(so_lit, region),
    }),
})

/** Litres that were worked out from a total differ with the rounding, the fuel type and the price. */
const isAlike = (stored: number | null | undefined, sent: number | null | undefined): boolean =>
  sent == null || Math.abs((stored ?? 0) - sent) <= sent * 0.05

/** The last page stays in sight while another one loads; `isPlaceholderData` then says so. */
export const useRefuels = (vehicleId: number | null | undefined, page?: number, period?: Period) =>
  useQuery({
    ...refuelPage(vehicleId, page, period),
    select: ({data, meta}) => ({refuels: data, meta}),
    placeholderData: keepPreviousData,
  })

/** Undefined until it has come, or when it can't: a form goes on with the list price. */
export const useFuelPrice = (fuelTypeId: number | null | undefined, day: string) =>
  useQuery({
    queryKey: ['fuel-price', fuelTypeId, day],
    queryFn: async () => (await refuelsApi.fuelPrice(fuelTypeId as number, day)).data,
    enabled: !!fuelTypeId && !!day,
  }).data
