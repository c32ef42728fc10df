import {aBackend} from '../testing'

type Backend = Awaited<ReturnType<typeof aBackend>>
type Client = Awaited<ReturnType<Backend['signIn']>>

let backend: Backend
let demo: Client
let ids: number[]

beforeAll(async () => {
  backend = await aBackend('demo')
  demo = await backend.signIn('demo@example.com')
  const {data} = (await demo.get('/vehicles')).body
  ids = data.map(({id}: {id: number}) => id)
})
afterAll(() => backend.close())

it('gives the demo account a petrol car, an electric one and a motorbike abroad', async () => {
  const {data, meta} = (await demo.get('/vehicles')).body
  const kinds = data.map(
    (vehicle: {is_ev: boolean; is_motorbike: boolean; country_code: string}) => [
      vehicle.is_ev,
      vehicle.is_motorbike,
      vehicle.country_code,
    ],
  )
  expect(kinds).toEqual([
    [false, false, 'VN'],
    [false, true, 'US'],
    [true, false, 'VN'],
  ])
  expect(Object.keys(meta.scores)).toHaveLength(3)
})

it('shows a believable log: known consumption, a prediction and a milestone ahead', async () => {
  const [car] = ids
  const {data, meta} = (await demo.get(`/refuels?vehicle=${car}`)).body
  expect(data).toHaveLength(15)
  expect(meta.consumption.l100km).toBeGreaterThan(5.5)
  expect(meta.consumption.l100km).toBeLessThan(7)
  expect(meta.prediction.days_left).toBeGreaterThan(-15)
  const detail = (await demo.get(`/vehicles/${car}`)).body
  expect(detail.meta.upcoming_milestone).toMatchObject({checkpoint: 50_000, remaining_km: 900})
  expect(detail.meta.upcoming_milestone.items[0].cost.count).toBeGreaterThan(5)
})

it('has a reminder in every state', async () => {
  const {data} = (await demo.get(`/vehicles/${ids[0]}/reminders`)).body
  const states = data.map((pair: {eval: {status: string}}) => pair.eval.status)
  expect(new Set(states)).toEqual(new Set(['qua_han', 'toi_han', 'sap_toi', 'ok', null]))
})

it('has requests between two accounts, one answered and one open', async () => {
  const outgoing = (await demo.get('/transfer-requests/outgoing')).body.data
  expect(outgoing).toMatchObject([{status: 'approved', requester_vehicle_id: ids[2]}])
  expect(
    (await demo.get(`/vehicles/${ids[2]}/shared-history`)).body.data.service_history,
  ).toHaveLength(2)
  expect((await demo.get('/transfer-requests/incoming')).body.data).toMatchObject([
    {status: 'pending'},
  ])
})

it('has driven lately, with the adapter too, without moving the odometer', async () => {
  const trip = (await demo.get(`/gps/trips/latest?vehicle_id=${ids[0]}`)).body.data
  expect(trip.started_at.slice(0, 10)).toBe('2026-03-14')
  expect(trip.distance_km).toBeGreaterThan(8)
  expect((await demo.get('/auth/me')).body.data.has_connected_obd).toBe(true)
  expect((await demo.get(`/vehicles/${ids[0]}`)).body.data.odo_hien_tai).toBe(49_100)
})
