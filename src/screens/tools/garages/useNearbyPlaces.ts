import {useQuery} from '@tanstack/react-query'
import {type GarageKind, type NearbyPlace, nearbyApi} from '@/api/nearby'
import type {Spot} from '../nearby/deviceLocation'

export type PlaceMode = 'garage' | 'dangkiem'

type Wanted = {
  mode: PlaceMode
  /** Empty for garages of every kind. */
  loai: GarageKind | ''
  vehicleId: number | undefined
  coords: Spot | undefined
  enabled: boolean
}

export const useNearbyPlaces = ({mode, loai, vehicleId, coords, enabled}: Wanted) =>
  useQuery({
    queryKey: ['nearby', mode, loai, vehicleId, coords?.latitude, coords?.longitude],
    async queryFn(): Promise<{supported: boolean; places: NearbyPlace[]}> {
      const {latitude, longitude} = coords as Spot
      const {supported, ...lists} =
        mode === 'garage'
          ? (await nearbyApi.garages(latitude, longitude, loai || undefined, vehicleId)).data
          : (await nearbyApi.dangKiem(latitude, longitude)).data
      const [places] = Object.values(lists).filter(Array.isArray)
      return {supported: supported !== false, places: places ?? []}
    },
    enabled: enabled && !!coords,
  })
