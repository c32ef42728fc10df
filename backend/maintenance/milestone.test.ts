import type {Told} from '../reminders/followLog'
import {aBackend} from '../testing'
import {itemsFor} from './items'
import {nextMilestone} from './milestone'

const at = (current: number | null, services: {key: string; odometer: number}[] = []) =>
  nextMilestone(
    {work: itemsFor('car'), current, services, tracked: new Set(['air_filter'])},
    new Map(),
  )

it('shows what falls due at the next round figure, from 1,000 km before it', () => {
  expect(at(8999)).toBeUndefined()
  expect(at(null)).toBeUndefined()
  expect(at(9000)).toMatchObject({checkpoint: 10_000, remaining_km: 1000})
  expect(at(10_000)).toBeUndefined()
  const items = at(19_100, [
    {key: 'engine_oil', odometer: 15_200},
    {key: 'oil_filter', odometer: 10_000},
  ])?.items.map(({key, done, tracked}) => [key, done, tracked])
  expect(items).toEqual([
    ['engine_oil', true, false],
    ['oil_filter', false, false],
    ['air_filter', false, true],
    ['tyre_rotation', false, false],
    ['wheel_alignment', false, false],
    ['brake_pads', false, false],
  ])
})

it('doesn’t come up any more once its odometer was probably passed', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 18_600})
  const days = (count: number) => backend.later(count * 86_400)
  const left = async () => {
    const {upcoming_milestone: next} = (await owner.get(`/vehicles/${id}`)).body.meta
    return next && [next.checkpoint, next.remaining_km, next.remaining_km_estimated]
  }
  days(10)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 19_600})
  expect(await left()).toEqual([20_000, 400, false])
  days(3)
  expect(await left()).toEqual([20_000, 100, true])
  days(2)
  expect(await left()).toBeUndefined()
  await backend.close()
})

it('isn’t told that work is done by a mistyped odometer, nor by a task that is over', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle({odo_ban_dau: 44_000})
  const check = {hang_muc: 'Kiểm tra má phanh', che_do: 'mot_lan', due_date: '2026-06-01'}
  await owner.post(`/vehicles/${vehicle_id}/reminders`, check)
  const items = async () => {
    const {meta} = (await owner.get(`/vehicles/${vehicle_id}`)).body
    return meta.upcoming_milestone.items.map(
      ({hang_muc, done, tracked}: Pick<Told, 'hang_muc'> & {done: boolean; tracked: boolean}) =>
        [hang_muc, done, tracked].join(' '),
    )
  }
  backend.later(100 * 86_400)
  await owner.post(`/vehicles/${vehicle_id}/odometer`, {odometer: 49_000})
  expect(await items()).toContain('brake_pads false true')
  // 400,100 for 40,100.
  await owner.post('/services', {
    vehicle_id,
    hang_muc: 'Thay nhớt',
    ngay: '2026-03-01',
    odometer: 400_100,
  })
  await owner.post('/services', {vehicle_id, hang_muc: check.hang_muc})
  expect(await items()).toEqual(
    expect.arrayContaining(['engine_oil false false', 'brake_pads true false']),
  )
  await backend.close()
})
