import {MINUTE_MS} from '@/data/durations'
import {CARS, type CarName, type FaultName} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '../bleService'
import {
  buildCustomPidCommand,
  CUSTOM_PID_DEFINITIONS,
  type CustomPidDefinition,
  decodeCustomPidValue,
  resolveCustomPidsForVehicle,
} from '../customPids/definitions'
import {evaluateCustomPidFormula} from '../customPids/formula'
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

/** Long enough for the link to be built anew. */
const RECOVERED_MS = 10_000

const withoutDescription = (code: string) => ({code, description: null})
const codesOf = (codes: readonly {code: string}[]) => codes.map(({code}) => code)
async function readCodes() {
  const reading = await finish(elm327.readDtcCodes(bleService))
  return reading.ok ? codesOf(reading.value) : {arrived: codesOf(reading.arrived)}
}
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
  ['kLine', '5', ['P0335'], null],
  ['j1850', '1', ['P0171', 'P0174'], null],
  ['longAddresses', '7', ['P0301', 'P0420', 'P0456'], 49_100],
  ['twoUnits', '6', ['P0133', 'P0171', 'P0420', 'P0741', 'P0750', 'P0776'], 92_604],
  ['answersElsewhere', '6', [], 27_350],
  ['electric', '6', [], 40_918],
  ['motorbike', '6', [], null],
])('reads the car "%s"', async (name, protocol, codes, odometerKm) => {
  expect(await connectTo(name)).toEqual({ok: true, dataAvailable: true})
  expect((await finish(elm327.readSnapshot(bleService))).speedKmh).toBe(SPEED_KMH)
  expect(elm327.getActiveObdProtocol()).toBe(protocol)

  const capability = await finish(elm327.discoverCapability(bleService, 1))
  expect(capability?.vin).toBe(CARS[name].vin)
  expect(capability?.supportedPids).toEqual(expect.arrayContaining([...CARS[name].pids]))
  expect(await readCodes()).toEqual(codes)

  const own = await readOwnValues(CARS[name])
  // Instruments that count kilometres have no miles.
  const missing = own.filter(({outcome}) => outcome !== 'ok').map(({id}) => id)
  expect(missing.filter(id => !id.endsWith('_odo_mi'))).toEqual([])
  const odometer = own.find(({id, value}) => id.includes('_odo') && value !== null)?.value ?? null
  expect(odometer && Math.round(odometer / 10)).toBe(odometerKm && Math.round(odometerKm / 10))
  expect(await finish(elm327.readSpeed(bleService))).toEqual(expect.any(Number))
})

/** A control unit's answers to these requests: as many bytes as each formula needs, all small. */
function answersTo(definitions: readonly CustomPidDefinition[]) {
  const answers: Record<string, () => number[]> = {}
  for (const definition of definitions) {
    const request = buildCustomPidCommand(definition)
    let data = answers[request]?.() ?? []
    while (evaluateCustomPidFormula(definition.formula, data) === null)
      data = Array.from({length: data.length + 1}, (_, place) => place % 5)
    answers[request] = () => data
  }
  return answers
}

/** Where some makers' control units answer: 241 from 641, and 743 from 763. */
function elsewhere(header: string): string {
  const address = Number.parseInt(header, 16)
  return (address < 0x600 ? address + 0x400 : address ^ 0x20).toString(16).toUpperCase()
}

it.each<[string, CarName, RegExp, ((header: string) => string) | null]>([
  ['8 above the one it is asked at', 'motorbike', /^[67]..$/, null],
  // Where 7E0 to 7E7 answer is the law's choice, not the maker's.
  ['of its maker’s choice', 'motorbike', /^(?!7E[0-7])...$/, elsewhere],
  ['of the long kind', 'longAddresses', /^....$/, null],
])('reads each built-in value from an address %s', async (_, name, headers, answerFrom) => {
  await connectTo(name)
  const definitions = CUSTOM_PID_DEFINITIONS.filter(({ecuHeader}) => headers.test(ecuHeader))
  expect(definitions.length).toBeGreaterThan(20)
  const expected: Record<string, number | null> = {}
  const found: Record<string, number | null> = {}
  for (const header of new Set(definitions.map(({ecuHeader}) => ecuHeader))) {
    const asked = definitions.filter(({ecuHeader}) => ecuHeader === header)
    const answers = answersTo(asked)
    const answersFrom = answerFrom ? {[header]: answerFrom(header)} : {}
    car.chooseOther({...CARS[name], own: {[header]: answers}, answersFrom})
    for (const definition of asked) {
      const data = answers[buildCustomPidCommand(definition)]?.() ?? []
      expected[definition.id] = decodeCustomPidValue(definition, data)
    }
    for (const {id, value} of await finish(elm327.readCustomPidsOnce(asked))) found[id] = value
  }
  expect(found).toEqual(expected)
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
    const snapshot = await finish(elm327.readSnapshot(bleService))
    expect(snapshot).toMatchObject({rpm: null, controlModuleVoltage: null})
    expect(await finish(elm327.retryOneUnsupportedPid(bleService))).toBeNull()
    expect(Date.now() - start).toBeLessThan(1000)
    expect(bleService.isConnected()).toBe(true)
  })

  it.each<CarName>(['petrol', 'longAddresses', 'oldKLine'])(
    'reads the car "%s" as soon as it is started',
    async name => {
      await connectTo('ignitionOff')
      car.choose(name)
      await jest.advanceTimersByTimeAsync(10_000)
      expect(await finish(elm327.readRpm(bleService))).toEqual(expect.any(Number))
      await readOwnValues(CARS[name])
      expect(await finish(elm327.readRpm(bleService))).toEqual(expect.any(Number))
    },
  )
})

