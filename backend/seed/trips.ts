import {DAY_MS} from '@/data/durations'
import {createDrive, type DriverName, type DriveState} from '@/platform/simulated/drive'
import {recorded} from '@/platform/simulated/drive/recorded'
import type {Random} from '../random'
import type {Store} from '../store/store'
import {addTrip} from '../trips/queries'
import {recordSession} from './sessions'

export type Code = [code: string, detected: number, resolved?: number]

const DAYS = 90
/** In the last days both ways to work were recorded, before that one a day. */
const CLOSELY_RECORDED = 14
/** The app's recorder stores a position this often. */
const SAMPLE_SECONDS = 5

/** On every fifth day the driver is late and drives harshly, from these seconds of the trip on. */
const isLate = (daysAgo: number) => daysAgo % 5 === 2
const HASTE: Record<number, DriverName> = {420: 'startsHard', 540: 'brakesHard', 600: 'calm'}

const NOTES: Record<number, string> = {
  3: 'Chở con đi học bơi',
  8: 'Kẹt xe cầu Nguyễn Văn Cừ',
  16: 'Đón ba mẹ ở bến xe',
}

/** Three months of ways to work and back on the streets of the simulated car, half with an adapter session. */
export function commuting(
  store: Store,
  vehicle_id: number,
  today: string,
  codes: Code[],
  random: Random,
) {
  let sessions = 0
  for (let daysAgo = DAYS; daysAgo >= 1; daysAgo--) {
    const midnight = Date.parse(today) - daysAgo * DAY_MS
    const open = codes.filter(
      ([, detected, resolved = 0]) => daysAgo <= detected && daysAgo > resolved,
    )
    for (const [way, hour] of hoursOfLeaving(midnight, daysAgo).entries()) {
      const start = midnight + Math.round((hour + random.between(0, 0.4)) * 3600) * 1000
      const minutes = random.whole(20, 44)
      const drive = driveFrom(start, minutes * 60, random.whole(0, 800), isLate(daysAgo))
      const {route, ...trip} = tripOf(drive)
      addTrip(store, {vehicle_id, ...trip, ghi_chu: way ? null : NOTES[daysAgo]}, route)
      if (random.chance(0.45)) continue
      const found = open.map(([code]) => code)
      const session = recordSession({...drive, daysAgo}, ++sessions, found, random)
      store.insert('obd_sessions', {vehicle_id, ...session})
    }
  }
}

/** Hours in UTC. In Vietnam it is seven hours later. */
function hoursOfLeaving(midnight: number, daysAgo: number) {
  const isWeekend = [0, 6].includes(new Date(midnight).getUTCDay())
  if (isWeekend) return [2.5]
  if (daysAgo <= CLOSELY_RECORDED) return [0.6, 10.5]
  return daysAgo % 7 ? [10.5] : []
}

type Drive = ReturnType<typeof driveFrom>

function driveFrom(start: number, seconds: number, from: number, inHaste: boolean) {
  let passed = 0
  const drive = createDrive(() => passed * 1000)
  drive.restart(from)
  const samples: DriveState[] = []
  for (; passed <= seconds; passed += SAMPLE_SECONDS) {
    const driver = inHaste && HASTE[passed]
    if (driver) drive.setDriver(driver)
    samples.push(drive.state())
  }
  return {
    start,
    seconds,
    samples,
    idleSeconds: samples.filter(({speedKmh}) => speedKmh < 3).length * SAMPLE_SECONDS,
    km: (samples.at(-1)?.distanceKm ?? 0) - (samples[0]?.distanceKm ?? 0),
  }
}

function tripOf({start, samples}: Drive) {
  const trip = recorded(samples, start)
  return {
    started_at: trip.startedAt,
    ended_at: trip.endedAt,
    distance_km: trip.distanceKm,
    avg_speed_kmh: trip.avgSpeedKmh,
    max_speed_kmh: trip.maxSpeedKmh,
    idle_time_seconds: trip.idleTimeSeconds,
    driving_time_seconds: trip.drivingTimeSeconds,
    route: trip.routePoints,
  }
}
