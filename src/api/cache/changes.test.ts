import {openDemo} from '../../../test/wholeApp'
import {type Changed, changed, type Family} from './changes'
import {queryClient} from './queryClient'

jest.mock('cookie', () => ({}))

/** What the screens ask about a vehicle, by the families of the answers. */
const QUESTIONS: readonly [Family, string][] = [
  ['achievements', '/achievements'],
  ['dashboard', '/dashboard?vehicle=1'],
  ['fuel-price-history', '/refuels/fuel-price-history?vehicle=1'],
  ['fuel-types', '/fuel-types?vehicle_id=1'],
  ['gps_trips', '/gps/trips?vehicle_id=1'],
  ['gps_trips_latest', '/gps/trips/latest?vehicle_id=1'],
  ['gps_trips_period_stats', '/gps/trips/stats?vehicle_id=1&period=week'],
  ['maintenance-schedule', '/vehicle-specs/201/schedule'],
  ['notifications', '/notifications'],
  ['obd', '/obd2/sessions/recent?vehicle_id=1'],
  ['obd', '/obd2/dtc?vehicle_id=1'],
  ['odometer', '/odometer?vehicle=1'],
  ['period-report', '/vehicles/1/report?ky=thang&at=2026-03-15'],
  ['refuels', '/refuels?vehicle=1'],
  ['reminders', '/vehicles/1/reminders'],
  ['report', '/vehicles/1/reports?year=2026'],
  ['services', '/services?vehicle=1'],
  ['services', '/services/guide?vehicle=1'],
  ['timeline', '/timeline?vehicle=1'],
  ['transfer-requests', '/transfer-requests/incoming'],
  ['vehicles', '/vehicles'],
  ['vehicles', '/vehicles/1'],
  ['vehicles', '/vehicles/1/health'],
  ['vehicles', '/vehicles/1/cost-summary?scope=lifetime'],
]

const vehicle_id = 1
const ngay = '2026-03-15'
const started_at = '2026-03-15T04:00:00.000Z'

const CHANGES: readonly [Changed, 'post' | 'put', string, object?][] = [
  ['reminder', 'post', '/vehicles/1/reminders', {hang_muc: 'Rửa xe', interval_thang: 1}],
  ['troubleCode', 'post', '/obd2/dtc', {vehicle_id, codes: [{code: 'P0217'}]}],
  [
    'trip',
    'post',
    '/gps/trips',
    {vehicle_id, started_at, ended_at: '2026-03-15T05:00:00.000Z', distance_km: 900},
  ],
  [
    'obdSession',
    'post',
    '/obd2/sessions',
    {vehicle_id, connected_at: started_at, duration_seconds: 3600},
  ],
  ['notebookLink', 'post', '/vehicles/1/share-token', {enable: true}],
  ['vehicle', 'post', '/vehicles/1/rest'],
  ['vehicle', 'post', '/vehicles/1/rest'],
  ['vehicle', 'put', '/vehicles/1', {ten: 'Jazz', consumption_official: 2, country_code: 'MY'}],
  ['refuel', 'post', '/refuels', {vehicle_id, tong_tien: 900, so_lit: 40, odometer: 59999, ngay}],
  ['service', 'post', '/services', {vehicle_id, hang_muc: 'Thay nhớt', odometer: 69999, ngay}],
  ['reading', 'post', '/vehicles/1/odometer', {odometer: 99999, ngay}],
]

it('leaves no answer in the cache that a change has made untrue', async () => {
  const {owner} = await openDemo(new Date('2026-03-15T05:00:00Z'))
  async function ask() {
    const answers: string[] = []
    for (const [, url] of QUESTIONS) {
      const {status, body} = await owner.get(url)
      expect([url, status]).toEqual([url, 200])
      answers.push(JSON.stringify(body))
    }
    return answers
  }
  // The server notes the health that it was first asked for.
  await ask()
  let before = await ask()
  const kept: string[] = []
  for (const [record, method, path, body] of CHANGES) {
    expect([path, (await owner[method](path, body)).status < 300]).toEqual([path, true])
    const now = await ask()
    const untrue = QUESTIONS.filter((_, place) => before[place] !== now[place])
    expect(untrue).not.toEqual([])
    before = now

    for (const [family] of QUESTIONS) queryClient.setQueryData([family], 'before')
    changed(record)
    const isKept = ([family]: [Family, string]) =>
      !queryClient.getQueryState([family])?.isInvalidated
    kept.push(...untrue.filter(isKept).map(([, url]) => `${url} after a ${record}`))
  }
  expect(kept).toEqual([])
})