it.each<FaultName>([
  'waitFirst',
  'secondUnitFirst',
  'promptApart',
  'bytesAfterPrompt',
  'swappedFrames',
  'zeroBytes',
  'slowSearch',
  'openFilter',
])('reads codes and VIN in spite of "%s"', async fault => {
  car.faults.start(fault)
  await connectTo('petrol')
  expect(await finish(elm327.readCurrentVin(bleService))).toEqual({
    ok: true,
    value: CARS.petrol.vin,
  })
  expect(await readCodes()).toEqual(['P0133'])
  expect(await finish(elm327.clearDtcCodes(bleService))).toEqual({ok: true, reason: null})
})

it('reads the codes of an old car that missed the first questions, asked for while it is searched', async () => {
  car.faults.start('noData', {on: '01', times: 3})
  const linked = connectTo('j1850')
  await jest.advanceTimersByTimeAsync(2000)
  const codes = readCodes()
  expect(await linked).toEqual({ok: true, dataAvailable: true})
  expect(await codes).toEqual(CARS.j1850.codes.stored)
})

it('gives up the values whose request takes the link down, and reads the others', async () => {
  await connectTo('electric')
  const outcomes = async () => {
    const readings = await readOwnValues(CARS.electric)
    await jest.advanceTimersByTimeAsync(RECOVERED_MS)
    return [...new Set(readings.map(({outcome}) => outcome))]
  }
  car.faults.start('noAnswer', {on: '220101'})
  for (let pass = 0; pass < 3; pass++) expect(await outcomes()).toEqual(['timeout_or_error'])
  // The instruments have no miles.
  expect(await outcomes()).toEqual(['ok', 'decode_null'])
})

it('gives up a standard value at which the adapter hangs, but none when it hangs at all', async () => {
  await connectTo('petrol')
  const lostLinks = () =>
    bleService.getSessionLog().filter(({res}) => res.includes('; reconnecting')).length
  async function readOften(times: number) {
    for (let time = 0; time < times; time++) {
      await finish(elm327.readSnapshot(bleService))
      await jest.advanceTimersByTimeAsync(RECOVERED_MS)
    }
    return finish(elm327.readSnapshot(bleService))
  }
  car.faults.start('noAnswer', {on: '01'})
  await readOften(8)
  await jest.advanceTimersByTimeAsync(RECOVERED_MS)
  car.faults.end()
  expect(await readOften(0)).toMatchObject({rpm: expect.any(Number), speedKmh: expect.any(Number)})

  const before = lostLinks()
  car.faults.start('noAnswer', {on: '010C'})
  expect(await readOften(6)).toMatchObject({rpm: null, speedKmh: expect.any(Number)})
  expect(lostLinks() - before).toBe(3)

  car.faults.end()
  await jest.advanceTimersByTimeAsync(MINUTE_MS)
  expect(await readOften(0)).toMatchObject({rpm: expect.any(Number)})
})

it('gives up no value whose answers only came late', async () => {
  await connectTo('petrol')
  car.faults.start('lateAnswer', {on: '0105', times: 3})
  const readCoolant = () => finish(elm327.readCoolantTemp(bleService))
  for (let time = 0; time < 3; time++) expect(await readCoolant()).toBeNull()
  expect(await readCoolant()).toEqual(expect.any(Number))
})

it('finds a control unit that answers from elsewhere on a chattering bus, once', async () => {
  car.faults.start('chatter')
  await connectTo('answersElsewhere')
  const sent = (text: string) =>
    bleService.getSessionLog().filter(({cmd}) => cmd.startsWith(text)).length
  for (let pass = 0; pass < 3; pass++)
    expect(await readOwnValues(CARS.answersElsewhere)).toMatchObject([{outcome: 'ok'}])
  expect(sent('ATH1')).toBe(1)
  // This car has no such unit.
  const [missing] = await readOwnValues(CARS.petrolAirFlow)
  expect(missing).toMatchObject({outcome: 'no_data'})
  expect(sent('ATH1')).toBe(2)
  expect(await finish(elm327.readSpeed(bleService))).toBe(SPEED_KMH)
  expect(sent('#command_recovery')).toBe(0)
})

