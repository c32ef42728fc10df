import {useQuery} from '@tanstack/react-query'
import {DAY_MS} from '@/data/durations'
import {apiClient, listIn} from './client/client'

/** A province or a ward. An address holds the name; the code only finds what belongs to it. */
type Place = {code: string; name: string}

const listAt = async <Row>(path: string) => listIn<Row>((await apiClient.get(`/geo/${path}`)).data)

export const useCountries = () =>
  useQuery({
    queryKey: ['geo', 'countries'],
    queryFn: () => listAt<string>('countries'),
    staleTime: DAY_MS,
  })

export const useProvinces = () =>
  useQuery({
    queryKey: ['geo', 'provinces'],
    queryFn: () => listAt<Place>('provinces'),
    staleTime: DAY_MS,
  })

export const useWards = (province: string | undefined) =>
  useQuery({
    queryKey: ['geo', 'wards', province],
    queryFn: () => listAt<Place>(`wards/${encodeURIComponent(province as string)}`),
    staleTime: DAY_MS,
    enabled: !!province,
  })
