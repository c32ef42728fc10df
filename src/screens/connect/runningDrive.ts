import {vehicleName as nameOf} from '@/api/vehicleFacts'
import {getTripState, hasRecordableTrip, stopTracking} from '@/services/gps/recorder'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {knownVehicles} from '@/services/obd/connection/accountVehicles'
import {classicInReach} from '@/services/obd/connection/classicInReach'
import type {ConnectedVehicle} from '@/services/obd/connection/connection'
import {createAdapterSearch} from '@/services/obd/connection/search'
import {getPairingForDevice} from '@/services/obd/pairings'
import {useObdSessionStore} from '@/stores/obdSession'
import {shallEndDrive} from './questions'

/** Anybody can make a link that names an adapter. It ends a drive only by the driver's will. */
export async function mayEndDrive(to: ConnectedVehicle): Promise<boolean> {
  const {isLive, vehicleId: linked} = useObdSessionStore.getState()
  const recorded = (await hasRecordableTrip()) ? (await getTripState()).vehicleId : null
  const driven = isLive ? linked : recorded
  if (!driven || driven === to.id) return true
  const all = await knownVehicles()
  return shallEndDrive(nameOf(all.find(({id}) => id === driven)), to.name)
}

let isLeaving = false

/**
 * Whether a link may cover the cockpit with the search for an adapter. While a car is linked, only one that
 * names another car's adapter may: once that is in reach, and the driver has ended the drive.
 */
export async function mayLeaveCockpit(to: ConnectedVehicle, deviceId?: string): Promise<boolean> {
  if (obdConnection.store.getState().state === 'disconnected') return true
  const isLinked =
    deviceId === bleService.getDeviceId() || to.id === useObdSessionStore.getState().vehicleId
  if (!deviceId || isLinked || isLeaving) return false
  isLeaving = true
  try {
    if (!(await isInReach(deviceId)) || !(await mayEndDrive(to))) return false
    await obdConnection.disconnect()
    // Until the trip is saved, it would be asked about once more.
    await stopTracking()
    return true
  } finally {
    isLeaving = false
  }
}

async function isInReach(deviceId: string): Promise<boolean> {
  if ((await getPairingForDevice(deviceId))?.transport === 'classic')
    return !!(await classicInReach(deviceId))
  const search = createAdapterSearch(bleService)
  return new Promise(resolve => {
    const off = search.store.subscribe(({isScanning, foundDevices, failure}, before) => {
      const isFound = foundDevices.some(({id}) => id === deviceId)
      const hasEnded = failure || (before.isScanning && !isScanning)
      if (!isFound && !hasEnded) return
      off()
      search.stop()
      resolve(isFound)
    })
    search.start(false)
  })
}
