import {HOUR_MS} from '@/data/durations'
import {driveAt} from '@/platform/simulated/drive'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {getTripState, requestPermissionsAndStart} from '@/services/gps/recorder'
import {untilNothingRunsAside} from '@/services/gps/recorder/chain'
import {follow} from '@/services/gps/recorder/follow'
import {handleLocation} from '@/services/gps/recorder/handleLocation'
import {defaultTripState, type GpsTripState} from '@/services/gps/recorder/tripState'
import {type Random, randomFrom} from '../backend/random'
import {beginSession} from '../test/session'
import {type Figure, middle} from './bench'

const START = new Date(2026, 2, 2, 9).getTime()
const EVERY_SECONDS = 5
const HOURS = 12
const DRIVES = 40
const METRES_PER_DEGREE = 111_195

/** A phone's error wanders: neighbouring positions are wrong in the same way. */
function aWanderingError(random: Random, metres: number) {
  let error = 0
  return () => {
    const news = random.between(-1, 1) + random.between(-1, 1) + random.between(-1, 1)
    error = 0.9 * error + 0.44 * metres * news
    return error / METRES_PER_DEGREE
  }
}

function aPhoneOnADrive(seed: number, metres = 6) {
  const random = randomFrom(seed)
  const [north, east] = [aWanderingError(random, metres), aWanderingError(random, metres)]
  return (seconds: number) => {
    const {latitude, longitude, speedKmh} = driveAt(seconds)
    return {
      timestamp: START + seconds * 1000,
      coords: {
        latitude: latitude + north(),
        longitude: longitude + east(),
        speed: Math.max(0, speedKmh / 3.6 + random.between(-0.25, 0.25)),
        heading: null,
        accuracy: metres,
      },
    }
  }
}

/** By how many percent the recorded distance of half an hour in town is wrong. */
function distanceError(seed: number): number {
  const fixAt = aPhoneOnADrive(seed)
  const begins = seed * 97
  const ends = begins + 1800
  let state: GpsTripState = {...defaultTripState, vehicleId: 1}
  for (let seconds = begins; seconds <= ends; seconds += EVERY_SECONDS)
    state = follow(state, fixAt(seconds)).state
  const driven = driveAt(ends).distanceKm - driveAt(begins).distanceKm
  return (Math.abs(state.distanceKm - driven) / driven) * 100
}

async function keptMegabytes(): Promise<number> {
  const texts = await Promise.all((await kv.keys()).map(key => kv.get(key)))
  return texts.reduce((sum, text) => sum + (text?.length ?? 0), 0) / 1e6
}

/** Whether a day on the road costs a phone no more than its first hour, and how true the trips are. */
export default async function tripRecorder(): Promise<Figure[]> {
  const errors = Array.from({length: DRIVES}, (_, seed) => distanceError(seed + 1))
  const realNow = Date.now
  let now = START
  Date.now = () => now
  try {
    await beginSession()
    simulatedPhone.permissions.set('location', 'granted')
    simulatedPhone.permissions.set('backgroundLocation', 'granted')
    // The server refuses everything, so all trips stay on the phone.
    simulatedPhone.network.setServer(async () => ({status: 503}))
    await requestPermissionsAndStart(1)
    const fixAt = aPhoneOnADrive(1)
    const costs: number[][] = Array.from({length: HOURS}, () => [])
    for (let seconds = 0; seconds < HOURS * 3600; seconds += EVERY_SECONDS) {
      now = START + seconds * 1000
      const started = performance.now()
      await handleLocation(fixAt(seconds))
      await untilNothingRunsAside()
      costs[Math.floor((now - START) / HOUR_MS)]?.push(performance.now() - started)
    }
    const mean = (hour: number) =>
      (costs[hour] ?? []).reduce((sum, cost) => sum + cost, 0) / (costs[hour] ?? []).length
    if ((await getTripState()).status !== 'active') throw new Error('The drive was not recorded')
    return [
      {name: 'one position', value: middle(costs.flat()), unit: 'ms', atMost: 2},
      // Not against hour 0, in which the code is still being compiled.
      {name: 'a late hour against an early one', value: mean(10) / mean(1), unit: 'x', atMost: 1.5},
      {name: 'kept of 12 hours', value: await keptMegabytes(), unit: 'MB', atMost: 10},
      {name: 'distance off, typically', value: middle(errors), unit: '%', atMost: 3},
      {name: 'distance off, at worst', value: Math.max(...errors), unit: '%', atMost: 6},
    ]
  } finally {
    Date.now = realNow
    simulatedPhone.backgroundTasks.kill({stillRunning: false})
  }
}
