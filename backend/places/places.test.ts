import {aBackend, type Client, png, type TestBackend} from '../testing'

let backend: TestBackend
let driver: Client

beforeAll(async () => {
  backend = await aBackend('demo')
  driver = await backend.signIn('demo@example.com')
})
afterAll(() => backend.close())

const here = 'lat=10.7715&lon=106.6983'

it('finds an address as people type it, and gives the same one for its spot', async () => {
  const find = async (q: string) =>
    (await driver.get(`/geocode/search?q=${encodeURIComponent(q)}`)).body.data
  const [{lat, lon, display_name}] = await find('12 le lo')
  expect(display_name).toBe('12 Lê Lợi, TP. Hồ Chí Minh')
  const {body} = await driver.get(`/geocode/reverse?lat=${lat}&lng=${lon}`)
  expect(body.data.address).toBe(display_name)
  expect(await find('nowhere street')).toEqual([])
  expect((await driver.get('/geocode/reverse?lat=0&lng=0')).body.data).toEqual({})
})

it('keeps the type of a place, and its name only where it needs one', async () => {
  const work = {type: 'work', name: 'Office', addr: '1 Lê Lợi', lat: 10.77, lng: 106.7}
  const {id, ...stored} = (await driver.post('/saved-places', work)).body.data
  expect(stored).toEqual({...work, name: null})
  const moved = await driver.put(`/saved-places/${id}`, {
    name: null,
    addr: null,
    lat: 10.8,
    lng: 106,
  })
  expect(moved.body.data).toEqual({id, type: 'work', name: null, addr: null, lat: 10.8, lng: 106})
  const nameless = await driver.post('/saved-places', {...work, type: 'other', name: ' '})
  expect([nameless.status, Object.keys(nameless.body.errors)]).toEqual([422, ['name']])
})

it('moves the one home to where it was last set, by whichever phone, and no other place', async () => {
  const set = (type: string, name: string, addr: string) =>
    driver.post('/saved-places', {type, name, addr, lat: 10.77, lng: 106.7})
  const stored = async () =>
    (await driver.get('/saved-places')).body.data.map(({addr}: {addr: string}) => addr)
  const before = await stored()
  await set('home', '', '1 Lê Lợi')
  await set('other', 'Gym', '3 Lê Lợi')
  await set('other', 'School', '4 Lê Lợi')
  await set('home', '', '2 Lê Lợi')
  expect(await stored()).toEqual(['2 Lê Lợi', ...before.slice(1), '3 Lê Lợi', '4 Lê Lợi'])
})

it('offers the chargers that suit the car, sorted by make only in Vietnam', async () => {
  const charging = async (vehicle: number) =>
    (await driver.get(`/refuels/nearby-charging?${here}&vehicle=${vehicle}`)).body
  const {data: vehicles} = (await driver.get('/vehicles')).body
  const of = (country: string) =>
    vehicles.find(({market}: {market: {code: string}}) => market.code === country).id
  expect(await charging(of('VN'))).toMatchObject({supported: true, default_hang: 'VinFast'})
  const abroad = await charging(of('US'))
  expect(Object.keys(abroad)).toEqual(['supported', 'stations'])
  expect(abroad.stations[0].power).toBeGreaterThan(0)
})

it('finds garages of one kind among all of them', async () => {
  const garages = async (more = '') =>
    (await driver.get(`/garages/nearby?${here}${more}`)).body.garages
  const [all, tyres] = [await garages(), await garages('&loai=lop_xe')]
  expect(tyres.length).toBeGreaterThan(0)
  expect(all.length).toBeGreaterThan(tyres.length)
  expect(all).toEqual(expect.arrayContaining(tyres))
})

it('takes a station that it doesn’t know only with a photo', async () => {
  const suggest = async (photo: Record<string, Buffer>) =>
    (
      await backend.send(
        'POST',
        '/stations/suggest',
        driver.form({lat: '10.7', lng: '106.6'}, photo),
      )
    ).status
  expect([await suggest({}), await suggest({photo: png})]).toEqual([422, 201])
})
