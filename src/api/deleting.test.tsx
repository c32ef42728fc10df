import {QueryClientProvider} from '@tanstack/react-query'
import {act, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {answering, failed} from '../../test/server'
import type {Family} from './changes'
import {useDeleteTrip} from './gpsTrips'
import {queryClient} from './queryClient'
import {useDeleteReminder} from './reminders'
import {useDeletePlace} from './savedPlaces'
import {useDeleteService} from './services'

const server = answering()

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

const [kept, gone] = [{id: 1}, {id: 2}]

it.each<[Family, typeof useDeleteTrip, (...rows: object[]) => unknown]>([
  ['services', useDeleteService, (...data) => ({data, meta: {last_page: 1}})],
  ['gps_trips', useDeleteTrip, (...data) => ({pages: [{data}, {data: []}], pageParams: [1, 2]})],
  ['reminders', useDeleteReminder, (...rows) => ({data: rows.map(reminder => ({reminder}))})],
  ['saved-places', useDeletePlace, (...rows) => rows],
])(
  'takes what was deleted off the list of %s at once, and only then',
  async (family, use, list) => {
    const keys = [
      [family, 7],
      [family, 'catalog', 7],
    ] as const
    for (const key of keys) queryClient.setQueryData(key, list(kept, gone))
    const {result} = renderHook(use, {wrapper})
    const shown = () => keys.map(key => queryClient.getQueryData(key))

    server.answer({[`delete /${family}/2`]: failed, 'delete /gps/trips/2': failed})
    await act(() => result.current.mutateAsync(2).catch(() => {}))
    expect(shown()).toEqual([list(kept, gone), list(kept, gone)])

    server.answer({[`delete /${family}/2`]: {status: 404}, 'delete /gps/trips/2': {status: 404}})
    await act(() => result.current.mutateAsync(2))
    expect(shown()).toEqual([list(kept), list(kept, gone)])
  },
)
