import {STREETS} from '@/platform/simulated/drive'
import {aBackend, type Client, type TestBackend} from '../testing'

let backend: TestBackend
let phone: Client
let vehicle_id: number

// A Sunday noon in Vietnam.
beforeEach(async () => {
  backend = await aBackend('empty')
  phone = await backend.signIn('driver@example.com')
  vehicle_id = await phone.addVehicle({odo_ban_dau: 1000})
  backend.later(3600)
})
afterEach(() => backend.close())

const point = {lat: 10.7716, lng: 106.6983, ts: 1_773_555_000_000, spd: 31}

async function drive(started_at: string, distance_km: number, more = {}): Promise<number> {
  const ended_at = new Date(Date.parse(started_at) + 600_000).toISOString()
  const trip = {vehicle_id, started_at, ended_at, distance_km, route_points: [point], ...more}
  return (await phone.post('/gps/trips', trip)).body.data.id
}

const stats = async (period: string) => {
  const {body} = await phone.get(`/gps/trips/stats?vehicle_id=${vehicle_id}&period=${period}`)
  return body.data.map((row: {label: string; distance_km: number}) => [row.label, row.distance_km])
}

it('adds up weeks, months and years as the calendar at the vehicle has them', async () => {
  await drive('2026-03-15T05:30:00Z', 1.25)
  // In Vietnam these begin on Monday the 9th, on the 1st of March and on New Year's Day.
  await drive('2026-03-08T17:10:00Z', 2)
  await drive('2026-02-28T17:10:00Z', 4)
  await drive('2025-12-31T17:10:00Z', 8)
  // Before the first year shown.
  await drive('2021-12-31T16:10:00Z', 100)

  const weeks = await stats('week')
  expect(weeks).toHaveLength(8)
  expect(weeks.slice(-3)).toEqual([
    ['23/02–01/03', 4],
    ['02/03–08/03', 0],
    ['09/03–15/03', 3.3],
  ])
  const months = await stats('month')
  expect(months).toHaveLength(12)
  expect(months.slice(-3)).toEqual([
    ['01/2026', 8],
    ['02/2026', 0],
    ['03/2026', 7.3],
  ])
  expect(await stats('year')).toEqual([
    ['2022', 0],
    ['2023', 0],
    ['2024', 0],
    ['2025', 0],
    ['2026', 15.3],
  ])
})

it('counts a drive that two phones recorded once, on the odometer, in the periods and in its day', async () => {
  const more = {driving_time_seconds: 600}
  await drive('2026-03-15T05:30:00Z', 12, more)
  await drive('2026-03-15T05:31:00Z', 11.8, more)
  const {body} = await phone.get(`/vehicles/${vehicle_id}`)
  const day = await phone.get(`/vehicles/${vehicle_id}/day-summary?at=2026-03-15`)
  expect(body.data.odo_hien_tai).toBe(1012)
  expect((await stats('week')).at(-1)).toEqual(['09/03–15/03', 12])
  expect(day.body.data).toMatchObject({total_km: 12, driving_seconds: 600})
})

it('takes a deleted trip off the odometer and out of the periods', async () => {
  const trip = await drive('2026-03-15T05:30:00Z', 12)
  const odometer = async () =>
    (await phone.get(`/vehicles/${vehicle_id}`)).body.data.odo_hien_tai as number
  expect(await odometer()).toBe(1012)
  expect((await phone.delete(`/gps/trips/${trip}`)).status).toBe(200)
  expect(await odometer()).toBe(1000)
  expect((await stats('week')).at(-1)).toEqual(['09/03–15/03', 0])
  expect((await phone.delete(`/gps/trips/${trip}`)).status).toBe(404)
})

it('leaves a deleted trip deleted when its phone, which never had an answer, sends it again', async () => {
  const trip = {
    vehicle_id,
    started_at: '2026-03-15T05:30:00Z',
    ended_at: '2026-03-15T05:50:00Z',
    distance_km: 12,
  }
  const {body} = await phone.post('/gps/trips', trip)
  await phone.delete(`/gps/trips/${body.data.id}`)
  expect(await phone.post('/gps/trips', trip)).toEqual({status: 200, body: {data: null}})
  expect((await phone.get(`/gps/trips?vehicle_id=${vehicle_id}`)).body.data).toEqual([])
})

it('changes the note alone, and empties it', async () => {
  const trip = await drive('2026-03-15T05:30:00Z', 12, {ghi_chu: 'Mất tín hiệu'})
  const noted = async (change: object) =>
    (await phone.patch(`/gps/trips/${trip}`, change)).body.data
  expect(await noted({})).toMatchObject({ghi_chu: 'Mất tín hiệu', distance_km: 12})
  expect(await noted({ghi_chu: ' Về quê '})).toMatchObject({ghi_chu: 'Về quê'})
  expect(await noted({ghi_chu: ''})).toMatchObject({ghi_chu: null})
})

it('names the streets where a trip’s first and last certain places were', async () => {
  const [start, end, guessed] = STREETS.map(({points: [, [lat, lng] = [0, 0]]}) => ({lat, lng}))
  const vague = {...guessed, vague: true}
  await drive('2026-03-15T05:30:00Z', 12, {route_points: [vague, start, end, vague]})
  const {body} = await phone.get(`/gps/trips/latest?vehicle_id=${vehicle_id}`)
  expect(body.data).toMatchObject({
    start_address: 'Trần Hưng Đạo',
    end_address: 'Nguyễn Văn Cừ',
  })
})

it('gives the routes of one’s own trips only', async () => {
  const trip = await drive('2026-03-15T05:30:00Z', 12)
  const routes = async (client: typeof phone) =>
    (await client.get(`/gps/trips/route-points?ids=${trip},999,x`)).body.data
  expect(await routes(phone)).toEqual({[trip]: [point]})
  expect(await routes(await backend.signIn('stranger@example.com'))).toEqual({})
})
