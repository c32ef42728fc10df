import {QueryClientProvider} from '@tanstack/react-query'
import {renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {kv} from '@/platform/stores'
import {answering, failed, ok} from '../../../test/server'
import {beginSession} from '../../../test/session'
import {useDrivingOn} from './driving'

const hardStop = [70, 70, 0].map((spd, index) => ({
  lat: 10.77 + index * 0.0008,
  lng: 106.69,
  ts: index * 5000,
  spd,
}))

const server = answering(() => ({'get /gps/trips/route-points': ok({data: {1: hardStop}})}))
const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

/** How the trips were driven, as a fresh start of the app finds out. */
async function driving(...ids: number[]) {
  queryClient.clear()
  const {result, unmount} = renderHook(() => useDrivingOn(7, ids), {wrapper})
  await waitFor(() => expect(result.current.isLoading).toBe(false))
  const {data, isError} = result.current
  unmount()
  return {brakes: ids.map(id => data[id]?.events.length ?? data[id]), isError}
}

const routesAsked = () => server.asked('get /gps/trips/route-points').map(({params}) => params.ids)

it('asks for a route once, also over a restart, until other rules look for other things', async () => {
  await beginSession()
  expect(await driving(1, 2)).toEqual({brakes: [1, null], isError: false})
  expect(await driving(1, 2)).toEqual({brakes: [1, null], isError: false})
  expect(routesAsked()).toEqual(['1,2'])

  // A new trip that can't be loaded now is unknown, and asked for again.
  server.answer({'get /gps/trips/route-points': failed})
  expect(await driving(1, 2, 3)).toEqual({brakes: [1, null, undefined], isError: true})
  server.answer({'get /gps/trips/route-points': ok({data: {3: hardStop}})})
  expect(await driving(1, 2, 3)).toEqual({brakes: [1, null, 1], isError: false})
  expect(routesAsked()).toEqual(['1,2', '3', '3'])

  const [key = ''] = await kv.keys()
  const text = (await kv.get(key)) ?? ''
  await kv.set(key, text.replace(/"rules":\d+/, '"rules":0'))
  await driving(1, 2)
  expect(routesAsked().at(-1)).toBe('1,2')
})
