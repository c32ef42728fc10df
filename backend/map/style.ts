import type {Point} from '@/platform/simulated/drive'
import {CANAL, PARKS, RIVER} from './grounds'
import {housesOnRoads} from './houses'
import {ROADS} from './roads'

type Properties = Record<string, string | number>

const lngLat = ([lat, lng]: Point) => [Number(lng.toFixed(6)), Number(lat.toFixed(6))]
const line = (points: readonly Point[], properties: Properties = {}) => ({
  type: 'Feature',
  properties,
  geometry: {type: 'LineString', coordinates: points.map(lngLat)},
})
const area = (ring: readonly Point[], properties: Properties = {}) => ({
  type: 'Feature',
  properties,
  geometry: {type: 'Polygon', coordinates: [[...ring, ...ring.slice(0, 1)].map(lngLat)]},
})
const drawn = (features: object[]) => ({
  type: 'geojson',
  data: {type: 'FeatureCollection', features},
})

/** A line width for zoom 14 and one for zoom 18, and what lies between them. */
const wide = (at14: number, at18: number) => [
  'interpolate',
  ['exponential', 1.6],
  ['zoom'],
  10,
  at14 / 4,
  14,
  at14,
  18,
  at18,
]
const round = {'line-cap': 'round', 'line-join': 'round'}
const road = (id: string, kind: string, color: string, width: unknown, more: object = {}) => ({
  id,
  type: 'line',
  source: 'roads',
  filter: ['==', ['get', 'kind'], kind],
  layout: round,
  paint: {'line-color': color, 'line-width': width},
  ...more,
})
const names = (id: string, isMotorway: boolean) => ({
  id,
  type: 'symbol',
  source: 'roads',
  minzoom: 13,
  filter: [isMotorway ? '==' : '!=', ['get', 'kind'], 'motorway'],
  layout: {
    'symbol-placement': 'line',
    'symbol-spacing': 300,
    'text-field': ['get', 'name'],
    'text-size': 13,
    'text-transform': 'uppercase',
  },
  paint: {'text-color': '#777777', 'text-halo-color': '#000000', 'text-halo-width': 1.5},
})

/** A dark map of the simulated and the demo drives. Its layers have the ids by which the app recolours them. */
export const darkStyle = () => ({
  version: 8,
  name: 'Dark',
  sources: {
    water: drawn([area(RIVER)]),
    canal: drawn([line(CANAL)]),
    parks: drawn(PARKS.map(ring => area(ring))),
    houses: drawn(
      housesOnRoads().map(({ring, height}) =>
        area(ring, {render_height: height, render_min_height: 0}),
      ),
    ),
    roads: drawn(ROADS.map(({name, kind, points}) => line(points, {name, kind}))),
  },
  layers: [
    {id: 'background', type: 'background', paint: {'background-color': '#0c0c0c'}},
    {id: 'landuse_park', type: 'fill', source: 'parks', paint: {'fill-color': '#121812'}},
    {id: 'water', type: 'fill', source: 'water', paint: {'fill-color': '#1b1b1d'}},
    {
      id: 'waterway',
      type: 'line',
      source: 'canal',
      layout: round,
      paint: {'line-color': '#1b1b1d', 'line-width': wide(6, 90)},
    },
    {
      id: 'building',
      type: 'fill',
      source: 'houses',
      minzoom: 13,
      paint: {'fill-color': '#0a0a0a', 'fill-outline-color': '#1b1b1d'},
    },
    road('highway_minor', 'minor', '#181818', wide(3, 26)),
    road('highway_major_casing', 'major', '#2a2a2a', wide(6, 40), {minzoom: 11}),
    road('highway_major_inner', 'major', '#121212', wide(4.5, 36), {minzoom: 11}),
    road('highway_major_subtle', 'major', '#2a2a2a', 2, {maxzoom: 11}),
    road('highway_motorway_casing', 'motorway', '#2a2a2a', wide(8, 52), {minzoom: 11}),
    road('highway_motorway_inner', 'motorway', '#000000', wide(6, 47), {minzoom: 11}),
    road('highway_motorway_subtle', 'motorway', '#2a2a2a', 2.5, {maxzoom: 11}),
    names('highway_name_other', false),
    names('highway_name_motorway', true),
  ],
})
