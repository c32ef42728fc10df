import {randomFrom} from './random'
import {type Fields, type Log, randomHistory, type Step, told} from './slips'
import {forget} from './store/derived'
import {aBackend, type Client, type TestBackend} from './testing'

/** To try others: SEED=1000 HISTORIES=500 npx jest backend/corrections */
const FIRST = Number(process.env.SEED ?? 1)
const HISTORIES = Number(process.env.HISTORIES ?? 24)

const oil = {hang_muc: 'Thay nhớt', interval_km: 5000, interval_thang: 6}
const reminders = [
  {...oil, last_done_odo: 41_000, last_done_date: '2026-01-10'},
  {hang_muc: 'Đảo lốp', interval_km: 10_000},
  {hang_muc: 'Đăng kiểm', loai: 'dang_kiem', che_do: 'ngay_co_dinh', due_date: '2026-05-19'},
  {hang_muc: 'Thay gạt mưa', che_do: 'mot_lan', due_date: '2026-06-01'},
]
const ODOMETERS: [number, number] = [45_000, 9000]

/** Does all that on a phone of its own, and tells what the server then says of both vehicles. */
async function lived(steps: Step[], end: number, check?: (life: Life) => Promise<void>) {
  const backend = await aBackend('empty', '2026-03-14T17:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const vehicles: number[] = []
  for (const odo_ban_dau of ODOMETERS) {
    const vehicle = await owner.addVehicle({odo_ban_dau, ngay_mua: '2024-02-10'})
    for (const reminder of reminders) await owner.post(`/vehicles/${vehicle}/reminders`, reminder)
    vehicles.push(vehicle)
  }
  const life: Life = {backend, owner, vehicles, ids: new Map()}
  let now = 0
  for (const step of steps) {
    backend.later(step.at - now)
    now = step.at
    const status = await take(step, life)
    if (status >= 300) throw new Error(`${status} for ${told(step)}`)
    await check?.(life)
  }
  backend.later(end - now)
  const answers = await Promise.all(vehicles.map(vehicle => allAbout(owner, vehicle)))
  await backend.close()
  return answers
}

type Life = {backend: TestBackend; owner: Client; vehicles: number[]; ids: Map<number, number>}

async function take(step: Step, {backend, owner, vehicles, ids}: Life): Promise<number> {
  const of = (vehicle: number) => vehicles[vehicle] ?? 0
  const id = 'entry' in step ? ids.get(step.entry) : undefined
  switch (step.does) {
    case 'add': {
      const {log, vehicle, fields} = step.as
      const path = log === 'odometer' ? `/vehicles/${of(vehicle)}/odometer` : `/${log}`
      const {status, body} = await owner.post(path, bodyOf(log, of(vehicle), fields))
      // What is shown already is answered with 200 and not stored again.
      if (status === 201) ids.set(step.entry, body.data.id)
      return status
    }
    case 'correct': {
      const {log, vehicle, fields} = step.as
      return (await owner.put(`/${log}/${id}`, bodyOf(log, of(vehicle), fields))).status
    }
    case 'delete':
      if (!id) return 200
      return (await owner.delete(`/${step.as.log}/${id}`)).status
    case 'drive': {
      const ended = backend.now().getTime()
      const {status, body} = await owner.post('/gps/trips', {
        vehicle_id: of(step.vehicle),
        started_at: new Date(ended - 1_800_000).toISOString(),
        ended_at: new Date(ended).toISOString(),
        distance_km: step.km,
      })
      ids.set(step.entry, body.data.id)
      return status
    }
    case 'forget drive':
      return (await owner.delete(`/gps/trips/${id}`)).status
    case 'refuel as shown': {
      const {odo_hien_tai} = (await owner.get(`/vehicles/${of(step.vehicle)}`)).body.data
      const filledIn = {odometer: odo_hien_tai, is_odometer_filled_in: true}
      const refuel = {vehicle_id: of(step.vehicle), tong_tien: 500_000, so_lit: 20, ...filledIn}
      return (await owner.post('/refuels', refuel)).status
    }
    case 'create usual reminders':
      return (await owner.post(`/vehicles/${of(step.vehicle)}/reminders/seed`)).status
    case 'confirm':
      return (await owner.post(`/vehicles/${of(step.vehicle)}/reminders/confirm-all`)).status
    case 'done':
    case 'take done back':
    case 'note': {
      const {data} = (await owner.get(`/vehicles/${of(step.vehicle)}/reminders`)).body
      const all: Record<string, unknown>[] = data.map((one: {reminder: object}) => one.reminder)
      const statuses = all.map(async reminder => {
        const path = `/reminders/${reminder.id}`
        // The form returns what it was opened with.
        if (step.does === 'note') return owner.put(path, {...reminder, ghi_chu: `${step.at}`})
        if (reminder.hang_muc !== step.item) return {status: 200}
        if (step.does === 'done') {
          const answer = await owner.post(`${path}/done`, {last_done_odo: step.odometer})
          // Other slips make its odometer look wrong; people then leave it out.
          return answer.status === 422 ? owner.post(`${path}/done`) : answer
        }
        return owner.put(path, {...reminder, last_done_date: null})
      })
      return Math.max(...(await Promise.all(statuses)).map(({status}) => status))
    }
  }
}

function bodyOf(log: Log, vehicle_id: number, fields: Fields) {
  if (log === 'refuels') {
    const typed = {...fields, is_odometer_filled_in: false}
    return {vehicle_id, tong_tien: 500_000, so_lit: 20, ...typed}
  }
  return log === 'services' ? {vehicle_id, chi_phi: 300_000, ...fields} : fields
}

const paths = [
  'reminders',
  'health',
  'cost-summary?scope=lifetime',
  'cost-summary?days=60',
  'report?nam=2026',
  'report?nam=2027',
  'reports?at=2026-05-01',
  'reports?period=quarter',
]

async function allAbout({get}: Client, vehicle: number) {
  const logs = ['odometer', 'refuels', 'services'].map(log => `/${log}?vehicle=${vehicle}`)
  const answers = [...logs, ...paths.map(path => `/vehicles/${vehicle}/${path}`)].map(
    async path => [path, withoutIds((await get(path)).body)],
  )
  const {meta} = (await get(`/odometer?vehicle=${vehicle}`)).body
  return {tracked: meta.total_km_tracked, answers: await Promise.all(answers)}
}

const withoutIds = (body: unknown) =>
  JSON.parse(JSON.stringify(body, (key, value) => (key === 'id' ? undefined : value)))

it(
  `says after ${HISTORIES} random histories with slips what it says without them`,
  async () => {
    for (let seed = FIRST; seed < FIRST + HISTORIES; seed++) {
      const {truth, withSlips, end, driven} = randomHistory(randomFrom(seed), ODOMETERS)
      try {
        const clean = await lived(truth, end)
        expect(await lived(withSlips, end)).toEqual(clean)
        expect(clean.map(({tracked}) => tracked)).toEqual(driven)
      } catch (error) {
        const steps = withSlips.map(told).join('\n')
        throw new Error(`Seed ${seed}:\n${steps}\n\n${(error as Error).message}`)
      }
    }
  },
  HISTORIES * 10_000,
)

/** Each takes as long as many of the others. */
const REMEMBERED = Math.ceil(HISTORIES / 8)

it(
  `remembers after each step of ${REMEMBERED} random histories what it would work out anew`,
  async () => {
    for (let seed = FIRST; seed < FIRST + REMEMBERED; seed++) {
      const {withSlips, end} = randomHistory(randomFrom(seed), ODOMETERS)
      await lived(withSlips, end, async ({backend, owner, vehicles}) => {
        const answers = () => Promise.all(vehicles.map(vehicle => screensOf(owner, vehicle)))
        const remembered = await answers()
        forget(backend.store)
        expect(remembered).toEqual(await answers())
      })
    }
  },
  REMEMBERED * 60_000,
)

async function screensOf(owner: Client, vehicle: number) {
  const more = [
    '/vehicles',
    `/dashboard?vehicle=${vehicle}`,
    `/timeline?vehicle=${vehicle}`,
    `/gps/trips/stats?vehicle_id=${vehicle}&period=month`,
  ].map(async path => (await owner.get(path)).body)
  return [await allAbout(owner, vehicle), await Promise.all(more)]
}
