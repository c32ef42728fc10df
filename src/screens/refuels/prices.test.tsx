import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {usMarket} from '../../../test/regions'
import {openScreen, press} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import FuelPricesScreen from './FuelPricesScreen'
import {latestEffectiveDate} from './prices/currentPrices'
import {chartable} from './prices/FuelHistoryChart'

const fuel = (id: number, ten: string, more = {}) => ({
  id,
  ten,
  nhom: 'xang',
  kich_hoat: true,
  gia_hien_tai: 24_990,
  hieu_luc: '05/11/2026',
  ...more,
})
const history = {
  labels: ['2026-05-01', '2026-05-08'],
  series: [
    {label: 'RON 95', data: [20_000, 21_000], last: 21_000},
    {label: 'Never sold', data: [null, null]},
    {label: 'DO', data: [18_000, null]},
  ],
}

const server = answering(() => ({
  'get /vehicles': ok({
    data: [
      {id: 7, ten: 'Vios', is_default: true},
      {id: 8, ten: 'Rebel', market: usMarket},
    ],
  }),
  'get /markets': ok({
    data: {picker: [], selectable: [{code: 'VN', name: 'Vietnam', name_vi: 'Việt Nam'}]},
  }),
  'get /fuel-types': ok({
    data: [
      fuel(1, 'RON 95', {gia_vung2: 25_480}),
      fuel(2, 'E5'),
      fuel(3, 'A92', {kich_hoat: false}),
      fuel(4, 'Ethanol', {gia_hien_tai: null}),
      fuel(5, 'LPG', {nhom: undefined}),
    ],
  }),
  'get /refuels/fuel-price-history': ok({data: history}),
}))

const open = (vehicleId?: number) =>
  openScreen({FuelPrices: FuelPricesScreen}, 'FuelPrices', {vehicleId})
const showHistory = () =>
  act(async () => {
    fireEvent.click(screen.getByRole('tab', {name: 'Lịch sử'}))
  })

it('lists what is sold, in two zones as soon as one fuel has them', async () => {
  await open()
  await screen.findByText('Giá hiện hành tại Việt Nam · Áp dụng từ 05/11/2026')
  expect(screen.getAllByRole('heading').map(({textContent}) => textContent)).toEqual(
    expect.arrayContaining(['Xăng', 'khac']),
  )
  expect(screen.getAllByText('24.990đ/L')).toHaveLength(3)
  expect(screen.getByText('25.480đ/L')).toBeTruthy()
  expect(screen.getAllByText('—')).toHaveLength(2)
  // Read out in one go: the price of a zone says nothing without its fuel.
  expect(screen.getByLabelText('RON 95, Vùng 1 24.990đ/L, Vùng 2 25.480đ/L')).toBeTruthy()
  for (const gone of ['A92', 'Ethanol']) expect(screen.queryByText(gone)).toBeNull()
})

it('tells failures from missing prices, and tries again', async () => {
  server.answer({'get /fuel-types': failed, 'get /refuels/fuel-price-history': failed})
  await open()
  await screen.findByText('Không tải được dữ liệu')
  server.answer({'get /fuel-types': ok({data: []})})
  await press('Thử lại')
  await screen.findByText('Chưa có dữ liệu giá.')

  await showHistory()
  await screen.findByText('Không tải được dữ liệu')
  server.answer({'get /refuels/fuel-price-history': ok({data: {empty: true}})})
  await press('Thử lại')
  await screen.findByText('Chưa có dữ liệu lịch sử giá.')
})

it('asks for no prices where there is no board', async () => {
  await open(8)
  await screen.findByText('Khu vực này chưa được hỗ trợ')
  expect(server.asked('get /fuel-types')).toEqual([])
})

it('draws one fuel at a time in a colour of its own', async () => {
  await open()
  await screen.findByText('RON 95')
  expect(server.asked('get /refuels/fuel-price-history')).toEqual([])
  await showHistory()
  await screen.findByText('21.000đ/L')
  await press('DO')
  await waitFor(() => expect(screen.queryByText('21.000đ/L')).toBeNull())
  expect(chartable(history).map(({label, color}) => [label, color])).toEqual([
    ['RON 95', '#ef4444'],
    ['DO', '#f59e0b'],
  ])
})

it.each([
  [['05/11/2024', '21/10/2024', '5/1/2025'], '5/1/2025'],
  [['soon', null, '01/02/2024'], '01/02/2024'],
  [[null, undefined], null],
])('finds the newest date in %j', (dates, newest) => {
  expect(latestEffectiveDate(dates.map(hieu_luc => ({hieu_luc})))).toBe(newest)
})
