import {indianRegion, japaneseRegion, malaysianRegion, ukRegion, usRegion} from '../../test/regions'
import {
  DEFAULT_REGION,
  formatEconomy,
  formatKm,
  formatLiters,
  formatMoney,
  formatNumber,
  formatPricePerLiter,
  formatVND,
  formatVNDShort,
  formatWayTo,
  groupDigits,
  regionFromMarket,
} from '.'

const inDongDollarsRinggit = [DEFAULT_REGION, usRegion, malaysianRegion]

test.each([
  [formatVND, 150000, '150.000đ', '$150,000.00', 'RM 150,000.00'],
  [formatVND, 2345678.6, '2.345.679đ', '$2,345,678.60', 'RM 2,345,678.60'],
  [formatVND, 12.5, '13đ', '$12.50', 'RM 12.50'],
  [formatVND, 12.345, '12đ', '$12.35', 'RM 12.35'],
  [formatVND, -12.345, '-12đ', '$-12.35', 'RM -12.35'],
  [formatVND, 1.005, '1đ', '$1.00', 'RM 1.00'],
  [formatVND, 0.125, '0đ', '$0.13', 'RM 0.13'],
  [formatVND, -5000, '-5.000đ', '$-5,000.00', 'RM -5,000.00'],
  [formatVND, -0.4, '0đ', '$-0.40', 'RM -0.40'],
  [formatVND, -0.004, '0đ', '$0.00', 'RM 0.00'],
  [formatVND, undefined, '—', '—', '—'],
  [formatVND, 'abc', '—', '—', '—'],
  [formatVND, '', '0đ', '$0.00', 'RM 0.00'],
  [formatKm, 23456.7, '23.457 km', '14,575 mi', '23,457 km'],
  [formatKm, '15000', '15.000 km', '9,321 mi', '15,000 km'],
  [formatLiters, 45.678, '45,68 L', '12.07 gal', '45.68 L'],
  [formatLiters, 2345.5, '2345,50 L', '619.62 gal', '2345.50 L'],
  [formatEconomy, 6.54, '6,5 L/100km', '36.0 MPG', '6.5 L/100km'],
  [formatEconomy, 0, '0,0 L/100km', '—', '0.0 L/100km'],
  [formatEconomy, -1, '-1,0 L/100km', '—', '-1.0 L/100km'],
  [formatPricePerLiter, 23450, '23.450đ/L', '$88,767.906/gal', 'RM 23,450.00/L'],
  [formatPricePerLiter, 1.799, '2đ/L', '$6.810/gal', 'RM 1.799/L'],
  [formatPricePerLiter, 1.05, '1đ/L', '$3.975/gal', 'RM 1.05/L'],
  [formatVNDShort, 1499, '1k', '$1.5K', 'RM 1.5K'],
  [formatVNDShort, 999600, '1000k', '$999.6K', 'RM 999.6K'],
  [formatVNDShort, 1000000, '1tr', '$1M', 'RM 1M'],
  [formatVNDShort, 1250000, '1,3tr', '$1.3M', 'RM 1.3M'],
  [formatVNDShort, 2345678900, '2345,7tr', '$2,345.7M', 'RM 2,345.7M'],
  [formatVNDShort, -2000000, '-2.000.000đ', '$-2M', 'RM -2M'],
  [formatVNDShort, 500, '500đ', '$500.00', 'RM 500.00'],
])('%p of %p', (format, value, ...written) => {
  expect(inDongDollarsRinggit.map(region => format(value, region))).toEqual(written)
})

test('miles driven add up with the readings that are shown', () => {
  const [before, reading] = [50_372, 53_310]
  const shown = [before, reading].map(km => formatKm(km, usRegion))
  expect([...shown, formatWayTo(reading, reading - before, usRegion)]).toEqual([
    '31,300 mi',
    '33,125 mi',
    '1,825 mi',
  ])
})

test('digits group by the market’s own sizes', () => {
  expect(formatVND(2345678.6, indianRegion)).toBe('₹23,45,678.60')
  expect(formatNumber(2345678900, 0, indianRegion)).toBe('2,34,56,78,900')
  expect(formatVND(100000, indianRegion)).toBe('₹1,00,000.00')
  expect(groupDigits('999', indianRegion)).toBe('999')
})

test('yen stand before their sign without decimals, British gallons are larger', () => {
  expect(formatVND(1234.5, japaneseRegion)).toBe('1,235円')
  expect(formatEconomy(6.5, ukRegion)).toBe('43.5 MPG (UK)')
})

test('whole numbers round halves up, also below zero', () => {
  expect([2.5, -2.5, -2345.5].map(value => formatNumber(value, 0))).toEqual(['3', '-2', '-2.345'])
  // To a computer this is a little less than it says.
  expect(formatNumber(1.95, 1)).toBe('2,0')
})

test('another currency keeps the separators of the region', () => {
  expect(formatMoney(150000, 'USD', DEFAULT_REGION)).toBe('$150.000,00')
  expect(formatMoney(150000, 'EUR', DEFAULT_REGION)).toBe('EUR 150.000,00')
  expect(formatMoney(12.5, 'VND', usRegion)).toBe('13đ')
})

test('a market without a currency sign shows the currency’s code', () => {
  const region = regionFromMarket({
    code: 'CH',
    name: 'Switzerland',
    name_vi: 'Thuỵ Sĩ',
    currency: {code: 'CHF'},
    units: {distance: 'km', volume: 'L', consumption: 'l_per_100km', temperature: 'C'},
  })
  expect(formatVND(12.5, region)).toBe('CHF 12.50')
})
