import {DEFAULT_REGION} from '@/region'
import {usRegion} from '../../../test/regions'
import {
  computed,
  distance,
  emptyField,
  figureOf,
  offer,
  prefilled,
  pricePerVolume,
  ratedEconomy,
  tankSize,
  typed,
  volume,
} from './field'

const odometer = prefilled(10_001, distance, usRegion)

test('an untouched odometer in miles saves the kilometres of the record', () => {
  expect(odometer.text).toBe('6214')
  expect(distance.read('6214', usRegion)).toBe(10_000)
  expect(figureOf(odometer, distance, usRegion)).toBe(10_001)
})

test('a digit typed and taken back changes nothing', () => {
  const touched = typed(typed(odometer, '62140'), '6214')
  expect(figureOf(touched, distance, usRegion)).toBe(10_001)
})

test('a typed odometer is converted', () => {
  expect(figureOf(typed(odometer, '6300'), distance, usRegion)).toBe(10_139)
})

test('a text left standing when the vehicle changes is read in the new vehicle’s unit', () => {
  expect(figureOf(odometer, distance, DEFAULT_REGION)).toBe(6214)
})

test.each([
  [volume, 45.6789],
  [pricePerVolume, 1.4957],
  [tankSize, 45.55],
  [ratedEconomy, 6.54],
])('every measure gives back its stored figure', (measure, figure) => {
  for (const region of [DEFAULT_REGION, usRegion]) {
    expect(figureOf(prefilled(figure, measure, region), measure, region)).toBe(figure)
  }
})

test('nothing and nonsense save as nothing', () => {
  const fields = [emptyField, prefilled(null, distance), typed(emptyField, 'abc')]
  expect(fields.map(field => figureOf(field, distance))).toEqual([null, null, null])
  expect(figureOf(typed(odometer, ''), distance, usRegion)).toBeNull()
})

test('a computed value replaces all but what the user typed', () => {
  const value = computed('20.8')
  expect(offer(emptyField, value)).toBe(value)
  expect(offer(computed('19'), value)).toBe(value)
  expect(offer(prefilled(40, volume), value)).toBe(value)
  expect(offer(typed(emptyField, '21'), value).text).toBe('21')
  expect(offer(typed(emptyField, ''), value)).toBe(value)
})
