import {fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {DEFAULT_REGION, type RegionProfile} from '@/region'
import {RegionScope} from '@/stores/region'
import {usRegion} from '../../../test/regions'
import {DecimalInput} from './DecimalInput'
import {Labelled} from './Labelled'
import {MoneyInput} from './MoneyInput'
import {MoneyQuickSuggest} from './MoneyQuickSuggest'
import {OdometerInput} from './OdometerInput'
import {PriceInput} from './PriceInput'

let raw: string

function Form({region, Field = MoneyInput}: {region: RegionProfile; Field?: typeof MoneyInput}) {
  const [value, setValue] = useState('')
  raw = value
  return (
    <RegionScope value={region}>
      <Labelled label="Amount">
        <Field value={value} onChangeText={setValue} />
        <MoneyQuickSuggest rawValue={value} onSelect={setValue} />
      </Labelled>
    </RegionScope>
  )
}

const field = () => screen.getByLabelText<HTMLInputElement>('Amount')
const type = (value: string) => fireEvent.change(field(), {target: {value}})
const chips = () => screen.queryAllByRole('button').map(({textContent}) => textContent)

it('groups digits as they come and takes the only separator of a keypad as the decimal mark', () => {
  render(<Form region={usRegion} />)
  type('1234')
  expect(field().value).toBe('1,234')
  type('1,234,')
  expect(field().value).toBe('1,234.')
  type('1,234.5')
  expect(raw).toBe('1234.5')
  expect(chips()).toEqual([])
})

it.each([
  ['1,234.50', usRegion, MoneyInput, '1234.50', '1,234.50'],
  ['1,234,567.8', usRegion, MoneyInput, '1234567.8', '1,234,567.8'],
  ['12,50', usRegion, MoneyInput, '12.50', '12.50'],
  ['25.000', usRegion, MoneyInput, '25000', '25,000'],
  ['1.234,50', usRegion, MoneyInput, '1234.50', '1,234.50'],
  ['452.200,00', DEFAULT_REGION, MoneyInput, '452200.', '452.200,'],
  ['452,200', DEFAULT_REGION, MoneyInput, '452200', '452.200'],
  ['1,234,567', DEFAULT_REGION, MoneyInput, '1234567', '1.234.567'],
  ['49216,7', DEFAULT_REGION, OdometerInput, '49216.', '49.216,'],
  ['1.234,5', {...DEFAULT_REGION, currency: 'EUR'}, MoneyInput, '1234.5', '1.234,5'],
  ['3.499', usRegion, PriceInput, '3.499', '3.499'],
  ['3,499', usRegion, PriceInput, '3.499', '3.499'],
  ['1,234.5', usRegion, PriceInput, '1234.5', '1,234.5'],
  ['25.385', DEFAULT_REGION, DecimalInput, '25.385', '25,385'],
  ['25,385', DEFAULT_REGION, DecimalInput, '25.385', '25,385'],
  ['1,,5', usRegion, DecimalInput, '1.5', '1.5'],
  ['1.234,5', DEFAULT_REGION, DecimalInput, '1234.5', '1234,5'],
  ['11,2345', DEFAULT_REGION, DecimalInput, '11.234', '11,234'],
  ['１２．５', DEFAULT_REGION, DecimalInput, '12.5', '12,5'],
  ['５００，０００', DEFAULT_REGION, MoneyInput, '500000', '500.000'],
])('reads %s typed key by key', (keys, region, Field, expected, shown) => {
  render(<Form region={region} Field={Field} />)
  for (const key of keys) type(field().value + key)
  expect([raw, field().value]).toEqual([expected, shown])
})

it.each([
  ['45.67', '7', '45.67'],
  ['45.67', '88', '45.67'],
  ['45.67', '8,8', '45.67'],
  ['1,234.50', '123', '1,234.50'],
])('shows %s again when the %s typed after it is deleted', (keys, slips, expected) => {
  render(<Form region={usRegion} />)
  for (const key of keys + slips) type(field().value + key)
  expect(field().value).not.toBe(expected)
  for (const _ of slips) type(field().value.slice(0, -1))
  expect(field().value).toBe(expected)
  type(expected.slice(0, -1))
  expect(field().value).toBe(expected.slice(0, -1))
})

it('leaves the caret where the user corrects a digit', () => {
  render(<Form region={DEFAULT_REGION} />)
  type('1500000')
  // The browser's own change sets text and caret at once.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(
    field(),
    '1.7500.000',
  )
  field().setSelectionRange(3, 3)
  fireEvent.input(field())
  expect(field().value).toBe('17.500.000')
  expect(field().selectionStart).toBe('17'.length)
})

it('reads "5.000" on an odometer as five thousand, whatever the currency', () => {
  render(<Form region={usRegion} Field={OdometerInput} />)
  type('5.000')
  expect([raw, field().value]).toEqual(['5000', '5,000'])
})

it.each([
  ['1', ['1.000', '10.000', '100.000', '1.000.000']],
  ['100', ['100.000', '1.000.000', '10.000.000']],
  ['999', ['999.000', '9.990.000']],
  ['05', []],
  ['1000', []],
])('offers the usual multiples of %s', (typed, offered) => {
  render(<Form region={DEFAULT_REGION} />)
  type(typed)
  expect(chips()).toEqual(offered)
})

it('takes an offered amount', () => {
  render(<Form region={DEFAULT_REGION} />)
  type('150')
  fireEvent.click(screen.getByText('1.500.000'))
  expect(raw).toBe('1500000')
})
