import {setImmediate} from 'node:timers'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, render, screen} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import {isFullScreenAdWelcome} from '@/components/ads/adMob'
import {useAnnouncer} from '@/components/aloud/announce'
import {navigationRef} from '@/navigation/ref'
import {answer, useQuestions} from '@/platform/dialogs'
import {CARS} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {CLASSIC_ADAPTER} from '@/platform/simulated/car/classic'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {defineRecorderTasks} from '@/services/gps/recorder'
import {isTrackingActive} from '@/services/gps/tracking'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {createAdapterSearch} from '@/services/obd/connection/search'
import {getPairingForVehicle, savePairing} from '@/services/obd/pairings'
import {useObdSessionStore} from '@/stores/obdSession'
import {during, pass} from '../../../../test/fakeTime'
import {Elsewhere, press} from '../../../../test/screens'
import {answering} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import {ObdAutoConnect} from './ObdAutoConnect'

Object.assign(globalThis, {setImmediate})
const {app, bluetooth, car, drive, operations, permissions, screenReader} = simulatedPhone
answering()

const Stack = createNativeStackNavigator()
const ALTIS = {
  vehicleId: 1,
  vehicleName: 'Altis',
  bleDeviceId: ADAPTER.id,
  transport: 'ble',
} as const
const ALTIS_VIN = CARS.petrol.vin
const settings = useObdAutoConnectSettingsStore

/** What is drawn follows only at the end of each step. */
async function wait(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 500) await act(() => pass(Math.min(500, left)))
}
const title = (text: string) => screen.queryByRole('heading', {name: text})
const READY = 'Thiết bị OBD2 đã sẵn sàng'
const route = () => navigationRef.getCurrentRoute()?.name

async function start() {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        {['Home', 'OBDSetup', 'OBDDashboard'].map(name => (
          <Stack.Screen key={name} name={name} component={Elsewhere} />
        ))}
      </Stack.Navigator>
      <ObdAutoConnect />
    </NavigationContainer>,
  )
  await wait(6500)
}

beforeEach(async () => {
  defineRecorderTasks()
  const now = Date.now() + 120_000
  jest.useFakeTimers({now, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  operations.forgetCalls()
  await forget('vehicles', 'account')
  await beginSession()
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Altis', vin: ALTIS_VIN}]})
  settings.setState({enabled: true, sessionSuppressed: false})
  permissions.set('bluetooth', 'granted')
  bluetooth.setState('on')
  car.setPower(true)
  await savePairing(ALTIS)
})
afterEach(async () => {
  cleanup()
  await during(obdConnection.disconnect())
  jest.useRealTimers()
})

it('links the car after a countdown, and leaves the user where they are', async () => {
  const renamed = {vehicleId: 1, vehicleName: 'Xe của Lan'}
  const vehicle = {id: 1, ten: renamed.vehicleName, vin: ALTIS_VIN}
  queryClient.setQueryData(['vehicles'], {data: [vehicle]})
  await start()
  expect(title(READY)).toBeTruthy()
  expect(await isFullScreenAdWelcome()).toBe(false)
  await wait(11_000)
  expect(useObdSessionStore.getState()).toMatchObject({isLive: true, ...renamed})
  expect(route()).toBe('Home')
  await press('Mở')
  expect(route()).toBe('OBDDashboard')
})

it('leaves it to whoever has only heard of the adapter, and asks no second time by itself', async () => {
  screenReader.settings.setState({isOn: true})
  await start()
  expect(useAnnouncer.getState().waiting.at(-1)?.text).toBe(`${READY}. Xe: Altis`)
  await wait(50_000)
  expect(title(READY)).toBeTruthy()
  expect(useObdSessionStore.getState().isLive).toBe(false)
  await wait(30_000)
  expect(title(READY)).toBeNull()
  screenReader.settings.setState({isOn: false})
})

it('offers no way to the car to whoever sees it already', async () => {
  await start()
  await wait(11_000)
  expect(screen.queryByRole('button', {name: 'Mở'})).toBeTruthy()
  act(() => navigationRef.navigate('OBDDashboard', {vehicleId: 1, vehicleName: 'Altis'}))
  expect(screen.queryByRole('button', {name: 'Mở'})).toBeNull()
})

it('asks whose drive it is when the adapter sits in another car, and waits for no answer', async () => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, vin: CARS.petrolAirFlow.vin}, {id: 2}]})
  drive.setDriver('waits')
  drive.restart()
  await start()
  await wait(11_000)
  const [question] = useQuestions.getState().waiting
  expect(screen.queryByRole('button', {name: 'Huỷ kết nối'})).toBeNull()
  act(() => question && answer(question, question.buttons?.[1]))
  await wait(1000)
  expect(useObdSessionStore.getState()).toMatchObject({isLive: true, vehicleId: 2})
  expect(await getPairingForVehicle(2)).toMatchObject({bleDeviceId: ADAPTER.id})
})

