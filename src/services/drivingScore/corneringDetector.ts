import type {GpsRoutePoint} from '@/api/trips'
import {angleDelta, bearingDeg, haversineKm} from '../gps/geometry'

export type SharpCorner = {
  /** When the corner was behind the vehicle, in epoch ms, and how fast it was then. */
  at: number
  speedKmh: number
  /** Up to 180. */
  bearingChangeDeg: number
}

const usual = {minSpeedKmh: 20, minSegmentKm: 0.008, minBearingChangeDeg: 60, maxGapSeconds: 10}
type Options = {[Name in keyof typeof usual]?: number | null}

/** What pushes the passengers aside. An ordinary corner in town has 2 or 3 m/s². */
const SHARP_MS2 = 3.5

/**
 * Where the direction jumped between two stretches in a row, faster than is comfortable; a long bend of small
 * turns is no corner.
 */
export function detectSharpCorners(
  points: readonly GpsRoutePoint[],
  options: Options = {},
): SharpCorner[] {
  const minSpeedKmh = options.minSpeedKmh ?? usual.minSpeedKmh
  const minSegmentKm = options.minSegmentKm ?? usual.minSegmentKm
  const minBearingChangeDeg = options.minBearingChangeDeg ?? usual.minBearingChangeDeg
  const maxGapSeconds = options.maxGapSeconds ?? usual.maxGapSeconds

  const corners: SharpCorner[] = []
  const inOrder = [...points].sort((one, other) => one.ts - other.ts)
  let before: number | null = null
  for (const [index, to] of inOrder.slice(1).entries()) {
    const from = inOrder[index] ?? to
    const seconds = (to.ts - from.ts) / 1000
    const counts =
      seconds > 0 &&
      seconds <= maxGapSeconds &&
      to.spd >= minSpeedKmh &&
      haversineKm(from, to) >= minSegmentKm
    const bearing = counts ? bearingDeg(from, to) : null
    if (bearing !== null && before !== null) {
      const bearingChangeDeg = angleDelta(bearing, before)
      const sidewaysMs2 = ((to.spd / 3.6) * bearingChangeDeg * Math.PI) / 180 / seconds
      if (bearingChangeDeg >= minBearingChangeDeg && sidewaysMs2 >= SHARP_MS2)
        corners.push({at: to.ts, speedKmh: to.spd, bearingChangeDeg})
    }
    before = bearing
  }
  return corners
}
