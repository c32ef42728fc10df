import {QueryClientProvider} from '@tanstack/react-query'
import {renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {answering, failed, ok} from '../../test/server'
import {queryClient} from './cache/queryClient'
import {useGpsTripRoutePoints} from './tripRoutes'

const server = answering()
const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)
const point = {lat: 10, lng: 106, ts: 1, spd: 30}

it('asks for each route once, for many at a time, without vague places, and takes what is no list for no way', async () => {
  server.answer({
    'get /gps/trips/route-points': ({params}) =>
      params.ids === '151'
        ? failed
        : ok({data: {3: [point, {...point, vague: true}], 7: {0: point}}}),
  })
  const ids = [7, 3, 7, ...Array.from({length: 151}, (_, index) => index + 1)]
  const {result} = renderHook(() => useGpsTripRoutePoints(ids), {wrapper})
  await waitFor(() => expect(result.current.isLoading).toBe(false))
  const {3: third, 7: seventh, 151: last} = result.current.data
  expect([third, seventh, last]).toEqual([[point], [], undefined])
  expect(result.current.isError).toBe(true)
  const asked = server.asked('get /gps/trips/route-points').map(({params}) => params.ids.split(','))
  expect(asked.map(list => [list[0], list.length])).toEqual([
    ['1', 150],
    ['151', 1],
  ])
})
