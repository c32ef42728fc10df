import {act, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import AddOdometerScreen from '@/screens/odometer/AddOdometerScreen'
import EditOdometerScreen from '@/screens/odometer/EditOdometerScreen'
import AddRefuelScreen from '@/screens/refuels/AddRefuelScreen'
import EditRefuelScreen from '@/screens/refuels/EditRefuelScreen'
import AddReminderScreen from '@/screens/reminders/AddReminderScreen'
import {usMarket} from '../../test/regions'
import {Elsewhere, field, openScreen, press, type} from '../../test/screens'
import {answering, ok} from '../../test/server'

const vios = {id: 7, ten: 'Vios', odo_hien_tai: 8500, is_default: true}
const đồng = {code: 'VND', symbol: 'đ', position: 'after', decimals: 0, thousands: '.'}
const inMiles = {...vios, market: {...usMarket, code: 'VN', currency: {...đồng, decimal: ','}}}
const refuel = {id: 3, vehicle_id: 7, ngay: '2026-06-01', tong_tien: 300_000, so_lit: 15}
const fuel = {id: 1, ten: 'RON 95', nhom: 'xang', gia_hien_tai: 22_615, kich_hoat: true}

const server = answering(() => ({
  'get /vehicles': ok({data: [vios]}),
  'get /fuel-types': ok({data: [fuel]}),
  'get /refuels': ok({data: []}),
  'get /refuels/fuel-price': ok({gia: 22_615}),
  'get /refuels/3': ok({data: refuel}),
  'get /odometer/4': ok({data: {id: 4, vehicle_id: 7, odometer: 8500, ngay: '2026-06-01'}}),
}))

const screens = {
  AddOdometer: AddOdometerScreen,
  AddRefuel: AddRefuelScreen,
  AddReminder: AddReminderScreen,
  EditOdometer: EditOdometerScreen,
  EditRefuel: EditRefuelScreen,
  RefuelsList: Elsewhere,
}
const paid = {tong_tien: 500_000, so_lit: 22.11}

it.each<[keyof typeof screens, object, [label: RegExp, text: string][], RegExp, object]>([
  [
    'AddRefuel',
    {},
    [
      [/^Tổng tiền/, '500000'],
      [/^ODO/, '8900'],
    ],
    /^Lưu/,
    {...paid, gia_lit: 22_615, odometer: 8900},
  ],
  [
    'EditRefuel',
    {refuelId: 3},
    [
      [/^Tổng tiền/, '500000'],
      [/^Số lít/, '22,11'],
      [/^ODO/, '8900'],
    ],
    /^Cập nhật/,
    {...paid, odometer: 8900},
  ],
  ['AddOdometer', {}, [[/^Số ODO/, '8900']], /^Lưu/, {odometer: 8900}],
  ['EditOdometer', {odometerReadingId: 4}, [[/^Số ODO/, '8900']], /^Cập nhật/, {odometer: 8900}],
  [
    'AddReminder',
    {vehicleId: 7, hang_muc: 'Thay nhớt'},
    [[/^Chu kỳ km/, '8900']],
    /^Lưu/,
    {interval_km: 8900},
  ],
])('%s %j saves what was typed before another phone set miles and gallons', async (...test) => {
  const [name, params, typed, button, saved] = test
  await openScreen(screens, name, params)
  await waitFor(() => expect(field(typed[0]?.[0] ?? '')).toBeTruthy())
  if (name === 'AddRefuel') await waitFor(() => expect(field(/^Giá/).value).toBe('22.615'))
  for (const [label, text] of typed) type(label, text)

  server.answer({'get /vehicles': ok({data: [inMiles]})})
  await act(() => queryClient.invalidateQueries())
  await waitFor(() => expect(screen.getByDisplayValue('5.530')).toBeTruthy())
  await press(button)
  await waitFor(() => expect(server.sent()).toMatchObject(saved))
})
