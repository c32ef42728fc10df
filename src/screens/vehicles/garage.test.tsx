import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClientProvider} from '@tanstack/react-query'
import {act, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/queryClient'
import type {Vehicle} from '@/api/vehicles'
import {HOUR_MS} from '@/data/durations'
import type {VehiclesRoutes} from '@/navigation/routes'
import {simulatedPhone} from '@/platform/simulated/phone'
import {savePairing} from '@/services/obd/pairings'
import VehicleDetailScreen from './VehicleDetailScreen'
import VehiclesScreen from './VehiclesScreen'
import VehicleTransferRequestsScreen from './VehicleTransferRequestsScreen'

const vios: Vehicle = {id: 7, ten: 'Vios', gia_mua: 0}
const wave: Vehicle = {id: 8, ten: 'Wave', is_motorbike: true}

let answers: Record<string, object | number | Promise<object>>
let asked: string[]

beforeEach(() => {
  queryClient.clear()
  asked = []
  answers = {
    '/vehicles': {data: [vios, wave]},
    '/vehicles/7': {data: vios},
    '/transfer-requests/incoming': {data: []},
    '/transfer-requests/outgoing': {data: []},
  }
  simulatedPhone.network.setServer(async ({url = ''}) => {
    asked.push(url)
    const answer = (await answers[url]) ?? {data: null}
    return typeof answer === 'number' ? {status: answer} : {status: 200, data: answer}
  })
})
afterEach(() => queryClient.clear())

const Stack = createNativeStackNavigator<VehiclesRoutes & {Requests: undefined}>()

function open(first: 'VehiclesList' | 'Requests' = 'VehiclesList') {
  const navigation = createNavigationContainerRef<VehiclesRoutes>()
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator initialRouteName={first}>
          <Stack.Screen name="VehiclesList" component={VehiclesScreen} />
          <Stack.Screen name="VehicleDetail" component={VehicleDetailScreen} />
          <Stack.Screen name="Requests" component={VehicleTransferRequestsScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </QueryClientProvider>,
  )
  return navigation
}

const press = async (name: string | RegExp) => {
  await act(async () => fireEvent.click(screen.getByRole('button', {name})))
}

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
    answers['/vehicles'] = {
      data: [vios, wave],
      meta: {obd_last_connected: {8: new Date(Date.now() - 100 * HOUR_MS).toISOString()}},
    }
    answers['/vehicles/7/reminders'] = {
      data: [
        {reminder: {id: 1, hang_muc: 'Thay nhớt'}, eval: {remaining_days: 5}},
        {reminder: {id: 2, hang_muc: 'Đăng kiểm'}, eval: {remaining_days: -2}},
      ],
    }
    open()
    await screen.findByText('Đã cài đặt OBD2')
    await screen.findByText('Đăng kiểm đã quá hạn')
    await screen.findByText('Xe này chưa cài đặt OBD2')
    // Two days and 23 hours are no three days.
    expect(screen.getAllByText(/ngày chưa chạy/).map(row => row.textContent)).toEqual([
      '4 ngày chưa chạy',
    ])
  })

  it('offers no new vehicle where the server allows none', async () => {
    answers['/vehicles'] = {data: [vios], meta: {can_add_vehicle: false}}
    open()
    await screen.findByText('Vios')
    expect(screen.queryByRole('button', {name: 'Thêm xe'})).toBeNull()
  })
})

it('leaves a vehicle that was deleted', async () => {
  const navigation = open()
  await screen.findByText('Vios')
  await press(/^Vios/)
  await screen.findByText('Quản lý xe')
  answers['/vehicles/7'] = 404
  answers['/vehicles'] = {data: [wave]}
  await act(() => queryClient.invalidateQueries({queryKey: ['vehicles', 7], exact: true}))
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('VehiclesList'))
  await waitFor(() => expect(screen.queryByText('Vios')).toBeNull())
})

it('puts a vehicle to rest once, however often the switch is tapped before it moves', async () => {
  open()
  await screen.findByText('Vios')
  await press(/^Vios/)
  const rest = await screen.findByRole('switch', {name: /^Tạm không dùng xe/})
  let answer = (_: object) => {}
  answers['/vehicles/7'] = new Promise(resolve => {
    answer = resolve
  })
  for (let times = 0; times < 3; times++) await act(async () => fireEvent.click(rest))
  expect(asked.filter(url => url.endsWith('/rest'))).toHaveLength(1)
  await act(async () => answer({data: {...vios, dang_nghi: true}}))
  await waitFor(() => expect(rest.getAttribute('aria-checked')).toBe('true'))
})

it('reads a shared history once, and only where it was granted', async () => {
  const request = {vin: 'VIN1', requested_at: '2026-03-01T08:00:00Z', requester_vehicle_id: 7}
  answers['/transfer-requests/outgoing'] = {
    data: [
      {...request, id: 1, status: 'approved'},
      {...request, id: 2, vin: 'VIN2', status: 'denied'},
    ],
  }
  answers['/transfer-requests/incoming'] = 422
  answers['/vehicles/7/shared-history'] = {
    data: {dtc_total_count: 2, service_history: [{ngay: '', hang_muc: 'Thay lốp'}]},
  }
  open('Requests')
  await screen.findByText('VIN: VIN1')
  expect(screen.queryByRole('button', {name: /VIN2/})).toBeNull()
  for (let times = 0; times < 3; times++) await press(/VIN1/)
  await screen.findByText('- · Thay lốp')
  expect(asked.filter(url => url.endsWith('shared-history'))).toHaveLength(1)
  // A list that couldn't be read isn't one without requests.
  await screen.findByText('Không tải được dữ liệu', undefined, {timeout: 3000})
  expect(screen.queryByText('Chưa có ai xin xem lịch sử xe của bạn.')).toBeNull()
})
