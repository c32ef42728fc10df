import type {Fix} from '@/platform/location'
import {getLocationFast} from './location'

const mockCurrent = jest.fn()
const mockLastKnown = jest.fn()
jest.mock('@/platform/location', () => ({
  location: {
    current: () => mockCurrent(),
    lastKnown: (maxAge: number) => mockLastKnown(maxAge),
  },
}))

const fix = (latitude: number): Fix => ({
  timestamp: 0,
  coords: {latitude, longitude: 106, speed: null, heading: null, accuracy: null},
})
const live = fix(10)
const recent = fix(20)

const after = <T>(ms: number, settle: () => T) =>
  new Promise<T>((resolve, reject) =>
    setTimeout(() => {
      try {
        resolve(settle())
      } catch (error) {
        reject(error)
      }
    }, ms),
  )
const refuse = () => {
  throw new Error('refused')
}

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it.each([
  {name: 'the live position', liveAfter: 2000, last: recent, found: live, at: 2000},
  {name: 'a recent one at the limit', liveAfter: 20_000, last: recent, found: recent, at: 8000},
  {
    name: 'the live one, when it comes late',
    liveAfter: 25_000,
    last: null,
    found: live,
    at: 25_000,
  },
])('gives $name', async ({liveAfter, last, found, at}) => {
  mockCurrent.mockReturnValue(after(liveAfter, () => live))
  mockLastKnown.mockResolvedValue(last)
  const start = Date.now()
  const answer = getLocationFast().then(position => ({position, at: Date.now() - start}))
  await jest.runAllTimersAsync()
  expect(await answer).toEqual({position: found, at})
  if (at > 2000) expect(mockLastKnown).toHaveBeenLastCalledWith(600_000)
})

it.each([
  ['before the limit', 1000, 1000],
  ['after it, with no recent position', 9000, 9000],
])('fails with the phone’s own error %s', async (_, failsAfter, at) => {
  mockCurrent.mockReturnValue(after(failsAfter, refuse))
  mockLastKnown.mockRejectedValue(new Error('nothing remembered'))
  const start = Date.now()
  const outcome = getLocationFast().catch(error => [error.message, Date.now() - start])
  await jest.runAllTimersAsync()
  expect(await outcome).toEqual(['refused', at])
})

it('gives up where there is no reception', async () => {
  mockCurrent.mockReturnValue(new Promise(() => {}))
  mockLastKnown.mockResolvedValue(null)
  const outcome = getLocationFast().catch(() => 'nowhere')
  await jest.advanceTimersByTimeAsync(60_000)
  expect(await Promise.race([outcome, 'still looking'])).toBe('nowhere')
})
