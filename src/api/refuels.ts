import {apiClient} from './client'

/** Litres, km and money per litre on the wire, whatever the form shows. */
export type Refuel = {
  id: number
  vehicle_id: number
  fuel_type_id?: number | null
  /** The type's name when the refuel was saved. */
  fuel_type?: string | null
  tong_tien?: number | null
  so_lit?: number | null
  gia_lit?: number | null
  odometer?: number | null
  ngay: string
  cay_xang?: string | null
  ghi_chu?: string | null
  /** Anything but false is a full tank. */
  is_full_tank?: boolean
  l100km?: number | null
  l100km_estimated?: boolean
  km_since_last?: number | null
  est_odo?: number | null
}

export type RefuelFields = Omit<
  Refuel,
  'id' | 'l100km' | 'l100km_estimated' | 'km_since_last' | 'est_odo'
>

type DayRange = {from?: string; to?: string}

export const refuelsApi = {
  list: (vehicle: number, page = 1, range: DayRange = {}) =>
    apiClient.get('/refuels', {params: {vehicle, page, from: range.from, to: range.to}}),
  get: (id: number) => apiClient.get(`/refuels/${id}`),
  create: (data: RefuelFields) => apiClient.post('/refuels', data),
  update: (id: number, data: Omit<RefuelFields, 'vehicle_id'>) =>
    apiClient.put(`/refuels/${id}`, data),
  delete: (id: number) => apiClient.delete(`/refuels/${id}`),
  nearbyStations: (lat: number, lon: number, vehicle?: number | null) =>
    apiClient.get('/refuels/nearby-stations', {params: {lat, lon, vehicle: vehicle || undefined}}),
  nearbyCharging: (lat: number, lon: number, vehicle?: number | null) =>
    apiClient.get('/refuels/nearby-charging', {params: {lat, lon, vehicle: vehicle || undefined}}),
  fuelPrice: (fuel_type_id: number, ngay: string) =>
    apiClient.get('/refuels/fuel-price', {params: {fuel_type_id, ngay}}),
}
