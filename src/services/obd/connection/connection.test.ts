import {setImmediate} from 'node:timers'
import {queryClient} from '@/api/cache/queryClient'
import {MINUTE_MS} from '@/data/durations'
import {CARS, type CarName} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {CLASSIC_ADAPTER} from '@/platform/simulated/car/classic'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {forget} from '@/platform/stores/stored'
import {defineRecorderTasks, getTripState} from '@/services/gps/recorder'
import {isTrackingActive} from '@/services/gps/tracking'
import {useAuthStore} from '@/stores/auth'
import {NO_VIN, useObdSessionStore} from '@/stores/obdSession'
import {refreshPendingSyncCount} from '@/sync/obdQueues'
import {during, pass} from '../../../../test/fakeTime'
import {answering, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import {bleService} from '../bleService'
import {elm327} from '../elm327'
import {getPairingForVehicle} from '../pairings'
import {obdLiveMonitor} from '../session/liveMonitor'
import {useLiveValues} from '../session/liveValues'
import {createCheckpoints} from '../session/record/checkpoint'
import {obdConnection} from '.'
import {useObdAutoConnectSettingsStore} from './autoConnectSettings'
import type {AdapterInReach, ConnectedVehicle} from './connection'

Object.assign(globalThis, {setImmediate})

const {car, drive, operations, permissions} = simulatedPhone
const LOCK = 'post /obd2/device-lock'
const server = answering(() => ({[LOCK]: ok({locked_by_other: false})}))

const ALTIS = {id: 1, name: 'Altis'}
const CITY = {id: 2, name: 'City'}
const NONE = {id: 0, name: ''}
const ble: AdapterInReach = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'}
const classic: AdapterInReach = {
  transport: 'classic',
  id: CLASSIC_ADAPTER.address,
  name: CLASSIC_ADAPTER.name,
}

const {connect} = obdConnection
const state = () => obdConnection.store.getState()
const session = () => useObdSessionStore.getState()
const rpm = () => useLiveValues.getState().regular?.rpm

beforeEach(async () => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  operations.heal()
  car.faults.end()
  car.choose('petrol')
  drive.restart(75)
  await forget('phone')
  await forget('vehicles')
  await forget('account')
  await beginSession()
  operations.forgetCalls()
  permissions.set('bluetooth', 'granted')
  permissions.set('location', 'granted')
  permissions.set('backgroundLocation', 'granted')
  queryClient.setQueryData(['vehicles'], {
    data: [
      {id: 1, ten: 'Altis', vin: CARS.petrol.vin, make: 'Toyota', model: 'Corolla Altis'},
      {id: 2, ten: 'City', vin: ` ${CARS.petrolAirFlow.vin?.toLowerCase()}`},
    ],
  })
})
afterEach(async () => {
  await during(obdConnection.disconnect())
  jest.useRealTimers()
})

it.each([ble, classic])('links a car over $transport, and remembers its adapter', async adapter => {
  useObdAutoConnectSettingsStore.getState().suppressForSession()
  expect(await during(connect(adapter, ALTIS, 'trip'))).toBe(true)
  expect(rpm()).toBeGreaterThan(500)
  expect(state()).toMatchObject({state: 'connected', warning: null, unclaimed: null})
  expect(session()).toMatchObject({isLive: true, vehicleId: 1, vehicleName: 'Altis'})
  await pass(100)
  expect(await getPairingForVehicle(1)).toMatchObject({
    bleDeviceId: adapter.id,
    transport: adapter.transport,
    autoConnect: true,
  })
  expect(await isTrackingActive()).toBe(true)
  expect(useObdAutoConnectSettingsStore.getState().sessionSuppressed).toBe(false)
  expect(useAuthStore.getState().user?.has_connected_obd).toBe(true)

  await during(obdConnection.disconnect())
  expect(state().state).toBe('disconnected')
  expect(await isTrackingActive()).toBe(false)
})

