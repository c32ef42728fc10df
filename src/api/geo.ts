import {useQuery} from '@tanstack/react-query'
import {DAY_MS} from '@/data/durations'
import {apiClient, listIn} from './client'

/** A province or a ward. An address holds the name; the code only finds what belongs to it. */
export type Place = {code: string; name: string}

const geoApi = {
  countries: () => apiClient.get<{data?: string[]}>('/geo/countries'),
  provinces: () => apiClient.get<{data?: Place[]}>('/geo/provinces'),
  wards: (code: string) =>
    apiClient.get<{data?: Place[]}>(`/geo/wards/${encodeURIComponent(code)}`),
}

export const useCountries = () =>
  useQuery({
    queryKey: ['geo', 'countries'],
    queryFn: async () => listIn<string>((await geoApi.countries()).data),
    staleTime: DAY_MS,
  })

export const useProvinces = () =>
  useQuery({
    queryKey: ['geo', 'provinces'],
    queryFn: async () => listIn<Place>((await geoApi.provinces()).data),
    staleTime: DAY_MS,
  })

export const useWards = (province: string | undefined) =>
  useQuery({
    queryKey: ['geo', 'wards', province],
    queryFn: async () => listIn<Place>((await geoApi.wards(province as string)).data),
    staleTime: DAY_MS,
    enabled: !!province,
  })
