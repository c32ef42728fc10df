import {recordsOf} from '../backend/seed/records'
import {aBackend, type TestBackend} from '../backend/testing'
import type {Figure} from './bench'
import {copyTrips} from './longLog'

const MONTH = 30
const FIVE_YEARS = 1826
const DRIVES_A_DAY = 2
const ROUNDS = 30

/** What the screens of a vehicle ask for. */
const PATHS = [
  '/vehicles',
  '/dashboard?vehicle=:id',
  '/timeline?vehicle=:id',
  '/refuels?vehicle=:id',
  '/services?vehicle=:id',
  '/odometer?vehicle=:id',
  '/gps/trips?vehicle_id=:id',
  '/gps/trips/latest?vehicle_id=:id',
  '/gps/trips/stats?vehicle_id=:id&period=month',
  '/obd2/sessions/recent?vehicle_id=:id',
  '/obd2/sessions/history?vehicle_id=:id',
  '/vehicles/:id/reminders',
  '/vehicles/:id/health',
  '/vehicles/:id/cost-summary?scope=lifetime',
  '/vehicles/:id/reports',
]

/** How much longer the server thinks about a log of five years than about one of a month. */
export default async function server(): Promise<Figure[]> {
  const backend = await aBackend('demo', new Date().toISOString())
  const month = await ownerOf(backend, MONTH)
  const years = await ownerOf(backend, FIVE_YEARS)
  const leastMs = async (ask: (owner: Owner) => Promise<{status: number}>) => {
    const least = {month: Number.POSITIVE_INFINITY, years: Number.POSITIVE_INFINITY}
    // In turns, so that a busy moment slows both.
    for (let round = 0; round < ROUNDS; round++) {
      least.month = Math.min(least.month, await timeOf(() => ask(month)))
      least.years = Math.min(least.years, await timeOf(() => ask(years)))
    }
    return least
  }

  const figures: Figure[] = []
  for (const path of PATHS) {
    const ms = await leastMs(({client, vehicle}) => client.get(path.replace(':id', `${vehicle}`)))
    figures.push({
      name: path.replace(/\?.*/, ''),
      value: ms.years / ms.month,
      unit: 'times a log of one month',
      atMost: 2,
    })
  }
  const refuel = {so_lit: 8, tong_tien: 160_000}
  const saved = await leastMs(({client, vehicle, odometer}) =>
    client.post('/refuels', {...refuel, vehicle_id: vehicle, odometer}),
  )
  await backend.close()
  // All that follows from the log is worked out anew, which takes longer with each record.
  return [...figures, {name: 'a refuel saved', value: saved.years, unit: 'ms', atMost: 100}]
}

async function timeOf(ask: () => Promise<{status: number}>): Promise<number> {
  const start = performance.now()
  const {status} = await ask()
  if (status >= 300) throw new Error(`The server answered ${status}`)
  return performance.now() - start
}

type Owner = Awaited<ReturnType<typeof ownerOf>>

/** Somebody with one vehicle that was refuelled every fourth day, and driven twice a day with an adapter. */
async function ownerOf({store, signIn, now}: TestBackend, days: number) {
  const client = await signIn(`${days}@example.com`)
  const account = store.one<{id: number}>('select id from accounts order by id desc limit 1')
  const records = recordsOf(store, now().toISOString().slice(0, 10), now())
  const vehicle = store.transaction(() => {
    const id = records.vehicle(account?.id ?? 0, days, 1000, {ten: 'Xe', is_default: 1})
    for (let day = days - 1; day > 0; day -= 4) {
      const odometer = 1000 + 30 * (days - day)
      records.refuel(id, day, odometer, {so_lit: 8, gia_lit: 20_000, tong_tien: 160_000})
      if (day % 3 === 0) {
        records.service(id, day, odometer, {
          loai: 'bao_duong',
          hang_muc: 'Thay dầu máy',
          chi_phi: 1e6,
        })
      }
    }
    records.reminder(id, 'Thay dầu máy', {interval_km: 5000})
    return id
  })
  copyTrips(store, vehicle, days * DRIVES_A_DAY)
  copySessions(store, vehicle, days * DRIVES_A_DAY)
  const {data} = (await client.get(`/vehicles/${vehicle}`)).body
  return {client, vehicle, odometer: data.odo_hien_tai}
}

function copySessions(store: TestBackend['store'], vehicle_id: number, count: number) {
  const models = store.all<Record<string, string>>(
    'select * from obd_sessions where summary is not null order by connected_at desc limit 20',
  )
  store.transaction(() => {
    for (let number = 1; number <= count; number++) {
      const {id, ...session} = models[number % models.length] ?? {}
      const connected_at = new Date(
        Date.now() - (number * 24 * 3_600_000) / DRIVES_A_DAY,
      ).toISOString()
      store.insert('obd_sessions', {
        ...session,
        vehicle_id,
        connected_at,
        idempotency_key: connected_at,
      })
    }
  })
}
