import {MINUTE_MS} from '@/data/durations'
import type {LiveSnapshot} from '@/services/obd/elm327'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {obdLiveHistory} from './liveHistory'

const {start, push, getSamples, subscribe} = obdLiveHistory
const times = () => getSamples().map(({t}) => t)

beforeEach(() => {
  jest.useFakeTimers({now: 0})
})
afterEach(() => {
  jest.useRealTimers()
  useLiveValues.setState({regular: null})
})

it('keeps a quarter of an hour, with gaps where the car said nothing', () => {
  const stop = start()
  const heard = jest.fn()
  const off = subscribe(heard)
  for (const at of [0, 1000, 15 * MINUTE_MS, 15 * MINUTE_MS + 1000]) {
    jest.setSystemTime(at)
    push({speedKmh: 50})
  }
  expect(times()).toEqual([1000, 15 * MINUTE_MS, 15 * MINUTE_MS + 1000])
  expect(getSamples()[0]?.v).toMatchObject({speedKmh: 50, oilTempC: null})
  off()
  stop()
  expect([heard.mock.calls.length, times()]).toEqual([4, []])
})

it('listens to the car until the last of those who started it stops', () => {
  const tell = () => useLiveValues.setState({regular: {speedKmh: 50} as LiveSnapshot})
  const [first, second] = [start(), start()]
  tell()
  first()
  tell()
  expect(times()).toHaveLength(2)
  second()
  tell()
  expect(times()).toEqual([])
})
