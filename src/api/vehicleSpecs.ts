import {useQuery} from '@tanstack/react-query'
import {HOUR_MS} from '@/data/durations'
import {apiClient, listIn} from './client/client'

export type VehicleBrand = {id: number; name: string}
export type VehicleModel = {id: number; brand_id: number; name: string; is_motorbike?: boolean}

/** One version of a model. A figure that is 0 or missing isn't known. */
export type VehicleSpec = {
  id: number
  model_id: number
  /** Edition or trim; may be empty. */
  version?: string | null
  year_from?: number | null
  year_to?: number | null
  /** Litres. */
  tank?: number | null
  /** L/100 km. */
  comb?: number | null
  /** kWh. */
  battery?: number | null
  range_km?: number | null
  drivetrain?: string | null
  seats?: number | null
  is_ev?: boolean
  is_hybrid?: boolean
}

export type VehicleSpecCascade = {
  brands: VehicleBrand[]
  models: VehicleModel[]
  specs: VehicleSpec[]
}

export type VehicleSpecSuggestion = {
  /** The id of its `VehicleSpec`. */
  id?: number | null
  label: string
  make?: string | null
  model?: string | null
  tank_capacity_l?: number | null
  consumption_combined?: number | null
  year_from?: number | null
}

const SUGGESTIONS = 8

const vehicleSpecsApi = {
  async cascade(): Promise<VehicleSpecCascade> {
    const {data} = await apiClient.get<{data?: Partial<VehicleSpecCascade>}>(
      '/vehicle-specs/cascade',
    )
    const {brands, models, specs} = data.data ?? {}
    return {brands: listIn(brands), models: listIn(models), specs: listIn(specs)}
  },
  async search(q: string): Promise<VehicleSpecSuggestion[]> {
    const {data} = await apiClient.get<{data?: VehicleSpecSuggestion[]}>('/vehicle-specs/search', {
      params: {q, limit: SUGGESTIONS},
    })
    return data.data ?? []
  },
}

/** Every brand, model and version in one answer. */
export const useSpecCatalogue = () =>
  useQuery({
    queryKey: ['vehicle-specs-cascade'],
    queryFn: vehicleSpecsApi.cascade,
    staleTime: 6 * HOUR_MS,
    retry: false,
  })

/** Versions whose names match the text, from its second character on. */
export const useSpecSearch = (text: string) =>
  useQuery({
    queryKey: ['vehicle-specs-search', text],
    queryFn: () => vehicleSpecsApi.search(text),
    staleTime: HOUR_MS,
    retry: false,
    enabled: text.length >= 2,
  })