it.each([ble, classic])(
  'links an adapter over $transport whose link a reset takes down',
  async adapter => {
    car.faults.start('lostAtReset')
    const links: string[] = []
    for (const _ of Array(3)) {
      expect(await during(connect(adapter, ALTIS, 'trip'))).toBe(true)
      links.push(bleService.getSessionLog().some(({cmd}) => cmd === '#reconnect') ? 'lost' : 'kept')
      await during(obdConnection.disconnect())
    }
    expect(links).toEqual(['lost', 'lost', 'kept'])
  },
)

it('keeps nothing of a car that is none of the account’s', async () => {
  car.choose('misfires')
  const before = await kv.keys()
  expect(await during(connect(ble, NONE, 'trip'))).toBe(true)
  expect(rpm()).toBeGreaterThan(500)
  await pass(120_000)
  await during(obdConnection.disconnect())
  await pass(1000)
  const kept = (await kv.keys()).filter(key => !before.includes(key))
  expect(kept.filter(key => !key.endsWith('_account'))).toEqual([])
  expect(server.changes()).toEqual([])
})

it('leaves a running drive to its vehicle, whoever looks on, until the user says whose it is', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  await pass(10_000)
  const {samples} = obdLiveMonitor.buildSessionSummary() ?? {}
  for (const onlooker of [NONE, CITY]) {
    await during(obdConnection.adopt(onlooker, 'diagnostics'))
    expect(session().vehicleId).toBe(1)
    expect(obdLiveMonitor.buildSessionSummary()?.samples).toBe(samples)
  }

  await during(obdConnection.moveTo(CITY))
  expect(session()).toMatchObject({vehicleId: 2, vehicleName: 'City'})
  expect(obdLiveMonitor.getVehicleId()).toBe(2)
  expect((await getTripState()).vehicleId).toBe(2)
})

it('hands the car of nobody to the first vehicle that asks for it', async () => {
  car.choose('motorbike')
  await during(connect(ble, NONE, 'trip'))
  await during(obdConnection.adopt(CITY, 'trip'))
  expect(session()).toMatchObject({vehicleId: 2, vehicleName: 'City'})
})

it('lets the next connection begin before a cancelled one has noticed its end', async () => {
  car.choose('petrolAirFlow')
  const cancelled = connect(ble, ALTIS, 'trip')
  await pass(100)
  obdConnection.cancel()
  const next = connect(classic, CITY, 'trip')
  expect(await during(cancelled)).toBe(false)
  expect(await during(next)).toBe(true)
  expect(session()).toMatchObject({isLive: true, vehicleId: 2})
})

it('refuses a second connection without a word to the first', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  await expect(connect(classic, CITY, 'trip')).rejects.toMatchObject({
    key: 'obd.connect_in_progress',
  })
  expect(state().state).toBe('connected')
  expect(session().vehicleId).toBe(1)
})

it('makes up for what a lost link cut off', async () => {
  const connected = connect(ble, ALTIS, 'trip')
  await pass(1500)
  car.drop('GATT 8')
  await pass(100)
  expect(state().state).toBe('reconnecting')
  expect(await during(connected)).toBe(true)
  expect(rpm()).toBeGreaterThan(500)
  expect(session()).toMatchObject({isLive: true, vehicleId: 1})
})

it('shows nothing of before a break as live, and a stopped engine at once', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  await pass(5000)
  const live: number[] = []
  const look = () => {
    const {fast, smoothed} = useLiveValues.getState()
    if (state().state === 'connected') live.push((fast ?? smoothed)?.timestamp ?? 0)
  }
  car.drop('GATT 8')
  const lostAt = Date.now()
  const offs = [obdConnection.store.subscribe(look), useLiveValues.subscribe(look)]
  await pass(15_000)
  for (const off of offs) off()
  expect(live.length).toBeGreaterThan(5)
  expect(Math.min(...live)).toBeGreaterThan(lostAt)

  car.turnKey('on')
  await pass(4000)
  expect(useLiveValues.getState().smoothed?.rpm).toBe(0)
  car.turnKey('running')
})

