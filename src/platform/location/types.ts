import type {Off} from '../types'

export type Fix = {
  timestamp: number
  coords: {
    latitude: number
    longitude: number
    /** Metres per second; null or negative when unknown, like the heading. */
    speed: number | null
    heading: number | null
    accuracy: number | null
  }
}

export type Location = {
  /** One position of balanced accuracy. It may take for ever. */
  current(): Promise<Fix>
  lastKnown(maxAgeMs: number): Promise<Fix | null>
  /**
   * Gives a position of high accuracy every second while the app is in front, so not in picture-in-picture.
   * By the time it resolves, the caller may no longer need it.
   */
  watch(listener: (fix: Fix) => void): Promise<Off>
  servicesOn(): Promise<boolean>
  /** The system's dialog; rejects when the user refuses. */
  askServicesOn(): Promise<void>
}
