import {odometerLine} from '../odometer/line'
import type {Schedule} from '../reminders/evaluate'
import {followed} from './reminders'

const line = odometerLine([
  {ngay: '2025-12-01', odometer: 10_000},
  {ngay: '2026-03-10', odometer: 14_000},
])
const oil = {
  hang_muc: 'Thay dầu máy',
  che_do: 'chu_ky',
  interval_km: 5000,
  interval_thang: null,
  last_done_odo: 9000,
  last_done_date: '2025-11-01',
  due_date: null,
  is_active: true,
  cho_xac_nhan: false,
  created_at: '2025-01-01',
} as const
const inspection = {...oil, hang_muc: 'Đăng kiểm', che_do: 'ngay_co_dinh'} as const

const after = (
  reminder: Schedule & {hang_muc: string; cho_xac_nhan: boolean},
  [ngay, odometer]: [string, number | null],
  change = {isNew: true} as {isNew: boolean; before?: string},
) => {
  const services = [{hang_muc: 'engine oil change', ngay, odometer}]
  const item = reminder.che_do === 'chu_ky' ? services : [{hang_muc: 'dang kiem', ngay, odometer}]
  return followed(reminder, item, change, line, '2026-03-10')
}

it.each([
  ['the work', ['2026-03-09', 13_900], {}, {last_done_odo: 13_900, last_done_date: '2026-03-09'}],
  ['work without odometer', ['2025-12-26', null], {}, {last_done_odo: 11_010}],
  ['older work, logged late', ['2025-06-01', 5000], {}, undefined],
  [
    'older work than was guessed',
    ['2025-06-01', 5000],
    {cho_xac_nhan: true},
    {last_done_odo: 5000},
  ],
  ['work on what is switched off', ['2026-03-09', 13_900], {is_active: false}, undefined],
] as const)('counts anew from %s', (_, [ngay, odometer], differences, changes) => {
  const moved = after({...oil, ...differences}, [ngay, odometer])
  if (changes) expect(moved).toMatchObject(changes)
  else expect(moved).toBeUndefined()
})

it('goes back with a service that is corrected or deleted', () => {
  const slip = {...oil, last_done_date: '2026-03-09', last_done_odo: 139_000}
  const change = {isNew: false, before: '2026-03-09'}
  expect(after(slip, ['2025-11-01', 9000], change)).toMatchObject({last_done_odo: 9000})
})

it.each([
  ['early', '2026-04-01', '2027-04-01'],
  ['two years late', '2024-02-01', '2027-02-01'],
  ['for the year before', '2026-11-20', undefined],
])('renews papers that were paid %s', (_, due_date, next) => {
  expect(after({...inspection, due_date}, ['2026-03-10', null])?.due_date).toBe(next)
  expect(after({...inspection, due_date}, ['2026-03-10', null], {isNew: false})).toBeUndefined()
})

it('ends a single task', () => {
  const single = {...inspection, che_do: 'mot_lan', due_date: '2026-05-01'} as const
  expect(after(single, ['2026-03-10', null])).toMatchObject({is_active: false})
  expect(after(single, ['2024-03-10', null])).toBeUndefined()
})
