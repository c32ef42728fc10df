import {onlineManager} from '@tanstack/react-query'
import {simulatedPhone} from '@/platform/simulated/phone'
import {answering, ok} from '../../../test/server'
import {apiClient, deleted, isAnswerLost, isUnanswered, statusOf} from './client'
import {connectClient} from './connections'

const server = answering()

const onUnauthorized = jest.fn(async () => {})
const onSuccess = jest.fn()
connectClient({getToken: () => 't1', onUnauthorized, onSuccess})

const page = '<html>Sign in</html>'

it.each([
  [200, page],
  [200, ''],
  [200, []],
  [400, page],
  [401, page],
  [403, null],
  [404, page],
  [422, 'Blocked'],
  [502, page],
])('takes what isn’t from the server for silence: %i with %j', async (status, data) => {
  server.answer({'delete /refuels/1': {status, data}})
  const error = await deleted(apiClient.delete('/refuels/1')).catch(reason => reason)
  expect([isUnanswered(error), statusOf(error)]).toEqual([true, undefined])
  expect(onUnauthorized).not.toHaveBeenCalled()
  expect(onSuccess).not.toHaveBeenCalled()
})

it('believes the server’s own refusal', async () => {
  server.answer({'delete /refuels/1': {status: 404}, 'get /vehicles': {status: 401}})
  await deleted(apiClient.delete('/refuels/1'))
  await expect(apiClient.get('/vehicles')).rejects.toMatchObject({response: {status: 401}})
  expect(onUnauthorized).toHaveBeenCalledTimes(1)
  server.answer({'get /vehicles': ok({data: []})})
  await apiClient.get('/vehicles')
  expect(onSuccess).toHaveBeenCalledTimes(1)
})

it('rules out that a change has arrived only for a phone without any connection', async () => {
  const {network} = simulatedPhone
  const isLost = async () =>
    isAnswerLost(await apiClient.put('/refuels/1', {}).catch(reason => reason))
  server.answer({'put /refuels/1': ok({data: null})})
  // The internet seems out of reach.
  onlineManager.setOnline(false)
  network.answerNext('lost')
  expect(await isLost()).toBe(true)
  network.setReachability('offline')
  expect(await isLost()).toBe(false)
  network.setReachability('online')
})