it('lets go of an adapter that never answers', async () => {
  car.faults.start('noAnswer')
  await expect(during(connect(ble, ALTIS, 'trip'))).rejects.toMatchObject({
    key: 'obd.init_failed',
  })
  expect(operations.calls('bluetooth.connect')).toHaveLength(2)
  await pass(60_000)
  expect(bleService.isConnected() || bleService.isReconnecting()).toBe(false)
  expect(session()).toMatchObject({connected: false, isLive: false})
  expect(await getPairingForVehicle(1)).toBeNull()
})

it.each([100, 1500, 2500])('can be cancelled after %s ms, and a trip goes on', async ms => {
  await during(connect(ble, ALTIS, 'trip'))
  await pass(100)
  await during(obdConnection.cancel())
  await forget('account')
  const connected = connect(ble, ALTIS, 'trip')
  await pass(ms)
  await during(obdConnection.cancel())
  expect(await during(connected)).toBe(false)
  expect(bleService.isConnected()).toBe(false)
  expect(await getPairingForVehicle(1)).toBeNull()
  expect(await isTrackingActive()).toBe(true)
})

describe('a car that is not that of the vehicle for which it was linked', () => {
  const vin = CARS.misfires.vin ?? ''
  const filed = () =>
    ['post /obd2/dtc', 'post /obd2/sessions'].map(request =>
      server.asked(request).map(({data}) => JSON.parse(data).vehicle_id),
    )
  const NOTHING = [[], []]
  async function drive(vehicle: ConnectedVehicle = ALTIS) {
    await during(connect(ble, vehicle, 'trip'))
    await pass(20_000)
    const {vehicleId} = session()
    await during(obdConnection.disconnect())
    await pass(1000)
    return vehicleId
  }

  it.each([
    ['this vehicle', ALTIS],
    ['another', CITY],
    ['none', NONE],
  ])('waits for the user’s word, even after the drive: %s', async (_, answer) => {
    car.choose('misfires')
    expect(await drive()).toBeNull()
    expect(filed()).toEqual(NOTHING)
    const [unclaimed] = session().unclaimedCars
    expect(unclaimed).toMatchObject({vin, vehicleId: 1})

    await during(obdConnection.claim({vin, vehicleId: 1}, answer))
    await pass(1000)
    expect(session().unclaimedCars).toEqual([])
    const {id} = answer
    expect(filed()).toEqual(id ? [[id], [id]] : NOTHING)
    // The answer holds for this car.
    expect(await drive()).toBe(id || null)
    expect(session().unclaimedCars).toEqual([])
  })

  it('is that of the vehicle with its VIN, and takes the adapter along', async () => {
    car.choose('petrolAirFlow')
    expect(await drive()).toBe(2)
    expect(await getPairingForVehicle(2)).toMatchObject({bleDeviceId: ADAPTER.id})
  })

  it('goes on as the vehicle that the user names on the way, with its adapter', async () => {
    car.choose('petrolAirFlow')
    await during(connect(ble, {...ALTIS, isChosen: true}, 'trip'))
    const {unclaimed} = state()
    expect(unclaimed).toEqual({vin: CARS.petrolAirFlow.vin, vehicleId: 1})
    await during(obdConnection.claim(unclaimed ?? {vin, vehicleId: 0}, CITY))
    expect(session()).toMatchObject({vehicleId: 2, vehicleName: 'City'})
    expect(state().unclaimed).toBeNull()
    expect(await getPairingForVehicle(2)).toMatchObject({bleDeviceId: ADAPTER.id})
    expect(await getPairingForVehicle(1)).toBeNull()
  })

  it.each([
    ['on the way', ALTIS],
    ['on the way', CITY],
    ['on the way', NONE],
    ['after it', CITY],
    ['after it', NONE],
  ])(
    'takes the phone’s own trip with it, when the user says whose it is %s: %j',
    async (when, answer) => {
      const claim = () => during(obdConnection.claim({vin, vehicleId: 1}, answer))
      defineRecorderTasks()
      car.choose('misfires')
      await during(connect(ble, ALTIS, 'trip'))
      await pass(5 * MINUTE_MS)
      if (when === 'on the way') await claim()
      await pass(MINUTE_MS)
      await during(obdConnection.disconnect())
      await pass(1000)
      if (when === 'after it') await claim()
      await pass(1000)
      const trips = server.asked('post /gps/trips').map(({data}) => JSON.parse(data).vehicle_id)
      expect(trips).toEqual(answer.id ? [answer.id] : [])
      expect(session().unclaimedCars).toEqual([])
    },
  )

  it('is noticed also when it slept while it was linked', async () => {
    car.choose('misfires')
    car.turnKey('off')
    await during(connect(ble, ALTIS, 'trip'))
    expect(session().vehicleId).toBe(1)
    car.turnKey('running')
    await pass(30_000)
    expect(state().unclaimed).toEqual({vin, vehicleId: 1})
    expect(useLiveValues.getState().codes.confirmed).toHaveLength(2)
    expect(filed()).toEqual(NOTHING)
  })

  const know = (...data: object[]) => queryClient.setQueryData(['vehicles'], {data})
  const UNKNOWN_VIN = {id: 1, ten: 'Altis'}

  it('is asked about also as the first one of a vehicle without a VIN, and only once', async () => {
    know(UNKNOWN_VIN)
    car.choose('misfires')
    await during(connect(ble, ALTIS, 'trip'))
    await pass(60_000)
    expect(state().unclaimed).toEqual({vin, vehicleId: 1, isFirst: true})
    await during(obdConnection.disconnect())
    await pass(1000)
    expect(filed()).toEqual(NOTHING)

    await during(obdConnection.claim({vin, vehicleId: 1}, ALTIS))
    await pass(1000)
    expect(filed()).toEqual([[1], [1]])
    expect(await drive()).toBe(1)
    car.choose('petrol')
    expect(await drive()).toBeNull()
  })

  it('becomes its vehicle’s without an answer once it has been the only one for days', async () => {
    know(UNKNOWN_VIN)
    const days: (number | null)[] = []
    for (const name of ['petrol', 'petrol', 'petrol', 'misfires', 'petrol'] as const) {
      car.choose(name)
      days.push(await drive(), await drive())
      jest.setSystemTime(Date.now() + 24 * 60 * MINUTE_MS)
    }
    expect(days).toEqual([null, null, null, null, 1, 1, null, null, 1, 1])
    // What had waited has followed.
    expect(filed()[1]).toEqual(Array(8).fill(1))
    expect(session().unclaimedCars).toMatchObject([{vin, vehicleId: 1}])
  })

  it('stays in question while the adapter goes from car to car', async () => {
    know(UNKNOWN_VIN)
    for (const name of ['petrol', 'misfires', 'petrol', 'petrol', 'petrol'] as const) {
      car.choose(name)
      expect(await drive()).toBeNull()
      jest.setSystemTime(Date.now() + 24 * 60 * MINUTE_MS)
    }
    expect(filed()).toEqual(NOTHING)
  })

  it('isn’t asked about any more once a vehicle’s record has its VIN', async () => {
    know(UNKNOWN_VIN)
    car.choose('misfires')
    await drive()
    know({...UNKNOWN_VIN, vin})
    expect(await drive()).toBe(1)
    expect(session().unclaimedCars).toEqual([])
    expect(filed()[1]).toEqual([1, 1])
  })

  it.each([
    ['a vehicle with its VIN is added', ALTIS, [{id: 3, ten: 'Vios', vin}], 3],
    ['it is linked for another vehicle', CITY, [], null],
    ['the user links it for the same one on purpose', {...ALTIS, isChosen: true}, [], null],
  ])('is no longer nobody’s after “none” when %s', async (_, vehicle, added, owner) => {
    const known = [1, 2].map(id => ({id, ten: `Vehicle ${id}`, vin: `RL4BB3HE7M506184${id}`}))
    know(...known)
    car.choose('misfires')
    await drive()
    await during(obdConnection.claim({vin, vehicleId: 1}, NONE))
    know(...known, ...added)
    expect(await drive(vehicle)).toBe(owner)
    expect(session().unclaimedCars).toMatchObject(owner ? [] : [{vin, vehicleId: vehicle.id}])
  })

  it.each([CITY, NONE])(
    'isn’t asked for again when the app ends after the answer: %j',
    async to => {
      car.choose('misfires')
      await during(connect(ble, ALTIS, 'trip'))
      await pass(70_000)
      await during(obdConnection.claim({vin, vehicleId: 1}, to))
      await pass(1000)
      // What the next start of the app finds.
      await during(createCheckpoints().recover())
      await during(refreshPendingSyncCount())
      expect(session().unclaimedCars).toEqual([])
    },
  )

  it('tells its codes to the vehicle of a late answer when what that seemed to tell was another car’s', async () => {
    know({...UNKNOWN_VIN, vin: CARS.petrol.vin}, {id: 2, ten: 'City'})
    car.choose('misfires')
    await drive()
    car.chooseOther({...CARS.petrolAirFlow, vin: null})
    await during(connect(ble, CITY, 'trip'))
    await pass(20_000)
    await during(obdConnection.moveTo(ALTIS))
    await during(obdConnection.claim({vin, vehicleId: 1}, CITY))
    await pass(1000)
    expect(filed()[0]).toEqual([2])
  })

  it('changes nothing by a late answer that its vehicle has told since', async () => {
    know({...UNKNOWN_VIN, vin: CARS.petrol.vin}, {id: 2, ten: 'City', vin})
    car.choose('misfires')
    await drive({...ALTIS, isChosen: true})
    car.setCodes('P0524')
    server.answer({'get /obd2/dtc': ok({data: [{id: 77, code: 'P0524'}]})})
    expect(await drive(CITY)).toBe(2)
    const before = server.changes().filter(request => request.includes('/dtc'))
    await during(obdConnection.claim({vin, vehicleId: 1}, CITY))
    await pass(1000)
    expect(server.changes().filter(request => request.includes('/dtc'))).toEqual(before)
    expect(filed()[1]).toEqual([2, 2])
  })
})

