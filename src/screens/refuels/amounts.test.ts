import {DEFAULT_REGION} from '@/region'
import {japaneseRegion, usRegion} from '../../../test/regions'
import {
  consumptionTone,
  priceForVung,
  recalcFromGiaLit,
  recalcSoLitFromTongTien,
  recalcTongTienFromSoLit,
} from './amounts'

test.each([
  ['500000', '25000', '20.00'],
  ['500000', '', null],
  ['500000', '0', null],
  ['', '25000', null],
])('a total of %j at %j buys %j', (total, price, volume) => {
  expect(recalcSoLitFromTongTien(total, price)).toBe(volume)
})

test.each([
  ['20,5', '25000', DEFAULT_REGION, '512500'],
  ['3.333', '4.19', usRegion, '13.97'],
  ['10', '3.50', usRegion, '35'],
  ['full', '25000', DEFAULT_REGION, null],
])('a volume of %j at %j costs', (volume, price, region, total) => {
  expect(recalcTongTienFromSoLit(volume, price, region)).toBe(total)
})

/** Whole coins and hundredths of a litre, whose halves go up as on the pump. */
const exact = (dividend: number, divisor: number): number =>
  Number((2n * BigInt(dividend) + BigInt(divisor)) / (2n * BigInt(divisor)))

test.each([
  ['dong', DEFAULT_REGION, 30_000, 0],
  ['dollars', usRegion, 700, 2],
  ['yen', japaneseRegion, 300, 0],
])('agrees with an exact calculation in %s', (_, region, highestPrice, decimals) => {
  const written = (coins: number) => String(coins / 10 ** decimals)
  const wrong: unknown[] = []
  for (let price = highestPrice / 100; price <= highestPrice; price += highestPrice / 100) {
    for (let hundredths = 5; hundredths < 8000; hundredths += 15) {
      const filled = String(hundredths / 100)
      const total = exact(hundredths * price, 100)
      const paidFor = total ? (exact(total * 100, price) / 100).toFixed(2) : null
      const found = [
        recalcTongTienFromSoLit(filled, written(price), region),
        recalcSoLitFromTongTien(written(total), written(price)),
      ]
      if (found[0] !== written(total) || found[1] !== paidFor) wrong.push([filled, price, found])
    }
  }
  expect(wrong).toEqual([])
})

test.each([
  ['', '500000', '20', null],
  ['25000', '500000', '5', {soLit: '20.00'}],
  ['25000', '', '20', {tongTien: '500000'}],
  ['25000', '0', '', null],
])('the price %j changes a total of %j and a volume of %j', (price, total, volume, change) => {
  expect(recalcFromGiaLit(price, total, volume, DEFAULT_REGION)).toEqual(change)
})

test.each([
  [1, 24_000, 24_500, 24_000],
  [2, 24_000, 24_500, 24_500],
  [2, 24_000, null, 24_000],
  [1, undefined, 24_500, null],
] as const)('zone %j of %j and %j is sold at %j', (zone, price, zone2Price, expected) => {
  expect(priceForVung(zone, price, zone2Price)).toBe(expected)
})

test.each([
  [93, 100, 'good'],
  [94, 100, 'neutral'],
  [106, 100, 'neutral'],
  [107, 100, 'bad'],
  [100, 0, 'neutral'],
  [null, 100, 'neutral'],
  [0, 100, 'good'],
])('%j against an average of %j is %s', (actual, average, tone) => {
  expect(consumptionTone(actual, average)).toBe(tone)
})
