import {angleDelta, bearingDeg, haversineKm} from './geometry'

const here = {lat: 10.77, lng: 106.7}

it.each([
  ['north', {lat: 10.78, lng: 106.7}, 0, 1.112],
  ['east', {lat: 10.77, lng: 106.71}, 90, 1.0924],
  ['south-west', {lat: 10.76, lng: 106.69}, 224.5, 1.5588],
  ['nowhere', here, 0, 0],
])('measures the way %s', (_, there, bearing, km) => {
  expect(bearingDeg(here, there)).toBeCloseTo(bearing, 1)
  expect(haversineKm(here, there)).toBeCloseTo(km, 3)
})

it.each([
  [350, 10, 20],
  [10, 350, 20],
  [0, 180, 180],
  [90, 271, 179],
])('turns from %d to %d degrees the short way', (one, other, turn) => {
  expect(angleDelta(one, other)).toBe(turn)
})
