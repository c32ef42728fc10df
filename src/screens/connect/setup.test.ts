import {setImmediate} from 'node:timers'
import {queryClient} from '@/api/cache/queryClient'
import {answer, useQuestions} from '@/platform/dialogs'
import {CARS} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {CLASSIC_ADAPTER, HEADPHONES} from '@/platform/simulated/car/classic'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {obdConnection} from '@/services/obd/connection'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {getPairingForVehicle, savePairing} from '@/services/obd/pairings'
import {during, pass} from '../../../test/fakeTime'
import {answering} from '../../../test/server'
import {beginSession} from '../../../test/session'
import {mayLeaveCockpit} from './runningDrive'
import {createSetup} from './setup'

Object.assign(globalThis, {setImmediate})

const {app, bluetooth, car, drive, operations, permissions} = simulatedPhone
const server = answering()

const ALTIS = {vehicleId: 1, vehicleName: 'Altis'}
const NONE = {id: 0, name: ''}
const CITY = {vehicleId: 2, vehicleName: 'City'}
const ble = {bleDeviceId: ADAPTER.id, transport: 'ble'} as const
const classic = {bleDeviceId: CLASSIC_ADAPTER.address, transport: 'classic'} as const
const FAR_AWAY = {
  vehicleId: 3,
  vehicleName: 'Vios',
  bleDeviceId: HEADPHONES.address,
  transport: 'classic',
} as const

let close = () => {}
const onLive = jest.fn()

async function open(params: Parameters<typeof createSetup>[0]) {
  const setup = createSetup(params, onLive)
  close = setup.open()
  await pass(1000)
  return setup
}

const asked = () => useQuestions.getState().waiting[0]
async function choose(place: 0 | 1) {
  const question = asked()
  if (question) answer(question, question.buttons?.[place])
  await pass(6000)
}

