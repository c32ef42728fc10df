import {act, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {DEFAULT_REGION, type RegionProfile} from '@/region'
import {recordCustomPidOdometer} from '@/services/obd/customPids/odometer'
import {RegionScope} from '@/stores/region'
import {usRegion} from '../../../test/regions'
import {ObdOdoSuggestion} from './ObdOdoSuggestion'

type Props = {region?: RegionProfile; currentOdoKm?: number | null; vehicleId?: number | null}

function Form({region = DEFAULT_REGION, currentOdoKm = 48_000, vehicleId = 7}: Props) {
  const [value, setValue] = useState('')
  return (
    <RegionScope value={region}>
      <input aria-label="Odometer" value={value} onChange={event => setValue(event.target.value)} />
      <ObdOdoSuggestion
        vehicleId={vehicleId}
        currentOdoKm={currentOdoKm}
        inputValue={value}
        onFill={setValue}
      />
    </RegionScope>
  )
}

const definition = {id: 'odo', label: 'Odometer', unit: 'km', max: 16_777_215}

function carSays(km: number, at: string) {
  jest.setSystemTime(new Date(at))
  recordCustomPidOdometer(7, [definition as never], {odo: km})
}

const suggestion = () => screen.queryByRole('button')?.textContent
const field = () => screen.getByRole<HTMLInputElement>('textbox')

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it('fills the field with what the car says, and comes back when the field says otherwise', () => {
  render(<Form />)
  expect(suggestion()).toBeUndefined()
  act(() => carSays(48_250, '2026-03-10T21:05:00'))
  expect(suggestion()).toBe('OBD2 đọc 48.250 km lúc 21:05 - bấm để điền')
  fireEvent.click(screen.getByRole('button'))
  expect(field().value).toBe('48250')
  expect(suggestion()).toBeUndefined()
  fireEvent.change(field(), {target: {value: '48251'}})
  expect(suggestion()).toContain('48.250 km')
})

it('speaks miles where the vehicle does', () => {
  carSays(161, '2026-03-10T21:05:00')
  render(<Form region={usRegion} currentOdoKm={null} />)
  expect(suggestion()).toContain('100 mi')
  fireEvent.click(screen.getByRole('button'))
  expect(field().value).toBe('100')
})

it.each([
  ['shows a reading of yesterday with its day', '2026-03-11T20:05:00', {}, '10/03 21:05'],
  [
    'shows one that the odometer already stands at',
    '2026-03-10T21:06:00',
    {currentOdoKm: 48_250},
    '',
  ],
  ['forgets one after a day', '2026-03-11T22:05:00', {}, undefined],
  ['hides one below the odometer', '2026-03-10T21:06:00', {currentOdoKm: 48_350}, undefined],
  ['needs a vehicle', '2026-03-10T21:06:00', {vehicleId: null}, undefined],
])('%s', (_, now, props, text) => {
  carSays(48_250, '2026-03-10T21:05:00')
  jest.setSystemTime(new Date(now))
  render(<Form {...props} />)
  if (text === undefined) expect(suggestion()).toBeUndefined()
  else expect(suggestion()).toContain(text)
})
