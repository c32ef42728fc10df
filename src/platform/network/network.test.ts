import axios, {AxiosError} from 'axios'
import {simulatedPhone} from '../simulated/phone'

const {network, operations} = simulatedPhone
const client = axios.create({adapter: network.httpAdapter, timeout: 5000})
const received: string[] = []

const failureOf = (request: Promise<unknown>): Promise<AxiosError> =>
  request.then(
    () => {
      throw new Error('It was answered')
    },
    error => error,
  )

beforeEach(() => {
  received.length = 0
  network.settings.setState(network.settings.getInitialState())
  network.setServer(({method, data}) => {
    received.push(`${method} ${data ?? ''}`)
    return {status: 200, data: {data: 'stored'}}
  })
})

afterEach(() => operations.heal())

it('fails requests without an answer while the phone is offline', async () => {
  const heard: boolean[] = []
  const off = network.onChange(({isConnected}) => heard.push(isConnected))
  network.setReachability('offline')
  const error = await failureOf(client.get('/refuels'))
  expect([error.code, error.response]).toEqual(['ERR_NETWORK', undefined])
  expect(received).toEqual([])
  network.setReachability('online')
  expect((await client.get('/refuels')).data).toEqual({data: 'stored'})
  off()
  expect(heard).toEqual([false, false, true])
})

it('hands the chosen answer to the caller once', async () => {
  network.answerNext({status: 426})
  const error = await failureOf(client.get('/vehicles'))
  expect(error.response).toMatchObject({status: 426, data: {code: 'client_update_required'}})
  expect((await client.get('/vehicles')).status).toBe(200)
})

it('keeps a refusal of values, and a lost answer, for a request that changes something', async () => {
  network.answerNext({status: 422})
  network.answerNext('lost')
  await client.get('/refuels')
  expect((await failureOf(client.post('/refuels', {a: 1}))).response?.status).toBe(422)
  expect(received).toEqual(['get '])
  const lost = await failureOf(client.post('/refuels', {a: 2}))
  expect([lost.code, lost.response]).toEqual(['ERR_NETWORK', undefined])
  expect(received).toEqual(['get ', 'post {"a":2}'])
})

it('ends a request that hangs at the time limit of its client', async () => {
  operations.fail('network.request', {hang: true, times: 1})
  const error = await failureOf(client.get('/refuels', {timeout: 20}))
  expect(error.code).toBe(AxiosError.ECONNABORTED)
  expect(error.message).toContain('timeout')
})
