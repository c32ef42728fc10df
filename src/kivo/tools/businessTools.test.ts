import {queryClient} from '@/api/cache/queryClient'
import {sessionBegins} from '@/api/client/session'
import {location} from '@/platform/location'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useObdSessionStore} from '@/stores/obdSession'
import {about} from '../../../test/kivo'
import {answering, failed, ok} from '../../../test/server'
import {buildBusinessTools} from './businessTools'
import type {ToolInput} from './types'

const server = answering(() => ({'get /fuel-types': ok({data: []})}))
const tools = buildBusinessTools()
const ask = (name: string, input = {}, vehicleId: number | null = 7) =>
  tools.find(tool => tool.name === name)?.execute(input, about(vehicleId))

const {permissions} = simulatedPhone
beforeEach(() => {
  permissions.set('location', 'granted')
  jest.useFakeTimers({now: new Date(2026, 2, 15, 9), doNotFake: ['setTimeout', 'queueMicrotask']})
})
afterEach(() => {
  jest.restoreAllMocks()
  jest.useRealTimers()
})

it("asks nothing of the server about a vehicle that isn't there", async () => {
  permissions.set('location', 'refusedForGood')
  const reasons = []
  for (const {name} of tools) reasons.push((await ask(name, {}, null))?.reason)
  expect(reasons.filter(reason => reason === 'no_active_vehicle')).toHaveLength(9)
  expect(reasons.filter(reason => reason === 'location_permission_denied')).toHaveLength(3)
  expect(server.asked('get').map(({url, params}) => [url, params])).toEqual([
    ['/dashboard', {}],
    ['/dashboard', {}],
    ['/fuel-types', {}],
  ])
})

it('tells of the faults that Home shows when the server is out of reach', async () => {
  server.answer({'get /vehicles/7/health': failed})
  await expect(ask('vehicle.getHealthScore')).rejects.toThrow()
  const organs = [{key: 'battery', label: 'Ắc quy', status: 'urgent', verdict: 'Không được sạc'}]
  queryClient.setQueryData(['vehicles', 7, 'health'], {data: {score: {total: 39}, organs: []}})
  queryClient.setQueryData(['dashboard', 7, 'home'], {data: {organs}})
  expect(await ask('vehicle.getHealthScore')).toMatchObject({score: {total: 39}, organs})
})

it.each<[ToolInput, object]>([
  [{tong_tien: 500_000}, {tong_lit: 22.2}],
  [{so_lit: 20}, {tong_tien: 450_200}],
  [{tong_tien: 10, currency: 'USD'}, {}],
  [{km: 300}, {tong_lit: 18.6, tong_tien: 418_686}],
])('works out at the price of today: %j', async (input, workedOut) => {
  const type = {id: 4, ten: 'RON 95', nhom: 'xang', gia_hien_tai: 22_510}
  server.answer({
    'get /fuel-types': ok({data: [{...type, kich_hoat: true}]}),
    'get /dashboard': ok({data: {consumption: input.km ? 6.2 : 0}}),
  })
  expect((await ask('fuel.getCurrentPrices', input))?.fuel_types).toEqual([{...type, ...workedOut}])
})

it("counts today's trips by the phone's own calendar", async () => {
  const trip = (started: Date, distance_km: number, driving_time_seconds: number | null) => ({
    started_at: started.toISOString(),
    distance_km,
    driving_time_seconds,
  })
  const trips = [
    trip(new Date(2026, 2, 15, 8), 2.25, 300),
    trip(new Date(2026, 2, 15, 0, 5), 1, null),
    trip(new Date(2026, 2, 14, 23, 50), 50, 3000),
  ]
  // A busy day has more of them than a page.
  server.answer({
    'get /gps/trips': ({params: {since, until}}) =>
      ok({data: since && until ? trips : trips.slice(0, 1)}),
  })
  expect(await ask('vehicle.getTripToday')).toEqual({
    status: 'ok',
    trips_count: 2,
    total_km: 3.3,
    total_driving_seconds: 300,
    age_seconds: 0,
  })
})

it.each([
  [{day: 'today'}, '2026-03-15'],
  [{day: 'Today'}, '2026-03-14'],
  [{}, '2026-03-14'],
])('sums up %j', async (input, at) => {
  await ask('vehicle.getDaySummary', input)
  expect(server.asked('get')[0]?.params).toEqual({at})
})

it('judges the vehicle although its drives could not be read', async () => {
  const organs = [{key: 'oil', label: 'Dầu', status: 'urgent', verdict: ''}]
  server.answer({
    'get /vehicles/7/health': ok({data: {score: {total: 90}, organs}}),
    'get /obd2/sessions/history': failed,
  })
  expect(await ask('vehicle.getRecentIssues')).toMatchObject({
    status: 'ok',
    mood: 'urgent',
    health_score: 90,
    top_issue: {label: 'Dầu', status: 'urgent'},
    week_comparison: null,
    week_comparison_note: 'không lấy được dữ liệu so sánh tuần',
  })
})

it('calms nobody by the last drive while the car on the adapter hasn’t told its codes', async () => {
  const organs = [{key: 'engine', label: 'Mã lỗi', status: 'ok', verdict: 'Bình thường'}]
  server.answer({'get /vehicles/7/health': ok({data: {score: {total: 90}, organs}})})
  const judged = () => ask('vehicle.getRecentIssues')
  expect(await judged()).toMatchObject({mood: 'happy', car: {status: 'ok'}})
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  const told = expect.stringMatching(/chưa cho biết có mã lỗi/)
  expect(await judged()).toMatchObject({mood: 'unknown', car: {status: 'na', told}})
  useObdSessionStore.getState().clear()
})

it('looks for nothing once another user has signed in', async () => {
  const {current} = location
  jest.spyOn(location, 'current').mockImplementation(async () => {
    sessionBegins(2)
    return current()
  })
  expect(await ask('fuel.findNearbyStations')).toMatchObject({status: 'unavailable'})
  expect(server.asked('get')).toEqual([])
})
