import {act, fireEvent, render, screen} from '@testing-library/react'
import {liveHistoryOf} from '@/screens/liveCar/car/liveHistory'
import {laidOut} from '../../../../test/laidOut'
import {testCar} from '../../../../test/liveCar'
import {press} from '../../../../test/screens'
import type {LiveCar} from '../car/liveCar'
import {LiveChartsTab} from './LiveChartsTab'

// Beside a notch, in a window of 1024.
laidOut(700)

beforeEach(() => jest.useFakeTimers({now: new Date('2027-01-01T10:00:00')}))
afterEach(() => jest.useRealTimers())

async function open(state?: Partial<LiveCar>) {
  const {car, say} = testCar(state)
  const stop = liveHistoryOf(car.values).start()
  render(<LiveChartsTab car={car} />)
  await act(() => jest.runOnlyPendingTimersAsync())
  return {
    stop,
    fallSilent: () => act(async () => say({})),
    drive: (...speeds: (number | null)[]) =>
      act(async () => {
        for (const speedKmh of speeds) {
          jest.advanceTimersByTime(3000)
          say({speedKmh, rpm: 2000})
        }
      }),
  }
}
const tileOf = (label: string) => screen.getByText(label).parentElement as HTMLElement

it('fits the tiles into the tab, and leaves out what the car never says', async () => {
  const {stop, drive} = await open()
  expect(screen.getByText('Nước làm mát')).toBeTruthy()
  await drive(40, 50)
  expect(screen.queryByText('Nước làm mát')).toBeNull()
  expect(tileOf('Tốc độ').style.width).toBe('216px')
  stop()
})

it('holds still while it is paused, and then shows what came meanwhile', async () => {
  const {stop, drive} = await open()
  await drive(40, 50)
  await press('Tạm dừng')
  await drive(90)
  expect(tileOf('Tốc độ').textContent).toContain('50 km/h')
  await press('Tiếp tục')
  expect(tileOf('Tốc độ').textContent).toContain('90 km/h')
  stop()
})

it('says why there are only dashes once the car has fallen silent', async () => {
  const {stop, drive, fallSilent} = await open()
  await drive(40, 50)
  expect(screen.queryByText('Không đọc được dữ liệu xe')).toBeNull()
  await fallSilent()
  screen.getByText('Không đọc được dữ liệu xe')
  stop()
})

it('says that the car is gone beside what it said last', async () => {
  const {stop, drive} = await open({isConnected: false})
  await drive(40, 50)
  expect(tileOf('Tốc độ').textContent).toContain('50 km/h')
  expect(screen.getByText('Chưa kết nối OBD2')).toBeTruthy()
  stop()
})

it('gives no speed of a parked car, but how it went before', async () => {
  const {stop, drive} = await open()
  await drive(40, 50)
  await drive(null, null)
  expect(tileOf('Tốc độ').textContent).toContain('50 km/h')
  await drive(null)
  expect(tileOf('Tốc độ').textContent).toMatch(/^Tốc độ- km\/h.*40.*50$/)
  expect(screen.getByRole('slider', {name: 'Tốc độ'})).toBeTruthy()
  stop()
})

it.each([
  ['breaks the line where a car was silent for a while', 4, 2],
  ['goes on over a reading that was lost', 1, 1],
])('%s', async (_, missed, lines) => {
  const {stop, drive} = await open()
  await drive(40, 50, ...Array.from({length: missed}, () => null), 60, 70)
  const [, line] = tileOf('Tốc độ').querySelectorAll('path')
  expect(line?.getAttribute('d')?.match(/M/g)).toHaveLength(lines)
  stop()
})

it('reads out any point without a finger, and runs on after the last one', async () => {
  const {stop, drive} = await open()
  await drive(40, 50, 60)
  const chart = screen.getByRole('slider', {name: 'Tốc độ'})
  const spoken = () => chart.getAttribute('aria-valuetext')
  fireEvent.keyDown(chart, {key: 'ArrowLeft'})
  expect(spoken()).toBe('50 km/h, 10:00:06')
  expect(tileOf('Tốc độ').textContent).toContain('50 10:00:06')
  await drive(70)
  expect(spoken()).toBe('50 km/h, 10:00:06')
  fireEvent.keyDown(chart, {key: 'ArrowRight'})
  fireEvent.keyDown(chart, {key: 'ArrowRight'})
  await drive(80)
  expect(spoken()).toBe('80 km/h, 10:00:15')
  stop()
})
