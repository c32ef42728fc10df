import {addMonths, currentMonthAnchor, fmtMonthLabel, monthEndOf, monthStartOf} from './months'

it.each([
  ['2024-02-10', '2024-02-01', '2024-02-29', '02/2024'],
  ['2023-02-01', '2023-02-01', '2023-02-28', '02/2023'],
  ['2024-12-31T23:30:00Z', '2024-12-01', '2024-12-31', '12/2024'],
])('knows the month of %s', (day, start, end, label) => {
  expect([monthStartOf(day), monthEndOf(day), fmtMonthLabel(day)]).toEqual([start, end, label])
})

it.each([
  ['2024-12-01', 1, '2025-01-01'],
  ['2024-01-15', -1, '2023-12-01'],
  ['2024-05-31', -29, '2021-12-01'],
])('counts from %s by %p months', (from, count, month) => {
  expect(addMonths(from, count)).toBe(month)
})

it('is in this month as the phone sees it', () => {
  jest.useFakeTimers({now: new Date(2024, 4, 31, 23, 59)})
  expect(currentMonthAnchor()).toBe('2024-05-01')
  jest.useRealTimers()
})
