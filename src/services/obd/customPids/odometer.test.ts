import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import type {CustomPidDefinition} from './definitions'
import {createObdOdometer} from './odometer'

const KEY = 'obd_odometer_latest_v1'
const {kv} = simulatedPhone.stores

const definition = (id: string, label: string, unit = 'kilometers', max = 16777215) =>
  ({id, label, unit, max}) as CustomPidDefinition

const settle = () => pause(0)

beforeEach(() => kv.remove(KEY))

it.each([
  ['the plain label first', {metric: 90, plain: 100}, 100],
  ['the next one when it has no value', {metric: 90, plain: null}, 90],
  ['nothing else that begins alike', {first: 80}, undefined],
  ['no value that was cut off', {plain: 16777215}, undefined],
  ['no zero', {plain: 0, metric: 0}, undefined],
  ['miles as kilometres', {miles: 100}, 161],
  ['halves rounded up', {plain: 99.5}, 100],
  ['no unit of the cluster', {scalar: 100}, undefined],
  ['nothing beyond two million', {plain: 2_000_000}, undefined],
])('takes %s', (_, values, km) => {
  const odometer = createObdOdometer()
  const definitions = [
    definition('first', 'Odometer #1'),
    definition('scalar', "Odometer, in the cluster's unit", 'scalar'),
    definition('miles', 'Odometer, engine', 'miles'),
    definition('metric', 'Odometer, metric'),
    definition('plain', ' ODOMETER '),
  ]
  odometer.recordCustomPidOdometer(12, definitions, values)
  expect(odometer.getObdOdometer('12')?.km).toBe(km)
})

it('keeps the latest reading of each vehicle across a restart', async () => {
  const definitions = [definition('odo', 'Odometer')]
  const first = createObdOdometer()
  first.recordCustomPidOdometer(1, definitions, {odo: 500})
  first.recordCustomPidOdometer(2, definitions, {odo: 900})
  await settle()

  const second = createObdOdometer()
  const heard = jest.fn()
  const stop = second.subscribeObdOdometer(heard)
  // Recorded before the stored readings are loaded: neither may be lost.
  second.recordCustomPidOdometer(1, [{...definitions[0], experimental: true}] as never, {odo: 400})
  await settle()
  expect(heard).toHaveBeenCalledTimes(2)
  expect(second.getObdOdometer(1)).toMatchObject({km: 400, experimental: true})
  expect(second.getObdOdometer(2)).toMatchObject({km: 900, experimental: false})
  expect(Object.keys(JSON.parse((await kv.get(KEY)) ?? ''))).toEqual(['1', '2'])
  stop()
  second.recordCustomPidOdometer(1, definitions, {odo: 401})
  expect(heard).toHaveBeenCalledTimes(2)
})
