import {addDays} from './days'
import {type Random, randomFrom} from './random'
import {aBackend, type Client, type TestBackend} from './testing'

/** To try others: SEED=1000 HISTORIES=500 npx jest backend/corrections */
const FIRST = Number(process.env.SEED ?? 1)
const HISTORIES = Number(process.env.HISTORIES ?? 24)
const DAY = 86_400

type Log = 'refuels' | 'services' | 'odometer'
type Fields = {ngay: string; odometer?: number; hang_muc?: string; loai?: string}
type Entry = {log: Log; vehicle: number; fields: Fields}

/** What somebody does, in seconds since the start. Steps of the same entry have its number. */
type Step = {at: number} & (
  | {does: 'add' | 'correct'; entry: number; as: Entry}
  | {does: 'delete'; entry: number; as: Entry}
  | {does: 'drive'; entry: number; vehicle: number; km: number}
  | {does: 'forget drive'; entry: number}
  | {does: 'confirm' | 'create usual reminders'; vehicle: number}
  | {does: 'note' | 'done'; vehicle: number; item?: string}
)

const START = '2026-03-15'
const items = ['Thay nhớt', 'Đăng kiểm', 'Thay gạt mưa', 'Rửa xe']
const oil = {hang_muc: 'Thay dầu máy', interval_km: 5000, interval_thang: 6}
const reminders = [
  {...oil, last_done_odo: 41_000, last_done_date: '2026-01-10'},
  {hang_muc: 'Đảo lốp', interval_km: 10_000},
  {hang_muc: 'Đăng kiểm', loai: 'dang_kiem', che_do: 'ngay_co_dinh', due_date: '2026-05-19'},
  {hang_muc: 'Thay gạt mưa', che_do: 'mot_lan', due_date: '2026-06-01'},
]

/** Some months with a car, as they were and with slips that are all put right in the end. */
function history({whole, chance, pick}: Random) {
  const truth: Step[] = []
  const slips: Step[] = []
  const driven = [0, 0]
  const shown = [45_000, 9000]
  let at = 0
  let count = 0
  const dayAt = (seconds: number) => addDays(START, Math.floor(seconds / DAY))
  /** Odometers end in 0 and those of slips in 1, so that none is taken for unchanged. */
  const wrongOdometer = (km = 45_000) =>
    Math.floor(pick([km * 10, km / 10, km + 1000, Math.max(0, km - 900), km + 90]) / 10) * 10 + 1

  function mistaken({log, vehicle, fields}: Entry): Entry {
    const wrong = {...fields}
    if (chance(0.6)) wrong.odometer = wrongOdometer(fields.odometer)
    if (chance(0.4)) wrong.ngay = addDays(fields.ngay, -whole(1, 200))
    if (fields.hang_muc && chance(0.4)) wrong.hang_muc = pick(items)
    if (log !== 'odometer' && chance(0.2)) delete wrong.odometer
    return {log, vehicle: log === 'services' && chance(0.4) ? 1 - vehicle : vehicle, fields: wrong}
  }
  const later = () => at + whole(60, 40 * DAY)

  function enter(as: Entry) {
    const entry = ++count
    const step: Step = {at, does: 'add', entry, as}
    truth.push(step)
    if (!chance(0.4)) return slips.push(step)
    const corrected = later()
    if (chance(0.5)) slips.push({...step, as: mistaken(as)})
    else
      slips.push(step, {at: whole(at + 1, corrected - 1), does: 'correct', entry, as: mistaken(as)})
    return slips.push({at: corrected, does: 'correct', entry, as})
  }

  for (let steps = whole(8, 22); steps > 0; steps--) {
    at += whole(DAY, 12 * DAY)
    const vehicle = chance(0.75) ? 0 : 1
    const both = (step: Step) => [truth, slips].map(steps => steps.push(step))
    const way = whole(20, 39) * 10
    const isReplaced = chance(0.05) && (shown[vehicle] ?? 0) > 9000
    if (!isReplaced && chance(0.3))
      both({at: at - 3600, does: 'drive', entry: ++count, vehicle, km: whole(1, 15) * 10 + 5})
    shown[vehicle] = isReplaced ? 100 : (shown[vehicle] ?? 0) + way
    if (!isReplaced) driven[vehicle] = (driven[vehicle] ?? 0) + way
    const log = pick(['refuels', 'services', 'odometer'] as const)
    const fields: Fields = {ngay: dayAt(at), odometer: shown[vehicle]}
    if (log === 'services') fields.hang_muc = pick(items)
    enter({log, vehicle, fields})
    if (chance(0.2)) {
      const old = {ngay: addDays(dayAt(at), -whole(30, 400)), hang_muc: pick(items)}
      at += 60
      enter({log: 'services', vehicle, fields: old})
    }
    if (chance(0.3)) {
      const entry = ++count
      const as = mistaken({
        log: pick(['refuels', 'services', 'odometer']),
        vehicle,
        fields: {ngay: dayAt(at), hang_muc: pick(items), odometer: wrongOdometer(shown[vehicle])},
      })
      if (as.log === 'odometer') as.fields.odometer ??= 1
      slips.push(
        {at: at + 120, does: 'add', entry, as},
        {at: later() + 121, does: 'delete', entry, as},
      )
    }
    if (chance(0.1)) {
      const entry = ++count
      slips.push(
        {at: at + 180, does: 'drive', entry, vehicle, km: whole(5, 300)},
        {at: later() + 181, does: 'forget drive', entry},
      )
    }
    const extra = whole(0, 12)
    if (extra === 0)
      both({at: at + 240, does: 'done', vehicle, item: pick(['Thay dầu máy', 'Đảo lốp'])})
    if (extra < 3) both({at: at + 300, does: 'note', vehicle})
    if (extra === 4) both({at: at + 360, does: 'create usual reminders', vehicle})
    if (extra === 5) both({at: at + 420, does: 'confirm', vehicle})
    at += 500
  }
  const end = Math.max(...slips.map(step => step.at)) + DAY
  const inTime = (steps: Step[]) => steps.sort((one, other) => one.at - other.at)
  return {truth: inTime(truth), slips: inTime(slips), end, driven}
}

