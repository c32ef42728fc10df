import {loadedVehicles} from '@/api/vehicles'
import {driveAt} from '@/platform/simulated/drive'
import {recorded} from '@/platform/simulated/drive/recorded'
import {pickActiveVehicle} from '@/region'
import {enqueueTrip, flushPendingGpsTrips} from '@/sync/GpsTripSyncQueue'

const SECONDS = 600
const SAMPLE_SECONDS = 5

/** Hands over ten minutes of the simulated drive as if the recorder had just ended a trip. */
export async function recordSimulatedTrip(): Promise<void> {
  const vehicle = pickActiveVehicle(loadedVehicles())
  if (!vehicle) return
  const states = Array.from({length: SECONDS / SAMPLE_SECONDS + 1}, (_, sample) =>
    driveAt(sample * SAMPLE_SECONDS),
  )
  const trip = recorded(states, Date.now() - SECONDS * 1000)
  await enqueueTrip({vehicleId: vehicle.id, ...trip, ghiChu: null})
  await flushPendingGpsTrips()
}
