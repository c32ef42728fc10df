import {crc32} from 'node:zlib'
import {type Point, STREETS} from '@/platform/simulated/drive'

const LETTERS = '0123456789bcdefghjkmnpqrstuvwxyz'
const CELL = new RegExp(`^[${LETTERS}]{6}$`)

export const isCell = (name: string) => CELL.test(name)

type Box = {lat: [south: number, north: number]; lng: [west: number, east: number]}

/** The area of a cell. Each bit of its name, a geohash, halves the longitudes and the latitudes in turn. */
export function boxOf(cell: string): Box {
  const box: Box = {lat: [-90, 90], lng: [-180, 180]}
  const bits = [...cell]
    .map(letter => LETTERS.indexOf(letter).toString(2).padStart(5, '0'))
    .join('')
  for (const [index, bit] of [...bits].entries()) {
    const range = index % 2 ? box.lat : box.lng
    range[bit === '1' ? 0 : 1] = (range[0] + range[1]) / 2
  }
  return box
}

/** The streets of the simulated drives that pass through a cell; everywhere else there are none. */
export function tileOf(cell: string) {
  const box = boxOf(cell)
  const segments = STREETS.flatMap(({points, limitKmh}, index) =>
    points.some((point, corner) => touches(box, points[corner - 1] ?? point, point))
      ? {
          id: index + 1,
          maxspeed_kmh: limitKmh,
          highway: 'primary',
          oneway: false,
          layer: 0,
          // 50 km/h holds in towns without a sign.
          source: limitKmh === 50 ? 'inferred' : 'sign',
          points,
        }
      : [],
  )
  return {tile_key: cell, version: crc32(JSON.stringify(segments)), segments}
}

/** Whether a piece of street may pass through the area. A wrong yes only adds a street to the tile. */
const touches = ({lat, lng}: Box, from: Point, to: Point) =>
  overlap(lat, from[0], to[0]) && overlap(lng, from[1], to[1])

const overlap = ([low, high]: [number, number], one: number, other: number) =>
  Math.max(one, other) >= low && Math.min(one, other) <= high
