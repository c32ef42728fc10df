import {act, fireEvent, render, screen} from '@testing-library/react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {displayDate} from '@/region/day'
import {DatePickerField} from './DatePickerField'

const {operations, system} = simulatedPhone

beforeEach(() => {
  jest.useFakeTimers({now: new Date(2024, 4, 20, 12)})
  operations.forgetCalls()
})
afterEach(() => jest.useRealTimers())

/** Taps the field and gives the day at which the phone's picker opened. */
async function pick(answer: string | null) {
  system.prepare(answer)
  await act(async () => fireEvent.click(screen.getByRole('button')))
  return operations.calls('pickDate.pickDate').at(-1)?.args[0]
}

it.each([
  ['2024-05-07', '07/05/2024', '2024-05-07'],
  ['2024-5-7', '7/5/2024', '2024-05-07'],
  ['2024-05-07T23:30:00Z', '07/05/2024', '2024-05-07'],
  ['2024-02-30', '30/02/2024', '2024-03-01'],
  ['07/05/2024', '07/05/2024', '2024-05-20'],
  ['2024-05', '2024-05', '2024-05-20'],
  ['', '', '2024-05-20'],
])('shows %s as "%s" and opens at %s', async (value, shown, opened) => {
  render(<DatePickerField value={value} onChange={() => {}} />)
  expect(displayDate(value)).toBe(shown)
  expect(screen.getByRole('button').textContent).toBe(shown)
  expect(await pick(null)).toBe(opened)
})

it('hands over a picked day, and nothing when the user backs out', async () => {
  const onChange = jest.fn()
  render(<DatePickerField label="Day" value="2024-05-07" onChange={onChange} />)
  await pick(null)
  expect(onChange).not.toHaveBeenCalled()
  await pick('2024-03-09')
  expect(onChange.mock.calls).toEqual([['2024-03-09']])
  expect(screen.getByRole('button', {name: 'Day, 07/05/2024'})).toBeTruthy()
})
