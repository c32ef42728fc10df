import {QueryClientProvider} from '@tanstack/react-query'
import {act, renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {refuelPage} from '@/api/refuels'
import {answering, ok} from '../../../test/server'
import {usePages} from './pages'

const server = answering()

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

const useRefuelPages = () => usePages({vehicleIds: [7], pageQuery: refuelPage, family: ['refuels']})

it('lists all although another phone deletes one between two pages', async () => {
  let stored = [6, 5, 4, 3, 2, 1].map(id => ({id, ngay: `2026-03-0${id}`}))
  server.answer({
    'get /refuels': ({params: {page}}) =>
      ok({data: stored.slice(page * 2 - 2, page * 2), meta: {current_page: page, last_page: 3}}),
  })
  const {result} = renderHook(useRefuelPages, {wrapper})
  const ids = () => result.current.rows.map(({id}) => id)
  await waitFor(() => expect(ids()).toEqual([6, 5]))

  stored = stored.filter(({id}) => id !== 6)
  // A while later.
  await act(async () => {
    await queryClient.invalidateQueries({refetchType: 'none'})
    await new Promise(resolve => setTimeout(resolve, 10))
  })
  await act(async () => result.current.more())
  await waitFor(() => expect(ids()).toEqual([5, 4, 3, 2]))
})

it('asks on an old list only for the next page, and for the last one, which tells whether all have moved; opened again, for the first', async () => {
  const asked: number[] = []
  server.answer({
    'get /refuels': ({params: {page}}) => {
      asked.push(page)
      return ok({data: [{id: 9 - page}], meta: {current_page: page, last_page: 9}})
    },
  })
  const {result, unmount} = renderHook(useRefuelPages, {wrapper})
  const grownTo = (count: number) => waitFor(() => expect(result.current.rows).toHaveLength(count))
  for (const count of [1, 2, 3]) {
    await grownTo(count)
    await act(async () => result.current.more())
  }
  await grownTo(4)
  const laterOn = async () => {
    asked.length = 0
    await act(() => queryClient.invalidateQueries({refetchType: 'none'}))
  }
  await laterOn()
  await act(async () => result.current.more())
  await grownTo(5)
  expect(asked.sort()).toEqual([4, 5])

  unmount()
  await laterOn()
  renderHook(useRefuelPages, {wrapper})
  await waitFor(() => expect(asked).toEqual([1]))
})
