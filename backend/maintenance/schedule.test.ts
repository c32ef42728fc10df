import {aBackend} from '../testing'
import {itemsOf} from '../vehicles/vehicle'
import {itemsFor} from './items'
import {positionOn, scheduleFor} from './schedule'

it('puts each item where its cycle ends, and those without distance apart', () => {
  const {routine, by_km, by_time} = scheduleFor(itemsFor('car'), null)
  const keys = (list: {key: string}[] = []) => list.map(({key}) => key)
  expect([...by_km.keys()].at(-1)).toBe(100_000)
  expect(keys(by_km.get(5000))).toEqual(['engine_oil'])
  expect(keys(by_km.get(10_000))).toEqual(expect.arrayContaining(['engine_oil', 'oil_filter']))
  expect(keys(routine)).not.toContain('tyres')
  expect(keys(by_time)).toContain('battery')
  expect(keys(itemsFor('electricMotorbike'))).not.toContain('engine_oil')
})

it.each([
  ['far on', 148_000, 150_000],
  ['at a milestone', 10_000, 15_000],
  ['unknown', null, null],
])('finds the next milestone of an odometer that is %s', (_, current, next_checkpoint) => {
  const position = positionOn(scheduleFor(itemsFor('car'), current), {
    current,
    services: [{key: 'engine_oil', odometer: 146_000}],
    tracked: new Set(['battery']),
  })
  expect(position).toMatchObject({next_checkpoint, tracked: {battery: true}})
  expect(position.done).toEqual(current === 148_000 ? {engine_oil: true} : expect.anything())
})

it.each([
  ['Honda', 'Wave Alpha', []],
  ['Yamaha', 'Exciter', ['coolant']],
  ['Honda', 'Vision', ['gearbox_oil', 'drive_belt']],
  ['Honda', 'Air Blade', ['coolant', 'gearbox_oil', 'drive_belt']],
  ['VinFast', 'Evo200', []],
])('asks for nothing that a %s %s doesn’t have', (make, model, parts) => {
  const fuel_type = make === 'VinFast' ? 'Điện' : 'Xăng'
  const work = itemsOf({make, model, fuel_type, vehicle_spec_id: null}).map(({key}) => key)
  expect(work.filter(key => ['coolant', 'gearbox_oil', 'drive_belt'].includes(key))).toEqual(parts)
  expect(work).toContain('brake_pads')
})

it('shows the demo car on the schedule of its model, and none of an unknown model', async () => {
  const backend = await aBackend('demo')
  const demo = await backend.signIn('demo@example.com')
  const {data} = (await demo.get('/vehicle-specs/201/schedule', {'accept-language': 'en'})).body
  const [own] = data.specs.filter((spec: {personalization?: object}) => spec.personalization)
  expect(data).toMatchObject({brand: {name: 'Honda'}, model: {name: 'City'}})
  expect(own.personalization).toMatchObject({next_checkpoint: 50_000, remaining_km: 900})
  expect(own.by_km['50000'][0]).toMatchObject({
    hang_muc_label: 'Engine oil change',
    source: 'generic',
    cost: {median: expect.any(Number)},
  })
  expect((await demo.get('/vehicle-specs/9999/schedule')).status).toBe(404)
  await backend.close()
})
