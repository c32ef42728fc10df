import {aBackend, type Client, type TestBackend} from '../testing'

const VIN = 'RL4BF3EH0K1234567'
const DAY = 86_400
const WEEK = 7 * DAY

let backend: TestBackend
let seller: Client
let buyer: Client
let sold: number
let bought: number

beforeEach(async () => {
  backend = await aBackend('empty')
  seller = await backend.signIn('seller@example.com')
  buyer = await backend.signIn('buyer@example.com')
  sold = await seller.addVehicle({ten: 'Old car', vin: VIN})
  bought = await buyer.addVehicle({ten: 'New to me', vin: VIN})
  backend.store.insert('services', {
    vehicle_id: sold,
    loai: 'bao_duong',
    hang_muc: 'Thay nhớt',
    ngay: '2025-10-02',
    chi_phi: 900_000,
    noi_lam: 'Gara A',
    entered_at: '2025-10-02T05:00:00Z',
  })
})
afterEach(() => backend.close())

const ask = async () => (await buyer.post(`/vehicles/${bought}/transfer-requests`)).body.data
const history = (language = 'vi') =>
  buyer.get(`/vehicles/${bought}/shared-history`, {'accept-language': language})

it('shares dates and items, nothing else, once the owner approved', async () => {
  expect((await history()).status).toBe(403)
  const {id} = await ask()
  expect((await ask()).id).toBe(id)
  const [incoming] = (await seller.get('/transfer-requests/incoming')).body.data
  expect(incoming).toMatchObject({id, status: 'pending', requester_vehicle_name: 'New to me'})

  expect((await buyer.post(`/transfer-requests/${id}/approve`)).status).toBe(404)
  expect((await seller.post(`/transfer-requests/${id}/approve`)).body.data.status).toBe('approved')
  expect((await seller.post(`/transfer-requests/${id}/deny`)).status).toBe(409)
  expect((await history()).body.data).toEqual({
    // Nobody has ever read any from it.
    dtc_total_count: null,
    service_history: [{ngay: '2025-10-02', hang_muc: 'Thay nhớt'}],
  })
  const {service_history} = (await history('ja')).body.data
  expect(service_history[0].hang_muc).toBe('エンジンオイル交換')
})

it.each([
  ['the buyer’s', () => buyer.put(`/vehicles/${bought}`, {ten: 'Other', vin: 'OTHER'})],
  ['the seller’s', () => seller.put(`/vehicles/${sold}`, {ten: 'Other', vin: 'OTHER'})],
])('ends the sharing when %s VIN changes', async (_, change) => {
  const {id} = await ask()
  await seller.post(`/transfer-requests/${id}/approve`)
  await change()
  expect((await history()).status).toBe(403)
})

it('expires after a week without an answer, and can be asked again', async () => {
  const {id} = await ask()
  backend.later(WEEK + 1)
  expect((await seller.post(`/transfer-requests/${id}/approve`)).status).toBe(409)
  const again = await ask()
  const statuses = (await buyer.get('/transfer-requests/outgoing')).body.data.map(
    (request: {id: number; status: string}) => [request.id, request.status],
  )
  expect(statuses).toEqual([
    [again.id, 'pending'],
    [id, 'expired'],
  ])
})

it('refuses to ask when nobody else holds the VIN', async () => {
  await seller.delete(`/vehicles/${sold}`)
  expect((await buyer.post(`/vehicles/${bought}/transfer-requests`)).status).toBe(422)
})

it('asks the first who has kept a log, of a vehicle that they know, and shares it until that day', async () => {
  const stranger = await backend.signIn('stranger@example.com')
  await stranger.addVehicle({ten: 'Typed in yesterday', vin: VIN})
  const {id} = await ask()
  expect((await stranger.get('/transfer-requests/incoming')).body.data).toEqual([])
  const [incoming] = (await seller.get('/transfer-requests/incoming')).body.data
  expect(incoming).toMatchObject({id, vehicle_name: 'Old car'})
  const [outgoing] = (await buyer.get('/transfer-requests/outgoing')).body.data
  expect(outgoing).not.toHaveProperty('vehicle_name')

  await seller.post(`/transfer-requests/${id}/approve`)
  backend.later(2 * DAY)
  const later = {hang_muc: 'Thay lốp', loai: 'lop', ngay: '2026-03-16'}
  expect((await seller.post('/services', {vehicle_id: sold, ...later})).status).toBe(201)
  expect((await history()).body.data.service_history).toHaveLength(1)
})
