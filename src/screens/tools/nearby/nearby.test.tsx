import {act, cleanup, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import {isWorthStoring} from '@/api/cache/storedCache'
import {simulatedPhone} from '@/platform/simulated/phone'
import {openScreen, press} from '../../../../test/screens'
import {answering, ok} from '../../../../test/server'
import NearbyGaragesScreen from '../garages/NearbyGaragesScreen'
import NearbyStationsScreen from '../stations/NearbyStationsScreen'

const pump = {name: 'PVOIL 7', addr: '12 Lê Lợi', dist: 999.6, lat: 10.7, lng: 106.6}
const charger = {name: 'Trạm A', dist: '1500', lat: 10.7, lng: 106.6, power: '60'}
const garage = {name: 'Gara Minh', dist: 300, lat: 10.7, lon: 106.6, phone: '028 38 22'}

const server = answering(() => ({
  'get /vehicles': ok({data: [{id: 7, ten: 'Vios', is_default: true}]}),
  'get /refuels/nearby-stations': ok({supported: true, stations: [pump]}),
  'get /refuels/nearby-charging': ok({
    supported: true,
    groups: {VinFast: [charger], BYD: []},
    default_hang: 'BYD',
  }),
  'get /garages/nearby': ok({supported: true, garages: [garage]}),
  'get /dang-kiem/nearby': ok({supported: true, centers: []}),
}))

const {permissions, operations, location} = simulatedPhone
const start = permissions.settings.getState()
const spot = {latitude: 10.123456, longitude: 106.654321}

beforeEach(() => location.settings.setState({place: spot}))
afterEach(() => {
  cleanup()
  permissions.settings.setState(start)
  location.settings.setState({place: null})
})

it('asks again for a refused position, then lists stations and drives to them', async () => {
  permissions.settings.setState({reply: 'refuse'})
  await openScreen({NearbyStations: NearbyStationsScreen}, 'NearbyStations')
  await screen.findByText('Cần quyền vị trí')
  permissions.settings.setState({reply: 'allow'})
  await press('Thử lại')
  await screen.findByText('PVOIL 7')
  expect(screen.getByText('1000 m')).toBeTruthy()
  expect(server.asked('get /refuels/nearby').map(({params}) => params)).toEqual([
    {lat: 10.123456, lon: 106.654321, vehicle: 7},
  ])
  await press('Dẫn đường')
  expect(operations.calls('links.open')[0]?.args).toEqual(['google.navigation:q=10.7,106.6'])
})

it('offers to switch location on, and says what is wrong as long as it is off', async () => {
  location.settings.setState({servicesOn: false})
  for (const answer of [null, 'on']) simulatedPhone.system.prepare(answer)
  await openScreen({NearbyGarages: NearbyGaragesScreen}, 'NearbyGarages')
  await screen.findByText('Định vị đang tắt')
  await press('Thử lại')
  await screen.findByText('Gara Minh')
})

it('knows a station by whatever names its facts come', async () => {
  const {name: ten, addr: dia_chi, dist: distance, lat, lng: lon} = pump
  const data = [{ten, dia_chi, distance, lat, lon}]
  server.answer({'get /refuels/nearby-stations': ok({data})})
  await openScreen({NearbyStations: NearbyStationsScreen}, 'NearbyStations', spot)
  await screen.findByText('PVOIL 7')
  for (const fact of ['12 Lê Lợi', '1000 m', 'Dẫn đường']) screen.getByText(fact)
})

it('starts with the make whose chargers are there, and keeps what it found for a while', async () => {
  const params = {mode: 'charging', ...spot}
  await openScreen({NearbyStations: NearbyStationsScreen}, 'NearbyStations', params)
  await screen.findByText('Trạm A')
  expect(screen.getByText('1,5 km')).toBeTruthy()
  expect(screen.getByText('60 kW')).toBeTruthy()
  expect(screen.getByRole('button', {name: 'BYD (0)'}).getAttribute('aria-disabled')).toBe('true')
  for (const tab of ['Cây xăng', 'Trạm sạc', 'Cây xăng'])
    await act(async () => screen.getByRole('tab', {name: tab}).click())
  await screen.findByText('PVOIL 7')
  const looked = server.asked('get /refuels/nearby')
  expect(new Set(looked.map(({url, params}) => url + params.vehicle)).size).toBe(looked.length)
})

it.each([
  ['NearbyStations', NearbyStationsScreen, 'PVOIL 7'],
  ['NearbyGarages', NearbyGaragesScreen, 'Gara Minh'],
])('leaves on the phone no trace of where one was: %s', async (route, Screen, place) => {
  await openScreen({[route]: Screen}, route)
  await screen.findByText(place)
  const kept = queryClient.getQueryCache().getAll().filter(isWorthStoring)
  expect(kept.map(({queryKey}) => queryKey[0])).toEqual(['vehicles'])
})

it('leaves the choice of a kind open where one has no garage', async () => {
  server.answer({
    'get /garages/nearby': ({params}) =>
      ok({supported: true, garages: params.loai ? [] : [garage]}),
  })
  await openScreen({NearbyGarages: NearbyGaragesScreen}, 'NearbyGarages', spot)
  await screen.findByText('Gara Minh')
  await press('Rửa xe')
  await screen.findByText('Không tìm thấy nơi nào')
  await press('Tất cả')
  await screen.findByText('Gara Minh')
})

it('looks for inspection centres without a kind, under a title of their own', async () => {
  const {navigation} = await openScreen({NearbyGarages: NearbyGaragesScreen}, 'NearbyGarages', spot)
  await screen.findByText('Gara Minh')
  await press('Rửa xe')
  await waitFor(() => expect(server.asked('get /garages').at(-1)?.params.loai).toBe('rua_xe'))
  await act(async () => screen.getByRole('tab', {name: 'Đăng kiểm'}).click())
  await screen.findByText('Không tìm thấy nơi nào')
  expect(navigation.getCurrentRoute()?.params).toMatchObject({mode: 'dangkiem'})
  expect(server.asked('get /dang-kiem')[0]?.params).toEqual({lat: 10.123456, lon: 106.654321})
})
