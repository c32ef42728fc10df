import {setImmediate} from 'node:timers'
import {act, cleanup, fireEvent, screen} from '@testing-library/react'
import {ADAPTER} from '@/platform/simulated/car/central'
import {CLASSIC_ADAPTER} from '@/platform/simulated/car/classic'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {parseAutoDriveUrl} from '@/services/obd/connection/autoDriveUrl'
import {getPairingForVehicle, savePairing} from '@/services/obd/pairings'
import {during, pass} from '../../../test/fakeTime'
import {Elsewhere, openScreen, press, reply} from '../../../test/screens'
import {answering} from '../../../test/server'
import {beginSession} from '../../../test/session'
import NfcSetupScreen from './NfcSetupScreen'
import OBDSetupScreen from './OBDSetupScreen'

Object.assign(globalThis, {setImmediate})
const {app, bluetooth, car, location, nfc, operations, permissions} = simulatedPhone
answering()

const ALTIS = {vehicleId: 1, vehicleName: 'Altis'}
const ble = {...ALTIS, bleDeviceId: ADAPTER.id, transport: 'ble'} as const
const classic = {...ALTIS, bleDeviceId: CLASSIC_ADAPTER.address, transport: 'classic'} as const

/** What is drawn follows only at the end of each step. */
async function wait(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 500) await act(() => pass(Math.min(500, left)))
}
const button = (name: string | RegExp) => screen.queryByRole('button', {name})

