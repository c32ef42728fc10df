import {apiClient} from './client'

export type OdometerReading = {
  id: number
  vehicle_id: number
  /** Whole km, whatever unit the user types in. */
  odometer: number
  ngay: string
  ghi_chu?: string | null
  km_since_last?: number | null
}

export type OdometerFields = Pick<OdometerReading, 'odometer' | 'ngay' | 'ghi_chu'>

export const odometerApi = {
  list: (vehicle: number, page = 1) => apiClient.get('/odometer', {params: {vehicle, page}}),
  create: (vehicle: number, data: OdometerFields) =>
    apiClient.post(`/vehicles/${vehicle}/odometer`, data),
  get: (id: number) => apiClient.get(`/odometer/${id}`),
  update: (id: number, data: OdometerFields) => apiClient.put(`/odometer/${id}`, data),
  delete: (id: number) => apiClient.delete(`/odometer/${id}`),
}