it.each([false, true])(
  'takes a car without a VIN for that of its vehicle, unless that has told one: %s',
  async hasToldVin => {
    if (hasToldVin) {
      await during(connect(ble, ALTIS, 'trip'))
      await during(obdConnection.disconnect())
    }
    car.chooseOther({...CARS.petrolAirFlow, vin: null})
    server.answer({'get /obd2/dtc': ok({data: [{id: 77, code: 'P0420'}]})})
    await during(connect(ble, ALTIS, 'trip'))
    await pass(6 * MINUTE_MS)
    expect(server.changes().includes('post /obd2/dtc/77/resolve')).toBe(!hasToldVin)
    const unclaimed = {vin: NO_VIN, vehicleId: 1}
    expect(state().unclaimed).toEqual(hasToldVin ? unclaimed : null)

    // Some adapters can't read a VIN that others can.
    await during(obdConnection.claim(unclaimed, ALTIS))
    await during(obdConnection.disconnect())
    await during(connect(ble, ALTIS, 'trip'))
    expect(session().vehicleId).toBe(1)
  },
)

it('doesn’t take a car whose answers got lost for one without a VIN', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  await during(obdConnection.disconnect())
  car.faults.start('noData', {on: '09', times: 2})
  await during(connect(ble, ALTIS, 'trip'))
  expect(session().vehicleId).toBe(1)
  expect(elm327.getSessionVin()).toBe(CARS.petrol.vin)
})

