import {createCar} from '.'
import type {CarName} from './cars'

function plugIn(name: CarName) {
  const car = createCar({drive: {state: () => driving}})
  car.choose(name)
  let heard = ''
  car.adapter.onBytes(text => {
    heard += text
  })
  return {
    car,
    /** What the adapter prints for a command, its prompt included. */
    ask(command: string, ms = 6000): string {
      heard = ''
      car.adapter.receive(`${command}\r`)
      jest.advanceTimersByTime(ms)
      return heard
    },
  }
}

const driving = {
  seconds: 300,
  latitude: 10.77,
  longitude: 106.7,
  headingDeg: 90,
  speedKmh: 47,
  distanceKm: 12,
  rpm: 1726,
  throttlePct: 20,
  engineLoadPct: 30,
  coolantTempC: 88,
  oilTempC: 80,
  intakeAirTempC: 36,
  ambientTempC: 31,
}

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it('speaks as it was told to: echo, spaces, headers, search', () => {
  const {ask} = plugIn('petrolAirFlow')
  expect(ask('ATZ')).toBe('ATZ\r\rELM327 v1.5\r\r>')
  expect(ask('010C')).toBe('010C\rSEARCHING...\r41 0C 1A F8\r\r>')
  expect(ask('ATE0')).toBe('ATE0\rOK\r\r>')
  ask('ATS0')
  expect(ask('010d')).toBe('410D2F\r410D2F\r\r>')
  ask('ATH1')
  expect(ask('010D')).toBe('7E803410D2F\r7E903410D2F\r\r>')
  ask('ATCRA7E8')
  expect(ask('010D')).toBe('7E803410D2F\r\r>')
  expect(ask('ATDPN')).toBe('A6\r\r>')
  expect(ask('ATXYZ')).toBe('?\r\r>')
  expect(ask('ATRV')).toMatch(/^1[34]\.\dV\r\r>$/)
})

it('prints long replies as a length and numbered frames', () => {
  const {ask} = plugIn('petrol')
  for (const setting of ['ATE0', 'ATS0', 'ATSP6']) ask(setting)
  expect(ask('0902').split('\r')).toEqual([
    '014',
    '0:490201524C34',
    '1:4242334845374D',
    '2:35303631383437',
    '',
    '>',
  ])
})

it('gives up what it does when a byte comes too soon, and takes the next command', () => {
  const {car, ask} = plugIn('petrol')
  ask('ATE0')
  ask('ATSP6')
  car.adapter.receive('010C\r')
  jest.advanceTimersByTime(20)
  expect(ask('010D')).toBe('\rSTOPPED\r\r>')
  expect(ask('010D')).toContain('41 0D')
})

it.each<[CarName, string, string]>([
  ['petrol', '6', '41 0C 1A F8'],
  ['petrol', '7', 'NO DATA'],
  ['petrol', '8', 'CAN ERROR'],
  ['petrol', '3', 'BUS INIT: ...ERROR'],
  ['longAddresses', '7', '41 0C 1A F8'],
  ['oldKLine', '3', '41 0C 1A F8'],
  ['electric', '6', 'NO DATA'],
  ['ignitionOff', '0', 'SEARCHING...\rUNABLE TO CONNECT'],
])('%s under protocol %s answers 010C with %s', (name, protocol, answer) => {
  const {ask} = plugIn(name)
  ask('ATE0')
  ask(`ATSP${protocol}`)
  expect(ask('010C')).toBe(`${answer}\r\r>`)
})

it('knows codes, clears them, and brings one back on demand', () => {
  const now = {...driving}
  const car = createCar({drive: {state: () => now}})
  const codes = () => {
    let heard = ''
    const off = car.adapter.onBytes(text => {
      heard += text
    })
    car.adapter.receive('03\r')
    jest.advanceTimersByTime(1000)
    off()
    return heard
  }
  car.adapter.receive('ATE0\r')
  jest.advanceTimersByTime(1000)
  expect(codes()).toContain('43 01 01 33')
  car.adapter.receive('04\r')
  jest.advanceTimersByTime(1000)
  car.faults.start('codeReturns')
  expect(codes()).toContain('43 00')
  now.seconds += 60
  expect(codes()).toContain('43 01 01 33')
})

it('answers the maker’s own requests only when that control unit is addressed', () => {
  const {ask} = plugIn('petrol')
  for (const setting of ['ATE0', 'ATS0', 'ATSP6']) ask(setting)
  expect(ask('2128')).toBe('NO DATA\r\r>')
  ask('ATSH7E0')
  expect(ask('2128')).toBe('612800BC61\r\r>')
  expect(ask('2229')).toBe('7F2231\r\r>')
})
