import {answering, ok} from '../../../test/server'
import {apiClient, connectClient, isUnanswered} from './client'

const server = answering()

it('takes a café’s sign-in page for silence, also where it would pass for a record that was saved', async () => {
  const onSuccess = jest.fn()
  connectClient({getToken: () => 't1', onUnauthorized: async () => {}, onSuccess})
  server.answer({'post /refuels': ok('<html>Sign in</html>'), 'post /refuels/1': {status: 204}})
  const error = await apiClient.post('/refuels', {}).catch(reason => reason)
  expect(isUnanswered(error)).toBe(true)
  expect(onSuccess).not.toHaveBeenCalled()
  await apiClient.post('/refuels/1')
  expect(onSuccess).toHaveBeenCalledTimes(1)
})
