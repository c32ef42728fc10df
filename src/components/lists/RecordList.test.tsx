import {QueryClientProvider} from '@tanstack/react-query'
import {act, render, screen, waitFor} from '@testing-library/react'
import {createRef} from 'react'
import {type FlatList, Text} from 'react-native'
import {changed} from '@/api/cache/changes'
import {queryClient} from '@/api/cache/queryClient'
import {tripsPage} from '@/api/trips'
import {press} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import {usePages} from './pages'
import {RecordList} from './RecordList'

const pageOf = (current_page: number, ...ids: number[]) =>
  ok({
    data: ids.map(id => ({id, started_at: `2026-03-0${id}`})),
    meta: {current_page, last_page: 3},
  })

const server = answering()
const list = createRef<FlatList>()

function Trips() {
  const trips = usePages({vehicleIds: [7], pageQuery: tripsPage, family: ['gps_trips']})
  return (
    <RecordList
      ref={list}
      endless
      items={trips.rows}
      keyOf={({id}) => String(id)}
      renderItem={({id}) => <Text>{`Trip ${id}`}</Text>}
      pages={trips}
      emptyIcon="road"
      emptyText="No trips"
    />
  )
}

const shown = () => screen.getAllByText(/^Trip/).map(({textContent}) => textContent)
const comeToTheEnd = () => act(async () => list.current?.props.onEndReached?.({distanceFromEnd: 0}))

const open = () =>
  render(
    <QueryClientProvider client={queryClient}>
      <Trips />
    </QueryClientProvider>,
  )

it('loads on as its end comes near, but asks again for a page that failed only by hand', async () => {
  const pages = [pageOf(1, 9, 8), pageOf(2, 8, 7), failed]
  server.answer({'get /gps/trips': ({params}) => pages[params.page - 1] ?? failed})
  open()
  await screen.findByText('Trip 8')
  await comeToTheEnd()
  await screen.findByText('Trip 7')
  expect(shown()).toEqual(['Trip 9', 'Trip 8', 'Trip 7'])

  await comeToTheEnd()
  await screen.findByRole('alert')
  await comeToTheEnd()
  expect(server.asked('')).toHaveLength(3)

  pages[2] = pageOf(3, 6)
  await press('Thử lại')
  await screen.findByText('Trip 6')
  await comeToTheEnd()
  expect(server.asked('')).toHaveLength(4)
})

it('never says that there is nothing while a first record may be on its way', async () => {
  server.answer({'get /gps/trips': pageOf(3)})
  open()
  await screen.findByText('No trips')
  const {answer, give} = late()
  server.answer({'get /gps/trips': answer})
  await act(async () => changed('trip'))
  await waitFor(() => expect(screen.queryByText('No trips')).toBeNull())
  await act(async () => give(pageOf(3, 9)))
  await screen.findByText('Trip 9')
})
