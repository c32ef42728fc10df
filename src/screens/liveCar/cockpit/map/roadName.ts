import type {Feature, Position} from 'geojson'
import {type Corner, distanceToSegmentM, flatGround} from '@/services/gps/geometry'

const NEAR_M = 60

/** The name of the road that the vehicle is on, in Vietnamese where the map has that. */
export function nearestRoadName(features: Feature[], lng: number, lat: number): string | null {
  const here = flatGround({lat, lng})
  let [name, metres]: [string | null, number] = [null, NEAR_M]
  for (const {properties, geometry} of features) {
    const own: string | undefined = properties?.['name:vi'] || properties?.name
    if (!own) continue
    for (const [from, to] of linesOf(geometry).flatMap(segmentsOf)) {
      const away = distanceToSegmentM(here, from, to)
      if (away < metres) [name, metres] = [own, away]
    }
  }
  return name
}

function linesOf(geometry: Feature['geometry']): Position[][] {
  if (geometry.type === 'LineString') return [geometry.coordinates]
  return geometry.type === 'MultiLineString' ? geometry.coordinates : []
}

function segmentsOf(line: Position[]): [Corner, Corner][] {
  const corners = line.map(([lng = 0, lat = 0]): Corner => [lat, lng])
  return corners.slice(1).map((to, before) => [corners[before] ?? to, to])
}
