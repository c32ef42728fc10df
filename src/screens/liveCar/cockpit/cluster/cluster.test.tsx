import {act, screen} from '@testing-library/react'
import {createStore, useStore} from 'zustand'
import {useQuestions} from '@/platform/dialogs'
import {RACING_CHROME} from '@/screens/liveCar/cockpit/layouts/RacingLayout'
import {createRouteGuide} from '@/screens/liveCar/cockpit/map/routeGuide'
import {ASK_EVERY_TIME, setSelectedDashboardStyleId} from '@/screens/liveCar/cockpit/styles'
import {useReception} from '@/services/gps/reception'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import {useSpeedLimitStore} from '@/stores/speedWarnings'
import {laidOut} from '../../../../../test/laidOut'
import {testCar} from '../../../../../test/liveCar'
import {recordedMap} from '../../../../../test/mapRecorder'
import {Elsewhere, field, openScreen, press, type} from '../../../../../test/screens'
import {answering, failed, ok} from '../../../../../test/server'
import {beginSession} from '../../../../../test/session'
import {useCockpitChromeStore} from '../palette'
import {useStyleChoice} from '../stylePicker/useStyleChoice'
import type {GaugeClusterProps} from './clusterProps'
import {GaugeCluster} from './GaugeCluster'

// A phone on its side.
laidOut(800, 360)

const SETTINGS = '/profile/notification-settings'
const STREET = [21.03, 21.0345, 21.039].map(lat => [105.85, lat])
const WAY =
  '/route/v1/driving/105.85,21.03;105.85,21.039?overview=full&geometries=geojson&alternatives=true'
const server = answering(() => ({
  [`get ${SETTINGS}`]: ok({data: {notify_reminders: false, notify_speed_limit_warning: true}}),
  [`get ${WAY}`]: ok({
    code: 'Ok',
    routes: [{distance: 1000, duration: 300, geometry: {coordinates: STREET}}],
  }),
}))
beforeEach(() => beginSession())

const HERE: LivePosition = {lat: 21.03, lng: 105.85, heading: 90, speedKmh: 2.5}
/** What is remembered of one vehicle mustn't reach the next test. */
let vehicles = 0

type Props = Omit<GaugeClusterProps, 'choice'>
const shown = createStore<{props?: Props}>(() => ({}))
function Cockpit() {
  const {props} = useStore(shown)
  const choice = useStyleChoice(props?.vehicle.id ?? 0, true)
  return props && <GaugeCluster {...props} choice={choice} />
}

async function open(style?: string) {
  const id = ++vehicles
  if (style) await setSelectedDashboardStyleId(id, style)
  const {car, say, warn} = testCar()
  const positions = createStore<{position: LivePosition | null}>(() => ({position: null}))
  const props: Props = {
    vehicle: {id, name: 'Altis', fuelKey: 'xang', officialL100: null},
    car,
    positions,
    map: {
      isOn: true,
      hasStations: false,
      stations: [],
      guide: createRouteGuide(),
      toggle() {},
      toggleStations() {},
    },
    hasDemoWeather: false,
    onBack() {},
    onConnect() {},
    onDisconnect() {},
  }
  shown.setState({props})
  const {navigation} = await openScreen({Cockpit, OBDSetup: Elsewhere}, 'Cockpit')
  await act(() => new Promise(resolve => setTimeout(resolve, 20)))
  const change = (other: Partial<Props>) =>
    act(async () => shown.setState({props: {...props, ...other}}))
  return {
    navigation,
    say: (told: Parameters<typeof say>[0]) => act(async () => say(told)),
    warn,
    stand: (position: LivePosition | null) => act(async () => positions.setState({position})),
    car,
    map: props.map,
    change,
    link: (isConnected: boolean) =>
      change({
        car: {...car, isConnected, connectionState: isConnected ? 'connected' : 'disconnected'},
      }),
  }
}
const ground = () => useCockpitChromeStore.getState().pal?.bg
const RACING = RACING_CHROME.dark.bg
const shows = (words: string | RegExp) => screen.queryAllByText(words).length > 0

it('drives by the phone’s positions until a car is linked, and leads to linking one', async () => {
  const {navigation, stand, link, say} = await open('racing')
  await link(false)
  // Before any connection there needn't even be a position.
  expect(ground()).not.toBe(RACING)
  expect(shows('GPS · Kết nối OBD2')).toBe(true)
  await stand(HERE)
  expect(shows('3')).toBe(true)

  await link(true)
  await say({speedKmh: 47, coolantTempC: 90})
  expect(ground()).toBe(RACING)
  expect(shows('90')).toBe(true)

  // A lost car leaves its gauges as they were while nothing else is known.
  await stand(null)
  await link(false)
  expect(ground()).toBe(RACING)
  await stand(HERE)
  expect(ground()).not.toBe(RACING)
  await press(/OBD2/)
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'OBDSetup',
    params: {vehicleName: 'Altis', highlightBuyCta: false},
  })
})

