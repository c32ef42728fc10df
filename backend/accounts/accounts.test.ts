import {aBackend, type Client, type TestBackend} from '../testing'

let backend: TestBackend

beforeEach(async () => {
  backend = await aBackend('empty')
})
afterEach(() => backend.close())

it('opens an account for an unknown e-mail and finds it again', async () => {
  const first = await (await backend.signIn('new@example.com', 'one')).get('/auth/me')
  const second = await (await backend.signIn('NEW@example.com', 'two')).get('/auth/me')
  expect(first.body.data).toMatchObject({email: 'new@example.com', name: 'new', has_google: true})
  expect(second.body.data.id).toBe(first.body.data.id)
})

it('refuses a bad identity without ending the session', async () => {
  const payload = {id_token: 'stolen', device_id: 'a', device_name: 'a', platform: 'android'}
  const headers = {'accept-language': 'en'}
  const answer = await backend.send('POST', '/auth/google', {payload, headers})
  expect(answer.status).toBe(422)
  expect(answer.body.errors.id_token).toEqual([
    'Your account could not be verified. Please try again.',
  ])
})

it('keeps one session a device, and no token that could be used again', async () => {
  const old = await backend.signIn('me@example.com', 'phone')
  const current = await backend.signIn('me@example.com', 'phone')
  expect((await old.get('/auth/me')).status).toBe(401)
  expect((await current.get('/device-sessions')).body.data).toHaveLength(1)
  const kept = JSON.stringify(backend.store.all('select * from sessions'))
  expect(kept).not.toContain(current.headers.authorization?.slice('Bearer '.length))
})

it('lists the phones of the account and signs out all others', async () => {
  const phone = await backend.signIn('me@example.com', 'phone')
  const tablet = await backend.signIn('me@example.com', 'tablet')
  const stranger = await backend.signIn('you@example.com', 'phone')
  backend.later(301)
  await phone.post('/device-sessions/heartbeat', {
    device_id: 'phone',
    device_name: 'Renamed',
    platform: 'android',
  })
  const {body} = await phone.get('/device-sessions')
  expect(body.data).toMatchObject([
    {device_name: 'Renamed', is_current: true, is_online: true},
    {device_name: 'tablet', is_current: false, is_online: false},
  ])

  const foreign = (await stranger.get('/device-sessions')).body.data[0].id
  expect((await phone.delete(`/device-sessions/${foreign}`)).status).toBe(404)

  await phone.delete('/device-sessions/all')
  expect((await tablet.get('/auth/me')).status).toBe(401)
  expect((await phone.get('/auth/me')).status).toBe(200)
  expect((await stranger.get('/auth/me')).status).toBe(200)
})

it('ends the session at logout', async () => {
  const phone = await backend.signIn('me@example.com')
  expect((await phone.post('/auth/logout')).status).toBe(200)
  expect((await phone.get('/auth/me')).status).toBe(401)
})

it('asks an outdated app to update, in its language', async () => {
  const headers = {'x-client-market': '0', 'accept-language': 'ja'}
  const answer = await backend.send('GET', '/auth/me', {headers})
  expect(answer.status).toBe(426)
  expect(answer.body).toEqual({
    code: 'client_update_required',
    message: '続けるにはアプリを更新してください。',
  })
})

it('lays the chosen units over every market', async () => {
  const phone = await backend.signIn('me@example.com')
  await phone.put('/profile/units', {distance_unit: 'mi', volume_unit: 'gal_uk'})
  const chosen = {distance: 'mi', volume: 'gal_uk', consumption: 'l_per_100km', temperature: 'C'}
  expect((await phone.get('/auth/me')).body.data.market.units).toEqual(chosen)
  const {selectable} = (await phone.get('/markets')).body.data
  expect(selectable.map((market: {units: {volume: string}}) => market.units.volume)).toEqual(
    selectable.map(() => 'gal_uk'),
  )
})