beforeEach(async () => {
  // Android counts the scans of the last half minute.
  const now = Date.now() + 60_000
  jest.useFakeTimers({now, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  await forget('vehicles', 'account')
  await beginSession()
  operations.forgetCalls()
  permissions.reply('allow')
  permissions.set('bluetooth', 'granted')
  permissions.set('location', 'granted')
})
afterEach(async () => {
  cleanup()
  await during(obdConnection.disconnect())
  operations.heal()
  car.faults.end()
  bluetooth.setState('on')
  nfc.setState('on')
  location.settings.setState({servicesOn: true})
  Object.assign(app.device, {apiLevel: 35})
  jest.useRealTimers()
})

describe('what is in the way of a search', () => {
  const openedSettings = () => operations.calls('links.openSettings').map(({args}) => args[0])

  it.each<[string, () => unknown, string, string, string]>([
    [
      'a refused permission',
      () => {
        permissions.set('bluetooth', 'refused')
        permissions.reply('refuse')
      },
      'Chưa có quyền Bluetooth. Mở Cài đặt để cấp quyền.',
      'Mở cài đặt ứng dụng',
      'app',
    ],
    [
      'a refused permission for a Classic adapter',
      async () => {
        await savePairing(classic)
        permissions.set('bluetooth', 'refused')
        permissions.reply('refuse')
      },
      'Chưa có quyền Bluetooth. Mở Cài đặt để cấp quyền.',
      'Mở cài đặt ứng dụng',
      'app',
    ],
    [
      'Bluetooth off',
      () => bluetooth.setState('off'),
      'Bluetooth đang tắt, bật lên để kết nối OBD2.',
      'Bật Bluetooth',
      'bluetooth',
    ],
    [
      'an old phone without location',
      () => {
        Object.assign(app.device, {apiLevel: 30})
        location.settings.setState({servicesOn: false})
      },
      'Cần bật định vị',
      'Mở cài đặt định vị',
      'location',
    ],
  ])('%s has one button that helps', async (_, prepare, sentence, repair, page) => {
    await prepare()
    await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', ALTIS)
    await wait(3000)
    expect(screen.getByRole('alert').textContent).toContain(sentence)
    await press(repair)
    await wait(3000)
    expect(openedSettings()).toEqual([page])
  })

  it('an old phone without the permission names the one to allow', async () => {
    Object.assign(app.device, {apiLevel: 30})
    permissions.set('location', 'refused')
    permissions.reply('refuse')
    await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', ALTIS)
    await wait(3000)
    expect(screen.getByText(/hãy cho phép Vị trí/)).toBeTruthy()
    // What is paired in the phone's settings needs none.
    fireEvent.click(screen.getByRole('tab', {name: 'Bluetooth Classic'}))
    await wait(1000)
    expect(button(/VLINK 3270 Classic/)).toBeTruthy()
    expect(screen.queryByText(/hãy cho phép Vị trí/)).toBeNull()
  })

  it('a lost link that waits for Bluetooth says so', async () => {
    const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
    await during(obdConnection.connect(adapter, {id: 1, name: 'Altis'}, 'trip'))
    bluetooth.setState('off')
    await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', {vehicleId: 1, vehicleName: 'Altis'})
    await wait(1000)
    expect(screen.getByRole('alert').textContent).toContain('Bluetooth đang tắt')
    expect(button('Bật Bluetooth')).toBeTruthy()
  })

  it('the phone’s own question is no search in vain', async () => {
    permissions.set('bluetooth', 'unasked')
    operations.fail('permissions.requestAndroid', {hang: true})
    await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup')
    await wait(1000)
    expect(screen.queryByText('Đang quét thiết bị OBD2...')).toBeTruthy()
  })

  it('a phone that has scanned too often counts down, and can restart Bluetooth', async () => {
    // The last Android that lets an app do that.
    Object.assign(app.device, {apiLevel: 30})
    car.faults.start('refusedScan')
    // Or the screen would turn to an adapter that is paired there.
    operations.fail('btPairing.discoverDevices', {error: new Error('No Classic')})
    await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup')
    await wait(8000)
    await press('Quét lại')
    await wait(1000)
    expect(button(/^Quét lại \(2\d giây\)$/)).toHaveProperty('disabled', true)
    await wait(25_000)
    expect(button('Quét lại')).toBeTruthy()
    car.faults.end()
    await press('Khởi động lại Bluetooth')
    await reply('Khởi động lại Bluetooth?', 'Khởi động lại')
    await wait(5000)
    expect(button(/VLINK 3270/)).toBeTruthy()
  })
})

it.each([
  ['Bluetooth LE', ble],
  ['Bluetooth Classic', classic],
])('a forgotten adapter stays forgotten when it gets its power: %s', async (_, pairing) => {
  await savePairing(pairing)
  car.setPower(false)
  await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', ALTIS)
  await wait(1000)
  await press('Quên thiết bị')
  await reply('Quên thiết bị đã ghép nối?', 'Xác nhận')
  await wait(500)
  car.setPower(true)
  await wait(15_000)
  if (pairing === classic) await press('Tải thiết bị đã ghép nối')
  await wait(15_000)
  expect(obdConnection.store.getState().state).toBe('disconnected')
  expect(await getPairingForVehicle(1)).toBeNull()
})

it('the vehicle’s switch decides at once whether its adapter links, and forgetting it ends that', async () => {
  await savePairing({...ble, autoConnect: false})
  await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', ALTIS)
  await wait(2000)
  const state = () => obdConnection.store.getState().state
  expect([!!button(/VLINK 3270/), state()]).toEqual([true, 'disconnected'])
  act(() => void fireEvent.click(screen.getByRole('switch', {name: /^Tự động kết nối/})))
  await wait(500)
  expect(state()).toBe('connecting')
  await press('Quên thiết bị')
  await reply('Quên thiết bị đã ghép nối?', 'Xác nhận')
  await wait(15_000)
  expect([state(), await getPairingForVehicle(1)]).toEqual(['disconnected', null])
})

it('an adapter stays above all that comes and goes, and says itself how its link goes', async () => {
  await openScreen({OBDSetup: OBDSetupScreen}, 'OBDSetup', {suppressAutoConnect: true})
  await wait(20_000)
  const searchAgain = button('Quét lại') as HTMLElement
  const follows = button(/VLINK 3270/)?.compareDocumentPosition(searchAgain)
  expect(follows).toBe(Node.DOCUMENT_POSITION_FOLLOWING)

  await press(/VLINK 3270/)
  await wait(1000)
  act(() => car.drop('GATT 8'))
  await wait(500)
  expect(bleService.isReconnecting()).toBe(true)
  expect(button('VLINK 3270, Đang kết nối...')).toBeTruthy()
  expect(screen.getByRole('status').textContent).toBe('Đang kết nối...')
  await act(() => during(obdConnection.disconnect()))

  car.faults.start('refusedConnect')
  await press(/VLINK 3270/)
  await wait(20_000)
  expect(screen.getByRole('alert').previousSibling?.textContent).toBe('VLINK 3270')
})

it.each([
  ['OBDDashboard', ['Home', 'OBDDashboard'], ['Home']],
  ['GpsTrips', ['Home', 'OBDSetup', 'GpsTrips'], ['Home', 'OBDDashboard']],
])('a car linked behind %s leaves that to its reader', async (above, linked, left) => {
  await savePairing({vehicleId: 1, vehicleName: 'Altis', bleDeviceId: ADAPTER.id, transport: 'ble'})
  car.setPower(false)
  const {navigation, routes} = await openScreen(
    {OBDSetup: OBDSetupScreen, OBDDashboard: Elsewhere, GpsTrips: Elsewhere},
    'OBDSetup',
    {vehicleId: 1, vehicleName: 'Altis'},
  )
  await wait(1000)
  await act(async () => navigation.navigate(above))
  car.setPower(true)
  await wait(8000)
  expect(obdConnection.store.getState().state).toBe('connected')
  expect(routes()).toEqual(linked)
  await act(async () => navigation.goBack())
  await wait(500)
  expect(routes()).toEqual(left)
})

describe('a tag for the car', () => {
  const tag = {vehicleId: 2, bleDeviceId: ADAPTER.id}
  const open = () =>
    openScreen({NfcSetup: NfcSetupScreen}, 'NfcSetup', {...tag, vehicleName: 'City'})

  it('names the car and its adapter, after a failure too', async () => {
    operations.fail('nfc.writeUri', {error: new Error('Tag was lost'), times: 1})
    await open()
    await press('Chạm thẻ NFC để ghép')
    await wait(1000)
    expect(screen.getByRole('alert').textContent).toBe('Tag was lost')
    await press('Chạm thẻ NFC để ghép')
    await wait(1000)
    expect(button('Ghép thẻ khác')).toBeTruthy()
    expect(parseAutoDriveUrl(nfc.settings.getState().tag ?? '')).toEqual(tag)
  })

  it.each([
    ['missing', 'Điện thoại này không hỗ trợ NFC.'],
    ['off', 'NFC đang tắt. Bật NFC trong Cài đặt rồi thử lại.'],
  ] as const)('can’t be written with NFC %s', async (state, sentence) => {
    nfc.setState(state)
    await open()
    await wait(500)
    expect(screen.getByRole('status').textContent).toBe(sentence)
    expect(button('Chạm thẻ NFC để ghép')).toBeNull()
  })
})
