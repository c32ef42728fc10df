import {motionAt, ROUND_METRES, ROUND_SECONDS} from './round'

export {metresBetween} from './geometry'
export {type Point, STREETS} from './streets'

export type DriveState = {
  /** Since the engine was started. */
  seconds: number
  latitude: number
  longitude: number
  headingDeg: number
  speedKmh: number
  distanceKm: number
  rpm: number
  throttlePct: number
  engineLoadPct: number
  coolantTempC: number
  oilTempC: number
  intakeAirTempC: number
  ambientTempC: number
}

const AMBIENT_TEMP = 31
const IDLE_RPM = 760
/** Engine speed for each km/h, and the speed at which the next gear takes over. */
const GEARS = [
  {rpmPerKmh: 118, upTo: 18},
  {rpmPerKmh: 66, upTo: 32},
  {rpmPerKmh: 45, upTo: 47},
  {rpmPerKmh: 33, upTo: Number.POSITIVE_INFINITY},
] as const

/** Where the car is and how it does, so many seconds after it set off; it goes round for ever. */
export function driveAt(seconds: number): DriveState {
  const time = Math.max(0, seconds)
  const rounds = Math.floor(time / ROUND_SECONDS)
  const motion = motionAt(time - rounds * ROUND_SECONDS)
  const speedKmh = motion.speed * 3.6
  const effort = Math.max(0, motion.acceleration + motion.speed * 0.012)
  return {
    seconds: time,
    latitude: motion.point[0],
    longitude: motion.point[1],
    headingDeg: motion.heading,
    speedKmh,
    distanceKm: (rounds * ROUND_METRES + motion.metres) / 1000,
    rpm: rpmAt(speedKmh, time),
    throttlePct: 12 + Math.min(70, effort * 26),
    engineLoadPct: 19 + Math.min(75, effort * 38),
    coolantTempC: warmedUp(90, time, 170),
    oilTempC: warmedUp(96, time, 420),
    intakeAirTempC: AMBIENT_TEMP + 9 - Math.min(6, speedKmh / 10),
    ambientTempC: AMBIENT_TEMP,
  }
}

function rpmAt(speedKmh: number, seconds: number): number {
  const gear = GEARS.find(({upTo}) => speedKmh <= upTo) ?? GEARS[3]
  const quiver = 12 * Math.sin(seconds * 1.7)
  return Math.max(IDLE_RPM, speedKmh * gear.rpmPerKmh) + quiver
}

const warmedUp = (target: number, seconds: number, slowness: number): number =>
  target - (target - AMBIENT_TEMP) * Math.exp(-seconds / slowness)

/** One running drive, for everything that must agree on where the car is. */
export function createDrive(now: () => number = Date.now) {
  let started = now()
  let pace = 1
  const seconds = () => ((now() - started) / 1000) * pace

  return {
    state: (): DriveState => driveAt(seconds()),
    pace: () => pace,
    /** Lets the drive's time run faster, from where it is. */
    setPace(faster: number): void {
      const passed = seconds()
      pace = faster
      started = now() - (passed / pace) * 1000
    },
    /** Back to the start, or to so many seconds after it. */
    restart(atSeconds = 0): void {
      started = now() - (atSeconds / pace) * 1000
    },
  }
}

export type Drive = ReturnType<typeof createDrive>
