import {MINUTE_MS} from '@/data/durations'
import {CARS} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {TROUBLES} from '@/platform/simulated/car/troubles'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {useObdSessionStore} from '@/stores/obdSession'
import {during, pass} from '../../../../test/fakeTime'
import {linkCar} from '../../../../test/linkedCar'
import {answering, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import {bleService} from '../bleService'
import {getObdOdometer} from '../customPids/odometer'
import {elm327} from '../elm327'
import {obdLiveMonitor} from './liveMonitor'
import {useLiveValues} from './liveValues'

const {car, drive} = simulatedPhone
const server = answering()

const link = (id = 7) => during(linkCar({...CARS.petrol, id}))
async function unlink(): Promise<void> {
  await during(bleService.disconnect())
  await pass(1000)
}
const records = () => server.asked('post /obd2/sessions').map(({data}) => JSON.parse(data))

beforeEach(async () => {
  jest.useFakeTimers()
  await during(beginSession())
  drive.restart(60)
  car.setIgnition(true)
  car.choose('petrol')
  car.setTrouble('none')
  car.faults.end()
})
afterEach(unlink)

it('publishes what the car says, and nothing once the link has ended', async () => {
  const heard: string[] = []
  const off = obdLiveMonitor.onFastSnapshot(({rpm}) => heard.push(rpm ? 'running' : 'silent'))
  await link()
  await pass(MINUTE_MS)
  const {fast, regular, smoothed, slow, custom, fuelEconomy, codes} = useLiveValues.getState()
  const speedKmh = expect.any(Number)
  expect({fast, regular, smoothed}).toMatchObject({
    fast: {speedKmh},
    regular: {speedKmh},
    smoothed: {speedKmh},
  })
  expect(slow).toMatchObject({ambientAirTempC: 31})
  expect(Object.values(custom?.values ?? {})).toEqual([expect.closeTo(48_213, -1)])
  expect(fuelEconomy).toMatchObject({source: 'fuel_rate', lPerHour: expect.any(Number)})
  expect(codes.confirmed).toEqual([{code: 'P0133', description: null}])
  await unlink()
  expect(new Set(heard)).toEqual(new Set(['running']))
  expect(useLiveValues.getState()).toMatchObject({fast: null, regular: null, codes})
  off()
})

it('reads the car on while the phone never says whether the keep-alive runs', async () => {
  simulatedPhone.operations.fail('backgroundTasks.isRunning', {hang: true})
  await link()
  for (let times = 0; times < 3; times++) {
    const {fast} = useLiveValues.getState()
    await pass(15_000)
    expect(useLiveValues.getState().fast?.timestamp).toBeGreaterThan(
      (fast?.timestamp ?? 0) + 13_000,
    )
  }
  simulatedPhone.operations.heal()
})

it.each([
  ['was linked with the key off', () => car.turnKey('off')],
  ['did not answer at first', () => car.faults.start('stopped', {times: 1, on: '03'})],
])('knows the codes soon after the start of a car that %s', async (_, hinder) => {
  hinder()
  await link()
  await pass(20_000)
  car.turnKey('running')
  await pass(10_000)
  expect(useLiveValues.getState().codes.confirmed).toEqual([{code: 'P0133', description: null}])
})

it('makes no trip of a look at a car, and writes down nothing of one that said nothing', async () => {
  await link()
  await pass(MINUTE_MS)
  await unlink()
  car.turnKey('on')
  await link()
  await pass(MINUTE_MS)
  await unlink()
  car.turnKey('off')
  await link()
  await pass(MINUTE_MS)
  await unlink()
  await during(bleService.connect(ADAPTER.id))
  useObdSessionStore.getState().patch({vehicleId: 7})
  await unlink()
  expect(records().map(({purpose}) => purpose)).toEqual(['trip', 'diagnostics'])
})

it('lets the revs only fall when the engine is switched off', async () => {
  await link()
  await pass(MINUTE_MS)
  drive.setDriver('waits')
  await pass(15_000)
  car.turnKey('off')
  const shown: number[] = []
  for (let second = 0; second < 15; second++) {
    await pass(1000)
    const {fast, smoothed} = useLiveValues.getState()
    shown.push(fast?.rpm ?? smoothed?.rpm ?? 0)
  }
  drive.setDriver('calm')
  expect(Math.max(...shown)).toBeLessThan(800)
  expect(shown.at(-1)).toBe(0)
})

it('takes no ordinary stop for a hard one when an answer comes late', async () => {
  await link()
  await pass(MINUTE_MS)
  drive.setDriver('waits')
  // The throttle is asked for together with the speed.
  car.faults.start('lateAnswer', {on: '0111', times: 1})
  await pass(20_000)
  drive.setDriver('calm')
  expect(useLiveValues.getState().fast?.speedKmh).toBe(0)
  expect(obdLiveMonitor.buildSessionSummary()?.harsh_brake_count).toBe(0)
})

it('tells the next account nothing of the car, not even its make', async () => {
  await link()
  await pass(10_000)
  await unlink()
  expect(elm327.getActiveVehicleMakeModel().make).toBe(CARS.petrol.make)
  obdLiveMonitor.forgetSession()
  expect(elm327.getActiveVehicleMakeModel()).toEqual({make: null, model: null})
  expect(obdLiveMonitor.getLastConfirmedDtc()).toEqual([])
})

it('gives the whole drive to another vehicle on the same link', async () => {
  await link()
  await pass(MINUTE_MS)
  useObdSessionStore.getState().patch({vehicleId: 8})
  obdLiveMonitor.start(8)
  obdLiveMonitor.start(8, 'diagnostics')
  expect(useLiveValues.getState().codes.readAt).toBeNull()
  await pass(10_000)
  expect(obdLiveMonitor.getVehicleId()).toBe(8)
  expect(useLiveValues.getState().codes.confirmed).toMatchObject([{code: 'P0133'}])
  await unlink()
  // A look at the diagnosis makes no check-up of a drive.
  expect(records()).toEqual([expect.objectContaining({vehicle_id: 8, purpose: 'trip'})])
  expect(records()[0].summary.samples).toBeGreaterThan(15)
  expect(records()[0].duration_seconds).toBeGreaterThan(70)
})

it.each([
  ['petrol', {}],
  ['its battery alone, and tells 0 revs', {rpm: 0}],
])(
  'gives a drive on %s to the vehicle that the user names while the car is parked after it',
  async (_, values) => {
    const change = jest.spyOn(TROUBLES.none, 'change').mockReturnValue(values)
    await link()
    await pass(5 * MINUTE_MS)
    car.turnKey('on')
    await pass(12 * MINUTE_MS)
    useObdSessionStore.getState().patch({vehicleId: 8})
    obdLiveMonitor.start(8)
    await pass(10_000)
    car.turnKey('running')
    await pass(2 * MINUTE_MS)
    await unlink()
    const filed = records().map(({vehicle_id, duration_seconds}) => [
      vehicle_id,
      Math.round(duration_seconds / 60),
    ])
    expect(filed).toEqual([
      [8, 5],
      [8, 2],
    ])
    change.mockRestore()
  },
)

it('calls no engine sound that was parked too hot, until it has run at a normal temperature', async () => {
  const doubts = () => useLiveValues.getState().lasting
  drive.restart(600)
  car.setTrouble('overheats')
  await link()
  await pass(3 * MINUTE_MS)
  expect(doubts()).toContain('engine-overheat')
  car.turnKey('on')
  await pass(12 * MINUTE_MS)
  car.setTrouble('none')
  car.turnKey('running')
  await pass(4 * MINUTE_MS)
  expect(doubts()).toEqual(['cooling-unproven'])
  await pass(2 * MINUTE_MS)
  expect(doubts()).toEqual([])
})

it.each([
  ['an engine too hot', 'engine-overheat', () => car.setTrouble('overheats')],
  ['a new code', 'P0524', () => car.setCodes('P0524')],
])('keeps %s at once, as the app may end before the minute is over', async (_, told, begin) => {
  drive.restart(600)
  await link()
  await pass(2 * MINUTE_MS)
  begin()
  const known = () => JSON.stringify(useLiveValues.getState())
  for (let second = 0; second < 600 && !known().includes(told); second++) await pass(1000)
  await pass(1000)
  expect(await kv.get('obd_session_checkpoint')).toContain(told)
})

it('saves the drive so far as one record, and what follows over the same link as the next', async () => {
  await link()
  await pass(3 * MINUTE_MS)
  await during(obdLiveMonitor.saveSoFar())
  await pass(MINUTE_MS)
  expect(bleService.isConnected()).toBe(true)
  await unlink()
  const lengths = records().map(({duration_seconds, vehicle_id, summary}) => [
    Math.round(duration_seconds / 60),
    vehicle_id,
    summary.samples > 0,
  ])
  expect(lengths).toEqual([
    [3, 7, true],
    [1, 7, true],
  ])
  expect(new Set(records().map(({idempotency_key}) => idempotency_key)).size).toBe(2)
})

it('takes back what a vehicle was said to be when the car turns out to be another', async () => {
  const reported = ['P0133', 'P0420'].map((code, id) => ({id, code}))
  server.answer({'get /obd2/dtc': ok({data: reported})})
  await link()
  await pass(MINUTE_MS)
  expect(getObdOdometer(7)?.km).toBeGreaterThan(48_000)
  obdLiveMonitor.start(8)
  await pass(5000)
  expect(getObdOdometer(7)).toBeNull()
  expect(getObdOdometer(8)?.km).toBeGreaterThan(48_000)
  expect(await elm327.getCachedCapability(7)).toBeNull()
  const [takenBack, ...more] = server.asked('post /obd2/dtc/0/resolve')
  // A code that the vehicle had before stays open.
  expect(JSON.parse(takenBack?.data)).toMatchObject({found_within_seconds: 60})
  expect([...more, ...server.asked('post /obd2/dtc/1/resolve')]).toEqual([])
})

it('files a drive under its right time when the clock is set only on the way', async () => {
  const right = Date.now()
  jest.setSystemTime(0)
  await link()
  await pass(MINUTE_MS)
  jest.setSystemTime(right)
  await pass(2 * MINUTE_MS)
  await unlink()
  const [{connected_at, duration_seconds}] = records()
  expect((Date.parse(connected_at) - right) / MINUTE_MS).toBeCloseTo(-1, 0)
  expect(duration_seconds / 60).toBeCloseTo(3, 0)
})

it('adds up the way also over a poor link, without quick readings', async () => {
  const quality = jest.spyOn(bleService, 'getLinkQuality')
  for (const expected of ['good', 'poor'] as const) {
    quality.mockReturnValue(expected)
    drive.restart(60)
    await link()
    await pass(5 * MINUTE_MS)
    await unlink()
  }
  quality.mockRestore()
  const [good, poor] = records().map(({summary}) => summary.obd_distance_km)
  expect(good).toBeGreaterThan(1)
  expect(Math.abs(poor / good - 1)).toBeLessThan(0.05)
})

it('shows no quick reading of before over a link that has become poor', async () => {
  await link()
  await pass(MINUTE_MS)
  expect(useLiveValues.getState()).toMatchObject({fast: {}, fuelEconomy: {}})
  const quality = jest.spyOn(bleService, 'getLinkQuality').mockReturnValue('poor')
  await pass(10_000)
  quality.mockRestore()
  expect(useLiveValues.getState()).toMatchObject({fast: null, fuelEconomy: null})
})

it('says once that the car has fallen silent', async () => {
  const heard = jest.fn()
  const off = obdLiveMonitor.onVehicleUnresponsive(heard)
  await link()
  await pass(MINUTE_MS / 2)
  car.setIgnition(false)
  await pass(2 * MINUTE_MS)
  expect(heard).toHaveBeenCalledTimes(1)
  car.setIgnition(true)
  await pass(2 * MINUTE_MS)
  car.setIgnition(false)
  await pass(2 * MINUTE_MS)
  expect(heard).toHaveBeenCalledTimes(2)
  off()
})

it('reports a link that had to be rebuilt since a command was never answered', async () => {
  await link()
  await pass(5000)
  car.faults.start('noAnswer', {times: 1, on: '01'})
  await pass(MINUTE_MS / 2)
  const [report] = server.asked('post /obd2/connection-issues')
  expect(JSON.parse(report?.data)).toMatchObject({vehicle_id: 7, recovered: true, attempts: 1})
  expect(obdLiveMonitor.isRunning()).toBe(true)
})

it('warns of a fast idle, unless the vehicle is known to idle so by design', async () => {
  const idle = {rpm: 1400, speedKmh: 0, coolantTempC: 88, throttlePct: 14}
  const change = jest.spyOn(TROUBLES.none, 'change').mockReturnValue(idle)
  const found = async () => {
    await link()
    await pass(5 * MINUTE_MS)
    const ids = useLiveValues.getState().findings?.map(({ruleId}) => ruleId)
    await unlink()
    return ids
  }
  expect(await found()).toEqual(['high-idle-warm'])
  obdLiveMonitor.setIdlesFast('hybrid')
  expect(await found()).toEqual([])
  obdLiveMonitor.setIdlesFast(null)
  change.mockRestore()
})

it('follows the consumption only of cars that burn petrol', async () => {
  car.choose('petrolAirFlow')
  await link()
  await pass(MINUTE_MS / 2)
  const heard: (string | undefined)[] = []
  const off = obdLiveMonitor.onFuelEconomy(economy => heard.push(economy?.source))
  await pass(MINUTE_MS / 2)
  expect(new Set(heard.splice(0))).toEqual(new Set(['maf']))
  obdLiveMonitor.setFuelProfile(false)
  await pass(MINUTE_MS / 2)
  expect(heard).toEqual([undefined])
  off()
})

it('looks whether the codes are gone before it tells that the answer to a clear was lost', async () => {
  car.turnKey('on')
  await link()
  await pass(20_000)
  expect(obdLiveMonitor.getLastConfirmedDtc()).toHaveLength(1)
  car.faults.start('noAnswer', {on: '04', times: 1})
  expect(await during(obdLiveMonitor.clearDtcAndRefresh())).toEqual({ok: true, reason: null})
  expect(obdLiveMonitor.getLastConfirmedDtc()).toEqual([])
})
