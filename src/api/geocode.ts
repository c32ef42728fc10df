import {apiClient} from './client/client'

/** A place that matches the address looked for. */
export type GeocodeResult = {lat: number; lon: number; display_name: string}

export const geocodeApi = {
  search: (q: string) =>
    apiClient.get<{data?: GeocodeResult[] | null}>('/geocode/search', {params: {q}}),
  reverse: (lat: number, lng: number) =>
    apiClient.get<{data?: {address?: string | null} | null}>('/geocode/reverse', {
      params: {lat, lng},
    }),
}
