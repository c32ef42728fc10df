import {crc32} from 'node:zlib'
import {metresBetween, type Point, STREETS} from '@/platform/simulated/drive'
import {type Random, randomFrom} from '../random'

const CELL = 0.02
const REACH_METRES = 5000
const STREET_METRES = 250

type Place = {lat: number; lng: number; dist: number; addr?: string; random: Random}

/**
 * Made-up places around a point, nearest first. Each grid cell always has the same ones, so they
 * stay where they are when one drives on.
 */
export function placesAround(kind: string, [lat, lng]: Point, mostInCell: number): Place[] {
  const row = Math.floor(lat / CELL)
  const column = Math.floor(lng / CELL)
  const places: Place[] = []
  for (let north = -3; north <= 3; north++) {
    for (let east = -3; east <= 3; east++) {
      places.push(...cell(kind, row + north, column + east, mostInCell, [lat, lng]))
    }
  }
  return places.filter(({dist}) => dist <= REACH_METRES).sort((one, other) => one.dist - other.dist)
}

function cell(kind: string, row: number, column: number, most: number, from: Point): Place[] {
  const random = randomFrom(crc32(`${kind} ${row} ${column}`))
  return Array.from({length: random.whole(0, most)}, () => {
    const lat = Number(((row + random.between(0, 1)) * CELL).toFixed(6))
    const lng = Number(((column + random.between(0, 1)) * CELL).toFixed(6))
    const street = streetAt([lat, lng])
    const addr = street && `${random.whole(1, 400)} ${street}`
    const dist = Math.round(metresBetween(from, [lat, lng]))
    return {lat, lng, dist, ...(addr && {addr}), random: randomFrom(random.whole(0, 1e9))}
  })
}

/** The street of the simulated drives that passes near a point. */
export function streetAt(point: Point) {
  const near = STREETS.map(({name, points}) => ({
    name,
    metres: Math.min(...points.map(corner => metresBetween(corner, point))),
  }))
  return near
    .sort((one, other) => one.metres - other.metres)
    .find(one => one.metres <= STREET_METRES)?.name
}
