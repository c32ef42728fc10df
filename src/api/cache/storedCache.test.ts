import {onlineManager} from '@tanstack/react-query'
import {DAY_MS, HOUR_MS} from '@/data/durations'
import {simulatedPhone} from '@/platform/simulated/phone'
import type {Off} from '@/platform/types'
import type {Family} from './changes'
import {queryClient} from './queryClient'
import {clearServerCache, keepCache, restoreCache} from './storedCache'

let stopKeeping: Off = () => {}

beforeEach(() => {
  jest.useFakeTimers()
  stopKeeping = keepCache()
})
afterEach(async () => {
  stopKeeping()
  jest.useRealTimers()
  onlineManager.setOnline(true)
  simulatedPhone.app.setState('active')
  await clearServerCache()
})

const keys = () =>
  queryClient
    .getQueryCache()
    .getAll()
    .map(({queryKey}) => queryKey)

/** The process ends, and the next one finds what was written. */
async function restart(): Promise<void> {
  stopKeeping()
  queryClient.clear()
  jest.useRealTimers()
  await restoreCache()
}

const leaveApp = () => simulatedPhone.app.setState('background')

it.each([
  ['with a network', true, [['vehicles', 7], [42]]],
  ['without one', false, [['vehicles', 7], [42], ['refuels', 7]]],
])('keeps %s what may still be of use', async (_, isOnline, kept) => {
  onlineManager.setOnline(isOnline)
  for (const key of [['vehicles', 7], [42], ['device-sessions'], ['deviceLocation']]) {
    queryClient.setQueryData(key as [Family], {})
  }
  queryClient.setQueryData(['refuels', 7], {}, {updatedAt: Date.now() - DAY_MS - HOUR_MS})
  leaveApp()
  await restart()
  expect(keys()).toEqual(kept)
})

it('writes once for many answers, and at once when the user leaves', async () => {
  const write = jest.spyOn(Storage.prototype, 'setItem')
  for (const id of [1, 2, 3]) {
    queryClient.setQueryData(['vehicles', id], {id})
    jest.advanceTimersByTime(1500)
  }
  expect(write).toHaveBeenCalledTimes(0)
  jest.advanceTimersByTime(500)
  expect(write).toHaveBeenCalledTimes(1)

  queryClient.setQueryData(['vehicles', 4], {id: 4})
  leaveApp()
  expect(write).toHaveBeenCalledTimes(2)
  write.mockRestore()
  await restart()
  expect(queryClient.getQueryData(['vehicles', 4])).toEqual({id: 4})
})

it('keeps what it had also when it could not be loaded anew, and nothing of that failure', async () => {
  const queryKey = ['vehicles'] as const
  const failure = {config: {headers: {Authorization: 'Bearer secret'}}}
  queryClient.setQueryData(queryKey, ['Vios'])
  const load = {queryKey, queryFn: () => Promise.reject(failure), retry: false, staleTime: 0}
  await expect(queryClient.fetchQuery(load)).rejects.toBe(failure)
  leaveApp()
  await restart()
  expect(queryClient.getQueryState(queryKey)).toMatchObject({data: ['Vios'], status: 'success'})
  expect(JSON.stringify(queryClient.getQueryState(queryKey))).not.toContain('secret')
})

it('gives nothing back to whoever comes after the last user, nor what is a day old', async () => {
  const fill = () => queryClient.setQueryData(['vehicles'], ['Vios'])
  fill()
  leaveApp()
  queryClient.clear()
  const restoring = restoreCache()
  await clearServerCache()
  await restoring
  expect(keys()).toEqual([])

  simulatedPhone.app.setState('active')
  fill()
  leaveApp()
  jest.setSystemTime(Date.now() + DAY_MS + HOUR_MS)
  await restoreCache()
  stopKeeping()
  queryClient.clear()
  await restoreCache()
  expect(keys()).toEqual([])
})

it('takes nothing for fresh that came before the clock was set back', async () => {
  const isDoubted = () => queryClient.getQueryState(['vehicles'])?.isInvalidated
  const answerAhead = () => {
    jest.setSystemTime(Date.now() + DAY_MS)
    queryClient.setQueryData(['vehicles'], ['Vios'])
    leaveApp()
    jest.setSystemTime(Date.now() - DAY_MS)
  }
  answerAhead()
  expect(isDoubted()).toBe(false)
  simulatedPhone.app.setState('active')
  expect(isDoubted()).toBe(true)

  answerAhead()
  await restart()
  expect(isDoubted()).toBe(true)
})

it('goes on in memory where the fast store cannot be opened', () =>
  jest.isolateModulesAsync(async () => {
    const phone = (await import('@/platform/simulated/phone')).simulatedPhone
    phone.operations.fail('stores.openFast')
    const cache = await import('./storedCache')
    const {queryClient: answers} = await import('./queryClient')
    const stop = cache.keepCache()
    answers.setQueryData(['vehicles'], ['Vios'])
    phone.app.setState('background')
    stop()
    answers.clear()
    jest.useRealTimers()
    await cache.restoreCache()
    expect(answers.getQueryData(['vehicles'])).toEqual(['Vios'])
  }))
