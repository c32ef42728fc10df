import {metresBetween, type Point} from '@/platform/simulated/drive'
import {CANAL, PARKS, RIVER} from './grounds'
import {ROADS} from './roads'

const SIZE = 256
/** So far around the tile roads are drawn too, since their names and thick lines reach into it. */
const MARGIN = 200
const EARTH_METRES = 40_075_000
/** Where on a road its name stands. In the middle most have a crossing. */
const NAME_AT = 0.3
const HALF_LETTER = 3.5
const LOOKS = {
  minor: {width: 8, edge: '#d5d0c8', color: '#ffffff'},
  major: {width: 12, edge: '#d9b36a', color: '#fdf0c4'},
  motorway: {width: 14, edge: '#d98a5f', color: '#f9c9a4'},
}

/** One tile of the street map, as SVG. Roads and names go on in the next tile. */
export function tileAt(zoom: number, column: number, row: number): string {
  const world = SIZE * 2 ** zoom
  const place = ([lat, lng]: Point) => {
    const height = Math.asinh(Math.tan((lat * Math.PI) / 180)) / Math.PI
    const x = ((lng + 180) / 360) * world - column * SIZE
    const y = ((1 - height) / 2) * world - row * SIZE
    return {x, y}
  }
  const path = (points: readonly Point[]) =>
    `M${points.map(point => `${place(point).x.toFixed(1)} ${place(point).y.toFixed(1)}`).join('L')}`
  const isNear = ({points}: {points: readonly Point[]}) => {
    const [xs, ys] = [points.map(point => place(point).x), points.map(point => place(point).y)]
    return [xs, ys].every(
      along => Math.max(...along) > -MARGIN && Math.min(...along) < SIZE + MARGIN,
    )
  }
  const scale = Math.min(1.6, Math.max(0.15, 2 ** (zoom - 16)))

  const roads = ROADS.filter(isNear).map(({name, kind, points}, index) => {
    const {width, edge, color} = LOOKS[kind]
    const isLeftwards = (points.at(-1)?.[1] ?? 0) < (points[0]?.[1] ?? 0)
    const metres = points.reduce((sum, to, at) => sum + metresBetween(points[at - 1] ?? to, to), 0)
    const hasRoom = (metres / EARTH_METRES) * world * NAME_AT > name.length * HALF_LETTER
    const way = path(isLeftwards ? points.toReversed() : points)
    return {
      edge: `<path d="${way}" stroke="${edge}" stroke-width="${(width + 3) * scale}"/>`,
      inner: `<path id="r${index}" d="${way}" stroke="${color}" stroke-width="${width * scale}"/>`,
      name: hasRoom
        ? `<text dy="4"><textPath href="#r${index}" startOffset="${NAME_AT * 100}%">${name}</textPath></text>`
        : '',
    }
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}">
<rect width="100%" height="100%" fill="#f2efe9"/>
<path d="${PARKS.map(path).join('')}" fill="#cdebb0"/>
<path d="${path(RIVER)}" fill="#aad3df"/>
<g fill="none" stroke-linecap="round" stroke-linejoin="round">
<path d="${path(CANAL)}" stroke="#aad3df" stroke-width="${26 * scale}"/>
${roads.map(({edge}) => edge).join('')}
${roads.map(({inner}) => inner).join('')}
</g>
<g font-family="sans-serif" font-size="11" text-anchor="middle" fill="#444" stroke="#fff" stroke-width="3" paint-order="stroke">
${roads.map(({name}) => name).join('')}
</g>
</svg>`
}
