import {UNSENT_KEPT_MS} from '@/data/durations'
import {aBackend} from '../testing'

it('stores what comes twice with one key once, and tells its owner alone', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const stranger = await backend.signIn('stranger@example.com')
  const key = {'idempotency-key': 'a'}
  const find = async ({get}: typeof owner) => (await get('/additions?key=a')).body.data
  expect(await find(owner)).toBeNull()
  const refused = await owner.post('/vehicles', {ten: ''}, key)
  const first = await owner.post('/vehicles', {ten: 'Vios'}, key)
  const second = await owner.post('/vehicles', {ten: 'Vios'}, key)
  const others = await stranger.post('/vehicles', {ten: 'Wave'}, key)
  expect([refused.status, second]).toEqual([422, {...first, status: 200}])
  expect(others.body.data.ten).toBe('Wave')
  expect((await owner.get('/vehicles')).body.data).toHaveLength(1)
  expect([await find(owner), await find(stranger)]).toEqual([
    {id: first.body.data.id, answer: first.body},
    {id: others.body.data.id, answer: others.body},
  ])
  await backend.close()
})

it('knows a record again for as long as a phone keeps its form', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  await owner.post('/vehicles', {ten: 'Vios'}, {'idempotency-key': 'a'})
  backend.later(UNSENT_KEPT_MS / 1000)
  await owner.post('/vehicles', {ten: 'Wave'}, {'idempotency-key': 'b'})
  await owner.post('/vehicles', {ten: 'Vios'}, {'idempotency-key': 'a'})
  expect((await owner.get('/vehicles')).body.data).toHaveLength(2)
  await backend.close()
})