it('finds a Classic adapter too, and opens the drive for who asks for it', async () => {
  await savePairing({...ALTIS, bleDeviceId: CLASSIC_ADAPTER.address, transport: 'classic'})
  await start()
  await press('Kết nối ngay')
  await wait(6000)
  expect(route()).toBe('OBDDashboard')
})

it('says nothing of a paired Classic adapter that is switched off, and finds it once it isn’t', async () => {
  await savePairing({...ALTIS, bleDeviceId: CLASSIC_ADAPTER.address, transport: 'classic'})
  car.setPower(false)
  await start()
  expect(title(READY)).toBeNull()
  await wait(60_000)
  expect(operations.calls('btPairing.connectClassic')).toEqual([])
  car.setPower(true)
  act(() => app.setState('background'))
  act(() => app.setState('active'))
  await wait(6500)
  expect(title(READY)).toBeTruthy()
})

it.each<[string, () => unknown]>([
  ['it is switched off', () => settings.setState({enabled: false})],
  ['the user has unlinked the car', () => settings.setState({sessionSuppressed: true})],
  ['the vehicle’s own switch is off', () => savePairing({...ALTIS, autoConnect: false})],
  ['its vehicle has left the account', () => savePairing({...ALTIS, vehicleId: 7})],
  ['Bluetooth is off', () => bluetooth.setState('off')],
  ['the permission is missing', () => permissions.set('bluetooth', 'refused')],
  ['a link is being restored', () => useObdSessionStore.setState({reconnecting: true})],
])('stays away while %s', async (_, prepare) => {
  await prepare()
  await start()
  expect(operations.calls('bluetooth.scan')).toEqual([])
  expect(operations.calls('permissions.requestAndroid')).toEqual([])
  useObdSessionStore.getState().clear()
})

it('goes when the setup screen opens, and leaves its search alone', async () => {
  car.setPower(false)
  await start()
  expect(operations.calls('bluetooth.scan')).toHaveLength(1)
  const search = createAdapterSearch(bleService)
  act(() => navigationRef.navigate('OBDSetup'))
  search.start(false)
  await wait(500)
  car.setPower(true)
  await wait(1000)
  expect(search.store.getState().foundDevices).toHaveLength(1)
  expect(title(READY)).toBeNull()
  search.stop()
})

it('gives up a connection without ending the trip that is being recorded', async () => {
  permissions.set('location', 'granted')
  permissions.set('backgroundLocation', 'granted')
  const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
  await during(obdConnection.connect(adapter, {id: 1, name: 'Altis'}, 'trip'))
  await pass(1000)
  expect(await isTrackingActive()).toBe(true)
  await during(obdConnection.cancel())
  await start()
  await press('Kết nối ngay')
  await wait(1000)
  await press('Huỷ kết nối')
  expect(title('Đang huỷ kết nối')).toBeTruthy()
  await wait(1000)
  expect(title('Đang huỷ kết nối')).toBeNull()
  expect(bleService.isConnected()).toBe(false)
  expect(await isTrackingActive()).toBe(true)
})

it.each(['btPairing.discoverDevices', 'permissions.requestAndroid'])(
  'looks for the car again after a search in which the phone never answered %s',
  async operation => {
    const isClassic = operation.startsWith('btPairing')
    if (isClassic)
      await savePairing({...ALTIS, bleDeviceId: CLASSIC_ADAPTER.address, transport: 'classic'})
    operations.fail(operation, {hang: true, times: 1})
    await start()
    await wait(60_000)
    act(() => app.setState('background'))
    act(() => app.setState('active'))
    await wait(6500)
    expect(title(READY)).toBeTruthy()
  },
)

const unwanted = () => settings.setState({sessionSuppressed: true})
it.each<[string, number, () => unknown, boolean, (string | null)?]>([
  ['stops for fuel', 8, () => {}, true],
  ['stops for fuel before anybody has said whose it is', 8, () => {}, true, null],
  ['stays for lunch', 45, () => {}, false],
  ['is no longer wanted', 8, unwanted, false],
  ['is no longer wanted while it is being looked for', 8.25, unwanted, false],
])('looks for a lost car that %s', async (_, minutes, meanwhile, isFound, vin = ALTIS_VIN) => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Altis', vin}]})
  await start()
  await press('Kết nối ngay')
  await wait(6000)
  car.setPower(false)
  await wait(minutes * 60_000)
  act(() => void meanwhile())
  car.setPower(true)
  // It looks every two minutes, here over the cockpit, and then counts down.
  await wait(2.5 * 60_000)
  expect(useObdSessionStore.getState().isLive).toBe(isFound)
})

it('rests for a minute after it was closed, and for good when it is told to', async () => {
  await start()
  await press('Đóng')
  const comeBack = async () => {
    act(() => app.setState('background'))
    act(() => app.setState('active'))
    await wait(6500)
  }
  await comeBack()
  expect(title(READY)).toBeNull()
  await wait(60_000)
  await comeBack()
  expect(title(READY)).toBeTruthy()
  await press('Tắt tự động kết nối')
  expect((await getPairingForVehicle(1))?.autoConnect).toBe(false)
})
