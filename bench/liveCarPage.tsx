import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClientProvider} from '@tanstack/react-query'
import {createRoot} from 'react-dom/client'
import {queryClient} from '@/api/cache/queryClient'
import {sessionBegins} from '@/api/client/session'
import type {RootRoutes} from '@/navigation/routes'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import OBDDashboardScreen from '@/screens/liveCar/OBDDashboardScreen'
import {obdConnection} from '@/services/obd/connection'

const CAR = {vehicleId: 1, vehicleName: 'Altis'}

const Stack = createNativeStackNavigator<RootRoutes>()
const navigation = createNavigationContainerRef<RootRoutes>()

declare global {
  interface Window {
    car: typeof car
  }
}

const host = document.body.appendChild(document.createElement('div'))
Object.assign(host.style, {display: 'flex', height: '100vh'})

const frame = () => new Promise<number>(requestAnimationFrame)

const car = {
  async link() {
    const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
    await obdConnection.connect(adapter, {id: CAR.vehicleId, name: CAR.vehicleName}, 'trip')
  },
  /** Opens the screen, and resolves when its first figure is painted. */
  async show() {
    navigation.navigate('OBDDashboard', CAR)
    while (!/\d km\/h/.test(host.textContent ?? '')) await frame()
    await frame()
  },
  async leave() {
    navigation.goBack()
    await obdConnection.disconnect()
  },
}
window.car = car

sessionBegins(1)
simulatedPhone.network.setServer(async () => ({status: 200, data: {}}))
for (const name of ['bluetooth', 'location', 'backgroundLocation', 'notifications'] as const)
  simulatedPhone.permissions.set(name, 'granted')

createRoot(host).render(
  <QueryClientProvider client={queryClient}>
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="About">{() => null}</Stack.Screen>
        <Stack.Screen name="OBDDashboard" component={OBDDashboardScreen} />
      </Stack.Navigator>
    </NavigationContainer>
  </QueryClientProvider>,
)
