import {angleDelta, bearingDeg, haversineKm, type Place} from '@/services/gps/geometry'
import {clamp} from '../cockpit/sizes'

export type RoutePoint = readonly [longitude: number, latitude: number]

/** Distances are metres from the start of the route. */
export function surveyRoute(points: readonly RoutePoint[]) {
  const places = points.map(([lng, lat]) => ({lat, lng}))
  const placeAt = (index: number): Place => {
    const place = places[Math.min(index, places.length - 1)]
    if (!place) throw new Error('The route leads nowhere')
    return place
  }
  let reached = 0
  const distances = places.map((place, index) => {
    reached += 1000 * haversineKm(placeAt(Math.max(0, index - 1)), place)
    return reached
  })
  const turns = places.map((place, index) =>
    index === 0 || index === places.length - 1
      ? 0
      : angleDelta(bearingDeg(placeAt(index - 1), place), bearingDeg(place, placeAt(index + 1))),
  )

  /** The last point that is passed there; never the route's end. */
  function passedAt(metres: number): number {
    let low = 0
    let high = distances.length - 1
    while (low < high - 1) {
      const middle = Math.floor((low + high) / 2)
      if ((distances[middle] ?? 0) <= metres) low = middle
      else high = middle
    }
    return low
  }

  return {
    length: reached,

    pointAt(metres: number): Place {
      const index = passedAt(metres)
      const [from, to] = [placeAt(index), placeAt(index + 1)]
      const [start = 0, end = start] = distances.slice(index, index + 2)
      const share = clamp((metres - start) / (end - start || 1), 0, 1)
      return {
        lat: from.lat + (to.lat - from.lat) * share,
        lng: from.lng + (to.lng - from.lng) * share,
      }
    },

    /** The sharpest bend on that stretch, in degrees. One that is just behind no longer counts. */
    bendWithin: (from: number, to: number): number =>
      Math.max(0, ...turns.slice(passedAt(from) + 1, passedAt(to) + 1)),
  }
}
