import type {RawTile} from '@/api/speedLimits'

/** A piece of road with its posted limit. */
export type SpeedLimitSegment = {
  /** All pieces with one id are one road. */
  id: number
  maxspeedKmh: number
  highway: string
  /** Driven only from each point to the next. */
  oneway: boolean
  /** Zero is the ground; bridges and tunnels have others. */
  layer: number
  source: string
  points: [lat: number, lng: number][]
}

export type Tile = {tileKey: string; version: number; segments: SpeedLimitSegment[]}

export const parseRawTile = ({tile_key, version, segments}: RawTile): Tile => ({
  tileKey: tile_key,
  version,
  segments: segments
    .filter(segment => segment)
    .map(({id, maxspeed_kmh, highway, oneway, layer, source, points}) => ({
      id,
      maxspeedKmh: maxspeed_kmh,
      highway,
      oneway,
      layer: layer ?? 0,
      source: source ?? 'sign',
      points,
    })),
})

/** Somebody or something has seen the sign; any other limit is a guess. */
export const isSpeedLimitConfirmed = (source: string | null | undefined): boolean =>
  source === 'sign' || source === 'mapillary'

type Road = {
  id: number
  pieces: SpeedLimitSegment[]
  /** The box around all of its points. */
  south: number
  north: number
  west: number
  east: number
}

/** Grouped once a list: a city has thousands of pieces, and each position asks for their roads. */
const grouped = new WeakMap<readonly SpeedLimitSegment[], Road[]>()

/** In the order of their first pieces. */
export function roadsOf(segments: readonly SpeedLimitSegment[]): Road[] {
  const known = grouped.get(segments)
  if (known) return known
  const roads = new Map<number, Road>()
  for (const segment of segments) {
    if (!isSound(segment)) continue
    const road = roads.get(segment.id) ?? {
      id: segment.id,
      pieces: [],
      south: Number.POSITIVE_INFINITY,
      north: Number.NEGATIVE_INFINITY,
      west: Number.POSITIVE_INFINITY,
      east: Number.NEGATIVE_INFINITY,
    }
    roads.set(segment.id, road)
    road.pieces.push(segment)
    for (const [lat, lng] of segment.points) {
      road.south = Math.min(road.south, lat)
      road.north = Math.max(road.north, lat)
      road.west = Math.min(road.west, lng)
      road.east = Math.max(road.east, lng)
    }
  }
  const all = [...roads.values()]
  grouped.set(segments, all)
  return all
}

/** A damaged piece is left out, so that the roads around it still count. */
const isSound = ({id, maxspeedKmh, points}: SpeedLimitSegment): boolean =>
  Number.isFinite(id) &&
  maxspeedKmh > 0 &&
  Array.isArray(points) &&
  points.every(point => Number.isFinite(point?.[0]) && Number.isFinite(point?.[1]))