it('drives on by the phone’s positions while the linked car tells no speed', async () => {
  const {car, change, stand, say} = await open()
  const capability = {vehicleId: 1, supportedPids: ['0C'], vin: null, discoveredAt: ''}
  await change({car: {...car, capability}})
  await stand({...HERE, speedKmh: 47})
  await say({rpm: 2000})
  expect(shows('47')).toBe(true)
  await say({rpm: 2000, speedKmh: 52})
  expect(await screen.findByText('52')).toBeTruthy()
})

it('drops what the car hasn’t told by its second reading, and keeps what it once did', async () => {
  const {say} = await open()
  await say({speedKmh: 40, coolantTempC: 90})
  expect(shows('Điện áp')).toBe(true)
  await say({speedKmh: 40})
  expect(shows('Điện áp')).toBe(false)
  expect(shows('Nước làm mát')).toBe(true)
})

it('gives the room of the revs to the speed of a car that has none', async () => {
  const {say} = await open()
  await say({speedKmh: 40})
  expect(shows('Vòng tua')).toBe(true)
  await say({speedKmh: 41})
  expect([shows('Vòng tua'), shows('Tốc độ')]).toEqual([false, true])
})

it('shows the map only where it has room, a position and a network, and says what is missing', async () => {
  const {stand, change, map} = await open()
  expect(screen.queryByTestId('map')).toBeNull()
  await stand(HERE)
  expect(await screen.findByTestId('map')).toBeTruthy()
  expect(recordedMap.props).toBeTruthy()
  await stand(null)
  expect(screen.queryByTestId('map')).toBeNull()
  await stand(HERE)
  await change({map: {...map, missing: 'obd.map_no_network'}})
  expect(screen.queryByTestId('map')).toBeNull()
  expect(shows('Mất mạng nên chưa có bản đồ')).toBe(true)
  act(() => useReception.setState({isLost: true}))
  expect(shows('Mất tín hiệu GPS')).toBe(true)
  act(() => useReception.setState({isLost: false}))
})

it('leads on where the driver goes once the network brings the map back', async () => {
  const {stand, change, map} = await open()
  await stand(HERE)
  act(() => map.guide.goTo({lat: 21.039, lng: 105.85}))
  await screen.findByText('1,0 km · 5 phút')
  await change({map: {...map, missing: 'obd.map_no_network'}})
  expect(screen.queryByText(/phút/)).toBeNull()
  await stand({...HERE, lat: 21.0345})
  await change({map})
  expect(screen.getByText('500 m · 3 phút')).toBeTruthy()
})

it('keeps a form that was opened over the map when the network takes the map away', async () => {
  const {stand, change, map} = await open()
  await stand(HERE)
  await press('Báo thông tin sai')
  await press('Thêm cây xăng còn thiếu')
  type(/^Tên cây xăng/, 'Petrolimex')
  await change({map: {...map, missing: 'obd.map_no_network'}})
  expect(screen.queryByTestId('map')).toBeNull()
  expect(field(/^Tên cây xăng/).value).toBe('Petrolimex')
})

it('has the reading that a warning speaks of in red, as long as it speaks', async () => {
  const {say, warn} = await open()
  const colorOf = () =>
    getComputedStyle(screen.getByText('Nước làm mát').parentElement as Element).backgroundColor
  await say({speedKmh: 40, coolantTempC: 102})
  const usual = colorOf()
  const finding = {ruleId: 'engine-overheat', severity: 'critical', can_drive: 'stop'} as const
  const texts = {title_vi: '', action_vi: '', beta: true}
  await act(async () => warn([{...finding, ...texts}]))
  expect(colorOf()).toBe('rgb(185, 28, 28)')
  await act(async () => warn([]))
  expect(colorOf()).toBe(usual)
})

it('shows what the engine burns in the throttle’s place, once the car tells it', async () => {
  const {car, change, say} = await open()
  await say({speedKmh: 40, throttlePct: 20})
  expect(shows('Bướm ga')).toBe(true)
  await change({car: {...car, fuelEconomyLatched: true}})
  expect([shows('Bướm ga'), shows('Mức tiêu hao')]).toEqual([false, true])
})

it('switches the warning of speed limits, and loses none of the other choices', async () => {
  await open()
  act(() => useSpeedLimitStore.getState().set(50, true, 'sign', 21, 105))
  const toggle = async () => {
    await press('Cài đặt')
    await screen.findByRole('button', {name: 'Cảnh báo tốc độ', pressed: true})
    await act(() => new Promise(resolve => setTimeout(resolve, 20)))
    await press('Cảnh báo tốc độ')
  }
  server.answer({[`put ${SETTINGS}`]: failed})
  await toggle()
  expect(useQuestions.getState().waiting).toHaveLength(1)
  expect(useSpeedLimitStore.getState().limitKmh).toBe(50)

  server.answer({[`put ${SETTINGS}`]: ok({})})
  await toggle()
  expect(server.sent()).toMatchObject({notify_reminders: false, notify_speed_limit_warning: false})
  expect(useSpeedLimitStore.getState().limitKmh).toBeNull()
  expect(await screen.findByText('Đã tắt cảnh báo tốc độ giới hạn')).toBeTruthy()
})

it('asks for a look at each visit until one is chosen for good', async () => {
  await open(ASK_EVERY_TIME)
  await press(/^HUD đường đua/)
  await press('Dùng kiểu này')
  expect(ground()).toBe(RACING)
})
