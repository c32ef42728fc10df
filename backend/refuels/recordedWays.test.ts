import {randomFrom} from '../random'
import {aBackend} from '../testing'

const KM = 150
const L100 = 2.2
const wave = {make: 'Honda', model: 'Wave Alpha'}

type Life = {
  vehicle?: object
  /** Whether the phone records a ride, of which each day has five. */
  records(ride: number, chance: (probability: number) => boolean): boolean
  readsEvery?: number
}

/** What Home tells, evening by evening, to a rider whose refuels keep the odometer that the form had filled in. */
async function toldTo({vehicle, records, readsEvery}: Life) {
  const backend = await aBackend('empty', '2026-03-01T00:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 48_200, ...vehicle})
  const {chance} = randomFrom(3)
  const told: (number | null)[] = []
  const so_lit = (KM * L100) / 100
  for (let day = 1; day <= 28; day++) {
    for (let ride = 5 * day; ride < 5 * day + 5; ride++) {
      backend.later(2 * 3600)
      if (!records(ride, chance)) continue
      const now = backend.now().getTime()
      const [started_at, ended_at] = [60, 20].map(ago => new Date(now - ago * 60_000).toISOString())
      await owner.post('/gps/trips', {vehicle_id: id, started_at, ended_at, distance_km: KM / 5})
    }
    if (readsEvery && day % readsEvery === 0)
      await owner.post(`/vehicles/${id}/odometer`, {odometer: 48_200 + KM * day})
    const odometer = (await owner.get(`/vehicles/${id}`)).body.data.odo_hien_tai
    const read = {odometer, is_odometer_filled_in: true, is_full_tank: day % 3 > 0}
    await owner.post('/refuels', {vehicle_id: id, so_lit, tong_tien: 73_000, ...read})
    told.push((await owner.get(`/dashboard?vehicle=${id}`)).body.data.consumption)
    backend.later(14 * 3600)
  }
  await backend.close()
  return told
}

const someRides: Life['records'] = (_, chance) => chance(0.3)

it.each<[string, Life, isKnown: boolean]>([
  ['recorded a single ride', {records: ride => ride === 10}, false],
  ['recorded some rides', {vehicle: wave, records: someRides}, false],
  ['recorded some rides, and reads the odometer weekly', {records: someRides, readsEvery: 7}, true],
  ['recorded all rides', {vehicle: wave, records: () => true}, true],
])('tells the true consumption or none to who %s', async (_, life, isKnown) => {
  const told = await toldTo(life)
  const wrong = told.filter(l100km => l100km !== null && Math.abs(l100km / L100 - 1) > 0.25)
  expect([wrong, told.at(-1) !== null]).toEqual([[], isKnown])
})

it('lists no odometer as read that a form filled in days after it', async () => {
  const backend = await aBackend('empty', '2026-03-01T00:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 48_200, ...wave})
  backend.later(10 * 86_400)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 49_700})
  for (let day = 0; day < 4; day++) {
    backend.later(86_400)
    const read = day % 2 ? {} : {odometer: 49_700, is_odometer_filled_in: true}
    await owner.post('/refuels', {vehicle_id: id, so_lit: 3.3, tong_tien: 73_000, ...read})
  }
  const {data} = (await owner.get(`/refuels?vehicle=${id}`)).body
  const shown = data.map(({odometer, est_odo}: Record<string, unknown>) => [odometer, est_odo])
  expect(shown).toEqual([50_300, 50_150, 50_000, 49_850].map(km => [null, km]))
  await backend.close()
})
