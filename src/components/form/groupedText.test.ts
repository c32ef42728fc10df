import {DEFAULT_REGION, type RegionProfile} from '@/region'
import {indianRegion, usRegion} from '../../../test/regions'
import {caretIn, formatThousands, parseEdit, parseMoneyText, toMoneyRaw} from './groupedText'

const dong = DEFAULT_REGION
const dollar = usRegion
const euro: RegionProfile = {...dong, currency: 'EUR'}

it.each([
  ['150.000', dong, '150000', '150.000'],
  ['1.500.000đ', dong, '1500000', '1.500.000'],
  ['2 345,6', dong, '23456', '23.456'],
  ['-12', dong, '12', '12'],
  ['abc', dong, '', ''],
  ['2,345.67', dollar, '2345.67', '2,345.67'],
  ['2,345', dollar, '2345', '2,345'],
  ['.', dollar, '.', '0.'],
  ['12.3456', dollar, '12.34', '12.34'],
  // A digit typed or deleted next to a group.
  ['2,3456', dollar, '23456', '23,456'],
  ['2,34', dollar, '234', '234'],
  ['2.345,67', euro, '2345.67', '2.345,67'],
  ['2.345', euro, '2345', '2.345'],
  ['2,345', euro, '2.34', '2,34'],
  ['12,', euro, '12.', '12,'],
  ['123456', indianRegion, '123456', '1,23,456'],
])('reads %s and shows it again', (typed, region, raw, shown) => {
  expect(parseMoneyText(typed, undefined, region)).toBe(raw)
  expect(formatThousands(raw, undefined, region)).toBe(shown)
})

it.each([
  ['007', dong, '7'],
  ['2345.6', dong, '2.345'],
  ['2345.678', dollar, '2,345.67'],
  ['.5', dollar, '0.5'],
  [undefined, dong, ''],
])('shows the raw text %s', (raw, region, shown) => {
  expect(formatThousands(raw, undefined, region)).toBe(shown)
})

it.each([
  ['12', '12,', '12.'],
  ['1,234', '1,234,', '1234.'],
  ['', '.', '.'],
  // A second mark would turn 12.5 into 125.
  ['12.5', '12.5.', '12.5'],
  ['12.5', '12.5,', '12.5'],
  // Anywhere else a separator keeps the digits.
  ['1,234', '1,2345', '12345'],
])('takes an edit of %s into %s for %s', (shown, typed, raw) => {
  expect(parseEdit(typed, shown, 2, dollar)).toBe(raw)
})

it.each([
  ['500.000,00', dong, 0, '500000'],
  ['49200,7 km', dong, 0, '49200'],
  ['500,000', dong, 0, '500000'],
  ['1.234,50', dollar, 2, '1234.50'],
])('takes a pasted %s for the amount that it is', (pasted, region, decimals, raw) => {
  expect(parseEdit(pasted, '', decimals, region)).toBe(raw)
})

it.each([
  [150000.4, dong, '150000'],
  ['150000.00', dollar, '150000'],
  [12.345, dollar, '12.35'],
  [12.5, dong, '13'],
  ['12,5', dollar, ''],
  ['', dong, ''],
  [null, dong, ''],
  [0, dong, '0'],
])('writes the stored amount %s as a raw text', (amount, region, raw) => {
  expect(toMoneyRaw(amount, undefined, region)).toBe(raw)
})

it('keeps the caret in front of the same digits', () => {
  expect(caretIn('1.234.567', 4)).toBe('1.23'.length)
  expect(caretIn('123', 5)).toBe(0)
})
