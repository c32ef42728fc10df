import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {Text} from 'react-native'
import type {User} from '@/api/account'
import type {Vehicle} from '@/api/vehicles'
import {formatKm, getRegionProfile} from '@/region'
import {malaysianMarket, usMarket} from '../../test/regions'
import {useAuthStore} from './auth'
import {RegionSync, useRegion, useRegionVehicleStore, useVehicleRegionScope} from './region'
import {useSelectedVehicleStore} from './selectedVehicle'

const malaysian: Vehicle = {id: 1, ten: 'Myvi', is_default: true, market: malaysianMarket}
const american: Vehicle = {id: 2, ten: 'Civic', market: usMarket}
const user: User = {id: 1, name: 'An', email: 'an@example.com', market: usMarket}

function show(children: ReactNode, vehicles?: Vehicle[]) {
  const client = new QueryClient({defaultOptions: {queries: {staleTime: Infinity, retry: false}}})
  if (vehicles) client.setQueryData(['vehicles'], {data: vehicles})
  return render(
    <QueryClientProvider client={client}>
      <RegionSync />
      {children}
    </QueryClientProvider>,
  )
}

const country = () => getRegionProfile().country

beforeEach(() => useAuthStore.setState({token: 'token', user}))
afterEach(() => {
  useAuthStore.setState({token: null, user: null})
  useSelectedVehicleStore.setState({selectedVehicleId: null})
})

test('the active region follows account, vehicles and selection, and ends with the session', () => {
  show(null, [malaysian, american])
  expect(country()).toBe('MY')
  act(() => useSelectedVehicleStore.getState().setSelectedVehicleId(2))
  expect(country()).toBe('US')
  act(() => useAuthStore.setState({token: null}))
  expect(country()).toBe('VN')
})

test('without vehicles the account’s market counts', () => {
  show(null, [])
  expect(country()).toBe('US')
})

const Stack = createNativeStackNavigator<{Home: undefined; Car: {id: number}}>()

function Home() {
  return <Text>Home in {useRegion().country}</Text>
}

function Car({route}: {route: {params: {id: number}}}) {
  const region = useVehicleRegionScope(route.params.id)
  return (
    <Text>
      Car {route.params.id}: {formatKm(10_000, region)}
    </Text>
  )
}

test('a screen about one vehicle imposes that vehicle’s region while it has focus', async () => {
  const navigation = createNavigationContainerRef<{Home: undefined; Car: {id: number}}>()
  show(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Home} />
        <Stack.Screen name="Car" component={Car} getId={({params}) => String(params.id)} />
      </Stack.Navigator>
    </NavigationContainer>,
    [malaysian, american],
  )
  expect(country()).toBe('MY')

  await act(async () => navigation.navigate('Car', {id: 2}))
  expect(screen.getByText('Car 2: 6,214 mi')).toBeTruthy()
  expect(country()).toBe('US')

  await act(async () => navigation.navigate('Car', {id: 1}))
  expect(screen.getByText('Car 1: 10,000 km')).toBeTruthy()
  expect(country()).toBe('MY')

  await act(async () => navigation.goBack())
  expect(country()).toBe('US')
  await act(async () => navigation.goBack())
  expect(useRegionVehicleStore.getState().overrideVehicleId).toBeNull()
  expect(screen.getByText('Home in MY')).toBeTruthy()
})
