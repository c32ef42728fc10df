export type Driver = {
  label: string
  /** m/s². */
  acceleration: number
  braking: number
  /** As fast as the bends allow, whatever the street does. */
  kmh?: number
  /** Stops this often even where there is no light. */
  stopsEveryMetres?: number
}

/**
 * Whoever reads the speed every few seconds misses half of a short hard stop. So these two are hard
 * enough, and from a speed high enough, to be noticed wherever a reading falls.
 */
const inHaste = {kmh: 90, stopsEveryMetres: 320}

export const DRIVERS = {
  calm: {label: 'Calm', acceleration: 1.3, braking: 1.8},
  brakesHard: {...inHaste, label: 'Brakes hard', acceleration: 2.4, braking: 9},
  startsHard: {...inHaste, label: 'Starts hard', acceleration: 7, braking: 2},
  waits: {label: 'Waits', acceleration: 1.3, braking: 1.8, kmh: 0},
} satisfies Record<string, Driver>

export type DriverName = keyof typeof DRIVERS
