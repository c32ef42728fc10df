import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import dayjs from 'dayjs'
import type {User} from '@/api/account'
import {queryClient} from '@/api/cache/queryClient'
import type {Vehicle} from '@/api/vehicles'
import {HOUR_MS} from '@/data/durations'
import {simulatedPhone} from '@/platform/simulated/phone'
import {
  ASK_EVERY_TIME,
  getSelectedDashboardStyleId,
  setSelectedDashboardStyleId,
} from '@/screens/liveCar/cockpit/styles'
import {elm327, type VehicleCapability} from '@/services/obd/elm327'
import {removePairingForVehicle, savePairing} from '@/services/obd/pairings'
import {noCodes, useLiveValues} from '@/services/obd/session/liveValues'
import {useAuthStore} from '@/stores/auth'
import {useObdSessionStore} from '@/stores/obdSession'
import {overheating} from '../../../test/findings'
import {openScreen, press, reply} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import {beginSession} from '../../../test/session'
import {dismissOffer} from '../connect/guide/offer'
import VehicleDetailScreen from './VehicleDetailScreen'
import VehiclesScreen from './VehiclesScreen'
import VehicleTransferRequestsScreen from './VehicleTransferRequestsScreen'

const vios: Vehicle = {id: 7, ten: 'Vios', gia_mua: 0}
const wave: Vehicle = {id: 8, ten: 'Wave', is_motorbike: true}

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, wave]}),
  'get /vehicles/7': ok({data: vios}),
  'get /vehicles/7/reminders': ok({data: []}),
  'get /vehicles/8/reminders': ok({data: []}),
  'get /obd2/sessions/recent': ok({data: []}),
  'get /transfer-requests/incoming': ok({data: []}),
  'get /transfer-requests/outgoing': ok({data: []}),
}))

const open = (name: 'VehiclesList' | 'Requests') =>
  openScreen(
    {
      VehiclesList: VehiclesScreen,
      VehicleDetail: VehicleDetailScreen,
      Requests: VehicleTransferRequestsScreen,
    },
    name,
  )

describe('the list of vehicles', () => {
  it('tells which vehicle has an adapter, what is due and what has stood for days', async () => {
    const lastConnectedAt = Date.now() - 71 * HOUR_MS
    const adapter = {
      bleDeviceId: 'A',
      vehicleName: 'Vios',
      transport: 'ble',
      lastConnectedAt,
    } as const
    await savePairing({...adapter, vehicleId: 7})
    server.answer({
      'get /vehicles': ok({
        data: [vios, wave],
        meta: {obd_last_connected: {8: new Date(Date.now() - 100 * HOUR_MS).toISOString()}},
      }),
      'get /vehicles/7/reminders': ok({
        data: [
          {reminder: {id: 1, hang_muc: 'Thay nhớt'}, eval: {remaining_days: 5}},
          {reminder: {id: 2, hang_muc: 'Đăng kiểm'}, eval: {remaining_days: -2}},
        ],
      }),
      'get /vehicles/8/reminders': ok({
        data: [{reminder: {id: 3, hang_muc: 'Bảo hiểm'}, eval: {remaining_days: 0}}],
      }),
    })
    await open('VehiclesList')
    await screen.findByText('Đã ghép thiết bị OBD2')
    await screen.findByText('Đăng kiểm đã quá hạn')
    await screen.findByText('Bảo hiểm đến hạn hôm nay')
    await screen.findByText('Xe này chưa ghép thiết bị OBD2')
    // Two days and 23 hours are no three days.
    expect(screen.getAllByText(/ngày chưa chạy/).map(row => row.textContent)).toEqual([
      '4 ngày chưa chạy',
    ])
  })

  it('takes kilometres on the odometer for driving, though no phone or adapter was there', async () => {
    const day = (ago: number) => dayjs().subtract(ago, 'day').format()
    const read = (id: number, ago: number, km_since_last: number) => ({
      id,
      vehicle_id: 7,
      ngay: day(ago).slice(0, 10),
      odometer: 45_000,
      km_since_last,
    })
    const meta = {obd_last_connected: {7: day(14), 8: day(14)}}
    server.answer({
      'get /vehicles': ok({data: [vios, wave], meta}),
      'get /odometer': ({params}) =>
        ok({data: params.vehicle === 7 ? [read(3, 0, 0), read(2, 1, 345)] : [read(1, 9, 60)]}),
    })
    await open('VehiclesList')
    await screen.findByText('9 ngày chưa chạy')
    expect(screen.getAllByText(/ngày chưa chạy/)).toHaveLength(1)
  })

  it('takes a refuel for driving, also where nobody read its odometer', async () => {
    const ago = (days: number) => dayjs().subtract(days, 'day').format()
    const refuel = (days: number) => ({id: days, ngay: ago(days).slice(0, 10), odometer: 45_000})
    server.answer({
      'get /vehicles': ok({
        data: [vios, wave],
        meta: {obd_last_connected: {7: ago(14), 8: ago(14)}},
      }),
      'get /odometer': ok({data: []}),
      'get /refuels': ({params}) => ok({data: [refuel(params.vehicle === 7 ? 0 : 9), refuel(12)]}),
    })
    await open('VehiclesList')
    await screen.findByText('9 ngày chưa chạy')
    expect(screen.getAllByText(/ngày chưa chạy/)).toHaveLength(1)
  })

  it('praises no car that overheats, nor before it is known how its score stands now', async () => {
    const meta = {scores: {7: {total: 82, band: {key: 'good', label: 'Tốt'}}}}
    const health = late()
    server.answer({
      'get /vehicles': ok({data: [vios], meta}),
      'get /vehicles/7/health': health.answer,
    })
    await open('VehiclesList')
    await screen.findByText('82 · Tốt')
    act(() => {
      useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
      useLiveValues.setState({codes: {...noCodes, vehicleId: 7}, findings: [overheating]})
    })
    expect(screen.queryByText(/Tốt/)).toBeNull()
    const pillar = (max: number) => ({label: '', score: max, max})
    const pillars = {a: pillar(40), b: pillar(30), c: pillar(20), d: pillar(10)}
    await act(async () => health.give(ok({data: {score: {total: 100, pillars}}})))
    await screen.findByText('39 · Cần kiểm tra ngay')
    act(() => {
      useObdSessionStore.getState().clear()
      useLiveValues.setState({codes: noCodes, findings: null})
    })
    await screen.findByText('82 · Tốt')
  })

  it('offers no new vehicle where the server allows none', async () => {
    server.answer({'get /vehicles': ok({data: [vios], meta: {can_add_vehicle: false}})})
    await open('VehiclesList')
    await screen.findByText('Vios')
    expect(screen.queryByRole('button', {name: 'Thêm xe'})).toBeNull()
  })
})