it('asks for the values of a make and model that were entered on the way', async () => {
  const list = (vehicle: object) =>
    queryClient.setQueryData(['vehicles'], {
      data: [{id: 1, ten: 'Altis', vin: CARS.petrol.vin, ...vehicle}],
    })
  list({})
  await during(connect(ble, ALTIS, 'trip'))
  await pass(10_000)
  expect(useLiveValues.getState().custom).toBeNull()
  list({make: 'Toyota', model: 'Corolla Altis'})
  await during(obdConnection.followRecord())
  await pass(60_000)
  expect(Object.values(useLiveValues.getState().custom?.values ?? {})).toHaveLength(1)
})

it.each([
  ['petrolAirFlow', CITY.id],
  // With another protocol, and no vehicle of the account.
  ['kLine', null],
  // That tells no VIN either.
  ['oldKLine', null],
] as const)(
  'ends the drive of a car whose adapter comes back in the car "%s", and reads that one',
  async (other, owner) => {
    defineRecorderTasks()
    await during(connect(ble, ALTIS, 'trip'))
    const plugInto = async (name: CarName) => {
      car.setPower(false)
      await pass(20_000)
      car.choose(name)
      car.turnKey('off')
      car.setPower(true)
      await pass(20_000)
      car.turnKey('running')
      await pass(30_000)
    }
    await plugInto('petrol')
    expect(session()).toMatchObject({isLive: true, vehicleId: 1})
    await plugInto(other)
    expect(session()).toMatchObject({isLive: true, vehicleId: owner})
    const unclaimed = {vin: CARS[other].vin ?? NO_VIN, vehicleId: 1}
    expect(state().unclaimed).toEqual(owner ? null : unclaimed)
    expect(await isTrackingActive()).toBe(true)
    const records = server.asked('post /obd2/sessions').map(({data}) => JSON.parse(data))
    expect(records).toMatchObject([{vehicle_id: 1, summary: {vin: CARS.petrol.vin}}])
  },
)

