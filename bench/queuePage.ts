import type {GpsTrip} from '@/api/trips'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {enqueueTrip, flushPendingGpsTrips, pendingGpsCount} from '@/sync/GpsTripSyncQueue'
import {beginSession} from '../test/session'

const TRIPS = 60
const POINTS = 500

declare global {
  interface Window {
    queue: typeof queue
  }
}

const trips = Array.from({length: TRIPS}, (_, day) => recordedTrip(day))

const storedText = async () => (await kv.get('gps_pending_trips')) ?? ''

/** A phone that is offline for weeks records its trips, then sends them all. */
const queue = {
  async fill() {
    await beginSession()
    for (const trip of trips) await enqueueTrip(trip)
  },
  megabytes: async () => (await storedText()).length / 1e6,
  /** The same text, without a queue. */
  async store() {
    await kv.set('copy', await storedText())
  },
  async send() {
    await flushPendingGpsTrips()
    if (await pendingGpsCount()) throw new Error('Some trips were not sent')
  },
}

simulatedPhone.network.setServer(async () => {
  await pause(5)
  return {status: 201, data: {}}
})
window.queue = queue

function recordedTrip(day: number): GpsTrip {
  const start = Date.UTC(2026, 0, 1 + day, 7)
  return {
    vehicleId: 1,
    startedAt: new Date(start).toISOString(),
    endedAt: new Date(start + POINTS * 5000).toISOString(),
    distanceKm: 23.4,
    avgSpeedKmh: 34,
    maxSpeedKmh: 78,
    idleTimeSeconds: 210,
    drivingTimeSeconds: 2290,
    routePoints: Array.from({length: POINTS}, (_, index) => ({
      lat: 10.762622 + Math.sin(index + day) / 50,
      lng: 106.660172 + Math.cos(index + day) / 50,
      ts: start + index * 5000,
      spd: (index * 7) % 79,
    })),
    ghiChu: 'Có đoạn mất tín hiệu (quãng đường ước lượng)',
  }
}
