import {act, screen, waitFor} from '@testing-library/react'
import dayjs from 'dayjs'
import {changed} from '@/api/cache/changes'
import {usMarket} from '../../../test/regions'
import {Elsewhere, openScreen, press} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import ThongKeScreen from './ThongKeScreen'

const vios = {id: 7, ten: 'Vios', is_default: true}
const tesla = {id: 8, ten: 'Tesla', is_ev: true, market: usMarket}

const daysAgo = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD')
const at = (days: number, hour: number) =>
  dayjs().startOf('day').subtract(days, 'day').hour(hour).toISOString()

const refuel = (id: number, days: number, more = {}) => ({
  type: 'refuel',
  id,
  date: daysAgo(days),
  ngay: daysAgo(days),
  tong_tien: 100_000 * id,
  ...more,
})
const trip = (id: number, days: number, distance_km: number, more = {}) => ({
  id,
  started_at: at(days, 8),
  distance_km,
  ...more,
})
const session = (id: number, days: number, more = {}) => ({
  id,
  connected_at: at(days, 9),
  duration_seconds: 59,
  ...more,
})
const pageOf = (data: object[], current_page = 1, last_page = 1) =>
  ok({data, meta: {current_page, last_page}})

const server = answering(() => ({
  'get /vehicles': ok({data: [tesla, vios]}),
  'get /refuels': ok({data: []}),
  'get /timeline': pageOf([]),
  'get /gps/trips': ok({data: []}),
  'get /obd2/sessions/history': ok({data: []}),
}))

const open = (params?: object) =>
  openScreen({Stats: ThongKeScreen, EditRefuel: Elsewhere, GpsTrips: Elsewhere}, 'Stats', params)
async function tab(name: string) {
  const found = await screen.findByRole('tab', {name})
  await act(async () => found.click())
}
const words = () => document.body.textContent ?? ''
const LOAD_ERROR = 'Không tải được nhật ký'

it('tells day by day what was logged and driven, newest first', async () => {
  server.answer({
    'get /timeline': pageOf([
      refuel(3, 0),
      {type: 'odometer', id: 3, date: daysAgo(1), title: 'Ghi số ODO', odometer: 45_000},
      refuel(1, 10),
    ]),
    'get /gps/trips': ok({data: [trip(3, 0, 12.34, {driving_time_seconds: 3720}), trip(2, 2, 5)]}),
    'get /obd2/sessions/history': ok({
      data: [session(2, 2, {summary: {driving_score: 87}})],
    }),
  })
  const {navigation} = await open()
  await screen.findByText(/300\.000đ/)
  const order = [
    'Hôm nay',
    'Chuyến đi 12,3 km',
    '1g 2p',
    '300.000đ',
    'Hôm qua',
    'ODO: 45.000 km',
    dayjs().subtract(2, 'day').format('dddd'),
    'Phiên kết nối OBD2 · 87/100',
    '1 phút',
    'Chuyến đi 5,0 km',
  ]
  expect(words()).toMatch(new RegExp(order.join('.*')))
  expect(words()).not.toContain('100.000đ')

  await press('Tải thêm')
  await screen.findByText('100.000đ')
  await press(/300\.000đ/)
  expect(navigation.getCurrentRoute()).toMatchObject({name: 'EditRefuel', params: {refuelId: 3}})
})

it('never tells of one vehicle what another one did', async () => {
  server.answer({
    'get /gps/trips': ({params: {vehicle_id}}) => ok({data: [trip(1, 1, vehicle_id)]}),
    'get /obd2/sessions/history': ({params: {vehicle_id: driving_score}}) =>
      ok({data: [session(1, 1, {summary: {driving_score}})]}),
  })
  await open()
  await screen.findByText('Chuyến đi 7,0 km')
  await press('Tesla')
  await screen.findByText('Chuyến đi 8,0 km')
  await screen.findByText('Phiên kết nối OBD2 · 8/100')
  expect(screen.getAllByText(/^Chuyến đi|^Phiên/)).toHaveLength(2)
})