const whole = {
  '03': [() => elm327.readDtcCodes(bleService), CARS.twoUnits.codes.stored.map(withoutDescription)],
  '0902': [() => elm327.readCurrentVin(bleService), CARS.twoUnits.vin],
  '0904': [() => elm327.readCalibrationId(bleService), '37805-JA48217 JB3P-14C204-AB'],
} as const

it.each<[FaultName, {frame?: number; times?: number}]>([
  ['noAnswer', {}],
  ['noData', {}],
  ['canError', {}],
  ['bufferFull', {}],
  ['stopped', {}],
  ['selfReset', {}],
  ['missingFrame', {frame: 0}],
  ['missingFrame', {frame: 1}],
])('never takes what "%s" %j took away for something that the car lacks', async (fault, how) => {
  await connectTo('twoUnits')
  elm327.invalidateVinCache()
  for (const [on, [read, value]] of Object.entries(whole)) {
    car.faults.start(fault, {...how, on})
    expect(await finish<unknown>(read())).toMatchObject({ok: false})
    car.faults.end()
    await jest.advanceTimersByTimeAsync(RECOVERED_MS)
    expect(await finish<unknown>(read())).toEqual({ok: true, value})
  }
})

it.each<[FaultName, '6' | '7', object]>([
  ['crossedUnits', '6', {}],
  ['crossedUnits', '7', {}],
  ['echoes', '6', {}],
  // Only the first answer lacks a frame.
  ['missingFrame', '6', {times: 1}],
])(
  'tells two control units apart in spite of "%s" on protocol %s',
  async (fault, protocol, how) => {
    await connectTo(protocol === '6' ? 'twoUnits' : 'longAddresses')
    car.chooseOther({...CARS.twoUnits, protocol})
    elm327.invalidateVinCache()
    for (const on of ['03', '0904'] as const) {
      const [read, value] = whole[on]
      car.faults.start(fault, {...how, on})
      expect(await finish<unknown>(read())).toEqual({ok: true, value})
    }
    expect(await finish(elm327.readReadinessStatus(bleService))).toMatchObject({dtcCount: 6})
  },
)

it.each([
  ['pending', 'twoUnits', '07', 'readPendingDtcCodes'],
  ['pending', 'kLine', '07', 'readPendingDtcCodes'],
  ['permanent', 'twoUnits', '0A', 'readPermanentDtcCodes'],
] as const)(
  'tells a lost list of %s codes from the car "%s" from one that keeps none',
  async (kind, name, on, read) => {
    await connectTo(name)
    car.chooseOther({...CARS[name], codes: {...CARS[name].codes, [kind]: ['P0171']}})
    car.faults.start('noData', {on, times: 1})
    const listed = [{code: 'P0171', description: null}]
    expect(await finish(elm327[read](bleService))).toEqual({ok: true, value: listed})
    car.faults.start('noData', {on})
    expect(await finish(elm327[read](bleService))).toEqual({ok: true, value: []})
  },
)

it.each<CarName>(['twoUnits', 'longAddresses'])(
  'tells two control units apart through an adapter that can’t name its protocol: %s',
  async name => {
    car.faults.start('unknownCommand', {on: 'ATDPN'})
    await connectTo(name)
    const {codes, gearbox} = CARS.twoUnits
    car.chooseOther({...CARS[name], codes, gearbox})
    for (let scan = 0; scan < 3; scan++) {
      expect(await readCodes()).toEqual(codes.stored)
      if (scan > 0) await readOwnValues(CARS[name])
    }
    expect(await finish(elm327.readSpeed(bleService))).toEqual(expect.any(Number))
  },
)

it.each([1, 2])('points back at everyone although the header got lost %i times', async times => {
  await connectTo('twoUnits')
  car.faults.start('unknownCommand', {on: 'ATSH7DF', times})
  await readOwnValues(CARS.twoUnits)
  expect(await finish(elm327.readSpeed(bleService))).toBe(SPEED_KMH)
  expect(await readCodes()).toEqual(CARS.twoUnits.codes.stored)
})

it.each([0, 2, 4])('notices that line %i of an old car’s VIN got lost', async frame => {
  await connectTo('kLine')
  elm327.invalidateVinCache()
  car.faults.start('missingFrame', {frame, on: '0902'})
  expect(await finish(elm327.readCurrentVin(bleService))).toMatchObject({ok: false})
})

it.each([
  [0, ['P0505']],
  [1, ['P0133', 'P0301', 'P0420']],
])('notices that line %i of an old car’s codes got lost', async (frame, arrived) => {
  await connectTo('oldKLine')
  car.faults.start('missingFrame', {frame, on: '03'})
  expect(await readCodes()).toEqual({arrived})
})
