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
  /** Of balanced accuracy; has no time limit. */
  current(): Promise<Fix>
  lastKnown(maxAgeMs: number): Promise<Fix | null>
  /**
   * Every second at high accuracy, as long as the app is in front: not while it is a small picture. May
   * answer after its caller has gone.
   */
  watch(listener: (fix: Fix) => void): Promise<Off>
  servicesOn(): Promise<boolean>
  /** The system's dialog; rejects when the user refuses. */
  askServicesOn(): Promise<void>
}
