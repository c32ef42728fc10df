import {DEMO_ROUTES} from '@/data/demoRoutes'
import {round} from '@/data/figures'
import {bearingDeg} from '@/services/gps/geometry'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import type {ExtendedSnapshot, LiveSnapshot} from '@/services/obd/elm327'
import type {FastSnapshot} from '@/services/obd/session/liveValues'
import {clamp} from '../cockpit/sizes'
import {type RoutePoint, surveyRoute} from './route'

export const DEMO_ROUTE: readonly RoutePoint[] = DEMO_ROUTES[0].points

export type DemoDriveFrame = {
  position: LivePosition
  snapshot: LiveSnapshot
  fast: FastSnapshot
  extended: ExtendedSnapshot
}

const AHEAD_M = 60
const STRAIGHT_KMH = 52
/** How fast the driver takes a bend of more than so many degrees. */
const BENDS = [
  {over: 50, kmh: 12},
  {over: 25, kmh: 22},
  {over: 12, kmh: 35},
]
const FIRST_STOP_S = 45
const IDLE_RPM = 800
const GEARS = [
  {fromKmh: 75, rpmPerKmh: 24},
  {fromKmh: 52, rpmPerKmh: 30},
  {fromKmh: 34, rpmPerKmh: 40},
  {fromKmh: 18, rpmPerKmh: 58},
  {fromKmh: 0, rpmPerKmh: 95},
]

/** The share of its way to a target that a sluggish value covers in `dt`; both in seconds. */
const share = (dt: number, sluggishness: number) => 1 - Math.exp(-dt / sluggishness)

/** A car on a round through the city that never ends, told step by step. */
export function createDemoDrive(points: readonly RoutePoint[] = DEMO_ROUTE) {
  const route = surveyRoute(points)
  let seconds = 0
  let metres = 0
  let speed = 0
  let heading = bearingDeg(route.pointAt(0), route.pointAt(1))
  /** The speed that the driver's foot aims for, in metres per second. */
  let aim = 0
  let standsFor = 0
  let nextStop = FIRST_STOP_S
  let rpm = IDLE_RPM
  let throttle = 8
  let load = 20

  function wantedSpeed(dt: number): number {
    if (standsFor > 0) {
      standsFor -= dt
      return 0
    }
    if (seconds >= nextStop) {
      standsFor = 7 + 5 * Math.random()
      nextStop = seconds + 70 + 60 * Math.random()
    }
    const bend = route.bendWithin(metres, Math.min(route.length - 1, metres + AHEAD_M))
    const {kmh} = BENDS.find(({over}) => bend > over) ?? {
      kmh: STRAIGHT_KMH + 6 * Math.sin(seconds / 25),
    }
    return kmh / 3.6
  }

  /** Gives the acceleration. */
  function drive(dt: number): number {
    const wanted = wantedSpeed(dt)
    aim += (wanted - aim) * share(dt, 2.5)
    const acceleration = clamp((aim - speed) * 0.6, -1.8, 1.2)
    speed = Math.max(0, speed + acceleration * dt)
    if (wanted === 0 && speed < 0.4) speed = 0
    metres += speed * dt
    if (metres >= route.length - 5) {
      metres = 0
      speed = 0
    }
    return acceleration
  }

  function steer(dt: number): LivePosition {
    const place = route.pointAt(metres)
    if (speed > 0.5) {
      const ahead = bearingDeg(place, route.pointAt(metres + 12))
      const turn = ((ahead - heading + 540) % 360) - 180
      heading = (heading + turn * Math.min(1, 3 * dt) + 360) % 360
    }
    return {...place, heading, speedKmh: speed * 3.6}
  }

  function runEngine(dt: number, speedKmh: number, acceleration: number): void {
    const {rpmPerKmh} = GEARS.find(({fromKmh}) => speedKmh >= fromKmh) ?? {rpmPerKmh: 0}
    const wanted = speedKmh < 1 ? IDLE_RPM : Math.max(950, speedKmh * rpmPerKmh)
    const effort = Math.max(0, acceleration)
    rpm += (wanted - rpm) * share(dt, 0.4)
    throttle += (clamp(8 + effort * 14 + speedKmh * 0.1, 0, 90) - throttle) * share(dt, 1.2)
    load += (clamp(18 + throttle * 0.55 + effort * 4, 10, 95) - load) * share(dt, 1.5)
  }

  function readings(speedKmh: number): LiveSnapshot {
    return {
      rpm: Math.round(rpm + (Math.random() - 0.5) * 12),
      speedKmh: Math.round(speedKmh),
      engineLoadPct: Math.round(load),
      coolantTempC: Math.round(Math.min(89, 62 + 0.45 * seconds)),
      throttlePct: Math.round(throttle),
      controlModuleVoltage: round(14.1 + 0.08 * Math.sin(seconds / 6), 1),
      fuelLevelPct: null,
      oilTempC: null,
      timestamp: Date.now(),
    }
  }

  return {
    /** Drives on for so many seconds; 0 only looks. */
    step(dt: number): DemoDriveFrame {
      seconds += dt
      const acceleration = drive(dt)
      const position = steer(dt)
      runEngine(dt, position.speedKmh, acceleration)
      const snapshot = readings(position.speedKmh)
      const {rpm, speedKmh, throttlePct, timestamp} = snapshot
      return {
        position,
        snapshot,
        fast: {rpm, speedKmh, throttlePct, timestamp},
        extended: {
          ...extendedReadings(seconds, position.speedKmh, throttle, load),
          timestamp,
        },
      }
    },
  }
}

const extendedReadings = (
  seconds: number,
  speedKmh: number,
  throttle: number,
  load: number,
): Omit<ExtendedSnapshot, 'timestamp'> => ({
  fuelTrimShortB1Pct: round(3 * Math.sin(seconds / 9), 1),
  intakeManifoldPressureKpa: Math.round(30 + 0.7 * throttle),
  intakeAirTempC: 34,
  ambientAirTempC: 29,
  fuelRateLPerHour: round(0.9 + 0.09 * speedKmh, 1),
  fuelTrimLongB1Pct: 1.6,
  o2SensorB1S1Voltage: round(0.45 + 0.35 * Math.sin(1.7 * seconds), 2),
  barometricPressureKpa: 101,
  timingAdvanceDeg: Math.round(10 + 0.2 * throttle),
  mafAirFlowRateGPerS: round(2 + 0.35 * throttle, 1),
  o2SensorB2Voltage: null,
  obdStandard: 6,
  timeSinceEngineStartS: Math.round(seconds),
  distanceWithMilOnKm: 0,
  fuelRailPressureKpa: null,
  fuelRailGaugePressureKpa: null,
  commandedEgrPct: null,
  commandedEvapPurgePct: Math.round(Math.max(0, 20 - 0.2 * speedKmh)),
  catalystTempB1S1C: Math.round(320 + 2 * speedKmh),
  absoluteLoadValuePct: Math.round(0.9 * load),
  commandedAirFuelRatio: 1,
  relativeThrottlePositionPct: Math.round(0.9 * throttle),
  o2SensorB1S1WidebandRatio: null,
  egrErrorPct: null,
  warmupsSinceCodesCleared: 12,
  distanceSinceCodesClearedKm: 340,
  absoluteThrottlePositionBPct: null,
  acceleratorPedalPositionDPct: Math.round(0.8 * throttle),
  acceleratorPedalPositionEPct: null,
  commandedThrottleActuatorPct: Math.round(throttle),
  fuelType: 1,
})
