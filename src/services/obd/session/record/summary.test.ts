import {MINUTE_MS} from '@/data/durations'
import {oneByOne} from '@/platform/oneByOne'
import type {CustomPidDefinition} from '@/services/obd/customPids/definitions'
import {recordCustomPidOdometer} from '@/services/obd/customPids/odometer'
import type {ElmLayer} from '@/services/obd/elm327/layer'
import {createSession} from '../session'
import {buildSummary, capSummarySize, SUMMARY_SOFT_LIMIT_BYTES} from './summary'

const around = {
  minutes: 60,
  endedAt: 0,
  vin: null,
  capability: null,
  state: 'DRIVING',
  history: [],
} as const

function aSession(coolantTempC: number | null = 90) {
  const session = createSession({
    vehicleId: 7,
    whose: {vehicle_id: 7},
    identify: async () => false,
    isLinked: async () => true,
    purpose: 'trip',
    identity: {key: 'a', connectedAt: 0, owner: null},
    channel: {sendCommand: async () => '', sendCommandBatch: async () => []},
    elm: {} as ElmLayer,
    next: oneByOne(),
    isCurrent: () => true,
  })
  session.statistics.coolant.add(coolantTempC)
  return session
}

it('sums up nothing when the car said nothing', () => {
  expect(buildSummary(aSession(null), around)).toBeNull()
})

it.each([
  [60, 3, 60, 93],
  [2, 1, 60, 70],
  [60, 0, 0, null],
  [1, 0, 3, null],
])('scores %i minutes with %i harsh brakes and %i s of driving at %p', (...drive) => {
  const [minutes, harshBrakes, drivingSeconds, score] = drive
  const session = aSession()
  for (let stop = 1; stop <= harshBrakes; stop++) {
    session.harshDriving.feedSpeed(60, stop * MINUTE_MS)
    session.harshDriving.feedSpeed(20, stop * MINUTE_MS + 1500)
  }
  session.statistics.drivingSeconds = drivingSeconds
  expect(buildSummary(session, {...around, minutes})?.driving_score).toBe(score)
})

it.each([
  [36, 10, {fuel_economy_l100_avg: 7.2, fuel_economy_km_est: 10}],
  [36, 0.5, {fuel_economy_l100_avg: null, fuel_economy_km_est: 0.5}],
  [3, 0, {fuel_economy_l100_avg: null, fuel_economy_km_est: null}],
])('knows the consumption at %i km/h after %d km', (kmh, km, expected) => {
  const session = aSession()
  const seconds = (km / kmh) * 3600
  for (let second = 0; km && second <= seconds; second++) {
    session.economy.feedSpeed(kmh, second * 1000)
    session.economy.feedFuel('fuel_rate', kmh * 0.072, second * 1000)
  }
  expect(buildSummary(session, around)).toMatchObject(expected)
})

it.each([
  ['made before the drive', MINUTE_MS, false, null],
  ['of a request still on trial', 0, true, null],
  ['made during the drive', 0, false, 48_213],
])('judges an odometer reading %s', (_, beforeStart, experimental, expected) => {
  jest.useFakeTimers()
  const session = aSession()
  session.startedAt += beforeStart
  const definition = {id: 'odo', label: 'Odometer', unit: 'km', max: 1e6, experimental}
  recordCustomPidOdometer(7, [definition as CustomPidDefinition], {odo: 48_213})
  expect(buildSummary(session, around)?.pid_odometer_km).toBe(expected)
})

it.each([
  [0, 40, 20],
  [100, 0, 20],
  [800, 0, 5],
])('lets how it was read go before the drive: %i bytes too many', (tooMany, pids, states) => {
  const summary = buildSummary(aSession(), {
    ...around,
    capability: {
      vehicleId: 7,
      supportedPids: Array.from({length: 40}, () => '0C'),
      vin: null,
      discoveredAt: '2026-03-02T09:00:00.000Z',
    },
    history: Array.from({length: 30}, (_, at) => ({state: 'DRIVING' as const, at})),
  })
  if (!summary) throw new Error('There is no summary')
  const room = SUMMARY_SOFT_LIMIT_BYTES - JSON.stringify({...summary, vin: ''}).length
  const capped = capSummarySize({...summary, vin: 'x'.repeat(room + tooMany)})
  expect(capped.capability?.supportedPids.length ?? 0).toBe(pids)
  expect(capped.session_state_history).toHaveLength(states)
})
