import {sum} from '../figures'
import {type Random, randomFrom} from '../random'
import {aBackend, type Client, type TestBackend} from '../testing'
import type {readingRecord} from './queries'

/** To try others: SEED=1000 LOGS=2000 npx jest backend/odometer/randomLogs */
const FIRST = Number(process.env.SEED ?? 1)
const LOGS = Number(process.env.LOGS ?? 100)
const HOUR = 3600
const DAY = 24 * HOUR

type Life = {random: Random; backend: TestBackend; owner: Client; steps: string[]}

/** Some days of a vehicle whose phone also records rides on a bus, and whose owner mistypes some odometers. */
async function live({random, backend, owner, steps}: Life) {
  const {chance, pick, whole} = random
  // Each begins at the same time of another day.
  backend.later(DAY - ((backend.now().getTime() / 1000) % DAY))
  const vehicle = await owner.addVehicle({odo_ban_dau: 10_000})
  backend.later(DAY)
  const entries: string[] = []
  let odometer = 10_000
  const log = async () => (await owner.get(`/odometer?vehicle=${vehicle}`)).body

  async function drive() {
    const km = whole(1, 60)
    const isBus = chance(0.3)
    if (!isBus) odometer += km
    const started_at = backend.now().toISOString()
    backend.later(HOUR)
    const ended_at = backend.now().toISOString()
    steps.push(`${ended_at} ${km} km${isBus ? ' on a bus' : ''}`)
    if (isBus || chance(0.7))
      await owner.post('/gps/trips', {vehicle_id: vehicle, started_at, ended_at, distance_km: km})
    backend.later(60)
  }

  async function enter() {
    odometer += whole(1, 9)
    const read = odometer + (chance(0.2) ? pick([1000, -1000, 9000, 90, -21]) : 0)
    const [path, entry] = pick([
      [`/vehicles/${vehicle}/odometer`, 'odometer'],
      ['/refuels', 'refuels'],
    ])
    const amounts = {vehicle_id: vehicle, so_lit: 2, tong_tien: 50_000}
    const {body} = await owner.post(path, {...amounts, odometer: read})
    steps.push(`${backend.now().toISOString()} ${read} in ${entry}`)
    entries.push(`/${entry}/${body.data.id}`)
    if (!body.meta.warning) expect((await log()).meta.odo_current).toBe(read)
  }

  async function takeBack() {
    const path = entries.splice(whole(0, entries.length - 1), 1)[0]
    steps.push(`${path} deleted`)
    if (path) await owner.delete(path)
  }

  for (let left = whole(3, 9); left > 0; left--) {
    backend.later(pick([0.2, 1, 5, 15, 33]) * HOUR)
    await pick([drive, drive, enter, enter, takeBack])()
    const {
      data,
      meta,
    }: {data: ReturnType<typeof readingRecord>[]; meta: {total_km_tracked: number}} = await log()
    const ways = data.map(({km_since_last}) => km_since_last ?? 0)
    expect(Math.min(...ways)).toBeGreaterThanOrEqual(0)
    expect(Math.abs(sum(ways) - meta.total_km_tracked)).toBeLessThanOrEqual(1)
  }
}

it(
  `believes what was read last, and adds up, in ${LOGS} random logs`,
  async () => {
    const backend = await aBackend('empty')
    const owner = await backend.signIn('owner@example.com')
    for (let seed = FIRST; seed < FIRST + LOGS; seed++) {
      const steps: string[] = []
      try {
        await live({random: randomFrom(seed), backend, owner, steps})
      } catch (error) {
        throw new Error(`Seed ${seed}:\n${steps.join('\n')}\n\n${(error as Error).message}`)
      }
    }
    await backend.close()
  },
  LOGS * 2000,
)