it('keeps an electric car linked that tells neither revs nor speed, until it sleeps for long', async () => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'VF', vin: CARS.electric.vin}]})
  car.chooseOther({...CARS.electric, pids: ['1C', '42', '46', '5B']})
  await during(connect(ble, ALTIS, 'trip'))
  await pass(35 * MINUTE_MS)
  expect(state().state).toBe('connected')
  car.turnKey('off')
  await pass(31 * MINUTE_MS)
  expect(state().state).toBe('disconnected')
  const drives = server.asked('post /obd2/sessions').map(({data}) => JSON.parse(data))
  expect(drives.map(({purpose}) => purpose)).toEqual(['trip'])
  expect(drives[0].duration_seconds / 60).toBeCloseTo(35, 0)
})

it('says that a car gives no values, until it does', async () => {
  car.setIgnition(false)
  await during(connect(ble, ALTIS, 'trip'))
  expect(state().warning).toMatchObject({
    type: 'no_data',
    rawResponse: expect.stringContaining('UNABLE TO CONNECT'),
    batteryVoltage: expect.any(Number),
  })
  expect(state().warning?.wasRead).toBeFalsy()
  car.setIgnition(true)
  await pass(60_000)
  expect(state().warning).toBeNull()
  // What it no longer says then is no riddle.
  car.setIgnition(false)
  await pass(60_000)
  expect(state().warning).toEqual({type: 'no_data', wasRead: true})
  car.setIgnition(true)
})

it('calls a rebuilt link connected once the car answers, or is known to be silent', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  car.turnKey('off')
  car.drop()
  while (!bleService.isConnected()) await pass(100)
  await pass(4000)
  expect(state()).toMatchObject({state: 'reconnecting', warning: null})
  await pass(20_000)
  expect(state()).toMatchObject({state: 'connected', warning: {type: 'no_data'}})
  car.turnKey('running')
  await pass(10_000)
  expect(state()).toMatchObject({state: 'connected', warning: null})
})