it.each([
  ['for a motorbike', wave, () => {}],
  [
    'to who has one that the server doesn’t know yet',
    vios,
    () => savePairing({bleDeviceId: 'A', vehicleId: 7, vehicleName: 'Vios', transport: 'ble'}),
  ],
])('offers no adapter %s', async (_, vehicle, prepare) => {
  await beginSession()
  await prepare()
  server.answer({'get /vehicles': ok({data: [vehicle]})})
  await open('VehiclesList')
  await screen.findByRole('button', {name: new RegExp(`^${vehicle.ten}`)})
  expect(screen.queryByText('Đọc lỗi xe ngay trên điện thoại')).toBeNull()
  await removePairingForVehicle(vehicle.id)
})

it('offers an adapter only to those who have never connected one', async () => {
  const offer = 'Đọc lỗi xe ngay trên điện thoại'
  await beginSession()
  simulatedPhone.operations.fail('stores.kv.get', {lateMs: 200})
  await open('VehiclesList')
  await screen.findByRole('button', {name: /^Vios/})
  // Any later, it would push the list from under the finger.
  expect(screen.getByText(offer)).toBeTruthy()
  simulatedPhone.operations.heal()
  await act(async () => {
    useAuthStore.setState({user: {id: 1, has_connected_obd: true} as User})
  })
  expect(screen.queryByText(offer)).toBeNull()
  await act(beginSession)
  await screen.findByText(offer)
  // Dismissed elsewhere, such as on Home.
  await act(dismissOffer)
  expect(screen.queryByText(offer)).toBeNull()
})

it('shows and changes how the cockpit of a vehicle looks', async () => {
  await setSelectedDashboardStyleId(7, 'fan')
  await open('VehiclesList')
  await screen.findByText('Vios')
  await press(/^Vios/)
  await screen.findByText('Cánh quạt')
  await press(/^Kiểu đồng hồ/)
  await press(/^Luôn hỏi/)
  await screen.findByText('Luôn hỏi')
  expect(await getSelectedDashboardStyleId(7)).toBe(ASK_EVERY_TIME)
})

it.each([
  ['generic', 'Ước tính chung, chưa được hãng xác minh'],
  ['spec', 'Gợi ý của hãng'],
])('says whose schedule asks for the next work: %s', async (source, words) => {
  const items = [{source, hang_muc: 'engine_oil', done: false, tracked: false}]
  const upcoming_milestone = {checkpoint: 50_000, remaining_km: 900, items}
  server.answer({'get /vehicles/7': ok({data: vios, meta: {upcoming_milestone}})})
  await open('VehiclesList')
  await screen.findByText('Vios')
  await press(/^Vios/)
  await screen.findByText(words)
})

it('tells on return what was changed elsewhere meanwhile', async () => {
  const {navigation} = await open('VehiclesList')
  await screen.findByText('Vios')
  await press(/^Vios/)
  await screen.findByText('Quản lý xe')
  await act(async () => navigation.navigate('Requests'))

  const read = {vin: 'RLHGN2680MY012345'} as VehicleCapability
  jest.spyOn(elm327, 'getCachedCapability').mockResolvedValue(read)
  server.answer({'get /vehicles/7': ok({data: {...vios, ten: 'Vios mới'}})})
  await act(() => queryClient.invalidateQueries({queryKey: ['vehicles', 7], exact: true}))
  await act(async () => navigation.goBack())
  await screen.findByText('RLHGN2680MY012345')
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toEqual({vehicleId: 7, vehicleName: 'Vios mới'}),
  )
})

