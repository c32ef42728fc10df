import {act, createEvent, fireEvent, render, screen} from '@testing-library/react'
import type {DiagnosticRule} from '@/data/diagnosticRules'
import type {Finding} from '@/data/findings'
import type {VehicleCapability} from '@/services/obd/elm327'
import {elm327} from '@/services/obd/elm327'
import {laidOut} from '../../../../test/laidOut'
import {testCar} from '../../../../test/liveCar'
import type {CarDetails, LiveCar} from '../car/liveCar'
import {classifyVoltage} from './BatteryTest'
import {liveMetricStatus, type MetricStatus} from './liveMetricStatus'
import {OBDTechnicalContent} from './OBDTechnicalContent'

// A plot of 400 points, from 42 on.
laidOut(450, 600)

beforeEach(() => jest.useFakeTimers({now: 0}))
afterEach(() => jest.useRealTimers())

type Listeners = Parameters<CarDetails['follow']>[0]

async function open(supportedPids?: string[]) {
  jest
    .spyOn(elm327, 'getCachedCapability')
    .mockResolvedValue(supportedPids ? ({supportedPids} as VehicleCapability) : null)
  let listeners: Listeners | undefined
  const details: CarDetails = {
    follow(given) {
      listeners = given
      return () => {}
    },
    readIdentity: async () => ({vin: 'RL4XW', calibrationId: null, cvn: null}),
  }
  const linked = testCar({details})
  const view = (car: LiveCar) => <OBDTechnicalContent vehicleId={1} car={car} />
  const {rerender} = render(view(linked.car))
  await act(() => jest.advanceTimersByTimeAsync(1))
  return {
    ...linked,
    /** In seconds since the page was opened. */
    measure: (at: number, volts: number) =>
      act(async () => {
        jest.setSystemTime(at * 1000)
        listeners?.onVoltage(volts)
        await jest.advanceTimersByTimeAsync(1)
      }),
    loseLink: () =>
      act(async () => {
        linked.fallSilent()
        rerender(view({...linked.car, details: null, isConnected: false}))
      }),
  }
}
const rowOf = (name: string) => screen.getByText(name).parentElement?.parentElement?.textContent

it('says which values the car doesn’t have, and keeps the others when the link ends', async () => {
  const {say, loseLink} = await open(['0c', '0D', '04', '05', '11', '42'])
  await act(async () => say({rpm: 812.5, coolantTempC: 88}))
  expect(rowOf('RPM')).toBe('0CRPM812,5 rpm')
  expect(rowOf('Tốc độ')).toBe('0DTốc độ-')
  expect(rowOf('Mức nhiên liệu')).toMatch(/không hỗ trợ/)
  for (const known of ['4/12', '0/19', '1/7', '1/1']) expect(screen.getByText(known)).toBeTruthy()
  expect(screen.getByText('RL4XW')).toBeTruthy()

  await loseLink()
  expect(rowOf('RPM')).toBe('0CRPM812,5 rpm')
  expect(screen.queryByText('RL4XW')).toBeNull()
  expect(screen.getByText('Kết nối OBD2 để xem thông số trực tiếp.')).toBeTruthy()
})

it('marks a value that a warning speaks of, not by its colour alone', async () => {
  const {say, warn} = await open()
  await act(async () => say({coolantTempC: 116, rpm: 900}))
  await act(async () => warn([{ruleId: 'engine-overheat'} as Finding]))
  expect(rowOf('Nước làm mát')).toMatch(/⚠ 116/)
  expect(rowOf('RPM')).toBe('0CRPM900 rpm')
})

it('reads off the voltage under the finger, also across a gap', async () => {
  const {measure} = await open()
  for (const [at, volts] of [
    [0, 12.1],
    [2, 12.2],
    [4, 12.3],
    [100, 14.1],
  ] as const) {
    await measure(at, volts)
  }
  const touches = screen.getByRole('slider').lastElementChild as Element
  const touch = (type: 'mouseDown' | 'mouseUp', x: number) =>
    fireEvent(
      touches,
      Object.assign(createEvent[type](touches, {clientX: x, buttons: 1}), {pageX: x, pageY: 9}),
    )
  // A third of the way is 33 seconds: the third sample, though it is the second by count.
  touch('mouseDown', 42 + 400 / 3)
  expect(screen.getByText('4s')).toBeTruthy()
  expect(screen.getByText('12,30V')).toBeTruthy()
  touch('mouseUp', 42 + 400 / 3)
  expect(screen.queryByText('4s')).toBeNull()
})

it('tests the battery over its last 120 readings', async () => {
  const {measure} = await open()
  await measure(0, 15)
  for (let at = 1; at < 120; at++) await measure(2 * at, 14)
  expect(screen.getByText('15,00V')).toBeTruthy()
  await measure(240, 14)
  expect(screen.queryByText('15,00V')).toBeNull()
})

it.each([
  [11.99, 'obd.battery_status_weak'],
  [12, 'obd.battery_status_average'],
  [13.19, 'obd.battery_status_average'],
  [13.2, 'obd.battery_status_good'],
])('judges a battery with %d V', (volts, label) => {
  expect(classifyVoltage(volts).label).toBe(label)
})

const rule = (id: string, fields: Partial<DiagnosticRule> = {}) =>
  ({
    id,
    severity: 'warn',
    required_signals: ['coolantTempC'],
    min_session_seconds: 0,
    conditions: [{signal: 'coolantTempC', op: 'gt', value: 110}],
    ...fields,
  }) as DiagnosticRule

it.each<[string, DiagnosticRule[], string[], MetricStatus | null]>([
  ['no rule is about it', [], [], null],
  ['the engine hasn’t run for long', [rule('a', {min_session_seconds: 60})], [], null],
  ['a value is missing', [rule('a', {required_signals: ['rpm']})], ['a'], null],
  ['all is well', [rule('a')], ['other'], 'ok'],
  [
    'the worst of two counts',
    [rule('a'), rule('b', {severity: 'critical'})],
    ['a', 'b'],
    'critical',
  ],
  ['it is only worth knowing', [rule('a', {severity: 'info'})], ['a'], 'ok'],
])('judges a value by the rules: %s', (_, rules, found, status) => {
  const findings = found.map(ruleId => ({ruleId}) as Finding)
  const signals = {
    rpm: null,
    speedKmh: 0,
    engineLoadPct: 20,
    coolantTempC: 90,
    throttlePct: 10,
    controlModuleVoltage: 14,
    oilTempC: null,
    engineRunSeconds: 59,
  }
  expect(liveMetricStatus('coolantTempC', rules, findings, signals)).toBe(status)
})
