import {CommonActions} from '@react-navigation/native'
import {act, cleanup, fireEvent, screen, waitFor, within} from '@testing-library/react'
import {changed} from '@/api/cache/changes'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {savePairing} from '@/services/obd/pairings'
import {noCodes, useLiveValues} from '@/services/obd/session/liveValues'
import {useNetworkStatusStore} from '@/stores/network'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {overheating} from '../../../test/findings'
import {usMarket} from '../../../test/regions'
import {Elsewhere, openScreen, reply} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import HomeScreen from './HomeScreen'

const vios = {id: 7, ten: 'Vios', odo_hien_tai: 45_210, is_default: true}
const rebel = {id: 8, ten: 'Rebel', odo_hien_tai: 16_093, market: usMarket}
const due = (id: number, work: string, state: object) => ({
  reminder: {id, hang_muc: work},
  eval: state,
})
const oil = due(1, 'Thay nhớt', {status: 'qua_han', remaining_days: 60, remaining_km: -800})
const tax = due(2, 'Phí đường bộ', {status: 'sap_toi', remaining_days: 12})

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, rebel]}),
  'get /vehicles/7/reminders': ok({data: [tax, oil]}),
  'get /vehicles/8/reminders': ok({data: []}),
  'get /notifications': ok({data: [{read: false}, {read: true}]}),
  'get /dashboard': ok({data: {this_month: {tong_tien: '500000'}, consumption: '6.14'}}),
}))

const {permissions, stores, location} = simulatedPhone
const start = permissions.settings.getState()
afterEach(async () => {
  cleanup()
  await useI18nStore.getState().setLang('vi')
  permissions.settings.setState(start)
  useSelectedVehicleStore.setState({selectedVehicleId: null})
  useObdSessionStore.getState().clear()
  useLiveValues.setState({codes: noCodes, findings: null})
  useNetworkStatusStore.setState({isOnline: true})
  for (const key of await stores.kv.keys()) await stores.kv.remove(key)
})

const open = () =>
  openScreen(
    {
      Dashboard: HomeScreen,
      EditReminder: Elsewhere,
      ObdSystemHealth: Elsewhere,
      OdometerList: Elsewhere,
      Tabs: Elsewhere,
    },
    'Dashboard',
  )
/** Searching by role takes seconds on so full a screen. */
const tap = (words: string | RegExp) =>
  act(async () => {
    fireEvent.click(screen.getByText(words))
  })
const highlight = () => screen.queryByText('CẦN CHÚ Ý')?.closest('[role=button]')?.textContent
const copy = (vehicles: object[]) =>
  stores.kv.set('tarquel_vehicles_offline_cache_v1', JSON.stringify({data: vehicles}))

