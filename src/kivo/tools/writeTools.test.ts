import {useI18nStore} from '@/i18n'
import {answer, useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {about, aTalkingCar} from '../../../test/kivo'
import {growing} from '../../../test/lostAnswer'
import {usRegion} from '../../../test/regions'
import {answering, ok} from '../../../test/server'
import {ToolExecutor} from './executor'
import {ToolRegistry} from './registry'
import {SafetyPolicy} from './safetyPolicy'
import {buildWriteTools} from './writeTools'

const PETROL_CAR = about(7)
const AMERICAN_CAR = about(8, usRegion)

const server = answering(() => ({'get /refuels': ok({data: []})}))
beforeEach(() => {
  jest.useFakeTimers({now: new Date(2026, 2, 15, 9), doNotFake: ['setTimeout', 'queueMicrotask']})
})
afterEach(() => {
  useI18nStore.getState().setLang('vi')
  jest.useRealTimers()
})

const registry = new ToolRegistry()
for (const tool of buildWriteTools()) registry.register(tool)

/** Has the user agree to whatever is to be saved. `sheet` is what they have read. */
async function order(name: string, input: object, context = PETROL_CAR) {
  let sheet: string | undefined
  const executor = new ToolExecutor(
    registry,
    new SafetyPolicy(aTalkingCar().vehicleIO),
    async (_, summary) => {
      sheet = summary
      return true
    },
  )
  const {content} = await executor.execute({id: 't1', name, input: {...input}}, context)
  return {sheet, outcome: JSON.parse(content)}
}

it('takes no refuel for a full tank unless the user has said so', async () => {
  const said = {so_lit: 5, tong_tien: '150000', odometer: ''}
  const {sheet} = await order('fuel.create', said)
  expect(sheet).toBe('Ghi đổ xăng: 5,00 L, 150.000đ - đổ lửng (hôm nay).')
  const full = await order('fuel.create', {...said, is_full_tank: true})
  expect(full.sheet).toBe('Ghi đổ xăng: 5,00 L, 150.000đ - đổ đầy bình (hôm nay).')
  const refuel = {vehicle_id: 7, ngay: '2026-03-15', so_lit: 5, tong_tien: 150000}
  const stored = {...refuel, is_odometer_filled_in: false}
  expect(server.bodies()).toEqual([
    {...stored, is_full_tank: false},
    {...stored, is_full_tank: true},
  ])
})

it('shows all that will be saved before it asks', async () => {
  const circumstances = {ngay: '2026-03-14', ghi_chu: ' đi Đà Lạt '}
  const said = {so_lit: 5.125, tong_tien: 110000, odometer: 49200, cay_xang: 'PVOIL'}
  const oneOfTwo = {...PETROL_CAR, vehicleName: 'Honda City'}
  // The number alone of a type would say nothing to the user.
  server.answer({'get /fuel-types': ok({data: [{id: 3, ten: 'RON95-III', kich_hoat: true}]})})
  const around = '(Honda City, ngày 2026-03-14, ghi chú: đi Đà Lạt).'
  const sheets = [
    await order('fuel.create', {...said, ...circumstances, fuel_type_id: 3}, oneOfTwo),
    await order('odometer.create', {...said, ...circumstances}, oneOfTwo),
  ].map(({sheet}) => sheet)
  expect(sheets).toEqual([
    `Ghi đổ xăng: 5,125 L, 110.000đ, loại RON95-III - đổ lửng - công-tơ-mét 49.200 km - PVOIL ${around}`,
    `Ghi số công-tơ-mét: 49200 km ${around}`,
  ])
})

it('takes the figures of a vehicle elsewhere in its own units, and converts them once', async () => {
  await useI18nStore.getState().setLang('en')
  const said = {so_lit: 10, gia_lit: 3.5, odometer: 1000}
  expect((await order('fuel.create', said, AMERICAN_CAR)).sheet).toBe(
    'Save refuel: 10.00 gal, at $3.500/gal - partial fill - odometer 1,000 mi (today).',
  )
  const reading = {odometer: 1000, ngay: '2026-03-01'}
  expect((await order('odometer.create', reading, AMERICAN_CAR)).sheet).toBe(
    'Save odometer reading: 1000 mi (on 2026-03-01).',
  )
  expect(server.bodies()).toEqual([
    expect.objectContaining({so_lit: 37.854, gia_lit: expect.closeTo(0.9246, 4), odometer: 1609}),
    {odometer: 1609, ngay: '2026-03-01'},
  ])
})

it('converts the unit that was said into that of the vehicle', async () => {
  const gallons = {so_lit: 5, tong_tien: 400_000, volume_unit: 'gal'}
  expect((await order('fuel.create', gallons)).sheet).toContain('18,927 L, 400.000đ')
  const litres = {so_lit: 8, tong_tien: 7.9, volume_unit: 'L', currency: 'USD'}
  expect((await order('fuel.create', litres, AMERICAN_CAR)).sheet).toContain('2.113 gal, $7.90')
  const km = {odometer: 12_100, distance_unit: 'km'}
  expect((await order('odometer.create', km, AMERICAN_CAR)).sheet).toContain('7519 mi')
  expect(server.bodies()).toEqual([
    expect.objectContaining({so_lit: 18.927}),
    expect.objectContaining({so_lit: 8}),
    expect.objectContaining({odometer: 12_100}),
  ])
})

it('takes no money for that of the vehicle which is another', async () => {
  const said = {so_lit: 10, tong_tien: 50_000, currency: 'JPY'}
  expect(await order('fuel.create', said)).toEqual({
    outcome: {status: 'invalid_input', reason: 'other_currency', currency: 'VND'},
  })
})

it('shows that more was filled than the tank holds', async () => {
  const said = {so_lit: 49.5, tong_tien: 1_050_000}
  const inTank = async (tankLitres: number) =>
    (await order('fuel.create', said, {...PETROL_CAR, tankLitres})).sheet
  expect(await inTank(40)).toContain('Số lít nhiều hơn dung tích bình (40,00 L).')
  expect(await inTank(47)).not.toContain('dung tích')
})

const PRICES = {'get /fuel-types': ok({data: [{id: 1, ten: 'RON95', gia_hien_tai: 21000}]})}

it('works a past refuel out with the price of its day', async () => {
  server.answer({...PRICES, 'get /refuels/fuel-price': ok({gia: 24220})})
  const said = {tong_tien: 500_000, gia_lit: 21000, fuel_type_id: 1}
  const then = await order('fuel.create', {...said, ngay: '2026-02-20'})
  expect(then.sheet).toContain('24.220đ/L')
  await order('fuel.create', said)
  await order('fuel.create', {...said, gia_lit: 22000, ngay: '2026-02-20'})
  expect(server.bodies()).toEqual(
    [24220, 21000, 22000].map(gia_lit => expect.objectContaining({gia_lit, tong_tien: 500_000})),
  )
})

it.each([
  ['odometer.create', {}, 'missing_odometer'],
  ['odometer.create', {odometer: ''}, 'missing_odometer'],
  ['odometer.create', {odometer: -5}, 'missing_odometer'],
  ['odometer.create', {odometer: 99_000_000}, 'impossible_odometer'],
  ['odometer.create', {odometer: 5, ngay: '2026-03-16'}, 'impossible_day'],
  ['odometer.create', {odometer: 5, ngay: '28/12'}, 'impossible_day'],
  ['fuel.create', {tong_tien: 1000000}, 'need_at_least_2_of_3_amounts'],
  ['fuel.create', {tong_tien: 1000000, so_lit: 0}, 'need_at_least_2_of_3_amounts'],
  ['fuel.create', {tong_tien: 3, gia_lit: 21000}, 'impossible_amount_of_money'],
  ['fuel.create', {tong_tien: 100000, so_lit: 4_000_000}, 'impossible_volume'],
  ['fuel.create', {tong_tien: 1000, gia_lit: 21000}, 'impossible_volume'],
  ['fuel.create', {tong_tien: 5_000_000, so_lit: 2}, 'impossible_price'],
  ['fuel.create', {tong_tien: 100000, so_lit: -5, gia_lit: 21000}, 'negative_amount'],
])('asks nobody about what makes no record: %s %j', async (name, input, reason) => {
  server.answer(PRICES)
  const {sheet, outcome} = await order(name, input)
  expect(outcome).toEqual({status: 'invalid_input', reason})
  expect(sheet).toBeUndefined()
  expect(server.changes()).toEqual([])
})

const READINGS = [
  {id: 3, odometer: 490_000, ngay: '2026-03-12', warning: 'Bạn kiểm tra lại nhé.'},
  {id: 2, odometer: 49_000, ngay: '2026-03-10'},
  {id: 1, odometer: 48_000, ngay: '2026-02-10'},
]

it.each([
  [{odometer: 49_300}, undefined],
  [{odometer: 4930}, 'Số công-tơ-mét thấp hơn lần ghi trước (49.000 km)'],
  [{odometer: 493_000}, 'Số công-tơ-mét tăng quá nhiều so với lần ghi gần nhất (49.000 km)'],
  [{odometer: 49_300, ngay: '2026-03-01'}, 'không khớp với lần ghi sau đó (49.000 km)'],
])('shows what speaks against an odometer before it is saved: %j', async (said, doubt = '') => {
  server.answer({'get /odometer': ok({data: READINGS})})
  const refuel = {so_lit: 5, tong_tien: 110_000, ...said}
  for (const [name, input] of [
    ['odometer.create', said],
    ['fuel.create', refuel],
  ] as const) {
    const {sheet} = await order(name, input)
    expect(sheet).toContain(doubt)
    expect(sheet?.includes('kiểm tra lại')).toBe(!!doubt)
  }
})

it('doubts a way much longer than those between refuels, as the server does', async () => {
  const refuels = [5, 4, 3, 2, 1].map(id => ({
    id,
    odometer: 45_000 + 500 * id,
    ngay: `2026-02-0${id}`,
  }))
  server.answer({
    'get /odometer': ok({data: READINGS}),
    'get /refuels': ok({data: refuels}),
  })
  expect((await order('odometer.create', {odometer: 49_900})).sheet).not.toContain('kiểm tra lại')
  expect((await order('odometer.create', {odometer: 52_000})).sheet).toContain('tăng quá nhiều')
})

it('passes on why the server refused', async () => {
  server.answer({'post /refuels': {status: 422, data: {message: 'Ngày ở tương lai'}}})
  const {outcome} = await order('fuel.create', {so_lit: 5, gia_lit: 20000})
  expect(outcome).toEqual({status: 'rejected', reason: 'Ngày ở tương lai'})
})

it('asks before it saves a refuel again whose first answer was lost', async () => {
  const log = growing([], {list: '/refuels', add: '/refuels'})
  server.answer(log.answers)
  const said = {so_lit: 5, tong_tien: 150000}
  simulatedPhone.network.answerNext('lost')
  const lost = await order('fuel.create', said)
  expect(lost.outcome).toEqual({status: 'unavailable', reason: 'save_failed'})
  let button = 'Quay lại'
  const off = useQuestions.subscribe(({waiting: [question]}) => {
    if (question)
      answer(
        question,
        question.buttons?.find(({text}) => text === button),
      )
  })
  const declined = {status: 'cancelled', reason: 'user_declined'}
  expect((await order('fuel.create', said)).outcome).toEqual(declined)
  button = 'Không ghi thêm'
  const {outcome} = await order('fuel.create', said)
  expect(outcome).toMatchObject({status: 'ok', data: {tong_tien: 150000}})
  off()
  expect(log.rows).toHaveLength(1)
})
