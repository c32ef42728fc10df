// Drives simulated cars for ten minutes and reads them as the app reads a real one:
//   npm run car -- petrol
// and with whatever can go wrong with the car, its driver or its adapter:
//   npm run car -- petrol losesVoltage brakesHard slowSearch

import './fastTime'

import type {User} from '@/api/account'
import type {StoredObdSession} from '@/api/obd'
import {MINUTE_MS} from '@/data/durations'
import {
  CARS,
  type CarName,
  FAULTS,
  type FaultName,
  TROUBLES,
  type TroubleName,
} from '@/platform/simulated/car'
import {DRIVERS, type DriverName} from '@/platform/simulated/drive'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '@/services/obd/bleService'
import {elm327} from '@/services/obd/elm327'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useAuthStore} from '@/stores/auth'
import {aBackend, type Client} from '../backend/testing'
import {linkCar} from '../test/linkedCar'
import {connectTo} from '../test/localBackend'
import {during, pass} from './fastTime'

const MINUTES = 10
const {car, drive} = simulatedPhone

const show = (what: string, value: unknown) => console.log(`  ${what.padEnd(30)} ${value}`)
const figure = (value: number | null | undefined, unit: string, decimals = 0) =>
  `${value?.toFixed(decimals) ?? '-'} ${unit}`.padStart(5 + unit.length)
const codesOf = (codes: readonly {code: string}[]) => codes.map(({code}) => code).join(' ') || '-'

async function ride(owner: Client, name: CarName): Promise<void> {
  const {make, model} = CARS[name]
  console.log(`\n${name}: ${make} ${model}`)
  const id = await owner.addVehicle({ten: `${make} ${model}`, odo_ban_dau: 1000})
  car.choose(name)
  drive.restart()
  const started = Date.now()
  try {
    const result = await during(linkCar({id, make, model}))
    show('ready after', `${Date.now() - started} ms`)
    if (result.ok && !result.dataAvailable)
      show('no data', `${result.rawRpmResponse}, battery ${result.batteryVoltage} V`)
    show('protocol', elm327.getActiveObdProtocol())
    show('VIN', elm327.getSessionVin() ?? '-')
    for (let minute = 1; minute <= MINUTES; minute++) {
      await pass(MINUTE_MS)
      showMinute(minute)
    }
    showCodes()
  } catch (error) {
    show('failed', error)
  } finally {
    await during(bleService.disconnect())
    await pass(5000)
  }
  const {body: history} = await owner.get(`/obd2/sessions/history?vehicle_id=${id}`)
  for (const session of history.data) showStored(session)
}

function showMinute(minute: number): void {
  const {fast, smoothed, fuelEconomy, findings} = useLiveValues.getState()
  const values = [
    figure(fast?.speedKmh, 'km/h'),
    figure(fast?.rpm, 'rpm'),
    figure(smoothed?.coolantTempC, '°C'),
    figure(smoothed?.controlModuleVoltage, 'V', 1),
    figure(fuelEconomy?.tripAvgL100, 'L/100 km', 1),
    `score ${obdLiveMonitor.buildSessionSummary()?.driving_score ?? '-'}`,
  ]
  const found = (findings ?? []).map(({ruleId}) => ruleId)
  show(`after ${minute} min`, [...values, ...found].join('  '))
}

function showCodes(): void {
  const {codes, custom} = useLiveValues.getState()
  for (const kind of ['confirmed', 'pending', 'permanent'] as const)
    show(`${kind} codes`, codes.readAt === null ? 'not read' : codesOf(codes[kind]))
  for (const [id, value] of Object.entries(custom?.values ?? {})) show(id, value ?? '-')
}

function showStored({summary, duration_seconds}: StoredObdSession): void {
  console.log('  As the server has stored it:')
  show('duration_seconds', duration_seconds)
  for (const [what, value] of Object.entries(summary ?? {}))
    show(what, typeof value === 'object' ? JSON.stringify(value) : value)
}

const words = process.argv.slice(2)
const chosenFrom = <Name extends string>(table: Record<Name, unknown>) =>
  words.filter((word): word is Name => word in table)
const cars = chosenFrom<CarName>(CARS)
const faults = chosenFrom<FaultName>(FAULTS)
const troubles = chosenFrom<TroubleName>(TROUBLES)
const drivers = chosenFrom<DriverName>(DRIVERS)

const tables = {Cars: CARS, Drivers: DRIVERS, Troubles: TROUBLES, Faults: FAULTS}
const unknown = words.filter(word => !Object.values(tables).some(table => word in table))
if (unknown.length) {
  console.error(`There is no ${unknown.join(', ')}.`)
  for (const [what, table] of Object.entries(tables))
    console.error(`${what}: ${Object.keys(table).join(', ')}`)
  process.exit(1)
}

const backend = await aBackend('empty', new Date().toISOString())
const owner = await backend.signIn('driver@example.com')
connectTo(backend, owner)
await useAuthStore.getState().setSession(owner.token, {id: 1} as User)

for (const fault of faults) car.faults.start(fault)
for (const driver of drivers) drive.setDriver(driver)
for (const trouble of troubles) car.setTrouble(trouble)
for (const name of cars.length ? cars : (Object.keys(CARS) as CarName[])) await ride(owner, name)
process.exit(0)
