import type {DriveState} from '../drive'
import type {Running} from './troubles'

/** What the control units of a car can measure. */
export type CarState = Running & {
  odometerKm: number
  fuelLevelPct: number
  fuelRateLPerHour: number
  airFlowGPerS: number
  /** The charge of the drive battery, in electric cars. */
  chargePct: number
}

const DISPLACEMENT_L = 1.5
const AIR_G_PER_L = 1.18
const AIR_TO_FUEL = 14.7
const FUEL_G_PER_L = 745

export function carStateOf(
  drive: DriveState,
  odometerAtStart: number,
  trouble: (car: Running) => Partial<Running> = () => ({}),
): CarState {
  const usual = {...drive, voltage: 14.1 - 0.2 * Math.sin(drive.seconds / 90)}
  const car = {...usual, ...trouble(usual)}
  const airFlowGPerS = (car.rpm / 120) * DISPLACEMENT_L * AIR_G_PER_L * (car.engineLoadPct / 100)
  return {
    ...car,
    odometerKm: odometerAtStart + drive.distanceKm,
    fuelLevelPct: Math.max(4, 63 - drive.distanceKm * 0.13),
    fuelRateLPerHour: (airFlowGPerS * 3600) / AIR_TO_FUEL / FUEL_G_PER_L,
    airFlowGPerS,
    chargePct: Math.max(5, 78 - drive.distanceKm * 0.25),
  }
}
