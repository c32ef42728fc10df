import {act, renderHook} from '@testing-library/react'
import {createStore} from 'zustand'
import {useNetworkStatusStore} from '@/stores/network'
import {answering} from '../../../../../test/server'
import {beginSession} from '../../../../../test/session'
import {useMapFeed} from './useMapFeed'

answering()
const vehicle = {id: 1, name: 'Altis', fuelKey: 'xang', officialL100: null} as const
const nowhere = createStore(() => ({position: null}))

async function open() {
  const {result, unmount} = renderHook(() => useMapFeed(vehicle, nowhere))
  await act(() => jest.advanceTimersByTimeAsync(10))
  return {feed: () => result.current, unmount}
}
const setOnline = (isOnline: boolean) =>
  act(async () => useNetworkStatusStore.getState().patch({isOnline}))
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

beforeEach(async () => {
  await beginSession()
  jest.useFakeTimers()
})
afterEach(() => jest.useRealTimers())

it('keeps the map through a short gap in the network', async () => {
  const {feed} = await open()
  await setOnline(false)
  await pass(7000)
  await setOnline(true)
  await pass(7000)
  expect(feed().isAvailable).toBe(true)
  await setOnline(false)
  await pass(8000)
  expect(feed().isAvailable).toBe(false)
  await setOnline(true)
  expect(feed().isAvailable).toBe(true)
})

it('opens with the map and the stations as they were left', async () => {
  const first = await open()
  expect([first.feed().isOn, first.feed().hasStations]).toEqual([false, true])
  act(() => first.feed().toggle())
  act(() => first.feed().toggleStations())
  first.unmount()
  const {feed} = await open()
  expect([feed().isOn, feed().hasStations]).toEqual([true, false])
})
