import {act, render, screen} from '@testing-library/react'
import {DEFAULT_REGION} from '@/region'
import {usRegion} from '../../../../test/regions'
import {AnimatedNumber} from './AnimatedNumber'
import {consumptionPoints, costPoints} from './fuelSeries'

beforeEach(() => jest.useFakeTimers({now: new Date('2025-01-31T12:00:00')}))
afterEach(() => jest.useRealTimers())

it('names the months over a change of year, the last one being this month', () => {
  const recent_months = [1, 2, 0].map(spent => ({tong_tien: spent}))
  expect(costPoints({recent_months}, DEFAULT_REGION)).toEqual([
    {label: '11/2024', value: 1},
    {label: '12/2024', value: 2},
    {label: '01/2025', value: 0},
  ])
  expect(costPoints({recent_months: null}, DEFAULT_REGION)).toEqual([])

  // New Year has come to the phone in Vietnam, but not to the car in California.
  jest.setSystemTime(new Date('2025-01-01T09:00:00+07:00'))
  const california = {...usRegion, timezone: 'America/Los_Angeles'}
  expect(costPoints({recent_months}, california).at(-1)?.label).toBe('12/2024')
})

it('leaves out a consumption that has no meaning in the region’s unit', () => {
  const recent_consumption_points = [
    {ngay: '2024-12-05', l100: 0},
    {ngay: '2024-12-28T00:00:00Z', l100: 5.9},
  ]
  const labels = (region: typeof usRegion) =>
    consumptionPoints({recent_consumption_points}, region).map(({label}) => label)
  expect(labels(DEFAULT_REGION)).toEqual(['05/12', '28/12'])
  expect(labels(usRegion)).toEqual(['28/12'])
})

it('counts from nothing to the figure, and on from wherever it stands when that changes', async () => {
  const count = (value: number) => (
    <AnimatedNumber kind="strong" value={value} formatter={step => `${Math.round(step)} đ`} />
  )
  const shown = () => Number.parseInt(screen.getByText(/đ$/).textContent ?? '', 10)
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))
  const {rerender} = render(count(1000))
  expect(shown()).toBe(0)
  await pass(275)
  const half = shown()
  expect(half).toBeGreaterThan(100)
  expect(half).toBeLessThan(900)
  rerender(count(0))
  await pass(20)
  expect(Math.abs(shown() - half)).toBeLessThan(100)
  await pass(600)
  expect(shown()).toBe(0)
  expect(screen.getByLabelText('0 đ')).toBeTruthy()
})
