import {QueryClientProvider} from '@tanstack/react-query'
import {act, renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {simulatedPhone} from '@/platform/simulated/phone'
import {answering, failed, ok} from '../../../../../test/server'
import {useCockpitWeather} from './useCockpitWeather'

const clouds = {icon: 'fa-cloud', label: 'Có mây'}
const rainy = (rain: object | null) => ok({data: {temp: 25, condition: clouds, rain}})
const card = (icon: string, label: string) => ok({data: {temp: 0, condition: {icon, label}}})
const server = answering(() => ({'get /weather/now': rainy(null)}))

const {location, permissions} = simulatedPhone
afterEach(() => {
  permissions.settings.setState(permissions.settings.getInitialState())
  location.settings.setState({place: null})
})

type Where = Parameters<typeof useCockpitWeather>[0]
const look = (position: Where) =>
  renderHook(place => useCockpitWeather(place), {
    initialProps: position,
    wrapper: ({children}: {children: ReactNode}) => (
      <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
    ),
  })
const HANOI = {lat: 21.028861, lng: 105.854389}

it.each([
  ['a cloud in heavy rain', {level: 'heavy'}, '25° cloud-showers-heavy heavy'],
  ['thunder', {level: 'heavy', thunder: true}, '25° bolt heavy thunder'],
  ['a level that nobody knows', {level: 'monsoon', thunder: true}, '25° cloud dry'],
])('shows %s', async (_, rain, shown) => {
  server.answer({'get /weather/now': rainy(rain)})
  const {result} = look(HANOI)
  await waitFor(() => expect(wordsOf(result.current)).toBe(shown))
})

it.each([
  ['fa-cloud-showers-heavy', 'Mưa to', '0° cloud-rain light'],
  ['fa-cloud-rain', 'Mưa rào', '0° cloud-rain moderate'],
  ['fa-cloud', 'Có dông', '0° bolt heavy thunder'],
  ['fa-sun', 'Trời nắng', '0° sun dry'],
])(
  'guesses the rain of %s, %s when only the usual report can be had',
  async (icon, label, shown) => {
    server.answer({'get /weather/now': failed, 'get /weather': card(icon, label)})
    const {result} = look(HANOI)
    await waitFor(() => expect(wordsOf(result.current)).toBe(shown))
  },
)

it('asks once for each square kilometre, and keeps the last sky until the next is known', async () => {
  const {result, rerender} = look(HANOI)
  await waitFor(() => expect(result.current).not.toBeNull())
  rerender({lat: 21.0335, lng: 105.851})
  rerender({lat: 21.0421, lng: 105.851})
  expect(result.current).not.toBeNull()
  await waitFor(() =>
    expect(server.asked('get /weather').map(({params}) => params)).toEqual([
      {lat: 21.03, lng: 105.85},
      {lat: 21.04, lng: 105.85},
    ]),
  )
})

it('takes the place of the phone when there is no other, but never asks for leave', async () => {
  location.settings.setState({place: {latitude: 10.77, longitude: 106.7, speed: 0}})
  const {result} = look(null)
  await act(async () => {})
  expect([result.current, server.asked('get')]).toEqual([null, []])

  permissions.set('location', 'granted')
  await act(async () => simulatedPhone.app.setState('background'))
  await act(async () => simulatedPhone.app.setState('active'))
  await waitFor(() => expect(wordsOf(result.current)).toBe('25° cloud dry'))
})

const wordsOf = (weather: ReturnType<typeof useCockpitWeather>) =>
  weather &&
  [
    `${weather.temp}°`,
    weather.icon,
    weather.rain?.level ?? 'dry',
    ...(weather.rain?.thunder ? ['thunder'] : []),
  ].join(' ')
