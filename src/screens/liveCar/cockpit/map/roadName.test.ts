import type {Feature} from 'geojson'
import {nearestRoadName} from './roadName'

/** A road from south to north, so many metres east of the vehicle. */
const road = (east: number, properties: Record<string, string>): Feature => {
  const lng = 106.69 + east / (111_320 * Math.cos((10.77 * Math.PI) / 180))
  const coordinates = [
    [lng, 10.76],
    [lng, 10.78],
  ]
  return {type: 'Feature', properties, geometry: {type: 'LineString', coordinates}}
}

it.each([
  ['Near', [road(59, {name: 'Near'})]],
  [null, [road(60.01, {name: 'Far'})]],
  ['Lê Lợi', [road(20, {name: 'Le Loi', 'name:vi': 'Lê Lợi'}), road(30, {name: 'Beside'})]],
  ['Named', [road(5, {}), road(30, {name: 'Named'})]],
  [null, []],
])('names the road that the vehicle is on: %s', (name, features) => {
  expect(nearestRoadName(features, 106.69, 10.77)).toBe(name)
})