beforeEach(async () => {
  // Android counts the scans of the last half minute.
  const now = Date.now() + 60_000
  jest.useFakeTimers({now, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  onLive.mockClear()
  operations.forgetCalls()
  car.choose('petrol')
  car.setPower(true)
  bluetooth.setState('on')
  await forget('vehicles', 'account')
  await beginSession()
  useObdAutoConnectSettingsStore.setState({enabled: true, sessionSuppressed: false})
})
afterEach(async () => {
  close()
  operations.heal()
  await during(obdConnection.disconnect())
  jest.useRealTimers()
})

it('links the vehicle’s own adapter by itself, and any other by a tap', async () => {
  const {link} = await open(ALTIS)
  await pass(5000)
  expect(onLive).not.toHaveBeenCalled()
  await during(link({transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'}))
  expect(onLive).toHaveBeenCalledWith({id: 1, name: 'Altis'}, 'VLINK 3270')
  close()
  await during(obdConnection.disconnect())

  await open(ALTIS)
  await pass(5000)
  expect(onLive).toHaveBeenCalledTimes(2)
})

it.each([
  ['the user has just unlinked it', {...ALTIS, suppressAutoConnect: true}, {}, true, 0],
  ['it has been unlinked by hand', ALTIS, {sessionSuppressed: true}, true, 0],
  ['nothing may', ALTIS, {enabled: false}, true, 0],
  ['the vehicle’s adapter may not', ALTIS, {}, false, 0],
  [
    'a link names it',
    {...ALTIS, autoConnectDeviceId: ADAPTER.id},
    {enabled: false, sessionSuppressed: true},
    false,
    1,
  ],
])('knows whether to link by itself: %s', async (_, params, settings, autoConnect, times) => {
  await savePairing({...ALTIS, ...ble, autoConnect})
  useObdAutoConnectSettingsStore.setState(settings)
  const {store} = await open(params)
  expect(store.getState().willLinkByItself).toBe(false)
  await pass(6000)
  expect(onLive).toHaveBeenCalledTimes(times)
})

it.each([
  ['the main one', undefined, {id: 1, name: 'Altis'}],
  ['the adapter’s own', CITY, {id: 2, name: 'City'}],
])('opened for no vehicle, links %s', async (_, paired, vehicle) => {
  car.chooseOther({...CARS.petrol, vin: null})
  const vehicles = [
    {id: 2, ten: 'City'},
    {id: 1, ten: 'Altis', is_default: true},
  ]
  queryClient.setQueryData(['vehicles'], {data: vehicles})
  if (paired) await savePairing({...paired, ...ble})
  const {link} = await open({highlightBuyCta: true})
  await during(link({transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'}))
  expect(onLive).toHaveBeenCalledWith(vehicle, 'VLINK 3270')
  expect(await getPairingForVehicle(vehicle.id)).toMatchObject(ble)
})

it('asks once before an adapter moves, and then leaves it to the user', async () => {
  await savePairing({...CITY, ...ble})
  const {link, search} = await open({...ALTIS, autoConnectDeviceId: ADAPTER.id})
  expect(asked()?.message).toContain('City')
  await choose(0)
  expect(search.getState()).toMatchObject({isScanning: true, foundDevices: [{id: ADAPTER.id}]})
  expect(asked()).toBeUndefined()

  link({transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'})
  await pass(100)
  await choose(1)
  expect(onLive).toHaveBeenCalledTimes(1)
  expect(await getPairingForVehicle(1)).toMatchObject(ble)
  expect(await getPairingForVehicle(2)).toBeNull()
})

it.each(['waits', 'calm'] as const)(
  'asks whose car it is unless somebody drives: %s',
  async driver => {
    const city = {id: 2, ten: 'City', vin: CARS.petrol.vin}
    queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Altis'}, city]})
    await savePairing({...ALTIS, ...ble})
    drive.setDriver(driver)
    drive.restart(driver === 'calm' ? 20 : 0)
    await open(ALTIS)
    await pass(5000)
    if (driver === 'calm') {
      expect(asked()).toBeUndefined()
      expect(onLive).toHaveBeenCalledTimes(1)
      return
    }
    expect(asked()?.title).toContain('City')
    await choose(1)
    expect(onLive).toHaveBeenCalledWith({id: 2, name: 'City'}, 'VLINK 3270')
    expect(await getPairingForVehicle(2)).toMatchObject(ble)
  },
)

it('goes on to a car that is linked already, as the vehicle that it is', async () => {
  const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
  await during(obdConnection.connect(adapter, {id: 1, name: 'Altis'}, 'trip'))
  operations.forgetCalls()
  await open({})
  expect(onLive).toHaveBeenCalledWith({id: 1, name: 'Altis'}, 'VLINK 3270')
  expect(operations.calls('bluetooth.scan')).toEqual([])
})

describe('while another vehicle is being driven', () => {
  const recorded = () =>
    server.asked('post /obd2/sessions').map(({data}) => JSON.parse(data).vehicle_id)

  beforeEach(async () => {
    const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
    await during(obdConnection.connect(adapter, {id: 1, name: 'Altis'}, 'trip'))
  })

  it.each([
    [0, {id: 1, name: 'Altis'}],
    [1, {id: 2, name: 'City'}],
  ] as const)('asks whose drive it is: answer %s', async (place, vehicle) => {
    await open({...CITY, purpose: 'diagnostics'})
    expect(asked()?.message).toContain('Altis')
    await choose(place)
    expect(onLive.mock.calls).toEqual([[vehicle, 'VLINK 3270']])
    await during(obdConnection.disconnect())
    await pass(1000)
    expect(recorded()).toEqual([vehicle.id])
  })

  it.each([
    ['in reach', () => {}],
    ['being looked for', () => car.drop()],
  ])(
    'ends that drive for a tag in the second car by the driver’s will only, with the first still %s',
    async (_, leave) => {
      await savePairing({...CITY, ...classic})
      leave()
      await open({...CITY, autoConnectDeviceId: CLASSIC_ADAPTER.address})
      expect(asked()?.message).toContain('City')
      expect(recorded()).toEqual([])
      await choose(1)
      expect(onLive.mock.calls).toEqual([[{id: 2, name: 'City'}, CLASSIC_ADAPTER.name]])
      expect(recorded()).toEqual([1])
    },
  )

  it.each([
    ['an adapter that isn’t there', 'x'],
    ['a paired one that is far away', FAR_AWAY.bleDeviceId],
    ['the one that is linked', ADAPTER.id],
  ])('goes on with that drive when a link names %s', async (_, autoConnectDeviceId) => {
    await savePairing(FAR_AWAY)
    await open({...CITY, autoConnectDeviceId})
    await pass(16_000)
    expect([asked(), recorded()]).toEqual([undefined, []])
    expect(onLive.mock.calls).toEqual([[{id: 1, name: 'Altis'}, 'VLINK 3270']])
  })

  it('lets a link cover the cockpit only once its adapter is found and the driver agrees', async () => {
    await savePairing({...CITY, ...classic})
    await savePairing(FAR_AWAY)
    const city = {id: 2, name: 'City'}
    for (const named of [undefined, ADAPTER.id, 'x', FAR_AWAY.bleDeviceId])
      expect(await during(mayLeaveCockpit(city, named))).toBe(false)
    expect(asked()).toBeUndefined()

    const refused = mayLeaveCockpit(city, CLASSIC_ADAPTER.address)
    await pass(1000)
    await choose(0)
    expect([await refused, recorded()]).toEqual([false, []])

    const agreed = mayLeaveCockpit(city, CLASSIC_ADAPTER.address)
    await pass(1000)
    await choose(1)
    expect([await agreed, recorded()]).toEqual([true, [1]])
    await open({...CITY, autoConnectDeviceId: CLASSIC_ADAPTER.address})
    await pass(5000)
    expect(asked()).toBeUndefined()
    expect(onLive.mock.calls).toEqual([[city, CLASSIC_ADAPTER.name]])
  })
})

it('searches as soon as a connection that the app was making by itself has failed', async () => {
  car.setPower(false)
  const failed = obdConnection.connect({transport: 'ble', id: ADAPTER.id, name: ''}, NONE, 'trip')
  failed.catch(() => {})
  const {search} = await open(ALTIS)
  expect(search.getState().isScanning).toBe(false)
  await pass(30_000)
  expect(operations.calls('bluetooth.scan')).toHaveLength(1)
})

it('turns to Bluetooth Classic when nothing else is in reach, unless the user has chosen', async () => {
  car.setPower(false)
  const left = await open(ALTIS)
  await pass(16_000)
  expect(left.store.getState()).toMatchObject({mode: 'classic', classicDevices: {length: 2}})
  close()

  const chosen = await open(ALTIS)
  await chosen.showMode('ble')
  await pass(16_000)
  expect(chosen.store.getState().mode).toBe('ble')
  close()

  bluetooth.setState('unsupported')
  const without = await open(ALTIS)
  expect(without.store.getState().mode).toBe('classic')
})

it.each([
  ['the vehicle’s own', ALTIS, ble],
  ['its own over Classic', ALTIS, classic],
  ['one that a tag names', {...ALTIS, autoConnectDeviceId: ADAPTER.id}, ble],
])('goes on looking for an adapter that gets its power with the engine: %s', async (...named) => {
  const [, params, adapter] = named
  await savePairing({...ALTIS, ...adapter})
  car.setPower(false)
  const setup = await open(params)
  await pass(20_000)
  expect(setup.store.getState().mode).toBe(adapter.transport)
  car.setPower(true)
  await pass(40_000)
  expect(onLive).toHaveBeenCalled()
})

it('links a Classic adapter that a link names, and says why it couldn’t be listed', async () => {
  await savePairing({...ALTIS, ...classic})
  await open({...ALTIS, autoConnectDeviceId: CLASSIC_ADAPTER.address})
  await pass(6000)
  expect(onLive).toHaveBeenCalledWith({id: 1, name: 'Altis'}, CLASSIC_ADAPTER.name)
  close()
  await during(obdConnection.disconnect())

  const off = new Error('→ Caused by: Bluetooth đang tắt - bật Bluetooth rồi thử lại')
  operations.fail('btPairing.discoverDevices', {error: off})
  const setup = await open(ALTIS)
  expect(setup.store.getState().failure?.key).toBe('obd.bluetooth_off')
  operations.heal()
  car.setPower(false)
  bluetooth.setState('off')
  bluetooth.setState('on')
  await pass(6000)
  expect(setup.search.getState().isScanning).toBe(false)
  expect(setup.store.getState().classicDevices).toContainEqual(CLASSIC_ADAPTER)
  // Its own adapter is in the list, but not in reach.
  expect(setup.store.getState()).toMatchObject({failure: null, isAwaitingClassic: true})
  expect(operations.calls('btPairing.connectClassic')).toHaveLength(1)
})

it.each([ble, classic])(
  'looks again once the user lets it link by itself: $transport',
  async own => {
    await savePairing({...ALTIS, ...own, autoConnect: false})
    const setup = await open(ALTIS)
    await pass(20_000)
    expect(onLive).not.toHaveBeenCalled()
    await savePairing({...ALTIS, ...own, autoConnect: true})
    setup.followSwitch()
    await pass(8000)
    expect(onLive).toHaveBeenCalledTimes(1)
  },
)

it.each([
  [ALTIS, 'disconnected'],
  [CITY, 'reconnecting'],
])('ends the lost link of a forgotten adapter, and no other: %j', async (forgotten, state) => {
  const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
  await during(obdConnection.connect(adapter, {id: 1, name: 'Altis'}, 'trip'))
  car.setPower(false)
  await pass(3000)
  const setup = await open(forgotten)
  await during(setup.leaveToUser())
  expect(obdConnection.store.getState().state).toBe(state)
  car.setPower(true)
  await pass(40_000)
  expect(obdConnection.store.getState().state).toBe(state.replace('reconnecting', 'connected'))
})

it('searches again as soon as Bluetooth is switched on', async () => {
  bluetooth.setState('off')
  const {search} = await open(ALTIS)
  await pass(3000)
  expect(search.getState().failure?.key).toBe('obd.bluetooth_off')
  bluetooth.setState('resetting')
  bluetooth.setState('on')
  await pass(1000)
  expect(search.getState()).toMatchObject({isScanning: true, failure: null})
})

it('searches once the user comes back from the settings and has allowed it', async () => {
  permissions.set('bluetooth', 'refusedForGood')
  const {search} = await open(ALTIS)
  const comeBack = async () => {
    app.setState('background')
    app.setState('active')
    await pass(1000)
  }
  await comeBack()
  expect(search.getState().failure?.key).toBe('obd.permission_denied')
  permissions.set('bluetooth', 'granted')
  await comeBack()
  expect(search.getState()).toMatchObject({failure: null, foundDevices: [{id: ADAPTER.id}]})
})
