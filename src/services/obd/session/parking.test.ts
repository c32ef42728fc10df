import {HOUR_MS, MINUTE_MS} from '@/data/durations'
import {readStopwatch} from '@/platform/clock'
import type {LiveSnapshot} from '../elm327'
import {createParking} from './parking'
import type {Session} from './session'

it('knows for how long a car has been parked, although the clock was set back meanwhile', () => {
  jest.useFakeTimers()
  const endDrive = jest.fn()
  const unused = {beginHere: jest.fn(), beginNext: jest.fn()}
  const {driveOf, onParked} = createParking({isUnderWay: () => true, endDrive, ...unused})
  const parkedMinutes: number[] = []
  onParked(forMs => parkedMinutes.push(forMs / MINUTE_MS))
  const read = () => driveOf({} as Session, {rpm: 0, speedKmh: 0} as LiveSnapshot, readStopwatch())
  read()
  jest.advanceTimersByTime(4 * MINUTE_MS)
  read()
  jest.setSystemTime(Date.now() - 2 * HOUR_MS)
  read()
  jest.advanceTimersByTime(7 * MINUTE_MS)
  read()
  expect(parkedMinutes).toEqual([0, 4, 4, 11])
  expect(endDrive).toHaveBeenCalledTimes(1)
})
