import {queryOptions, useQuery} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {translate} from '@/i18n'
import {useAdding} from './cache/adding'
import {useDeleting} from './cache/deleting'
import {withNew} from './cache/listPages'
import {filledUp} from './cache/merging'
import {queryClient} from './cache/queryClient'
import {useUpdating} from './cache/updating'
import {apiClient} from './client/client'

export type PlaceType = 'home' | 'work' | 'other'

/** Where the driver often goes. */
export type SavedPlace = {
  id: number
  type: PlaceType
  /** Home and work have none. */
  name: string | null
  addr: string | null
  lat: number
  lng: number
}

export type PlaceFields = Omit<SavedPlace, 'id' | 'type'>
type NewPlace = Omit<SavedPlace, 'id'>

const savedPlacesApi = {
  list: () => apiClient.get<{data?: SavedPlace[] | null}>('/saved-places'),
  create: (body: NewPlace, request?: AxiosRequestConfig) =>
    apiClient.post<{data: SavedPlace}>('/saved-places', body, request),
  update: (id: number, body: PlaceFields) =>
    apiClient.put<{data: SavedPlace}>(`/saved-places/${id}`, body),
  remove: (id: number) => apiClient.delete(`/saved-places/${id}`),
}

const savedPlaces = queryOptions({
  queryKey: ['saved-places'],
  queryFn: async () => (await savedPlacesApi.list()).data.data ?? [],
})

export const useSavedPlaces = (enabled = true) => useQuery({...savedPlaces, enabled})

/** The place as the server has it now; null when it is gone. */
export const newestPlace = async (id: number): Promise<SavedPlace | null> =>
  (await savedPlacesApi.list()).data.data?.find(place => place.id === id) ?? null

export const useCreatePlace = () =>
  useAdding({
    record: 'savedPlace',
    lists: 'saved-places',
    show: place =>
      queryClient.setQueryData(savedPlaces.queryKey, list => list && withNew(list, place)),
    create: savedPlacesApi.create,
    correct: (id, {type, ...fields}: NewPlace) => savedPlacesApi.update(id, fields),
    delete: savedPlacesApi.remove,
    load: savedPlaces.queryFn as () => Promise<SavedPlace[]>,
    isSame: (stored: SavedPlace, {type, name, lat, lng}: NewPlace) =>
      stored.type === type && stored.name === name && stored.lat === lat && stored.lng === lng,
    tellStored: ({type, name}) =>
      translate('common.twin_title', {name: name ?? translate(`saved_places.type_${type}`)}),
    completed: filledUp,
  })

type PlaceUpdate = {id: number; fields: PlaceFields}

export const useUpdatePlace = () =>
  useUpdating('savedPlace', 'saved-places', ({id, fields}: PlaceUpdate) =>
    savedPlacesApi.update(id, fields),
  )

export const useDeletePlace = () => useDeleting('savedPlace', 'saved-places', savedPlacesApi.remove)
