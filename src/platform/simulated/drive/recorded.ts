import {round, sum} from '@/data/figures'
import type {DriveState} from '.'

const MOVING_KMH = 5
const STANDING_KMH = 3

/**
 * The trip that the app's recorder makes of a drive that it sees every few seconds: from where the car first moves
 * until it comes to its last stand. `begunAt` is when the first state was, in epoch ms.
 */
export function recorded(states: readonly DriveState[], begunAt: number) {
  const first = states.findIndex(({speedKmh}) => speedKmh >= MOVING_KMH)
  const last = states.findLastIndex(({speedKmh}) => speedKmh >= STANDING_KMH)
  const driven = states.slice(first, last + 2)
  const start = driven[0]
  const end = driven.at(-1)
  if (!start || !end) throw new Error('The car never moved')

  const timeOf = ({seconds}: DriveState) =>
    begunAt + Math.round((seconds - (states[0] ?? start).seconds) * 1000)
  const speeds = driven.map(({speedKmh}) => speedKmh).filter(kmh => kmh > 0)
  const idleSeconds = sum(
    driven.map(({seconds, speedKmh}, index) =>
      speedKmh < STANDING_KMH ? seconds - (driven[index - 1]?.seconds ?? seconds) : 0,
    ),
  )
  return {
    startedAt: new Date(timeOf(start)).toISOString(),
    endedAt: new Date(timeOf(end)).toISOString(),
    distanceKm: round(end.distanceKm - start.distanceKm, 1),
    avgSpeedKmh: Math.round(sum(speeds) / speeds.length),
    maxSpeedKmh: Math.round(Math.max(...speeds)),
    idleTimeSeconds: Math.round(idleSeconds),
    drivingTimeSeconds: Math.round(end.seconds - start.seconds - idleSeconds),
    routePoints: driven.map(state => ({
      lat: round(state.latitude, 6),
      lng: round(state.longitude, 6),
      ts: timeOf(state),
      spd: Math.round(state.speedKmh),
    })),
  }
}
