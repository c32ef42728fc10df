import {addDays, dayIn} from '../days'
import {sum} from '../figures'
import {type Random, randomFrom} from '../random'
import {aBackend, type Client, type TestBackend} from '../testing'
import type {readingRecord} from './queries'

/** To try others: SEED=1000 LOGS=2000 npx jest backend/odometer/randomLogs */
const FIRST = Number(process.env.SEED ?? 1)
const LOGS = Number(process.env.LOGS ?? 100)
const HOUR = 3600
const DAY = 24 * HOUR
const BEGINNING = 40_000

type Life = {random: Random; backend: TestBackend; owner: Client; steps: string[]}

/** Some days of a vehicle whose phone also records rides on a bus, and whose owner mistypes some odometers. */
async function rideBuses({random, backend, owner, steps}: Life) {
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

/**
 * Some weeks of a vehicle whose phone records all drives, though it sends some late. Its owner mistypes odometers and
 * days, enters refuels that never were, and sooner or later puts each slip right.
 */
async function putSlipsRight({random: {chance, pick, whole}, backend, owner, steps}: Life) {
  const vehicle_id = await owner.addVehicle({odo_ban_dau: BEGINNING})
  // What is typed on the first day corrects the beginning, and no slip is so old.
  backend.later(21 * DAY)
  const slips: (() => Promise<unknown>)[] = []
  const refuels = new Map<number, number>()
  let odometer = BEGINNING
  const say = (what: string) => steps.push(`${backend.now().toISOString()} ${odometer}: ${what}`)
  const dayAgo = (days: number) => addDays(dayIn('Asia/Ho_Chi_Minh', backend.now()), -days)

  async function drive() {
    const km = whole(5, 120)
    const started_at = backend.now().toISOString()
    backend.later(HOUR)
    odometer += km
    const trip = {vehicle_id, started_at, ended_at: backend.now().toISOString(), distance_km: km}
    const send = () => owner.post('/gps/trips', trip)
    const isLate = chance(0.1)
    say(`drove ${km} km${isLate ? ', sent late' : ''}`)
    if (isLate) slips.push(send)
    else await send()
    backend.later(60)
  }

  async function refuelAsShown() {
    const {odo_hien_tai} = (await owner.get(`/vehicles/${vehicle_id}`)).body.data
    const filledIn = {odometer: odo_hien_tai, is_odometer_filled_in: true}
    const refuel = {vehicle_id, tong_tien: 500_000, so_lit: 20, ...filledIn}
    const {id} = (await owner.post('/refuels', refuel)).body.data
    refuels.set(id, odometer)
    say(`refuel ${id} filled in with ${odo_hien_tai}`)
  }

  async function enter() {
    const [log, path] = pick([
      ['refuels', '/refuels'],
      ['services', '/services'],
      ['odometer', `/vehicles/${vehicle_id}/odometer`],
    ] as const)
    const costs = {vehicle_id, tong_tien: 500_000, so_lit: 20, hang_muc: 'Rửa xe'}
    const right = {...costs, odometer, ngay: dayAgo(0), is_odometer_filled_in: false}
    const wrong = pick([
      right,
      right,
      {...right, odometer: pick([odometer * 10, odometer + 1000, odometer + 90, odometer - 900])},
      {...right, ngay: dayAgo(whole(1, 20))},
    ])
    const {id} = (await owner.post(path, wrong)).body.data
    say(`${log} ${id}: ${wrong.odometer} on ${wrong.ngay}`)
    if (wrong === right) return
    const isNone = chance(0.3)
    const slip = `/${log}/${id}`
    slips.push(() => (isNone ? owner.delete(slip) : owner.put(slip, right)))
  }

  async function putRight() {
    const [slip] = slips.splice(whole(0, slips.length - 1), 1)
    say('put right')
    await slip?.()
  }

  async function compare() {
    const {data, meta} = (await owner.get(`/odometer?vehicle=${vehicle_id}`)).body
    expect([meta.odo_current, meta.total_km_tracked]).toEqual([odometer, odometer - BEGINNING])
    expect(data.filter(({warning}: {warning?: string}) => warning)).toEqual([])
    for (const [id, shown] of refuels) {
      expect((await owner.get(`/refuels/${id}`)).body.data).toMatchObject({odometer: shown})
    }
  }

  for (let left = whole(8, 40); left > 0; left--) {
    backend.later(pick([1, 5, 15, 40]) * HOUR)
    await pick([drive, drive, drive, refuelAsShown, enter, putRight])()
    if (!slips.length) await compare()
  }
  while (slips.length) await putRight()
  await compare()
}

it.each([
  ['believes what was read last, and adds up', rideBuses],
  ['shows the true odometer as long as no slip is left', putSlipsRight],
])(
  `%s, in ${LOGS} random logs`,
  async (_, live) => {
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
