import {malaysianMarket, malaysianRegion, usMarket, usRegion} from '../../test/regions'
import {
  DEFAULT_REGION,
  type Market,
  pickActiveVehicle,
  regionFromMarket,
  resolveActiveRegion,
} from '.'

/** A record as the server may send it, whatever the type promises. */
const received = (record: object) => regionFromMarket(record as Market)

test('a market becomes a profile', () => {
  expect(usRegion).toEqual({
    country: 'US',
    currency: 'USD',
    currencyInfo: {symbol: '$', position: 'prefix', decimals: 2, gap: ''},
    distance: 'mi',
    volume: 'galUS',
    economy: 'mpgUS',
    temp: 'F',
    pressure: 'psi',
    groupSep: ',',
    decimalSep: '.',
    groupSizes: [3, 3],
    timezone: 'UTC',
    features: {},
  })
})

test('what a market leaves out or misnames falls back', () => {
  expect(received({currency: {}, units: {}})).toMatchObject({
    country: 'XX',
    currencyInfo: {position: 'prefix', decimals: 2, gap: ''},
    distance: 'km',
    volume: 'L',
    economy: 'L100',
    temp: 'C',
    pressure: 'kPa',
  })
  expect(received({currency: {}})).toBe(DEFAULT_REGION)
  const odd = {
    currency: {decimals: '0', position: 'after', spacing: 'nbsp'},
    units: {volume: 'gallon', consumption: 'mpg'},
  }
  expect(received(odd)).toMatchObject({
    currencyInfo: {position: 'suffix', decimals: 2, gap: '\u00a0'},
    volume: 'L',
    economy: 'L100',
  })
})

test.each([
  [undefined, [3, 3]],
  [[], [3, 3]],
  [[3], [3, 3]],
  [
    [3, 2],
    [3, 2],
  ],
  [[0], [1, 1]],
])('digit groups %p count as %p', (group, sizes) => {
  expect(received({currency: {group}, units: {}}).groupSizes).toEqual(sizes)
})

test('the preferred, else the default, else the first vehicle is the active one', () => {
  const first = {id: 1}
  const preset = {id: 2, is_default: true}
  expect(pickActiveVehicle([first, preset], [null, 7])).toBe(preset)
  expect(pickActiveVehicle([first, preset], [1, 2])).toBe(first)
  expect(pickActiveVehicle([first, {id: 3}])).toBe(first)
  expect(pickActiveVehicle([], [1])).toBeUndefined()
})

test('the vehicle’s market decides, then the account’s', () => {
  const accountMarket = malaysianMarket
  expect(resolveActiveRegion({})).toBe(DEFAULT_REGION)
  expect(resolveActiveRegion({vehicles: [], accountMarket})).toEqual(malaysianRegion)
  expect(resolveActiveRegion({vehicles: [{id: 1}], accountMarket})).toEqual(malaysianRegion)
  const american = {id: 1, market: usMarket}
  expect(resolveActiveRegion({vehicles: [american], accountMarket})).toEqual(usRegion)
  const unmeasured = {id: 1, market: {...usMarket, units: undefined}}
  expect(resolveActiveRegion({vehicles: [unmeasured], accountMarket})).toBe(DEFAULT_REGION)
})
