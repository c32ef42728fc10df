import {DAY_MS} from '@/data/durations'
import {driveAt} from '@/platform/simulated/drive'
import {round, sum} from '../figures'
import type {Random} from '../random'
import type {Store} from '../store/store'

const SAMPLE_SECONDS = 10

/** To work and back on the streets of the simulated car, most of it read by the adapter too. */
export function commuting(store: Store, vehicle_id: number, today: string, random: Random) {
  for (let daysAgo = 14; daysAgo >= 1; daysAgo--) {
    const midnight = Date.parse(today) - daysAgo * DAY_MS
    const isWeekend = [0, 6].includes(new Date(midnight).getUTCDay())
    // Where the car is it is seven hours later.
    for (const hour of isWeekend ? [2.5] : [0.6, 10.5]) {
      const start = midnight + Math.round((hour + random.between(0, 0.4)) * 3600) * 1000
      const drive = recordDrive(start, random.whole(20, 44) * 60, random.whole(0, 800))
      store.insert('gps_trips', {vehicle_id, ...drive.trip})
      if (random.chance(0.75)) store.insert('obd_sessions', {vehicle_id, ...drive.session})
    }
  }
}

function recordDrive(start: number, seconds: number, from: number) {
  const samples = Array.from({length: seconds / SAMPLE_SECONDS + 1}, (_, index) => ({
    ts: start + index * SAMPLE_SECONDS * 1000,
    ...driveAt(from + index * SAMPLE_SECONDS),
  }))
  const speeds = samples.map(({speedKmh}) => Math.round(speedKmh))
  const moving = speeds.filter(speed => speed > 0)
  const idle = speeds.filter(speed => speed < 3).length * SAMPLE_SECONDS
  const km = driveAt(from + seconds).distanceKm - driveAt(from).distanceKm
  const time = (at: number) => new Date(at).toISOString()
  const average = round(sum(moving) / moving.length)
  const trip = {
    started_at: time(start),
    ended_at: time(start + seconds * 1000),
    distance_km: round(km, 1),
    avg_speed_kmh: average,
    max_speed_kmh: Math.max(...speeds),
    idle_time_seconds: idle,
    driving_time_seconds: seconds - idle,
    route_points: JSON.stringify(
      samples.map(({latitude, longitude, ts}, index) => ({
        lat: round(latitude, 6),
        lng: round(longitude, 6),
        ts,
        spd: speeds[index],
      })),
    ),
  }
  const summary = {
    samples: samples.length,
    coolant_max: round(Math.max(...samples.map(({coolantTempC}) => coolantTempC))),
    voltage_min: 13.62,
    voltage_max: 14.31,
    voltage_avg: 14.08,
    rpm_avg: round(sum(samples.map(({rpm}) => rpm)) / samples.length),
    speed_max: trip.max_speed_kmh,
    speed_avg_moving: average,
    dtc_count: 0,
    findings: [],
    engine_run_seconds: seconds,
    driving_seconds: seconds - idle,
    obd_distance_km: round(km, 2),
    harsh_brake_count: 0,
    harsh_accel_count: 0,
    driving_score: 92,
  }
  const session = {
    idempotency_key: `demo-${start}`,
    device_name: 'OBDII',
    connected_at: time(start - 20_000),
    duration_seconds: seconds + 35,
    summary: JSON.stringify(summary),
    purpose: 'trip',
  }
  return {trip, session}
}
