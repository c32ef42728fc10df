import type {User} from '@/api/account'
import type {GpsTrip} from '@/api/gpsTrips'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {useAuthStore} from '@/stores/auth'
import {enqueueTrip, flushPendingGpsTrips, pendingGpsCount} from '@/sync/GpsTripSyncQueue'
import type {Figure} from './bench'

const TRIPS = 60
const POINTS = 500
/** Three frames: the eye takes a longer halt for a jerk. */
const LONGEST_MS = 50

/** A phone that was offline for weeks hands over everything it recorded, while its user scrolls. */
export default async function queue(): Promise<Figure[]> {
  useAuthStore.setState({user: {id: 1} as User, token: 'bench'})
  answerInTasksOfTheirOwn()
  const trips = Array.from({length: TRIPS}, (_, day) => recordedTrip(day))

  const enqueueing = await longestHalt(async () => {
    for (const trip of trips) await enqueueTrip(trip)
  })
  const size = ((await kv.get('gps_pending_trips')) ?? '').length
  const flushing = await longestHalt(flushPendingGpsTrips)
  if (await pendingGpsCount()) throw new Error('Some trips were not sent')
  return [
    {name: 'a full list of trips', value: size / 1e6, unit: 'MB'},
    {name: 'longest halt while it fills', value: enqueueing, unit: 'ms', atMost: LONGEST_MS},
    {name: 'longest halt while it is sent', value: flushing, unit: 'ms', atMost: LONGEST_MS},
  ]
}

/** Stores and servers never answer within the task that asked them. */
function answerInTasksOfTheirOwn(): void {
  const {get, set, remove} = kv
  const later = () => new Promise(resolve => setImmediate(resolve))
  Object.assign(kv, {
    get: (key: string) => later().then(() => get(key)),
    set: (key: string, text: string) => later().then(() => set(key, text)),
    remove: (key: string) => later().then(() => remove(key)),
  })
  simulatedPhone.network.setServer(async () => {
    await later()
    return {status: 201, data: {}}
  })
}

/** The longest time during which nothing else had a turn, in milliseconds. */
async function longestHalt(work: () => Promise<unknown>): Promise<number> {
  let longest = 0
  let last = performance.now()
  let working = true
  const watch = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
    if (working) setImmediate(watch)
  }
  setImmediate(watch)
  await work()
  working = false
  return longest
}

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
