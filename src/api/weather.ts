import {useQuery} from '@tanstack/react-query'
import {HOUR_MS, MINUTE_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {apiClient} from './client/client'

export type WeatherReport = {
  /** Celsius */
  temp?: number | null
  /** The icon begins with "fa-". */
  condition?: {icon?: string; label?: string} | null
  aqi?: {value?: number | string | null; tone?: string} | null
  /** Only of `now`; a level that this version doesn't know counts as dry. */
  rain?: {level?: string; thunder?: boolean} | null
}

type Place = {latitude: number; longitude: number}

export const weatherApi = {
  get: (lat: number, lng: number) =>
    apiClient.get<{data?: WeatherReport | null}>('/weather', {params: {lat, lng}}),
  now: (lat: number, lng: number) =>
    apiClient.get<{data?: WeatherReport | null}>('/weather/now', {params: {lat, lng}}),
}

/** Two decimals are a kilometre: enough for the sky, and no address. */
export const roughly = (degrees: number) => Number(degrees.toFixed(2))

const FRESH_MS = 30 * MINUTE_MS
/** Without a network the last report stays, until it says nothing of the sky any more. */
const OLDEST_MS = 2 * HOUR_MS

export function useWeather(place: Place | undefined) {
  const lat = place && roughly(place.latitude)
  const lng = place && roughly(place.longitude)
  const {data, dataUpdatedAt, isLoading} = useQuery({
    queryKey: ['weather', lat, lng],
    queryFn: async () => (await weatherApi.get(lat as number, lng as number)).data.data ?? null,
    enabled: !!place,
    staleTime: FRESH_MS,
    refetchInterval: FRESH_MS,
  })
  return {weather: msSince(dataUpdatedAt) < OLDEST_MS ? data : null, isLoading}
}
