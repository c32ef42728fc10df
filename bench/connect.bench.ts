import {sessionBegins} from '@/api/client/session'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {createSetup} from '@/screens/connect/setup'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {elm327} from '@/services/obd/elm327'
import {savePairing} from '@/services/obd/pairings'
import {useLiveValues} from '@/services/obd/session/liveValues'
import type {Figure} from './bench'

const VEHICLE = {vehicleId: 1, vehicleName: 'Altis'}

/** What every app has to do: link, set up the adapter, list the sensors and read them once. */
async function bareMinimum(): Promise<number> {
  const start = performance.now()
  await bleService.connect(ADAPTER.id)
  await elm327.initializeElm327()
  const capability = await elm327.discoverCapability(bleService, 2)
  elm327.setActivePidWhitelist(capability?.supportedPids ?? null)
  await elm327.readSnapshot(bleService)
  const took = performance.now() - start
  await bleService.disconnect()
  return took
}

/** How long the app takes from finding the paired adapter to the car's first values. */
async function setupScreen(): Promise<number> {
  await savePairing({...VEHICLE, bleDeviceId: ADAPTER.id, transport: 'ble'})
  const setup = createSetup(VEHICLE, () => {})
  let heardAt = 0
  setup.search.subscribe(({foundDevices}) => {
    if (foundDevices.length) heardAt ||= performance.now()
  })
  const live = new Promise<number>(resolve =>
    useLiveValues.subscribe(({regular}) => regular && resolve(performance.now())),
  )
  const close = setup.open()
  const took = (await live) - heardAt
  close()
  await obdConnection.disconnect()
  return took
}

/** What the app adds to the time that the adapter itself needs. */
export default async function connect(): Promise<Figure[]> {
  sessionBegins(1)
  simulatedPhone.network.setServer(async () => ({status: 200, data: {}}))
  const needed = await bareMinimum()
  return [
    {
      name: 'added between adapter and live values',
      value: (await setupScreen()) - needed,
      unit: 'ms',
      atMost: 300,
    },
    {name: 'needed by the adapter', value: needed, unit: 'ms'},
  ]
}