describe('ways to sign in', () => {
  const link = (phone: Client, provider: string, email: string) =>
    phone.post(`/auth/${provider}/link`, {
      [provider === 'google' ? 'id_token' : 'identity_token']: `local:${email}`,
    })

  it('opens the account that an address was linked to, and never takes one from somebody else', async () => {
    const me = await backend.signIn('me@example.com')
    await backend.signIn('taken@example.com', 'other')
    expect((await link(me, 'google', 'taken@example.com')).status).toBe(422)
    expect((await link(me, 'google', 'second@example.com')).status).toBe(200)
    // The address that it replaced opens nothing any more, though the account still bears it.
    const device = {device_id: 'b', device_name: 'b', platform: 'android'}
    const payload = {id_token: 'local:me@example.com', ...device}
    expect((await backend.send('POST', '/auth/google', {payload})).status).toBe(422)
    const again = await backend.signIn('second@example.com', 'tablet')
    expect((await again.get('/auth/me')).body.data.email).toBe('me@example.com')
  })

  it('lets go of any but the last, for good', async () => {
    const me = await backend.signIn('me@example.com')
    expect((await me.post('/auth/google/unlink')).status).toBe(422)
    await link(me, 'apple', 'me@example.com')
    const {body} = await me.post('/auth/google/unlink')
    expect(body.data).toMatchObject({has_google: false, has_apple: true})
    const device = {device_id: 'b', device_name: 'b', platform: 'android'}
    const payload = {id_token: 'local:me@example.com', ...device}
    expect((await backend.send('POST', '/auth/google', {payload})).status).toBe(422)
  })
})

it('keeps the address of a profile that moved abroad free of its old province', async () => {
  const me = await backend.signIn('me@example.com')
  const fields = {name: 'An', phone: '0901 234 567', quoc_gia: 'Vietnam', dia_chi: '1 Lê Lợi'}
  await me.put('/profile', {...fields, tinh: 'Huế', phuong_xa: 'Phú Xuân'})
  expect((await me.put('/profile', {...fields, phone: 'none'})).body.errors).toHaveProperty('phone')
  const {body} = await me.put('/profile', {...fields, quoc_gia: 'Japan'})
  expect(body.data).toMatchObject({tinh: null, phuong_xa: null, market: {code: 'JP'}})
})

it('deletes an account for its own address only, and then all of it', async () => {
  const demo = await aBackend('demo')
  const everything = () =>
    demo.store
      .all<{name: string}>("select name from sqlite_master where type = 'table'")
      .flatMap(({name}) => demo.store.all(`select * from ${name}`).map(row => JSON.stringify(row)))
  const other = await demo.signIn('second@example.com')
  const phone = await demo.signIn('demo@example.com')
  // The other account has a notice that this one asked for a vehicle’s history.
  const asked = demo.store.one<{id: number}>(
    `select transfer_requests.id from transfer_requests
     join vehicles on vehicles.id = requester_vehicle_id where account_id = 1`,
  )
  demo.store.insert('notices', {
    account_id: 2,
    key: `asked-${asked?.id}`,
    fact: '{"vehicle_name": "Rebel"}',
    created_at: '2026-03-14T05:00:00Z',
  })
  const ofDemo = /demo@|Minh Anh|0901234567|RLHGN2680|Rebel/
  const refused = await phone.delete('/profile', {confirm_email: 'second@example.com'})
  expect(refused.body.errors).toHaveProperty('confirm_email')
  expect(everything().filter(row => ofDemo.test(row)).length).toBeGreaterThan(2)

  const answer = await phone.delete('/profile', {confirm_email: ' Demo@example.com '})
  expect(answer.status).toBe(200)
  expect(everything().filter(row => ofDemo.test(row))).toEqual([])
  expect(demo.store.all('select name from pictures')).toEqual([])
  expect((await phone.get('/auth/me')).status).toBe(401)
  expect((await other.get('/auth/me')).status).toBe(200)
  await demo.close()
})

it('gives nobody the number of a deleted account or vehicle, by which phones may still hold trips', async () => {
  const begin = async (email: string) => {
    const owner = await backend.signIn(email)
    const {id} = (await owner.get('/auth/me')).body.data
    return {owner, id, vehicle: await owner.addVehicle({ten: 'City'})}
  }
  const gone = await begin('gone@example.com')
  await gone.owner.delete('/profile', {confirm_email: 'gone@example.com'})
  const next = await begin('next@example.com')
  expect(next.id).not.toBe(gone.id)
  expect(next.vehicle).not.toBe(gone.vehicle)
})
