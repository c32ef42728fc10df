import {nearestReminder, type Reminder} from '@/api/reminders'
import {translate} from '@/i18n'
import {DEFAULT_REGION, translateUnits} from '@/region'
import {usRegion} from '../../../test/regions'
import {cycleText, reminderRemainingText, shortRemainingText} from './dueState'
import {nextDueDay} from './renewal'

afterEach(() => jest.useRealTimers())

it.each<[Partial<Reminder>, string | null]>([
  [{remaining_days: -3, remaining_km: 250}, 'Quá 3 ngày · Còn 250 km'],
  [{remaining_days: 0, predicted_due_date: '2026-03-09'}, 'Hôm nay'],
  [{remaining_km: 1200, predicted_due_date: '2026-03-09'}, 'Còn 1.200 km · khoảng 09/03/2026'],
  [{remaining_km: -40}, 'Quá 40 km'],
  [{remaining_km: 660, remaining_km_estimated: true}, 'Còn ~660 km'],
  [{remaining_km: 0, remaining_km_estimated: true}, 'Đã đến hạn'],
  // Its days don't matter any more.
  [
    {remaining_days: 153, remaining_km: 660, predicted_due_date: '2026-03-09', status: 'sap_toi'},
    'Còn 660 km · khoảng 09/03/2026',
  ],
  [{}, null],
])('says how far off %j is', (state, text) => {
  expect(reminderRemainingText(state, translate, DEFAULT_REGION)).toBe(text)
})

it('converts distances together with their unit', () => {
  const t = translateUnits(translate, usRegion)
  expect(reminderRemainingText({remaining_km: 5000}, t, usRegion)).toBe('Còn 3,107 mi')
  expect(cycleText({interval_km: '5000', interval_thang: 6}, t, usRegion)).toBe(
    'Mỗi 3,107 mi / 6 tháng',
  )
})

it.each([
  ['2026-03-10', null, undefined, '2027-03-10'],
  ['2026-08-01T00:00:00Z', null, 12, '2027-08-01'],
  ['2021-07-15', null, 12, '2027-07-15'],
  ['2024-02-29', null, 12, '2027-02-28'],
  ['2027-02-28', 29, 12, '2028-02-29'],
  [null, null, 12, '2027-07-15'],
  // Old cars are inspected twice a year.
  ['2027-07-15', null, 6, '2028-01-15'],
  ['2025-08-31', null, 6, '2026-08-31'],
])(
  'renews a paper of %s, due on day %s of its month, for %s months until %s',
  (due_date, due_month_day, renewal_months, next) => {
    jest.useFakeTimers({now: new Date('2026-07-15T00:30:00')})
    expect(nextDueDay({due_date, due_month_day, renewal_months})).toBe(next)
  },
)

it.each<[Partial<Reminder>, string]>([
  [{remaining_days: 150, remaining_km: -800}, 'Quá 800 km'],
  [{remaining_days: -3, remaining_km: 250}, 'Quá 3 ngày'],
  [{remaining_days: 0}, 'Hôm nay'],
  [{remaining_days: 12, remaining_km: 250}, 'Còn 12 ngày'],
  // Nobody has confirmed when it was last done.
  [{remaining_days: 12, cho_xac_nhan: true}, 'Còn ~12 ngày'],
  [{remaining_km: 2700, cho_xac_nhan: true}, 'Còn ~2.700 km'],
  [{remaining_days: 90, remaining_km: 3, status: 'sap_toi'}, 'Còn 3 km'],
])('says of %j in few words what ends first', (state, text) => {
  expect(shortRemainingText(state, translate, DEFAULT_REGION)).toBe(text)
})

it('finds the reminder that falls due first, the earlier one among equals', () => {
  const nearest = (...states: Partial<Reminder>[]) => {
    const found = nearestReminder(
      states.map((state, id): Reminder => ({id, hang_muc: 'Thay nhớt', ...state})),
      '2026-07-01',
    )
    return found && [found.reminder.id, found.days]
  }
  const days = (remaining_days?: number) => ({remaining_days})
  expect(nearest(days(), days(40), days(-2), days(-2))).toEqual([2, -2])
  expect(nearest(days())).toBeNull()

  // At the vehicle's pace, 1,000 km are driven long before half a year is over.
  const oil = {remaining_days: 101, remaining_km: 1000, predicted_due_date: '2026-07-26'}
  expect(nearest(days(40), oil)).toEqual([1, 25])
  // Nobody knows the pace of a new car, but its oil is due.
  expect(nearest(days(40), {...oil, remaining_km: -5, predicted_due_date: null})).toEqual([1, 0])
})
