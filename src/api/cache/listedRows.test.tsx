import {QueryClientProvider, type QueryKey} from '@tanstack/react-query'
import {act, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {answering, failed, ok} from '../../../test/server'
import {isAnswerLost} from '../client/client'
import {sessionBegins} from '../client/session'
import {refuelPage, useCreateRefuel, useUpdateRefuel} from '../refuels'
import {useDeleteReminder, useDoneReminder} from '../reminders'
import {useCreatePlace, useDeletePlace, useUpdatePlace} from '../savedPlaces'
import {useDeleteService, useUpdateService} from '../services'
import {timelinePage} from '../timeline'
import {useMarkVehicleSold} from '../transfers'
import {useDeleteTrip, useNoteTrip} from '../trips'
import type {Family} from './changes'
import {queryClient} from './queryClient'

const server = answering()

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

type List = (...rows: object[]) => unknown
const page: List = (...data) => ({data, hasMore: false})
const evaluated: List = (...rows) => ({data: rows.map(reminder => ({reminder}))})
const bare: List = (...rows) => rows

const [kept, known] = [{id: 1}, {id: 2, ghi_chu: 'cũ', km_since_last: 40}]

it.each<[Family, typeof useDeleteTrip, List]>([
  ['services', useDeleteService, page],
  ['gps_trips', useDeleteTrip, page],
  ['reminders', useDeleteReminder, evaluated],
  ['saved-places', useDeletePlace, bare],
])(
  'takes what was deleted off the list of %s at once, and only then',
  async (family, use, list) => {
    const keys = [
      [family, 7],
      [family, 'catalog', 7],
    ] as const
    for (const key of keys) queryClient.setQueryData(key, list(kept, known))
    const {result} = renderHook(use, {wrapper})
    const shown = () => keys.map(key => queryClient.getQueryData(key))

    server.answer({[`delete /${family}/2`]: failed, 'delete /gps/trips/2': failed})
    await act(() => result.current.mutateAsync(2).catch(() => {}))
    expect(shown()).toEqual([list(kept, known), list(kept, known)])

    server.answer({[`delete /${family}/2`]: {status: 404}, 'delete /gps/trips/2': {status: 404}})
    await act(() => result.current.mutateAsync(2))
    expect(shown()).toEqual([list(kept), list(kept, known)])
  },
)

it.each([
  ['deletes', 'delete /reminders/2', useDeleteReminder, 2, 404],
  ['finishes', 'post /reminders/2/done', useDoneReminder, {id: 2, date: '2026-05-01'}, 200],
] as const)(
  '%s a reminder though the first answer is lost',
  async (_, request, use, change, status) => {
    const {result} = renderHook<{mutateAsync(change: never): Promise<unknown>}, unknown>(use, {
      wrapper,
    })
    server.answer({[request]: () => (server.changes().length > 1 ? {status} : ok({data: null}))})
    simulatedPhone.network.answerNext('lost')
    await act(() => result.current.mutateAsync(change as never))
    expect(server.changes()).toEqual([request, request])
  },
)

it('knows of no failure when the network goes after the first answer was lost', async () => {
  const {network} = simulatedPhone
  const {result} = renderHook(useDeleteReminder, {wrapper})
  server.answer({
    'delete /reminders/2': () => {
      network.setReachability('offline')
      return ok({data: null})
    },
  })
  network.answerNext('lost')
  const error = await act(() => result.current.mutateAsync(2).catch(error => error))
  network.setReachability('online')
  expect(isAnswerLost(error)).toBe(true)
})

const changes = {id: 2, data: {}, fields: {}, note: 'mới'}
const stored = {id: 2, ghi_chu: 'mới'}

it.each<[Family, string, () => {mutateAsync(change: never): Promise<unknown>}, List, unknown?]>([
  ['services', 'put /services/2', useUpdateService, page],
  ['gps_trips', 'patch /gps/trips/2', useNoteTrip, page],
  ['reminders', 'post /reminders/2/done', useDoneReminder, evaluated],
  ['saved-places', 'put /saved-places/2', useUpdatePlace, bare],
  ['vehicles', 'post /vehicles/2/sold', useMarkVehicleSold, page, {vehicleId: 2}],
])(
  'shows in the list of %s at once what the server made of a change',
  async (family, request, use, list, change = changes) => {
    queryClient.setQueryData([family, 7], list(kept, known))
    const {result} = renderHook(use, {wrapper})
    const save = () => result.current.mutateAsync(change as never)

    server.answer({[request]: failed})
    await act(() => expect(save()).rejects.toThrow())
    expect(queryClient.getQueryData([family, 7])).toEqual(list(kept, known))

    server.answer({[request]: ok({data: null})})
    await act(save)
    server.answer({[request]: ok({data: list === evaluated ? {reminder: stored} : stored})})
    await act(save)
    const now = list === evaluated ? stored : {...known, ...stored}
    expect(queryClient.getQueryData([family, 7])).toEqual(list(kept, now))
  },
)

it('shows a changed service also in the journal, where a refuel may have its number', async () => {
  const service = {type: 'service', id: 2, ghi_chu: 'cũ'}
  const refuel = {...service, type: 'refuel'}
  const {queryKey} = timelinePage(7, 1)
  queryClient.setQueryData<unknown>(queryKey, page(refuel, service))
  const {result} = renderHook(useUpdateService, {wrapper})
  server.answer({'put /services/2': ok({data: stored})})
  await act(() => result.current.mutateAsync(changes as never))
  expect(queryClient.getQueryData(queryKey)).toEqual(page(refuel, {...service, ...stored}))
})

it('leaves a journal stale that lacks what was logged before', async () => {
  const journal = timelinePage(7, 1).queryKey
  queryClient.setQueryData<unknown>(journal, page(kept))
  await queryClient.invalidateQueries({queryKey: journal})
  const {result} = renderHook(useUpdatePlace, {wrapper})
  server.answer({'put /saved-places/2': ok({data: stored})})
  await act(() => result.current.mutateAsync(changes as never))
  expect(queryClient.getQueryState(journal)?.isInvalidated).toBe(true)
})

const refuel = (id: number, ngay: string) => ({id, vehicle_id: 7, ngay})
const [june, may, april] = [
  refuel(3, '2026-06-02'),
  refuel(2, '2026-05-20'),
  refuel(1, '2026-04-30'),
]

it('moves a refuel in its log when its day was changed', async () => {
  const key: QueryKey = refuelPage(7).queryKey
  queryClient.setQueryData(key, page(june, may, april))
  const {result} = renderHook(useUpdateRefuel, {wrapper})
  const moved = refuel(3, '2026-05-01')
  server.answer({'put /refuels/3': ok({data: moved})})
  await act(() => result.current.mutateAsync({id: 3, data: moved}))
  expect(queryClient.getQueryData(key)).toEqual(page(may, moved, april))
})

it('shows a new refuel at once in its place, in the log and in its month', async () => {
  const added = {...refuel(4, '2026-05-20'), tong_tien: 50_000}
  const days = (from: string, to: string) => refuelPage(7, 1, {from, to}).queryKey
  // As it comes back after a restart.
  const whole = JSON.parse(JSON.stringify(refuelPage(7).queryKey))
  const logs: [QueryKey, before: object[], after: object[]][] = [
    [whole, [june, may], [june, added, may]],
    [refuelPage(7, 2).queryKey, [april], [april]],
    [days('2026-05-01', '2026-05-31'), [may], [added, may]],
    [days('2026-05-01', '2026-06-30'), [june], [june, added]],
    [days('2026-06-01', '2026-06-30'), [june], [june]],
  ]
  for (const [key, before] of logs) queryClient.setQueryData(key, page(...before))
  const {result} = renderHook(useCreateRefuel, {wrapper})
  server.answer({'get /refuels': {status: 503}, 'post /refuels': ok({data: added})})
  await act(() => result.current.mutateAsync(added))
  for (const [key, , after] of logs) expect(queryClient.getQueryData(key)).toEqual(page(...after))
})

it('shows a new place at once, and to nobody who has signed in meanwhile', async () => {
  const key = ['saved-places'] as const
  const home = {id: 4, type: 'home', name: null, addr: null, lat: 10, lng: 106} as const
  const {result} = renderHook(useCreatePlace, {wrapper})
  queryClient.setQueryData(key, [kept])
  server.answer({'post /saved-places': ok({data: home})})
  await act(() => result.current.mutateAsync(home))
  expect(queryClient.getQueryData(key)).toEqual([kept, home])

  function answerToTheNext() {
    sessionBegins(2)
    queryClient.setQueryData(key, [])
    return ok({data: home})
  }
  server.answer({'post /saved-places': answerToTheNext})
  await act(() => result.current.mutateAsync(home))
  expect(queryClient.getQueryData(key)).toEqual([])
})
