import {aBackend, type Client, png, type TestBackend} from '../testing'
import type {VehicleRow} from './queries'

type Vehicle = Pick<VehicleRow, 'id' | 'ten'> & {is_default: boolean}

let backend: TestBackend
let owner: Client

beforeEach(async () => {
  backend = await aBackend('empty')
  owner = await backend.signIn('owner@example.com')
})
afterEach(() => backend.close())

const add = async (fields: object, client = owner) =>
  (await client.post('/vehicles', {ten: 'Car', ...fields})).body.data
const list = async (): Promise<Vehicle[]> => (await owner.get('/vehicles')).body.data
const defaults = async () => (await list()).filter(vehicle => vehicle.is_default).map(v => v.ten)

it('keeps absent fields and clears null ones', async () => {
  const {id} = await add({mau: 'Đỏ', bien_so: '51A-123.45', nam: 2020, odo_ban_dau: 1200})
  const {body} = await owner.put(`/vehicles/${id}`, {ten: 'Car', mau: null, vin: 'ABC'})
  expect(body.data).toMatchObject({
    mau: null,
    vin: 'ABC',
    bien_so: '51A-123.45',
    nam: 2020,
    odo_hien_tai: 1200,
    country_code: 'VN',
  })
})

it('tells typed motorbikes from cars by their names, makes and plates', async () => {
  const motorbikes = [
    'Honda|Wave',
    'Honda|Wave Alpha 110',
    'Honda|SH150i',
    'HONDA|Airblade 2021',
    'Honda Vision|',
    'Yamaha|Exciter 155',
    'Yamaha|NMAX',
    'VinFast|Feliz',
    'VinFast|Evo 200 Lite',
    'Honda|Click|59X1-123.45',
    'Honda|PCX|59-X1 1234',
    'Pega|Aura|29MĐ1-123.45',
    'Honda|Cub 50|29AA-123.45',
  ]
  const cars = [
    'Honda|City RS',
    'Honda|Shuttle',
    'Suzuki|Swift',
    'VinFast|VF8',
    'Mazda|CX-30',
    'Geely|Coolray|30A-123.45',
    'Geely|Coolray|29A15678',
    'Geely|Coolray|51LD-123.45',
    'Geely|Coolray|51F-1234',
  ]
  const found = await Promise.all(
    [...motorbikes, ...cars].map(async text => {
      const [make, model, bien_so] = text.split('|')
      return (await add({make, model, bien_so})).is_motorbike ? [text] : []
    }),
  )
  expect(found.flat()).toEqual(motorbikes)
})

it('takes a vehicle of which only its name is known for a motorbike when that says so', async () => {
  const none = {make: '', model: '', bien_so: ''}
  const found = await Promise.all(
    [
      {ten: 'Wave cũ'},
      {ten: 'Xe SH của mẹ'},
      {ten: 'Xe máy'},
      {ten: 'Yamaha'},
      {ten: 'Honda'},
      {ten: 'Xe nhà'},
      {ten: 'City'},
      {ten: 'Shuttle'},
      {ten: 'Wave', make: 'Kia'},
      {ten: 'Wave', bien_so: '51F-123.45'},
    ].map(async fields => ((await add({...none, ...fields})).is_motorbike ? [fields.ten] : [])),
  )
  expect(found.flat()).toEqual(['Wave cũ', 'Xe SH của mẹ', 'Xe máy', 'Yamaha'])
})

it('drops the picked model for another one that is typed', async () => {
  const city = {make: 'Honda', model: 'City', vehicle_spec_id: 20103}
  const {id, spec} = await add(city)
  expect(spec.vehicle_model.name).toBe('City')
  const wave = {ten: 'Car', model: 'Wave Alpha 110'}
  const {data} = (await owner.put(`/vehicles/${id}`, wave)).body
  expect(data.is_motorbike).toBe(true)
  expect(data.spec).toBeUndefined()
})

it('leaves the first reading as it stands in the log when the form returns it', async () => {
  const {id} = await add({odo_ban_dau: 1200})
  const [first] = (await owner.get(`/odometer?vehicle=${id}`)).body.data
  await owner.put(`/odometer/${first.id}`, {odometer: 1200, ngay: '2026-02-01'})
  await owner.put(`/vehicles/${id}`, {ten: 'New name', odo_ban_dau: 1200})
  const {data} = (await owner.get(`/odometer?vehicle=${id}`)).body
  expect(data).toMatchObject([{odometer: 1200, ngay: '2026-02-01'}])
})

it('always has exactly one default among the vehicles in use', async () => {
  const first = await add({ten: 'A', is_default: false})
  expect(await defaults()).toEqual(['A'])
  const second = await add({ten: 'B', is_default: true})
  expect(await defaults()).toEqual(['B'])
  await owner.put(`/vehicles/${second.id}`, {ten: 'B', is_default: false})
  expect(await defaults()).toEqual(['A'])
  await owner.put(`/vehicles/${first.id}`, {ten: 'A', is_default: false})
  expect(await defaults()).toEqual(['B'])
  await owner.post(`/vehicles/${first.id}/default`)
  await owner.post(`/vehicles/${first.id}/sold`, {sold: true})
  expect(await defaults()).toEqual(['B'])
  await owner.put(`/vehicles/${first.id}`, {ten: 'A', is_default: true})
  expect(await defaults()).toEqual(['B'])
  expect(await list()).toHaveLength(1)
  expect((await owner.get('/vehicles')).body.meta.sold).toMatchObject([{ten: 'A', is_sold: true}])
  await owner.post(`/vehicles/${first.id}/sold`, {sold: false})
  expect(await defaults()).toEqual(['A'])
  await owner.post(`/vehicles/${first.id}/sold`, {sold: true})
  await owner.post(`/vehicles/${second.id}/default`)
  await owner.post(`/vehicles/${first.id}/sold`, {sold: false})
  expect(await defaults()).toEqual(['B'])
  await owner.delete(`/vehicles/${second.id}`)
  expect(await defaults()).toEqual(['A'])
})

