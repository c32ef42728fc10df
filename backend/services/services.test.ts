import type {Told} from '../reminders/followLog'
import {aBackend, type Client, png, type TestBackend} from '../testing'

let backend: TestBackend
let owner: Client
let vehicle_id: number

beforeEach(async () => {
  backend = await aBackend('empty')
  owner = await backend.signIn('owner@example.com')
  vehicle_id = await owner.addVehicle({odo_ban_dau: 42_000})
})
afterEach(() => backend.close())

const log = async (fields: object) =>
  (await owner.post('/services', {vehicle_id, hang_muc: 'Thay nhớt', ...fields})).body
const list = async () => (await owner.get(`/services?vehicle=${vehicle_id}`)).body
const reminders = async () => (await owner.get(`/vehicles/${vehicle_id}/reminders`)).body

it('is listed newest first, with the totals of the whole log', async () => {
  for (let day = 1; day <= 21; day++) {
    const ngay = `2026-02-${String(day).padStart(2, '0')}`
    await log({ngay, chi_phi: day === 1 ? 0 : 100_000, noi_lam: ' Gara Minh Phát '})
  }
  const {data, meta} = await list()
  expect(meta).toEqual({
    current_page: 1,
    last_page: 2,
    total: 21,
    total_cost: 2_000_000,
    count_with_cost: 20,
  })
  expect(data).toHaveLength(20)
  expect(data[0]).toMatchObject({ngay: '2026-02-21', odometer: null, est_odo: 42_000})
  expect((await owner.get('/services/garages')).body.data).toEqual(['Gara Minh Phát'])
})

it('keeps its name, and is shown in the reader’s language by one that the forms offer', async () => {
  const names = {
    'Thay nhớt': 'Engine oil change',
    オイル交換: 'オイル交換',
    'Vá lốp': 'Puncture repair',
    車両保険: 'Comprehensive insurance',
    'Thay nhớt Motul cho mẹ': 'Thay nhớt Motul cho mẹ',
  }
  for (const hang_muc of Object.keys(names)) await log({hang_muc})
  const english = {'accept-language': 'en'}
  for (const log of ['services', 'timeline']) {
    const {data} = (await owner.get(`/${log}?vehicle=${vehicle_id}`, english)).body
    const services = data.filter(({hang_muc}: {hang_muc?: string}) => hang_muc).toReversed()
    expect(
      services.map((one: Record<string, string>) => [one.hang_muc, one.hang_muc_label]),
    ).toEqual(Object.entries(names))
  }
})

it('says in its list what to check in an odometer, which no reminder begins with', async () => {
  const {meta} = await log({odometer: 420_500})
  expect(meta.suggested_reminder).toMatchObject({last_done_odo: null, last_done_date: '2026-03-15'})
  const {data} = (await owner.get(`/timeline?vehicle=${vehicle_id}`)).body
  for (const row of [(await list()).data[0], data[0]]) expect(row.warning).toBe(meta.warning)
  expect(meta.warning).toMatch(/nhanh/)
})

it('is replaced by an update, but for its vehicle and its receipt', async () => {
  const texts = {
    vehicle_id: String(vehicle_id),
    hang_muc: 'Rửa xe',
    loai: 'rua_xe',
    chi_phi: '90000',
  }
  const created = await backend.send('POST', '/services', owner.form(texts, {dinh_kem: png}))
  const {id, dinh_kem_url} = created.body.data
  expect(created.body.data).toMatchObject({chi_phi: 90_000, ngay: '2026-03-15'})

  const changed = await owner.put(`/services/${id}`, {hang_muc: 'Rửa xe', odometer: 42_100})
  expect(changed.body.data).toMatchObject({chi_phi: null, odometer: 42_100, dinh_kem_url})
  expect((await owner.get(`/vehicles/${vehicle_id}`)).body.data.odo_hien_tai).toBe(42_100)

  const removal = owner.form({_method: 'PUT', hang_muc: 'Rửa xe', dinh_kem_xoa: '1'})
  const removed = await backend.send('POST', `/services/${id}`, removal)
  expect(removed.body.data.dinh_kem_url).toBeNull()
  expect((await backend.app.inject(new URL(dinh_kem_url).pathname)).statusCode).toBe(404)
})

it('moves to the vehicle that it was meant for, with its reading', async () => {
  const other = await owner.addVehicle({ten: 'Other', odo_ban_dau: 5000})
  const {data} = await log({odometer: 5200})
  await owner.put(`/services/${data.id}`, {vehicle_id: other, hang_muc: 'Rửa xe', odometer: 5200})
  const odometers = [vehicle_id, other].map(
    async id => (await owner.get(`/vehicles/${id}`)).body.data.odo_hien_tai,
  )
  expect(await Promise.all(odometers)).toEqual([42_000, 5200])
  expect((await list()).data).toEqual([])

  const stranger = await backend.signIn('stranger@example.com')
  const foreign = await stranger.addVehicle({ten: 'Foreign'})
  const refused = await owner.put(`/services/${data.id}`, {vehicle_id: foreign, hang_muc: 'Rửa xe'})
  expect(refused.status).toBe(404)
})

it('takes its receipt along when its vehicle goes', async () => {
  const texts = {vehicle_id: String(vehicle_id), hang_muc: 'Rửa xe'}
  await backend.send('POST', '/services', owner.form(texts, {dinh_kem: png}))
  await owner.delete(`/vehicles/${vehicle_id}`)
  expect(backend.store.all('select name from pictures')).toEqual([])
})

it('offers a reminder for work that comes round again, once, and then moves it on', async () => {
  const {meta} = await log({odometer: 42_000})
  expect(meta.suggested_reminder).toMatchObject({
    hang_muc: 'Thay nhớt',
    che_do: 'chu_ky',
    interval_km: 5000,
    last_done_odo: 42_000,
  })
  await owner.post(`/vehicles/${vehicle_id}/reminders`, meta.suggested_reminder)
  expect(await log({odometer: 43_000})).not.toHaveProperty('meta.suggested_reminder')
  const {data, meta: others} = await reminders()
  expect(data[0].reminder.last_done_odo).toBe(43_000)
  const names = others.suggestions.map(({hang_muc}: Told) => hang_muc)
  expect(names.slice(0, 4)).toEqual([
    'Đăng kiểm',
    'Bảo hiểm bắt buộc',
    'Phí đường bộ',
    'Thay lọc dầu',
  ])
  expect(names).not.toContain('Thay nhớt')

  expect(await log({hang_muc: 'Phụ kiện', loai: 'khac'})).toMatchObject({meta: {}})
  await owner.post(`/vehicles/${vehicle_id}/rest`)
  expect((await reminders()).meta.suggestions).toEqual([])
})

it('names what can be logged under each type', async () => {
  const names = async (type: string) =>
    (await owner.get(`/services/catalog?vehicle=${vehicle_id}&loai=${type}`)).body.data
  expect(await names('lop')).toEqual(expect.arrayContaining(['Đảo lốp', 'Vá lốp']))
  expect(await names('dang_kiem')).toEqual(['Đăng kiểm'])
  for (const type of ['bao_duong', 'sua_chua', 'bao_hiem', 'thue_xe', 'phi_van_hanh', 'khac']) {
    expect((await names(type)).length).toBeGreaterThan(0)
  }
})
