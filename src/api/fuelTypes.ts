import {useQuery} from '@tanstack/react-query'
import {HOUR_MS} from '@/data/durations'
import {apiClient, unwrap} from './client/client'

export type FuelType = {
  id: number
  ten: string
  /** Group: petrol "xang", diesel "dau". */
  nhom?: string
  gia_hien_tai?: number | null
  /** Price in the second zone; null where the market has one zone. */
  gia_vung2?: number | null
  kich_hoat: boolean
  /** "DD/MM/YYYY" */
  hieu_luc?: string | null
}

export const fuelTypesApi = {
  list: (vehicle_id?: number | null) =>
    apiClient.get<{data: FuelType[]}>('/fuel-types', {
      params: {vehicle_id: vehicle_id || undefined},
    }),
}

/** Those sold where the vehicle is; without one, the general list. */
export const useFuelTypes = (vehicleId: number | null | undefined, enabled = true) =>
  useQuery({
    queryKey: ['fuel-types', vehicleId || null],
    queryFn: async () => unwrap((await fuelTypesApi.list(vehicleId)).data),
    staleTime: HOUR_MS,
    enabled,
  })
