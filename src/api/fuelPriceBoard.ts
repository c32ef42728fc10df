import {useQuery} from '@tanstack/react-query'
import {MINUTE_MS} from '@/data/durations'
import {apiClient, unwrap} from './client/client'
import {fuelTypesApi} from './fuelTypes'

export type FuelPriceSeries = {
  /** The fuel's name, which also tells one series from another. */
  label: string
  /** Per litre on each day; null where there is no price. */
  data: (number | null)[]
  color?: string
  last?: number
}

export type FuelPriceHistory = {
  empty?: boolean
  /** "YYYY-MM-DD" */
  labels: string[]
  series: FuelPriceSeries[]
}

const loadHistory = (vehicle_id: number | undefined) =>
  apiClient.get<{data: FuelPriceHistory}>('/refuels/fuel-price-history', {params: {vehicle_id}})

/** What fuel costs today. Fresher than the list of a form, so it has a key of its own. */
export const useFuelPrices = (vehicleId: number | undefined, enabled: boolean) =>
  useQuery({
    queryKey: ['fuel-types-prices', vehicleId ?? null],
    queryFn: async () => unwrap((await fuelTypesApi.list(vehicleId)).data),
    staleTime: 15 * MINUTE_MS,
    enabled,
  })

export const useFuelPriceHistory = (vehicleId: number | undefined, enabled: boolean) =>
  useQuery({
    queryKey: ['fuel-price-history', vehicleId ?? null],
    queryFn: async () => unwrap((await loadHistory(vehicleId)).data),
    staleTime: 30 * MINUTE_MS,
    enabled,
  })
