import {screen, waitFor} from '@testing-library/react'
import {DAY_MS, HOUR_MS} from '@/data/durations'
import {openScreen, press} from '../../../../test/screens'
import {answering, ok} from '../../../../test/server'
import {UnifiedDrivingScoreCard} from './UnifiedDrivingScoreCard'

const ago = (ms: number) => new Date(Date.now() - ms).toISOString()

const session = (daysAgo: number, driving_score: number | null) => ({
  connected_at: ago(daysAgo * DAY_MS),
  duration_seconds: 1800,
  summary: {harsh_brake_count: 2, harsh_accel_count: 0, driving_score},
})
const trip = (id: number, startedAgo: number) => ({
  id,
  started_at: ago(startedAgo),
  ended_at: ago(startedAgo - HOUR_MS / 2),
  distance_km: 10,
})
/** Straight on, at such speeds. */
const route = (seconds: number, ...speeds: number[]) =>
  speeds.map((spd, step) => ({lat: 10 + step / 1000, lng: 106, ts: step * seconds * 1000, spd}))
const calm = route(60, 30, 30, 30)

const server = answering(() => ({
  'get /obd2/sessions/recent': ok({data: [session(2, 80), session(9, 71), session(12, null)]}),
  'get /gps/trips': ({params}) =>
    ok({data: params.since ? [trip(1, 9 * DAY_MS)] : [trip(3, DAY_MS), trip(2, 2 * DAY_MS)]}),
  'get /gps/trips/route-points': ok({data: {1: calm, 2: calm, 3: calm}}),
}))

const Vehicle = () => <UnifiedDrivingScoreCard vehicleId={7} vehicleName="Vios" />
const open = () => openScreen({Vehicle}, 'Vehicle')
/** When each search for trips of an older session began. */
const spansAsked = () => server.asked('get /gps/trips').flatMap(({params}) => params?.since ?? [])

it('makes one score of sessions and trips, also of trips further back than the first page', async () => {
  await open()
  await screen.findByText(/^Gộp 3 phiên/)
  expect(screen.getByText(/^84/)).toBeTruthy()
  const spans = spansAsked()
  expect(spans).toHaveLength(1)
  expect((Date.now() - Date.parse(spans[0])) / DAY_MS).toBeCloseTo(9, 1)
  await press(/^Điểm lái xe tổng hợp/)
  await screen.findByText('Gần đây: 4 lần phanh gấp')
})

it('names the harsh moments of a trip that no adapter saw', async () => {
  server.answer({
    'get /obd2/sessions/recent': ok({data: []}),
    'get /gps/trips': ok({data: [trip(4, DAY_MS)]}),
    'get /gps/trips/route-points': ok({data: {4: route(5, 70, 70, 0)}}),
  })
  await open()
  await screen.findByText(/^Gộp 1 phiên/)
  await press(/^Điểm lái xe tổng hợp/)
  await screen.findByText('Gần đây: 1 lần phanh gấp')
})

it('looks for no further trips where the first page holds them all', async () => {
  const meta = {current_page: 1, last_page: 1}
  server.answer({'get /gps/trips': ok({data: [trip(3, DAY_MS)], meta})})
  await open()
  await screen.findByText(/^Gộp 3 phiên/)
  expect(spansAsked()).toEqual([])
})

it('says nothing of a vehicle that has stood for more than a month', async () => {
  server.answer({
    'get /obd2/sessions/recent': ok({data: [session(40, 80)]}),
    'get /gps/trips': ok({data: [trip(1, 33 * DAY_MS)]}),
  })
  await open()
  await waitFor(() => expect(server.asked('get')).toHaveLength(2))
  expect(screen.queryByText('Điểm lái xe tổng hợp')).toBeNull()
})