it('answers a foreign vehicle like a missing one, whatever is asked', async () => {
  const {id} = await add({})
  const stranger = await backend.signIn('stranger@example.com')
  const answers = await Promise.all([
    stranger.get(`/vehicles/${id}`),
    stranger.put(`/vehicles/${id}`, {ten: 'Mine'}),
    stranger.post(`/vehicles/${id}/rest`),
    stranger.post(`/vehicles/${id}/odometer`, {odometer: 1}),
    stranger.get(`/odometer?vehicle=${id}`),
    stranger.delete(`/vehicles/${id}`),
    stranger.get('/vehicles/999'),
    stranger.get('/vehicles/x'),
  ])
  expect(answers.map(({status}) => status)).toEqual(answers.map(() => 404))
  expect(await list()).toHaveLength(1)
})

it.each([
  ['ten', {ten: ' '}],
  ['nam', {nam: 1979}],
  ['nam', {nam: 2028}],
  ['country_code', {country_code: 'QQ'}],
  ['tank_capacity_l', {tank_capacity_l: -1}],
  ['ngay_mua', {ngay_mua: '2026-03-18'}],
])('names the refused field %s', async (field, fields) => {
  const {status, body} = await owner.post('/vehicles', {ten: 'Car', ...fields})
  expect(status).toBe(422)
  expect(Object.keys(body.errors)).toEqual([field])
})

it('warns of a VIN that another account holds, when it is new', async () => {
  const other = await backend.signIn('other@example.com')
  await add({vin: 'RL4VIN000000001'}, other)
  const {body} = await owner.post('/vehicles', {ten: 'Car', vin: 'rl4vin000000001'})
  expect(body.meta.vin_duplicate).toBe(true)
  const again = await owner.put(`/vehicles/${body.data.id}`, {ten: 'Car', vin: 'RL4VIN000000001'})
  expect(again.body.meta.vin_duplicate).toBe(false)
})

it('logs nothing more for a vehicle that another phone has sold meanwhile, and says why', async () => {
  const {id: vehicle_id} = await add({odo_ban_dau: 1200})
  await owner.post(`/vehicles/${vehicle_id}/sold`, {sold: true})
  const reminder = {hang_muc: 'Thay nhớt', loai: 'bao_duong', che_do: 'chu_ky', interval_km: 3000}
  const answers = [
    await owner.post('/refuels', {vehicle_id, tong_tien: 500_000, ngay: '2026-03-14'}),
    await owner.post('/services', {
      vehicle_id,
      hang_muc: 'Rửa xe',
      loai: 'khac',
      ngay: '2026-03-14',
    }),
    await owner.post(`/vehicles/${vehicle_id}/odometer`, {odometer: 1300}),
    await owner.post(`/vehicles/${vehicle_id}/reminders`, reminder),
  ]
  for (const {status, body} of answers)
    expect([status, body.message]).toEqual([422, expect.stringContaining('đã bán')])
})

describe('a photo', () => {
  it('is told by its content, served without a token and dropped when it is replaced', async () => {
    const created = await backend.send(
      'POST',
      '/vehicles',
      owner.form({ten: 'Car', is_default: '1', nam: '2020', mau: 'Đỏ'}, {anh: png}),
    )
    const {id, anh_url, nam} = created.body.data
    expect(nam).toBe(2020)
    const picture = await backend.app.inject(new URL(anh_url).pathname)
    expect(picture.headers['content-type']).toBe('image/png')
    expect(picture.rawPayload).toEqual(png)

    const removal = owner.form({_method: 'PUT', ten: 'Car', anh_xoa: '1'})
    const updated = await backend.send('POST', `/vehicles/${id}`, removal)
    expect(updated.body.data).toMatchObject({anh_url: null, mau: 'Đỏ'})
    expect((await backend.app.inject(new URL(anh_url).pathname)).statusCode).toBe(404)
  })

  it('is refused when it is none, and the vehicle with it', async () => {
    const answer = await backend.send(
      'POST',
      '/vehicles',
      owner.form({ten: 'Car'}, {anh: Buffer.from('<svg>')}),
    )
    expect(answer.status).toBe(415)
    expect(await list()).toEqual([])
  })
})

it('tells which vehicles need their owner now, unless they rest', async () => {
  const [sound, due] = [(await add({})).id, (await add({})).id]
  const insurance = {hang_muc: 'Bảo hiểm', loai: 'bao_hiem', che_do: 'ngay_co_dinh'}
  const today = backend.now().toISOString().slice(0, 10)
  await owner.post(`/vehicles/${due}/reminders`, {...insurance, due_date: today})
  await owner.post(`/vehicles/${sound}/reminders`, {...insurance, due_date: '2099-01-01'})
  const needOwner = async () => {
    const {scores} = (await owner.get('/vehicles')).body.meta
    return [sound, due].map(id => scores[id].needs_owner)
  }
  expect(await needOwner()).toEqual([false, true])
  await owner.post(`/vehicles/${due}/rest`)
  expect(await needOwner()).toEqual([false, false])
})
