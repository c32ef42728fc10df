import {act, screen} from '@testing-library/react'
import type {LeaderboardBoard, RankedUser} from '@/api/leaderboard'
import {maybeOfferStoreReview} from '@/services/storeReview'
import {pass} from '../../../test/fakeTime'
import {openScreen, press} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import LeaderboardScreen from './LeaderboardScreen'
import {podiumOf} from './rankGroups'

jest.mock('@/services/storeReview', () => ({maybeOfferStoreReview: jest.fn()}))

const user = (user_id: number, rank: number, name: string, is_me = false): RankedUser => ({
  user_id,
  rank,
  name,
  value: 1200 - rank,
  is_me,
})
const top = [
  user(1, 1, 'An'),
  user(2, 1, 'Binh', true),
  user(3, 3, 'Chi'),
  user(4, 4, 'Dung'),
  user(5, 5, 'Em'),
]
const board: LeaderboardBoard = {
  top,
  my_rank: 1,
  my_value: 1199,
  in_top: true,
  total_participants: 16,
  country_name: 'Việt Nam',
  category_meta: {icon: 'fa-road', unit: 'km', label: 'Quãng đường'},
}
const category = (key: string, tab: string, label: string) => ({
  key,
  tab,
  label,
  icon: 'fa-road',
  period_label: key,
})
const days = category('total_days', 'days', 'Ngày')
const km = category('total_km', 'km', 'Quãng đường')

const server = answering(() => ({
  'get /leaderboard/categories': ok({data: {tabs: [days, km], all: [days, km]}}),
  'get /leaderboard': ok({data: board}),
}))
const open = (params?: object) =>
  openScreen({Leaderboard: LeaderboardScreen}, 'Leaderboard', params)
const asked = () =>
  server
    .asked('get /leaderboard')
    .flatMap(({params}) => (params?.category ? [params.category] : []))

it('puts who shares a rank on one step of the podium', () => {
  const {podium, others} = podiumOf(top)
  expect(podium.map(({rank, members}) => [rank, members.length])).toEqual([
    [1, 2],
    [3, 1],
    [4, 1],
  ])
  expect(others.map(({name}) => name)).toEqual(['Em'])
})

it('shows the user in place of an equal, and counts as everywhere else', async () => {
  await open()
  await screen.findByText('Binh')
  screen.getByText('+1 đồng hạng')
  expect(screen.queryByText('An')).toBeNull()
  screen.getByText('1.199 km · Quãng đường')
  screen.getByText('1.195 km')
})

it('says that the categories or a board failed to load, and tries again', async () => {
  server.answer({'get /leaderboard/categories': failed, 'get /leaderboard': failed})
  await open()
  await screen.findByText('Không tải được dữ liệu')
  expect(asked()).toEqual([])
  server.answer({'get /leaderboard/categories': ok({data: {tabs: [days, km], all: [days, km]}})})
  await press('Thử lại')
  await screen.findByRole('button', {name: 'Quãng đường'})
  await screen.findByText('Không tải được dữ liệu')
  server.answer({'get /leaderboard': ok({data: {...board, my_rank: null}})})
  await press('Thử lại')
  await screen.findByText('Bạn chưa có dữ liệu ở hạng mục này')
})

it('follows a link that is opened over it, also to a category that it was on before', async () => {
  const {navigation} = await open({category: 'total_km'})
  await screen.findByText('Binh')
  await press('Ngày')
  await act(async () => navigation.navigate('Leaderboard', {category: 'total_km'}))
  const isChosen = (name: string) =>
    screen.getByRole('button', {name}).getAttribute('aria-pressed') === 'true'
  expect([isChosen('Ngày'), isChosen('Quãng đường')]).toEqual([false, true])
  expect(asked()).toEqual(['total_km', 'total_days'])
})

it('celebrates a place on the podium once, and asks for a review only where one stays', async () => {
  await open()
  await screen.findByText('Binh')
  jest.useFakeTimers()
  await press('Quãng đường')
  await act(async () => pass(2700))
  expect(maybeOfferStoreReview).not.toHaveBeenCalled()
  await act(async () => pass(200))
  expect(maybeOfferStoreReview).toHaveBeenCalledTimes(1)
  await press('Ngày')
  await act(async () => pass(5000))
  expect(maybeOfferStoreReview).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})
