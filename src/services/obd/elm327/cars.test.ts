import {CARS, type CarName, type FaultName} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '../bleService'
import {resolveCustomPidsForVehicle} from '../customPids/definitions'
import {elm327} from '.'

const {car, drive} = simulatedPhone
/** How fast the car goes so many seconds after it set off. */
const UNDERWAY_S = 75
const SPEED_KMH = 41

/** Lets the clock run until the car has answered. */
async function finish<Result>(work: Promise<Result>): Promise<Result> {
  let done = false
  const settled = work.finally(() => {
    done = true
  })
  while (!done) await jest.advanceTimersByTimeAsync(100)
  return settled
}

async function connectTo(name: CarName) {
  car.choose(name)
  drive.restart(UNDERWAY_S)
  await finish(bleService.connect(ADAPTER.id))
  elm327.setActivePidWhitelist(null)
  return finish(elm327.initializeElm327())
}

const readCodes = async () => (await finish(elm327.readDtcCodes())).map(({code}) => code)
const readOwnValues = ({make, model}: {make: string; model: string}) =>
  finish(elm327.readCustomPidsOnce(resolveCustomPidsForVehicle(make, model)))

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
  expect(await connectTo(name)).toEqual({ok: true, dataAvailable: true})
  expect((await finish(elm327.readSnapshot())).speedKmh).toBe(SPEED_KMH)
  expect(elm327.getActiveObdProtocol()).toBe(protocol)

  const capability = await finish(elm327.discoverCapability(1))
  expect(capability?.vin).toBe(CARS[name].vin)
  expect(capability?.supportedPids).toEqual(expect.arrayContaining([...CARS[name].pids]))
  expect(await readCodes()).toEqual(codes)

  const own = await readOwnValues(CARS[name])
  expect(own.every(({outcome}) => outcome === 'ok')).toBe(true)
  const odometer = own.find(({id}) => id.includes('_odo'))?.value ?? null
  expect(odometer && Math.round(odometer / 10)).toBe(odometerKm && Math.round(odometerKm / 10))
  expect(await finish(elm327.readSpeed())).toEqual(expect.any(Number))
})

describe('with the ignition off', () => {
  it('keeps the link and does not wait for each value', async () => {
    expect(await connectTo('ignitionOff')).toEqual({
      ok: true,
      dataAvailable: false,
      rawRpmResponse: expect.stringContaining('UNABLE TO CONNECT'),
      batteryVoltage: 12.4,
    })
    elm327.setActivePidWhitelist(['0C', '42'])
    const start = Date.now()
    const snapshot = await finish(elm327.readSnapshot())
    expect(snapshot).toMatchObject({rpm: null, controlModuleVoltage: null})
    expect(await finish(elm327.retryOneUnsupportedPid())).toBeNull()
    expect(Date.now() - start).toBeLessThan(1000)
    expect(bleService.isConnected()).toBe(true)
  })

  it.each<CarName>(['petrol', 'longAddresses', 'oldKLine'])(
    'reads the car "%s" as soon as it is started',
    async name => {
      await connectTo('ignitionOff')
      car.choose(name)
      await jest.advanceTimersByTimeAsync(10_000)
      expect(await finish(elm327.readRpm())).toEqual(expect.any(Number))
      await readOwnValues(CARS[name])
      expect(await finish(elm327.readRpm())).toEqual(expect.any(Number))
    },
  )
})

it.each<FaultName>([
  'waitFirst',
  'secondUnitFirst',
  'promptApart',
  'bytesAfterPrompt',
  'swappedFrames',
])('reads codes and VIN in spite of "%s"', async fault => {
  car.faults.start(fault)
  await connectTo('petrol')
  expect(await finish(elm327.readCurrentVin())).toBe(CARS.petrol.vin)
  expect(await readCodes()).toEqual(['P0133'])
  expect(await finish(elm327.clearDtcCodes())).toEqual({ok: true, reason: null})
})

const readCalibrationId = () => finish(elm327.readCalibrationId())

it.each<[FaultName, () => Promise<unknown>, unknown, unknown]>([
  ['canError', readCodes, [], ['P0133']],
  ['bufferFull', readCalibrationId, null, '37805-5061847'],
  ['missingFrame', readCalibrationId, null, '37805-5061847'],
])('reads what "%s" took away as soon as it is over', async (fault, read, meanwhile, after) => {
  await connectTo('petrol')
  car.faults.start(fault)
  expect(await read()).toEqual(meanwhile)
  car.faults.end()
  expect(await read()).toEqual(after)
})
