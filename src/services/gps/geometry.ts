export type Place = {lat: number; lng: number}

const EARTH_DIAMETER_KM = 12_742
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Along the great circle. */
export function haversineKm(from: Place, to: Place): number {
  const north = Math.sin(radians(to.lat - from.lat) / 2)
  const east = Math.sin(radians(to.lng - from.lng) / 2)
  const half = north ** 2 + Math.cos(radians(from.lat)) * Math.cos(radians(to.lat)) * east ** 2
  return EARTH_DIAMETER_KM * Math.asin(Math.sqrt(half))
}

/** The direction in which the way begins, clockwise from north, 0 to less than 360. */
export function bearingDeg(from: Place, to: Place): number {
  const [start, end] = [radians(from.lat), radians(to.lat)]
  const turn = radians(to.lng - from.lng)
  const east = Math.sin(turn) * Math.cos(end)
  const north = Math.cos(start) * Math.sin(end) - Math.sin(start) * Math.cos(end) * Math.cos(turn)
  return ((Math.atan2(east, north) * 180) / Math.PI + 360) % 360
}

/** Between two directions, 0 to 180. */
export function angleDelta(one: number, other: number): number {
  const apart = Math.abs(one - other) % 360
  return apart > 180 ? 360 - apart : apart
}

export const METRES_PER_DEGREE = 111_320

export type Ground = Place & {metresPerLng: number}

/** Within the reach of a position the earth is flat. */
export const flatGround = ({lat, lng}: Place): Ground => ({
  lat,
  lng,
  metresPerLng: METRES_PER_DEGREE * Math.max(Math.cos(radians(lat)), 0.01),
})

export type Corner = readonly [lat: number, lng: number]

export function distanceToSegmentM(
  {lat, lng, metresPerLng}: Ground,
  from: Corner,
  to: Corner,
): number {
  const x = (from[1] - lng) * metresPerLng
  const y = (from[0] - lat) * METRES_PER_DEGREE
  const east = (to[1] - lng) * metresPerLng - x
  const north = (to[0] - lat) * METRES_PER_DEGREE - y
  const square = east * east + north * north
  const share = square ? Math.min(1, Math.max(0, -(x * east + y * north) / square)) : 0
  return Math.sqrt((x + share * east) ** 2 + (y + share * north) ** 2)
}