describe('with vehicles', () => {
  it('tells what is most urgent, and keeps a closed one in the list', async () => {
    await open()
    await screen.findByText('45.210 km')
    expect(highlight()).toBe('CẦN CHÚ ÝThay nhớtQuá 800 km')
    const heading = screen.getByText('Lời nhắc của bạn')
    const rows = () => heading.parentElement?.parentElement?.parentElement
    expect(rows()?.textContent).toContain('Phí đường bộCòn 12 ngày')
    expect(rows()?.textContent).not.toContain('Thay nhớt')

    const [close] = screen.getAllByLabelText(/^Đóng: CẦN CHÚ Ý/)
    await act(async () => fireEvent.click(close as HTMLElement))
    expect(highlight()).toBeUndefined()
    expect(rows()?.textContent).toContain('Thay nhớtQuá 800 km')
  })

  it('puts before all else what stops the car, also when that turns out while somebody looks on', async () => {
    await savePairing(pairing)
    await open()
    await screen.findByText('45.210 km')
    expect(highlight()).toContain('Thay nhớt')
    act(() => {
      useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
      useLiveValues.setState({codes: {...noCodes, vehicleId: 7}, findings: [overheating]})
    })
    expect(highlight()).toMatch(/^CẦN CHÚ ÝĐộng cơ quá nhiệt.*dừng xe/)
    const [danger, ...others] = ['Động cơ quá nhiệt', 'Cho phép vị trí', 'Thay nhớt'].map(words =>
      screen.getByText(words),
    )
    for (const other of others)
      expect(danger?.compareDocumentPosition(other)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
  })

  it('tells by its name what stops the linked car, also while another vehicle is chosen', async () => {
    useSelectedVehicleStore.setState({selectedVehicleId: 8})
    await open()
    await screen.findAllByText('Rebel')
    act(() => {
      useObdSessionStore.getState().patch({connected: true, vehicleId: 7, vehicleName: 'Vios'})
      useLiveValues.setState({codes: {...noCodes, vehicleId: 7}, findings: [overheating]})
    })
    expect(highlight()).toMatch(/^CẦN CHÚ ÝVios\nĐộng cơ quá nhiệt.*dừng xe/)
  })

  it('calls a car of nobody the linked one only here, since its scan outlasts the link', async () => {
    const {navigation} = await open()
    await screen.findByText('45.210 km')
    act(() => {
      useObdSessionStore.getState().patch({connected: true, vehicleId: null, vehicleName: null})
      useLiveValues.setState({codes: {...noCodes, vehicleId: 0}, findings: [overheating]})
    })
    await tap(/^Xe đang kết nối /)
    expect(navigation.getCurrentRoute()?.params).toEqual({vehicleId: 0, vehicleName: ''})
  })

  it('shows a closed reminder again when it gets worse, and when it comes round again', async () => {
    const close = async () => {
      const [button] = screen.getAllByLabelText(/^Đóng: CẦN CHÚ Ý/)
      await act(async () => fireEvent.click(button as HTMLElement))
    }
    const visitWhen = async (state: object) => {
      cleanup()
      server.answer({'get /vehicles/7/reminders': ok({data: [due(2, 'Phí đường bộ', state)]})})
      changed('reminder')
      await open()
      await screen.findByText('45.210 km')
      return highlight()
    }
    const soon = {status: 'sap_toi', remaining_days: 12}
    expect(await visitWhen(soon)).toContain('Còn 12 ngày')
    await close()
    expect(await visitWhen({...soon, remaining_days: 3})).toBeUndefined()
    expect(await visitWhen({status: 'qua_han', remaining_days: -1})).toContain('Quá 1 ngày')
    await close()
    expect(await visitWhen({status: 'qua_han', remaining_days: -9})).toBeUndefined()
    expect(await visitWhen({status: 'ok', remaining_days: 356})).toBeUndefined()
    expect(await visitWhen(soon)).toContain('Còn 12 ngày')
  })

  it('moves nothing when an answer is late: what it says is urgent comes last until the next visit', async () => {
    const reminders = late()
    server.answer({'get /vehicles/7/reminders': reminders.answer})
    const {navigation} = await open()
    expect(screen.queryByText('45.210 km')).toBeNull()
    await screen.findByText('45.210 km')
    await act(async () => reminders.give(ok({data: [oil]})))
    await screen.findByText('Thay nhớt')
    expect(highlight()).toBeUndefined()

    await act(async () => navigation.dispatch(CommonActions.navigate('OdometerList')))
    await act(async () => navigation.goBack())
    expect(highlight()).toContain('Thay nhớt')
  })

  it('tells at the next visit what else is urgent, and nothing of a vehicle at rest', async () => {
    const {navigation} = await open()
    await screen.findByText('45.210 km')
    const [close] = screen.getAllByLabelText(/^Đóng: CẦN CHÚ Ý/)
    await act(async () => fireEvent.click(close as HTMLElement))
    await act(async () => navigation.dispatch(CommonActions.navigate('OdometerList')))
    await act(async () => navigation.goBack())
    expect(highlight()).toContain('Phí đường bộ')

    cleanup()
    server.answer({'get /vehicles': ok({data: [{...vios, dang_nghi: true}]})})
    changed('vehicle')
    await open()
    await screen.findByText('45.210 km')
    await waitFor(() => expect(screen.queryByText('Phí đường bộ')).toBeNull())
  })

  it('tells what a drive with the adapter has made due, as soon as that is uploaded', async () => {
    server.answer({'get /vehicles/7/reminders': ok({data: []})})
    await open()
    await screen.findByText('45.210 km')
    expect(screen.queryByText('Thay nhớt')).toBeNull()
    server.answer({'get /vehicles/7/reminders': ok({data: [oil]})})
    await act(async () => changed('obdSession'))
    await screen.findByText('Thay nhớt')
  })

  it('shows another one in its own units, and forgets one that is gone', async () => {
    useSelectedVehicleStore.setState({selectedVehicleId: 99})
    await open()
    await screen.findByText('45.210 km')
    await tap('Vios')
    await tap('Rebel')
    await screen.findByText('10,000 mi')
    expect(useSelectedVehicleStore.getState().selectedVehicleId).toBe(8)
    expect(screen.getByLabelText('$500,000.00')).toBeTruthy()
    expect(screen.getByText('38.3')).toBeTruthy()
    expect(highlight()).toBeUndefined()
  })

  it('keeps the fuel chart as it was chosen, to compare one vehicle with another', async () => {
    const recent_months = [{tong_tien: 200}, {tong_tien: 300}]
    const recent_consumption_points = [
      {ngay: '2026-02-05', l100: 6.1},
      {ngay: '2026-03-05', l100: 5.9},
    ]
    server.answer({'get /dashboard': ok({data: {recent_months, recent_consumption_points}})})
    await open()
    await screen.findByText('Biểu đồ đổ xăng')
    await tap('Biểu đồ đổ xăng')
    await tap('Mức tiêu hao')
    await screen.findAllByText('5,9 L/100km')
    await tap('Vios')
    await tap('Rebel')
    await screen.findAllByText('39.9 MPG')
  })

  it('never takes what it couldn’t load for nothing to do', async () => {
    server.answer({'get /vehicles/7/reminders': failed})
    await open()
    await screen.findByText('Không tải được dữ liệu')
    server.answer({'get /vehicles/7/reminders': ok({data: [tax]})})
    await tap('Thử lại')
    await screen.findByText('Phí đường bộ')
  })

  it('leads from a suggestion to what it is about, and stops calling for a look', async () => {
    const suggestions = [
      {key: 'a', title: 'Lâu chưa cập nhật ODO', covers: 'odo', icon: 'fa-gauge-high'},
      {key: 'b', title: 'Xe đang ổn', severity: 'good'},
    ]
    server.answer({'get /dashboard': ok({data: {suggestions}})})
    const {routes} = await open()
    await screen.findByText('Xe đang ổn')
    expect(screen.getByText('Xe đang ổn').closest('[role=button]')).toBeNull()
    await tap('Lâu chưa cập nhật ODO')
    expect(routes()).toEqual(['Home', 'Dashboard', 'OdometerList'])
    expect(await stores.kv.get('home_suggestions_seen_date_v1')).toMatch(/^\d{4}-\d\d-\d\d$/)
  })
})

describe('without a vehicle', () => {
  it('says so when the last one was deleted, whatever the copy of last time holds', async () => {
    await copy([vios])
    server.answer({'get /vehicles': ok({data: []})})
    await open()
    await screen.findByText('Bắt đầu với xe của bạn')
    expect(screen.queryByText('Vios')).toBeNull()
  })

  it('never looks so when the list can’t be loaded', async () => {
    server.answer({'get /vehicles': failed})
    await open()
    await screen.findByText('Không tải được danh sách xe')
    expect(screen.queryByText('Bắt đầu với xe của bạn')).toBeNull()
    server.answer({'get /vehicles': ok({data: [vios]})})
    await tap('Thử lại')
    await screen.findByText('45.210 km')
  })

  it('never looks so while the list comes in another language', async () => {
    await open()
    await screen.findByText('45.210 km')
    const vehicles = late()
    server.answer({'get /vehicles': vehicles.answer})
    await act(() => useI18nStore.getState().setLang('en'))
    expect(screen.queryByText('Start with your vehicle')).toBeNull()
    await act(async () => vehicles.give(ok({data: [vios]})))
    await screen.findByText('45.210 km')
  })

  it('shows the vehicles of last time without a network, and says that they are', async () => {
    await copy([vios])
    useNetworkStatusStore.setState({isOnline: false})
    server.answer({'get /vehicles': failed, 'get /dashboard': failed})
    await open()
    await screen.findByText('45.210 km')
    const banner = screen.getByText(/^Đang mất mạng/).closest('[role=button]') as HTMLElement
    server.answer({'get /vehicles': ok({data: [{...vios, odo_hien_tai: 45_300}]})})
    await act(async () => useNetworkStatusStore.setState({isOnline: true}))
    await act(async () => fireEvent.click(within(banner).getByText('Thử lại')))
    await screen.findByText('45.300 km')
    await waitFor(() => expect(screen.queryByText(/^Đang mất mạng/)).toBeNull())
  })
})

const pairing = {
  bleDeviceId: 'adapter',
  vehicleId: 7,
  vehicleName: 'Vios',
  transport: 'ble',
} as const

it('offers to record trips by itself only with an adapter, and until that is allowed, here or elsewhere', async () => {
  server.answer({'get /weather': ok({data: {temp: 31}})})
  await open()
  await screen.findByText('45.210 km')
  expect(screen.queryByText('Cho phép vị trí')).toBeNull()
  cleanup()
  await savePairing(pairing)
  const {navigation} = await open()
  await screen.findByText('Cho phép vị trí')
  const comeBackAllowing = async (name: 'location' | 'backgroundLocation') => {
    await act(async () => navigation.dispatch(CommonActions.navigate('OdometerList')))
    permissions.set(name, 'granted')
    await act(async () => navigation.goBack())
  }
  await comeBackAllowing('location')
  await screen.findByText('31°')
  expect(screen.getByText('Cho phép vị trí')).toBeTruthy()
  await comeBackAllowing('backgroundLocation')
  await waitFor(() => expect(screen.queryByText('Cho phép vị trí')).toBeNull())
})

it('says what the position is for before it asks for it, and takes a no for longer than one visit', async () => {
  await savePairing(pairing)
  await open()
  await screen.findByText('Cho phép vị trí')
  await tap('Cho phép vị trí')
  await reply('Ghi hành trình bằng vị trí chạy nền', 'Không, cảm ơn')
  expect((await permissions.get('location')).granted).toBe(false)
  cleanup()
  await open()
  await screen.findByText('45.210 km')
  expect(screen.queryByText('Cho phép vị trí')).toBeNull()
})

it('asks for the weather of the area, not of the address', async () => {
  permissions.settings.setState(({held}) => ({held: {...held, location: 'granted'}}))
  location.settings.setState({place: {latitude: 10.776889, longitude: 106.700806, speed: 0}})
  server.answer({'get /weather': ok({data: {temp: 0, aqi: {value: 51, tone: 'amber'}}})})
  await open()
  await screen.findByText('0°')
  expect(server.asked('get /weather').map(({params}) => params)).toEqual([{lat: 10.78, lng: 106.7}])
  await tap('AQI 51')
  expect(screen.getByText('Trung bình')).toBeTruthy()
})
