import {apiClient} from './client/client'
import {plainClient} from './client/plainClient'

/** One piece of road with its posted limit, as the server writes it. */
export type RawSegment = {
  /** The same in every tile that the road crosses. */
  id: number
  maxspeed_kmh: number
  highway: string
  oneway: boolean
  layer?: number | null
  source?: string | null
  points: [lat: number, lng: number][]
}

export type RawTile = {tile_key: string; version: number; segments: RawSegment[]}
type TileAddress = {tile_key: string; version: number; url: string}

/** What a driver says of a limit that the app has shown. */
type WrongLimit = {
  tile_key: string
  lat: number
  lng: number
  shown_maxspeed_kmh: number
  suggested_maxspeed_kmh: number | null
}

export const speedLimitApi = {
  /** The tiles that have changed since the phone's own versions, given as "w3gvk1:7". */
  async newerTiles(known: readonly string[]): Promise<TileAddress[]> {
    const {data} = await apiClient.get<{tiles?: TileAddress[] | null}>('/speed-limit/tiles', {
      params: {tiles: known.join(',')},
    })
    return data.tiles ?? []
  },
  /** Tiles may lie on any server. */
  download: async (url: string) => (await plainClient.get<RawTile>(url)).data,
  report: (body: WrongLimit) => apiClient.post('/speed-limit/report', body),
}
