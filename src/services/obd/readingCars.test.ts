import {CARS, type CarName} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from './bleService'
import {elm327} from './elm327'

const {car, drive} = simulatedPhone

/** Lets a conversation with the adapter run to its end, however long that takes. */
async function during<Result>(work: Promise<Result>): Promise<Result> {
  let running = true
  const done = work.finally(() => {
    running = false
  })
  while (running) await jest.advanceTimersByTimeAsync(50)
  return done
}

async function connectTo(name: CarName) {
  car.choose(name)
  drive.restart(75)
  await during(bleService.connect(ADAPTER.id))
  return during(elm327.initializeElm327())
}

beforeEach(() => jest.useFakeTimers())

afterEach(async () => {
  car.faults.end()
  elm327.setActivePidWhitelist(null)
  await during(bleService.disconnect())
  jest.useRealTimers()
})

it.each<[CarName, object]>([
  ['petrol', {protocol: '6', speed: 41, codes: ['P0133']}],
  ['petrolAirFlow', {protocol: '6', speed: 41, codes: []}],
  ['oldKLine', {protocol: '3', speed: 41, codes: ['P0133', 'P0301', 'P0420', 'P0505']}],
  ['longAddresses', {protocol: '7', speed: 41, codes: ['P0420']}],
  ['electric', {protocol: '6', speed: 41, codes: []}],
  ['motorbike', {protocol: '6', speed: 41, codes: []}],
])('reads %s', async (name, expected) => {
  expect(await connectTo(name)).toEqual({ok: true, dataAvailable: true})
  const codes = await during(elm327.readDtcCodes())
  expect({
    protocol: elm327.getActiveObdProtocol(),
    speed: (await during(elm327.readSnapshot())).speedKmh,
    codes: codes.map(({code}) => code),
  }).toEqual(expected)
  expect(await during(elm327.readCurrentVin())).toBe(CARS[name].vin)
})

it('says that a car with its ignition off gives no data, and keeps the link', async () => {
  expect(await connectTo('ignitionOff')).toMatchObject({
    ok: true,
    dataAvailable: false,
    batteryVoltage: 12.4,
  })
  expect(bleService.isConnected()).toBe(true)
})

describe('with a fault between app and car', () => {
  const codes = async () => (await during(elm327.readDtcCodes())).map(({code}) => code)
  const calibration = () => during(elm327.readCalibrationId())

  it.each<[Parameters<typeof car.faults.start>[0], () => Promise<unknown>, unknown, unknown]>([
    ['waitFirst', codes, ['P0133'], ['P0133']],
    ['secondUnitFirst', codes, ['P0133'], ['P0133']],
    ['canError', codes, [], ['P0133']],
    ['bufferFull', calibration, null, '37805-5061847'],
    ['missingFrame', calibration, null, '37805-5061847'],
    ['swappedFrames', calibration, '37805-5061847', '37805-5061847'],
  ])(
    '%s: reads what can be read, and all of it afterwards',
    async (fault, read, meanwhile, after) => {
      await connectTo('petrol')
      car.faults.start(fault)
      expect(await read()).toEqual(meanwhile)
      car.faults.end()
      expect(await read()).toEqual(after)
    },
  )
})
