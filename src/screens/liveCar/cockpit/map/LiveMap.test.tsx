import {act, screen} from '@testing-library/react'
import {create} from 'zustand'
import {useReception} from '@/services/gps/reception'
import {recordedMap} from '../../../../../test/mapRecorder'
import {openScreen, press} from '../../../../../test/screens'
import {answering, ok} from '../../../../../test/server'
import {LiveMap} from './LiveMap'

const line = (...lats: number[]) => ({coordinates: lats.map(lat => [106, lat])})
const server = answering(() => ({
  'get /styles/dark': ok({version: 8, sources: {}, layers: []}),
  'get /route/v1/driving/106,10;106,10.009?overview=full&geometries=geojson&alternatives=true': ok({
    code: 'Ok',
    routes: [
      {distance: 1000, duration: 300, geometry: line(10, 10.009)},
      {distance: 1000, duration: 480, geometry: line(10, 10.004, 10.009)},
    ],
  }),
}))

const position = {lat: 10, lng: 106, heading: 0, speedKmh: 0}
const stations = [{lat: 10.009, lng: 106, name: 'Petrolimex', dist: 3000}]
const onPressStation = jest.fn()
const useHost = create(() => ({position}))
const Host = () => <LiveMap {...useHost()} stations={stations} onPressStation={onPressStation} />

/** As the map tells of a tap on one of its own things. */
const tap = (sourceId: string, idx: number) =>
  act(async () => {
    const source = recordedMap.props?.sources?.find(({id}) => id === sourceId)
    source?.onTap?.([
      {type: 'Feature', properties: {idx}, geometry: {type: 'Point', coordinates: []}},
    ])
  })

const drive = (lat: number) => act(async () => useHost.setState({position: {...position, lat}}))

beforeEach(async () => {
  useHost.setState({position})
  await openScreen({Host}, 'Host')
  await screen.findByTestId('map')
})

it('leads to a station that was tapped, on the way that the driver chooses', async () => {
  await tap('stations-src', 0)
  screen.getByText(/Petrolimex/)
  screen.getByText(/1,0 km/)
  await drive(10.004)
  screen.getByText(/556 m/)
  await drive(10)
  await press('Dẫn đường')
  expect(screen.queryByText(/Petrolimex/)).toBeNull()
  await screen.findByText('1,0 km · 5 phút')
  await tap('alt-routes-src', 1)
  await screen.findByText('1,0 km · 8 phút')

  // Whoever looks at another station is done with this way.
  await tap('stations-src', 0)
  expect(screen.queryByText(/8 phút/)).toBeNull()
  await press('Đổ xăng')
  expect(onPressStation).toHaveBeenCalledWith(stations[0])
  expect(screen.queryByText(/Petrolimex/)).toBeNull()
  expect(server.asked('get /route')).toHaveLength(1)
})

it('tells no way left from where the vehicle was last seen', async () => {
  await tap('stations-src', 0)
  await press('Dẫn đường')
  await screen.findByText('1,0 km · 5 phút')
  act(() => useReception.setState({isLost: true}))
  expect(screen.queryAllByText(/phút/)).toEqual([])
  act(() => useReception.setState({isLost: false}))
  screen.getByText('1,0 km · 5 phút')
})

it('draws nothing of the map anew while it follows the vehicle, and the vehicle on it afterwards', async () => {
  const {props} = recordedMap
  const vehicle = () => recordedMap.props?.sources?.[0]?.data.features
  await drive(10.001)
  expect(recordedMap.props).toBe(props)
  expect(vehicle()).toEqual([])

  const view = {center: [106, 10] as [number, number], zoom: 16, bearing: 0, pitch: 0}
  await act(async () => recordedMap.props?.onCamera?.({phase: 'will', byUser: true, ...view}))
  await drive(10.002)
  expect(vehicle()).toMatchObject([{geometry: {coordinates: [106, 10.002]}}])
})

it('leaves the cockpit to its gauges where no map can be drawn', async () => {
  await act(async () => recordedMap.props?.onFail?.())
  expect(screen.queryByTestId('map')).toBeNull()
  expect(screen.queryByRole('button', {name: 'Phóng to'})).toBeNull()
})

it('lets the map be touched wherever no control stands', async () => {
  const layers = [...(screen.getByTestId('map').parentElement?.children ?? [])].filter(
    layer => !layer.matches('[data-testid=map], button') && !layer.querySelector('button'),
  )
  const touches = layers.map(layer => getComputedStyle(layer).pointerEvents)
  expect(new Set(touches)).toEqual(new Set(['none']))
})
