import {useI18nStore} from '@/i18n'
import {answer, useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {about} from '../../../test/kivo'
import {growing} from '../../../test/lostAnswer'
import {usRegion} from '../../../test/regions'
import {answering} from '../../../test/server'
import {buildWriteTools} from './writeTools'

const PETROL_CAR = about(7)
const AMERICAN_CAR = about(8, usRegion)

const server = answering()
beforeEach(() => {
  jest.useFakeTimers({now: new Date(2026, 2, 15, 9), doNotFake: ['setTimeout', 'queueMicrotask']})
})
afterEach(() => {
  useI18nStore.getState().setLang('vi')
  jest.useRealTimers()
})

const [odometer, refuel] = buildWriteTools()
const write = (tool = refuel, input = {}, context = PETROL_CAR) => tool?.execute(input, context)
const summary = (tool = refuel, input = {}, context = PETROL_CAR) =>
  tool?.confirmationSummary?.(input, context)

it('saves a refuel with what the user said, and leaves the third amount to the server', async () => {
  const said = {so_lit: 5, tong_tien: '150000', odometer: '', is_full_tank: false}
  expect(summary(refuel, said)).toBe('Ghi đổ xăng: 5,00 L, 150.000đ - đổ lửng (hôm nay).')
  await write(refuel, said)
  expect(server.bodies()).toEqual([
    {vehicle_id: 7, ngay: '2026-03-15', so_lit: 5, tong_tien: 150000, is_full_tank: false},
  ])
})

it('shows all that will be saved before it asks', () => {
  const circumstances = {ngay: '2026-03-14', ghi_chu: 'đi Đà Lạt'}
  const said = {so_lit: 5, tong_tien: 'abc', odometer: 49200, cay_xang: 'PVOIL', ...circumstances}
  const oneOfTwo = {...PETROL_CAR, vehicleName: 'Honda City'}
  const around = '(Honda City, ngày 2026-03-14, ghi chú: đi Đà Lạt).'
  expect([summary(refuel, said, oneOfTwo), summary(odometer, said, oneOfTwo)]).toEqual([
    `Ghi đổ xăng: 5,00 L - công-tơ-mét 49.200 km - PVOIL ${around}`,
    `Ghi số công-tơ-mét: 49200 km ${around}`,
  ])
})

it('takes the figures of a vehicle elsewhere in its own units, and converts them once', async () => {
  await useI18nStore.getState().setLang('en')
  const said = {so_lit: 10, gia_lit: 3.5, odometer: 1000}
  expect(summary(refuel, said, AMERICAN_CAR)).toBe(
    'Save refuel: 10.00 gal, at $3.500/gal - odometer 1,000 mi (today).',
  )
  await write(refuel, said, AMERICAN_CAR)
  expect(summary(odometer, {odometer: 1000, ngay: '2026-03-01'}, AMERICAN_CAR)).toBe(
    'Save odometer reading: 1000 mi (on 2026-03-01).',
  )
  await write(odometer, {odometer: 1000}, AMERICAN_CAR)
  expect(server.bodies()).toEqual([
    expect.objectContaining({so_lit: 37.854, gia_lit: expect.closeTo(0.9246, 4), odometer: 1609}),
    {odometer: 1609},
  ])
})

it.each([
  [odometer, {}, 'missing_odometer'],
  [odometer, {odometer: ''}, 'missing_odometer'],
  [odometer, {odometer: null}, 'missing_odometer'],
  [odometer, {odometer: -5}, 'missing_odometer'],
  [refuel, {tong_tien: 1000000}, 'need_at_least_2_of_3_amounts'],
  [refuel, {tong_tien: 1000000, so_lit: 0}, 'need_at_least_2_of_3_amounts'],
])('sends nothing that makes no record: %# %j', async (tool, input, reason) => {
  expect(await write(tool, input)).toEqual({status: 'invalid_input', reason})
  expect(server.changes()).toEqual([])
})

it('passes on why the server refused', async () => {
  server.answer({'post /refuels': {status: 422, data: {message: 'Ngày ở tương lai'}}})
  const outcome = await write(refuel, {so_lit: 5, gia_lit: 20000})
  expect(outcome).toEqual({status: 'rejected', reason: 'Ngày ở tương lai'})
})

it('asks before it saves a refuel again whose first answer was lost', async () => {
  const log = growing([], {list: '/refuels', add: '/refuels'})
  server.answer(log.answers)
  simulatedPhone.network.answerNext('lost')
  const said = {so_lit: 5, tong_tien: 150000}
  expect(await write(refuel, said)).toEqual({status: 'unavailable', reason: 'save_failed'})
  const off = useQuestions.subscribe(({waiting: [question]}) => {
    if (question) answer(question, question.buttons?.at(-1))
  })
  expect(await write(refuel, said)).toMatchObject({status: 'ok', data: {tong_tien: 150000}})
  off()
  expect(log.rows).toHaveLength(1)
})
