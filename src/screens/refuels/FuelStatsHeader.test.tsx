import {QueryClientProvider} from '@tanstack/react-query'
import {fireEvent, render, screen} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import type {Refuel, RefuelListMeta} from '@/api/refuels'
import {answering, ok} from '../../../test/server'
import {FuelStatsHeader} from './FuelStatsHeader'
import {trendOf} from './stats/ConsumptionTrend'

const server = answering(() => ({'get /vehicles': ok({data: [{id: 7, ten: 'Vios'}]})}))

async function show(meta: RefuelListMeta, first: string) {
  server.answer({'get /refuels': ok({data: [], meta})})
  render(<FuelStatsHeader vehicleId={7} />, {
    wrapper: ({children}) => (
      <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
    ),
  })
  await screen.findByText(first)
}

it('leaves out what the server does not know', async () => {
  await show(
    {
      consumption: {l100km: 6.84, l100km_estimated: true, tong_lit: 120.5, tong_tien: null},
      extended_stats: {total_count: 0},
    },
    '~6,8',
  )
  expect(screen.getByText('120,50').textContent).toBe('120,50 lít')
  expect(screen.queryByText('Tổng chi phí')).toBeNull()
  expect(screen.queryByText('Thống kê chi tiết')).toBeNull()
})

it.each([
  [4, 'Khoảng 4 ngày nữa cần đổ tiếp (10/06/2026)'],
  [0, 'Dự kiến hôm nay cần đổ tiếp (10/06/2026)'],
  [-3, 'Đã quá ngày dự kiến đổ khoảng 3 ngày (10/06/2026)'],
])('tells with %p days left when to refuel', async (days_left, text) => {
  await show({prediction: {days_left, next_date: '2026-06-10'}}, text)
})

it('unfolds the details, with a range only where prices differ', async () => {
  const prices = {price_per_liter_min: 19_999.8, price_per_liter_max: 20_000.1}
  await show(
    {extended_stats: {total_count: 3, ...prices, consumption_min: 5, consumption_max: 7}},
    'Thống kê chi tiết',
  )
  expect(screen.queryByText('Mỗi km')).toBeNull()
  fireEvent.click(screen.getByText('Thống kê chi tiết'))
  expect(screen.getByText('Mỗi km').parentElement?.textContent).toBe('Mỗi km—')
  expect(screen.getByText('5,0 L/100km').parentElement?.textContent).toBe(
    '5,0 L/100km – 7,0 L/100km',
  )
  expect(screen.queryByText(/20\.000/)).toBeNull()
})

it('draws the last twelve consumptions that are certain, oldest first', () => {
  const refuels: Refuel[] = Array.from({length: 15}, (_, index) => ({
    id: index,
    vehicle_id: 7,
    ngay: `2026-05-${String(28 - index).padStart(2, '0')}`,
    l100km: index === 1 ? null : 5 + index,
    l100km_estimated: index === 3,
  }))
  const points = trendOf(refuels, 'L100')
  expect(points).toHaveLength(12)
  expect([points[0], points.at(-1)]).toEqual([
    {label: '15/05', value: 18},
    {label: '28/05', value: 5},
  ])
  const [none, real] = [refuels[0], refuels[2]]
  if (none && real) expect(trendOf([{...none, l100km: 0}, real], 'mpgUS')).toHaveLength(1)
})
