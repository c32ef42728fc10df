// Reads a simulated car the way the app reads a real one:
//   node scripts/run.mjs scripts/car.ts petrol

import {CARS, type CarName} from '@/platform/simulated/car/cars'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {bleService} from '@/services/obd/bleService'
import {resolveCustomPidsForVehicle} from '@/services/obd/customPids/definitions'
import {getObdOdometer, recordCustomPidOdometer} from '@/services/obd/customPids/odometer'
import {elm327} from '@/services/obd/elm327'

const UNDERWAY_S = 75

const show = (what: string, value: unknown) => console.log(`  ${what.padEnd(22)} ${value}`)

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
  const capability = await elm327.discoverCapability(vehicleId, {force: true})
  const pids = capability?.supportedPids ?? []
  show('protocol', elm327.getActiveObdProtocol())
  show('VIN', capability?.vin ?? '-')
  show('supported values', pids.join(' '))

  elm327.setActivePidWhitelist(pids)
  for (const [what, value] of Object.entries(await elm327.readSnapshot()))
    if (what !== 'timestamp') show(what, value ?? '-')

  const codes = {
    'stored codes': await elm327.readDtcCodes(),
    'pending codes': await elm327.readPendingDtcCodes(),
    'permanent codes': await elm327.readPermanentDtcCodes(),
  }
  for (const [what, found] of Object.entries(codes))
    show(what, found.map(({code}) => code).join(' ') || '-')

  const definitions = resolveCustomPidsForVehicle(make, model)
  const readings = await elm327.readCustomPidsOnce(definitions)
  for (const {id, value, outcome} of readings) show(id, value ?? outcome)
  const values = Object.fromEntries(readings.map(({id, value}) => [id, value]))
  recordCustomPidOdometer(vehicleId, definitions, values)
  show('odometer', `${getObdOdometer(vehicleId)?.km ?? '-'} km`)
}

const names = Object.keys(CARS) as CarName[]
const [wanted] = process.argv.slice(2)
const chosen = wanted ? names.filter(name => name === wanted) : names
if (!chosen.length) {
  console.error(`There is no car "${wanted}". There are: ${names.join(', ')}`)
  process.exit(1)
}
for (const name of chosen) await read(name)
process.exit(0)
