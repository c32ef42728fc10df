import {apiClient} from './client/client'

export type NearbyPlace = {
  name?: string | null
  addr?: string | null
  /** Metres. */
  dist?: number | string | null
  lat?: number | null
  lon?: number | null
  phone?: string | null
}

/** Garages for cars or for motorbikes, car washes, tyre shops. */
export type GarageKind = 'oto' | 'xe_may' | 'rua_xe' | 'lop_xe'

/** `supported` is false where the service knows no places at all. */
type Answer<List extends string> = {supported?: boolean} & Partial<Record<List, NearbyPlace[]>>

export const nearbyApi = {
  garages: (lat: number, lon: number, loai?: GarageKind, vehicle?: number) =>
    apiClient.get<Answer<'garages'>>('/garages/nearby', {params: {lat, lon, loai, vehicle}}),
  /** Where vehicles are inspected. */
  dangKiem: (lat: number, lon: number) =>
    apiClient.get<Answer<'centers'>>('/dang-kiem/nearby', {params: {lat, lon}}),
}