it('reads the log as far back as it looks, however much there is', async () => {
  // Fewer than five would let it look further back.
  const pages = [2, 3, 4, 5, 6, 20].map((days, index) => refuel(9 - index, days))
  server.answer({
    'get /timeline': ({params: {page}}) => pageOf([pages[page - 1] as object], page, 99),
  })
  await open()
  await waitFor(() => expect(server.asked('get /timeline')).toHaveLength(6))
  await screen.findByRole('button', {name: 'Tải thêm'})
  expect(server.asked('get /timeline')).toHaveLength(6)
})

it('keeps what there is when one source or page fails, and tries that again', async () => {
  server.answer({
    'get /timeline': ({params: {page}}) => (page === 1 ? pageOf([refuel(3, 1)], 1, 2) : failed),
    'get /gps/trips': failed,
    'get /obd2/sessions/history': ok({data: [session(1, 1)]}),
  })
  await open()
  await waitFor(() => expect(server.asked('get /timeline')).toHaveLength(2))
  await screen.findByText(LOAD_ERROR)
  screen.getByText('300.000đ')
  screen.getByText('Phiên kết nối OBD2')

  server.answer({
    'get /timeline': ({params: {page}}) => pageOf([refuel(page === 1 ? 3 : 2, 1)], page, 2),
    'get /gps/trips': ok({data: [trip(1, 1, 7)]}),
  })
  await press('Thử lại')
  await screen.findByText('Chuyến đi 7,0 km')
  await screen.findByText('200.000đ')
  expect(screen.queryByText(LOAD_ERROR)).toBeNull()
  // For the last days, then for the month that a quiet week opens.
  expect(server.asked('get /obd2/sessions/history')).toHaveLength(2)
})

it('looks back by itself as far as the last events of a vehicle that stood still', async () => {
  server.answer({
    'get /timeline': ({params: {vehicle}}) => pageOf([refuel(3, vehicle === vios.id ? 60 : 100)]),
  })
  await open()
  await screen.findByText('300.000đ')
  await press('Tesla')
  await screen.findByText('Không có sự kiện nào trong 90 ngày qua')
  expect(screen.queryByRole('button', {name: 'Tải thêm'})).toBeNull()
})

it('shows something older at the first tap, however quiet the month was', async () => {
  const lately = [1, 2, 3, 4, 5].map(id => refuel(id, 2))
  server.answer({'get /timeline': pageOf([...lately, refuel(7, 60)])})
  await open()
  await screen.findByText('500.000đ')
  await press('Tải thêm')
  await screen.findByText('700.000đ')
})

it('finds its answers again when it is opened again, and what was saved since', async () => {
  server.answer({'get /gps/trips': ok({data: [trip(1, 1, 7)]})})
  await open()
  await screen.findByText('Chuyến đi 7,0 km')
  await tab('Báo cáo')
  await tab('Dòng thời gian')
  await screen.findByText('Chuyến đi 7,0 km')
  // For the last days, then for the month that a quiet week opens.
  expect(server.asked('get /obd2/sessions/history')).toHaveLength(2)

  server.answer({'get /timeline': pageOf([refuel(3, 0)])})
  await act(async () => changed('refuel'))
  await screen.findByText('300.000đ')
})

it('lists one kind alone, and what it has when its next page fails', async () => {
  server.answer({
    'get /timeline': ({params: {page, type}}) =>
      type !== 'refuel' ? pageOf([]) : page === 1 ? pageOf([refuel(3, 400)], 1, 2) : failed,
  })
  await open()
  await tab('Xăng')
  await screen.findByText('300.000đ')
  await press('Tải thêm')
  await screen.findByText(LOAD_ERROR)
  screen.getByText('300.000đ')
  await press('Tesla')
  await screen.findByRole('tab', {name: 'Sạc điện'})
  await waitFor(() =>
    expect(server.asked('get /timeline').at(-1)?.params).toEqual({
      vehicle: 8,
      page: 1,
      type: 'refuel',
    }),
  )
})

it('shows the costs of the vehicle that it is opened for, each time', async () => {
  const {navigation} = await open({tab: 1, vehicleId: 8})
  const isChosen = (name: string) => screen.findByRole('button', {name, pressed: true})
  await isChosen('Tesla')
  await press('Vios')
  await isChosen('Vios')
  await tab('Dòng thời gian')
  await act(async () => navigation.navigate('Stats', {tab: 1, vehicleId: 8}))
  await isChosen('Tesla')
})
