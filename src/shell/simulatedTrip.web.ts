import {loadedVehicles} from '@/api/vehicles'
import {driveAt} from '@/platform/simulated/drive'
import {pickActiveVehicle} from '@/region'
import {enqueueTrip, flushPendingGpsTrips} from '@/sync/GpsTripSyncQueue'

const SECONDS = 600
const SAMPLE_SECONDS = 5

/** Hands over ten minutes of the simulated drive as if the recorder had just ended a trip. */
export async function recordSimulatedTrip(): Promise<void> {
  const vehicle = pickActiveVehicle(loadedVehicles())
  if (!vehicle) return
  const end = Date.now()
  const start = end - SECONDS * 1000
  const states = Array.from({length: SECONDS / SAMPLE_SECONDS + 1}, (_, sample) =>
    driveAt(sample * SAMPLE_SECONDS),
  )
  const idleSamples = states.filter(({speedKmh}) => speedKmh < 1).length
  const distanceKm = states.at(-1)?.distanceKm ?? 0
  await enqueueTrip({
    vehicleId: vehicle.id,
    startedAt: new Date(start).toISOString(),
    endedAt: new Date(end).toISOString(),
    distanceKm,
    avgSpeedKmh: Math.round((distanceKm / SECONDS) * 3600),
    maxSpeedKmh: Math.round(Math.max(...states.map(({speedKmh}) => speedKmh))),
    idleTimeSeconds: idleSamples * SAMPLE_SECONDS,
    drivingTimeSeconds: SECONDS - idleSamples * SAMPLE_SECONDS,
    routePoints: states.map(({latitude, longitude, speedKmh, seconds}) => ({
      lat: latitude,
      lng: longitude,
      ts: start + seconds * 1000,
      spd: Math.round(speedKmh),
    })),
    ghiChu: null,
  })
  await flushPendingGpsTrips()
}
