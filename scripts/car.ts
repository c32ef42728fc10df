// Reads a simulated car the way the app reads a real one:
//   node scripts/run.mjs scripts/car.ts petrol
// with whatever can go wrong with the adapter or with the car, and with another driver:
//   node scripts/run.mjs scripts/car.ts petrol electric zeroBytes slowSearch
//   node scripts/run.mjs scripts/car.ts petrol losesVoltage waits

import {
  CARS,
  type CarName,
  FAULTS,
  type FaultName,
  TROUBLES,
  type TroubleName,
} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {DRIVERS, type DriverName} from '@/platform/simulated/drive'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '@/services/obd/bleService'
import {resolveCustomPidsForVehicle} from '@/services/obd/customPids/definitions'
import {getObdOdometer, recordCustomPidOdometer} from '@/services/obd/customPids/odometer'
import {elm327} from '@/services/obd/elm327'
import {evaluate, getActiveRules} from '@/services/obd/session/diagnosticRules'

/** Long enough for whatever shows only in a warm engine. */
const UNDERWAY_S = 640

const show = (what: string, value: unknown) => console.log(`  ${what.padEnd(22)} ${value}`)

const codesOf = (codes: readonly {code: string}[]) => codes.map(({code}) => code).join(' ') || '-'

async function read(name: CarName): Promise<void> {
  const {make, model} = CARS[name]
  console.log(`\n${name}: ${make} ${model}`)
  simulatedPhone.car.choose(name)
  simulatedPhone.drive.restart(UNDERWAY_S)
  await bleService.connect(ADAPTER.id)
  try {
    const started = Date.now()
    const result = await elm327.initializeElm327()
    show('ready after', `${Date.now() - started} ms`)
    if (!result.ok) return show('failed', result.error)
    if (!result.dataAvailable) {
      show('no data', `${result.rawRpmResponse}, battery ${result.batteryVoltage} V`)
      return
    }
    await readValues(Object.keys(CARS).indexOf(name) + 1, make, model)
  } finally {
    await bleService.disconnect()
  }
}

async function readValues(vehicleId: number, make: string, model: string): Promise<void> {
  const capability = await elm327.discoverCapability(bleService, vehicleId, {force: true})
  const pids = capability?.supportedPids ?? []
  show('protocol', elm327.getActiveObdProtocol())
  show('VIN', capability?.vin ?? '-')
  show('supported values', pids.join(' '))

  elm327.setActivePidWhitelist(pids)
  const snapshot = await elm327.readSnapshot(bleService)
  for (const [what, value] of Object.entries(snapshot))
    if (what !== 'timestamp') show(what, value ?? '-')
  const findings = evaluate(getActiveRules(), {...snapshot, engineRunSeconds: UNDERWAY_S})
  show('findings', findings.map(({ruleId}) => ruleId).join(' ') || '-')

  const codes = {
    'stored codes': await elm327.readDtcCodes(bleService),
    'pending codes': await elm327.readPendingDtcCodes(bleService),
    'permanent codes': await elm327.readPermanentDtcCodes(bleService),
  }
  for (const [what, found] of Object.entries(codes))
    show(what, found.ok ? codesOf(found.value) : `failed, but for ${codesOf(found.arrived)}`)

  const definitions = resolveCustomPidsForVehicle(make, model)
  const readings = await elm327.readCustomPidsOnce(definitions)
  for (const {id, value, outcome} of readings) show(id, value ?? outcome)
  const values = Object.fromEntries(readings.map(({id, value}) => [id, value]))
  recordCustomPidOdometer(vehicleId, definitions, values)
  show('odometer', `${getObdOdometer(vehicleId)?.km ?? '-'} km`)
}

const isCar = (word: string): word is CarName => word in CARS
const isFault = (word: string): word is FaultName => word in FAULTS
const isTrouble = (word: string): word is TroubleName => word in TROUBLES
const isDriver = (word: string): word is DriverName => word in DRIVERS

const words = process.argv.slice(2)
const known = [isCar, isFault, isTrouble, isDriver]
const unknown = words.filter(word => !known.some(isKnown => isKnown(word)))
if (unknown.length) {
  console.error(`There is no ${unknown.join(', ')}.`)
  console.error(`Cars: ${Object.keys(CARS).join(', ')}`)
  console.error(`Faults: ${Object.keys(FAULTS).join(', ')}`)
  console.error(`Troubles: ${Object.keys(TROUBLES).join(', ')}`)
  console.error(`Drivers: ${Object.keys(DRIVERS).join(', ')}`)
  process.exit(1)
}
for (const fault of words.filter(isFault)) simulatedPhone.car.faults.start(fault)
for (const trouble of words.filter(isTrouble)) simulatedPhone.car.setTrouble(trouble)
for (const driver of words.filter(isDriver)) simulatedPhone.drive.setDriver(driver)
const chosen = words.filter(isCar)
for (const name of chosen.length ? chosen : (Object.keys(CARS) as CarName[])) await read(name)
process.exit(0)
