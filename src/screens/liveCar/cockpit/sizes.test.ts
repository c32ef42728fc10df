import {cockpitSizes, mapStripHeight} from './sizes'

it.each([
  [393, 852, 220.08, 220.08, 227.94, 55.02],
  [852, 393, 208.28, 226.27, 343.33, 55.02],
  [640, 360, 121.36, 163.2, 306.67, 50.4],
  [1280, 800, 383.76, 389.3, 460, 110],
  [300, 300, 130, 130, 180, 44],
])('fits the gauges into %d x %d', (width, height, gauge, besideMap, hero, ring) => {
  const sizes = cockpitSizes({width, height})
  expect(sizes.isPortrait).toBe(height >= width)
  expect(sizes.gaugeSize).toBeCloseTo(gauge, 1)
  expect(cockpitSizes({width, height}, true).gaugeSize).toBeCloseTo(besideMap, 1)
  expect(sizes.heroGaugeSize).toBeCloseTo(hero, 1)
  expect(sizes.ringSize).toBeCloseTo(ring, 1)
})

it('leaves the tiles under the map between 40 and 52 points', () => {
  expect([360, 393, 800].map(mapStripHeight)).toEqual([40, 43.23, 52])
})