it('leaves a vehicle that was deleted', async () => {
  const {navigation} = await open('VehiclesList')
  await screen.findByText('Vios')
  await press(/^Vios/)
  await screen.findByText('Quản lý xe')
  server.answer({'get /vehicles/7': {status: 404}, 'get /vehicles': ok({data: [wave]})})
  await act(() => queryClient.invalidateQueries({queryKey: ['vehicles', 7], exact: true}))
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('VehiclesList'))
  await waitFor(() => expect(screen.queryByText('Vios')).toBeNull())
})

it('puts a vehicle to rest once, however often the switch is tapped before it moves', async () => {
  await open('VehiclesList')
  await screen.findByText('Vios')
  await press(/^Vios/)
  const rest = await screen.findByRole('switch', {name: /^Tạm không dùng xe/})
  const isOn = (is: boolean) =>
    waitFor(() => expect(rest.getAttribute('aria-checked')).toBe(String(is)))
  const resting = ok({data: {...vios, dang_nghi: true}})
  const change = late()
  server.answer({'post /vehicles/7/rest': change.answer})
  for (let times = 0; times < 3; times++) await act(async () => fireEvent.click(rest))
  await waitFor(() => expect(server.changes()).toEqual(['post /vehicles/7/rest']))
  server.answer({'get /vehicles/7': resting, 'post /vehicles/7/rest': failed})
  await act(async () => change.give(resting))
  await isOn(true)

  await act(async () => fireEvent.click(rest))
  await reply('Lỗi')
  await isOn(true)

  // Another phone has woken it already: a second flip would put it back to rest.
  server.answer({'get /vehicles/7': ok({data: vios})})
  await act(async () => fireEvent.click(rest))
  await isOn(false)
  expect(server.changes()).toHaveLength(2)
})

it('keeps the way to a vehicle that was sold, and takes the sale back', async () => {
  const gone = {...vios, is_sold: true}
  const sold = ok({data: gone})
  server.answer({'post /vehicles/7/sold': sold})
  const {navigation} = await open('VehiclesList')
  await press(/^Vios/)
  await press('Đã bán xe')
  server.answer({
    'get /vehicles/7': sold,
    'get /vehicles': ok({data: [wave], meta: {sold: [gone]}}),
  })
  await reply('Đã bán xe', 'Xác nhận')
  await screen.findByRole('switch', {name: /^Đã bán xe/})
  await act(async () => navigation.goBack())
  await press('Đã bán (1)')
  await press('Vios')
  await act(async () => fireEvent.click(await screen.findByRole('switch', {name: /^Đã bán xe/})))
  await waitFor(() => expect(server.bodies()).toEqual([{sold: true}, {sold: false}]))
})

it('reads a shared history once, and only where it was granted', async () => {
  const request = {vin: 'VIN1', requested_at: '2026-03-01T08:00:00Z', requester_vehicle_id: 7}
  server.answer({
    'get /transfer-requests/outgoing': ok({
      data: [
        {...request, id: 1, status: 'approved'},
        {...request, id: 2, vin: 'VIN2', status: 'denied'},
      ],
    }),
    'get /transfer-requests/incoming': failed,
    'get /vehicles/7/shared-history': ok({
      data: {dtc_total_count: 2, service_history: [{ngay: '', hang_muc: 'Thay lốp'}]},
    }),
  })
  await open('Requests')
  await screen.findByText('VIN: VIN1')
  expect(screen.queryByRole('button', {name: /VIN2/})).toBeNull()
  for (let times = 0; times < 3; times++) await press(/VIN1/)
  await screen.findByText('- · Thay lốp')
  expect(server.asked('get /vehicles/7/shared-history')).toHaveLength(1)
  // A list that couldn't be read isn't one without requests.
  await screen.findByText('Không tải được dữ liệu')
  expect(screen.queryByText('Chưa có ai xin xem lịch sử xe của bạn.')).toBeNull()
})

it('shows how a history request stands when the server won’t take an answer', async () => {
  const request = {id: 1, vin: 'VIN1', requested_at: '2026-03-01T08:00:00Z'}
  server.answer({
    'get /transfer-requests/incoming': ok({data: [{...request, status: 'pending'}]}),
    'post /transfer-requests/1/deny': {status: 409, data: {message: 'Đã trả lời rồi.'}},
  })
  await open('Requests')
  await screen.findByRole('button', {name: 'Từ chối'})
  server.answer({
    'get /transfer-requests/incoming': ok({data: [{...request, status: 'approved'}]}),
  })
  await press('Từ chối')
  await reply('Từ chối yêu cầu này?', 'Xác nhận')
  await reply('Đã trả lời rồi.')
  await waitFor(() => expect(screen.queryByRole('button', {name: 'Từ chối'})).toBeNull())
  expect(screen.getByText('Đã đồng ý')).toBeTruthy()
})
