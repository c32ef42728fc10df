import {CARS, type CarName} from '@/platform/simulated/car'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '../bleService'
import {resolveCustomPidsForVehicle} from '../customPids/definitions'
import {elm327} from '.'

const {car} = simulatedPhone
const ADAPTER = 'D8:0B:CB:32:70:10'

/** Lets the clock run until the car has answered. */
async function finish<Result>(work: Promise<Result>): Promise<Result> {
  let done = false
  const settled = work.finally(() => {
    done = true
  })
  while (!done) await jest.advanceTimersByTimeAsync(20)
  return settled
}

async function connectTo(name: CarName) {
  car.choose(name)
  await finish(bleService.connect(ADAPTER))
  elm327.setActivePidWhitelist(null)
  return finish(elm327.initializeElm327())
}

beforeEach(() => jest.useFakeTimers())
afterEach(async () => {
  car.faults.end()
  await finish(bleService.disconnect())
  jest.useRealTimers()
})

it.each<[CarName, string, string[], number | null]>([
  ['petrol', '6', ['P0133'], 48_213],
  ['petrolAirFlow', '6', [], 31_870],
  ['oldKLine', '3', ['P0133', 'P0301', 'P0420', 'P0505'], null],
  ['longAddresses', '7', ['P0420'], 22_046],
  ['electric', '6', [], 40_918],
  ['motorbike', '6', [], null],
])('reads the car "%s"', async (name, protocol, codes, odometerKm) => {
  const {make, model, vin, pids} = CARS[name]
  expect(await connectTo(name)).toEqual({ok: true, dataAvailable: true})
  expect(elm327.getActiveObdProtocol()).toBe(protocol)

  const capability = await finish(elm327.discoverCapability(1))
  expect(capability?.vin).toBe(vin)
  expect(capability?.supportedPids).toEqual(expect.arrayContaining([...pids]))
  expect((await finish(elm327.readDtcCodes())).map(({code}) => code)).toEqual(codes)

  const own = await finish(elm327.readCustomPidsOnce(resolveCustomPidsForVehicle(make, model)))
  expect(own.every(({outcome}) => outcome === 'ok')).toBe(true)
  const odometer = own.find(({id}) => id.includes('_odo'))?.value ?? null
  expect(odometer && Math.round(odometer / 10)).toBe(odometerKm && Math.round(odometerKm / 10))
  expect(await finish(elm327.readSpeed())).toEqual(expect.any(Number))
})

it('finds out that the ignition is off, keeps the link and does not wait for each value', async () => {
  expect(await connectTo('ignitionOff')).toEqual({
    ok: true,
    dataAvailable: false,
    rawRpmResponse: expect.stringContaining('UNABLE TO CONNECT'),
    batteryVoltage: 12.4,
  })
  const start = Date.now()
  expect(await finish(elm327.readSnapshot())).toMatchObject({rpm: null, controlModuleVoltage: null})
  expect(Date.now() - start).toBeLessThan(1000)
  expect(bleService.isConnected()).toBe(true)

  car.choose('petrol')
  await jest.advanceTimersByTimeAsync(10_000)
  expect(await finish(elm327.readRpm())).toEqual(expect.any(Number))
})

it.each([
  'waitFirst',
  'secondUnitFirst',
  'promptApart',
  'bytesAfterPrompt',
  'swappedFrames',
] as const)('reads codes and VIN in spite of "%s"', async fault => {
  car.faults.start(fault)
  await connectTo('petrol')
  expect(await finish(elm327.readCurrentVin())).toBe(CARS.petrol.vin)
  expect(await finish(elm327.readDtcCodes())).toEqual([{code: 'P0133', description: null}])
  expect(await finish(elm327.clearDtcCodes())).toEqual({ok: true, reason: null})
})