it('shows nothing of the last car over a link that is back in a silent one, and asks whose that is once it speaks', async () => {
  car.choose('petrolAirFlow')
  await during(connect(ble, CITY, 'diagnostics'))
  await pass(20_000)
  const codes = () => useLiveValues.getState().codes
  expect(codes()).toMatchObject({confirmed: [], readAt: expect.any(Number)})
  const isSameCar = obdConnection.rememberCar()

  car.turnKey('off')
  car.setPower(false)
  await pass(8000)
  car.choose('misfires')
  car.setPower(true)
  await pass(30_000)
  expect(state()).toMatchObject({state: 'connected', warning: {type: 'no_data'}})
  expect([codes().readAt, obdConnection.isCarKnown(), isSameCar()]).toEqual([null, false, false])

  car.turnKey('running')
  const told = new Set<number>()
  for (let step = 0; step < 400; step++) {
    await pass(100)
    if (codes().readAt) told.add(codes().confirmed.length)
  }
  expect([...told]).toEqual([2])
  expect(state().unclaimed).toMatchObject({vin: CARS.misfires.vin})
  expect(isSameCar()).toBe(false)
})

it('asks nothing about the last car while a silent one is linked, and again once that turns out to be the same', async () => {
  car.choose('misfires')
  await during(connect(ble, ALTIS, 'diagnostics'))
  car.turnKey('off')
  car.drop()
  await pass(40_000)
  expect([state().state, state().unclaimed]).toEqual(['connected', null])
  car.turnKey('running')
  await pass(10_000)
  expect(state().unclaimed).toEqual({vin: CARS.misfires.vin, vehicleId: 1})
})

it('knows the codes again when the silent car after a lost link was the same', async () => {
  await during(connect(ble, ALTIS, 'trip'))
  await pass(20_000)
  car.turnKey('off')
  car.drop()
  await pass(40_000)
  expect(useLiveValues.getState().codes.confirmed).toEqual([])
  car.turnKey('running')
  await pass(10_000)
  expect(useLiveValues.getState().codes.confirmed).toHaveLength(1)
  expect(session().vehicleId).toBe(1)
})

it('names another phone that reads the same car, and claims it only while it can read it', async () => {
  const held_since = '2026-03-02T08:00:00Z'
  const other = {locked_by_other: true, held_by_device_name: 'Pixel of Lan', held_since}
  server.answer({[LOCK]: ok(other)})
  await during(connect(ble, ALTIS, 'trip'))
  await pass(100)
  const shared = {deviceName: 'Pixel of Lan', since: held_since}
  expect(session().sharedByOtherDevice).toEqual(shared)
  const {device_name} = JSON.parse(server.asked(LOCK)[0]?.data)
  expect(device_name).toBe('Simulated phone')

  server.answer({[LOCK]: {status: 426}})
  await pass(90_000)
  expect(session().sharedByOtherDevice).toEqual(shared)
  server.answer({[LOCK]: ok({locked_by_other: false})})
  await pass(90_000)
  expect(session().sharedByOtherDevice).toBeNull()

  const claims = () => [server.asked(LOCK).length, server.asked('delete /obd2/device-lock').length]
  const [claimed = 0] = claims()
  car.setPower(false)
  await pass(95_000)
  expect(claims()).toEqual([claimed, 1])
  car.setPower(true)
  await pass(20_000)
  expect(claims()).toEqual([claimed + 1, 1])

  await during(obdConnection.disconnect())
  await pass(100)
  expect(server.asked('delete /obd2/device-lock')).toHaveLength(2)
  const {length} = server.asked(LOCK)
  await pass(200_000)
  expect(server.asked(LOCK)).toHaveLength(length)
})

it.each([
  ['the user cancelled', () => obdConnection.cancel()],
  ['Bluetooth went off', () => simulatedPhone.bluetooth.setState('off')],
])('resets an adapter as ever after %s during a reset', async (_, interrupt) => {
  const first = connect(ble, ALTIS, 'trip').catch(() => false)
  while (!bleService.isConnected()) await pass(100)
  await pass(300)
  interrupt()
  await pass(1000)
  simulatedPhone.bluetooth.setState('on')
  await during(first)
  await during(obdConnection.disconnect())
  expect(await during(connect(ble, ALTIS, 'trip'))).toBe(true)
  const commands = bleService.getSessionLog().map(({cmd}) => cmd)
  expect(commands).toContain('ATZ')
  expect(commands).not.toContain('ATD')
})