/** Does all that on a phone of its own, and tells what the server then says of both vehicles. */
async function lived(steps: Step[], end: number) {
  const backend = await aBackend('empty', '2026-03-14T17:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const vehicles = [
    await owner.addVehicle({odo_ban_dau: 45_000, ngay_mua: '2024-02-10'}),
    await owner.addVehicle({odo_ban_dau: 9000}),
  ]
  for (const vehicle of vehicles) {
    for (const reminder of reminders) await owner.post(`/vehicles/${vehicle}/reminders`, reminder)
  }
  const ids = new Map<number, number>()
  let now = 0
  for (const step of steps) {
    backend.later(step.at - now)
    now = step.at
    const status = await take(step, {backend, owner, vehicles, ids})
    if (status >= 300) throw new Error(`${status} for ${told(step)}`)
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
    case 'create usual reminders':
      return (await owner.post(`/vehicles/${of(step.vehicle)}/reminders/seed`)).status
    case 'confirm':
      return (await owner.post(`/vehicles/${of(step.vehicle)}/reminders/confirm-all`)).status
    case 'done':
    case 'note': {
      const {data} = (await owner.get(`/vehicles/${of(step.vehicle)}/reminders`)).body
      const all: Record<string, unknown>[] = data.map((one: {reminder: object}) => one.reminder)
      const statuses = all.map(async reminder => {
        const path = `/reminders/${reminder.id}`
        // The form returns what it was opened with.
        if (step.does === 'note') return owner.put(path, {...reminder, ghi_chu: `${step.at}`})
        return reminder.hang_muc === step.item ? owner.post(`${path}/done`) : {status: 200}
      })
      return Math.max(...(await Promise.all(statuses)).map(({status}) => status))
    }
  }
}

function bodyOf(log: Log, vehicle_id: number, fields: Fields) {
  if (log === 'refuels') return {vehicle_id, tong_tien: 500_000, so_lit: 20, ...fields}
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

const told = ({at, does, ...step}: Step) =>
  `day ${(at / DAY).toFixed(3)}: ${does} ${JSON.stringify(step)}`

it(
  `says after ${HISTORIES} random histories with slips what it says without them`,
  async () => {
    for (let seed = FIRST; seed < FIRST + HISTORIES; seed++) {
      const {truth, slips, end, driven} = history(randomFrom(seed))
      try {
        const clean = await lived(truth, end)
        expect(await lived(slips, end)).toEqual(clean)
        expect(clean.map(({tracked}) => tracked)).toEqual(driven)
      } catch (error) {
        const steps = slips.map(told).join('\n')
        throw new Error(`Seed ${seed}:\n${steps}\n\n${(error as Error).message}`)
      }
    }
  },
  HISTORIES * 10_000,
)
