import type {DriveState} from '../drive'

/** What the control units of a car can measure. */
export type CarState = DriveState & {
  odometerKm: number
  fuelLevelPct: number
  fuelRateLPerHour: number
  airFlowGPerS: number
  voltage: number
  /** Of the drive battery, where there is one. */
  chargePct: number
}

const DISPLACEMENT_L = 1.5
const AIR_G_PER_L = 1.18
const AIR_TO_FUEL = 14.7
const FUEL_G_PER_L = 745

export function carStateOf(drive: DriveState, odometerAtStart: number): CarState {
  const airFlowGPerS =
    (drive.rpm / 120) * DISPLACEMENT_L * AIR_G_PER_L * (drive.engineLoadPct / 100)
  return {
    ...drive,
    odometerKm: odometerAtStart + drive.distanceKm,
    fuelLevelPct: Math.max(4, 63 - drive.distanceKm * 0.13),
    fuelRateLPerHour: (airFlowGPerS * 3600) / AIR_TO_FUEL / FUEL_G_PER_L,
    airFlowGPerS,
    voltage: 14.1 - 0.2 * Math.sin(drive.seconds / 90),
    chargePct: Math.max(5, 78 - drive.distanceKm * 0.25),
  }
}
