import type {MapStyle} from '@/platform/vectorMap/types'
import {MAP_STYLE_URL, ROUTING_URL} from './client/addresses'
import {plainClient} from './client/plainClient'

type Coordinates = [lng: number, lat: number]
type Place = {lat: number; lng: number}

export type DrivingRoutes = {
  /** "Ok", or why there is none. */
  code: string
  routes?: {
    distance: number
    duration: number
    geometry?: {coordinates?: Coordinates[]} | null
  }[]
}

const STYLE_MS = 15_000
const ROUTING_MS = 8000

export const mapsApi = {
  style: async () => (await plainClient.get<MapStyle>(MAP_STYLE_URL, {timeout: STYLE_MS})).data,
  async driving(from: Place, to: Place) {
    const ends = [from, to].map(({lat, lng}) => `${lng},${lat}`).join(';')
    const query = 'overview=full&geometries=geojson&alternatives=true'
    const answer = await plainClient.get<DrivingRoutes>(`${ROUTING_URL}/${ends}?${query}`, {
      timeout: ROUTING_MS,
    })
    return answer.data
  },
}
