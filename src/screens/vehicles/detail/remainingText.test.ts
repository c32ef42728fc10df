import {nearestReminder, type Reminder} from '@/api/reminders'
import {translate} from '@/i18n'
import {remainingText} from './remainingText'

const TODAY = '2026-07-01'
const aReminder = (state: Partial<Reminder>): Reminder => ({id: 1, hang_muc: 'Thay nhớt', ...state})

it.each<[Partial<Reminder>, string, string]>([
  [{remaining_days: -3, remaining_km: 500}, 'Quá hạn', 'error'],
  [{remaining_days: 30}, 'Còn 30 ngày', 'error'],
  [{days_remaining: 45}, 'Còn 45 ngày', 'warning'],
  [{remaining_days: 91}, 'Còn 91 ngày', 'quiet'],
  [{remaining_km: -1200}, `Quá ${(1200).toLocaleString()} km`, 'error'],
  [{remaining_km: 800}, 'Còn 800 km', 'quiet'],
  [{remaining_days: 150, remaining_km: -800, status: 'qua_han'}, 'Quá 800 km', 'error'],
  [{due_date: '2026-07-15'}, '15/07/2026', 'quiet'],
])('says how far off %j is', (state, text, tone) => {
  expect(remainingText(aReminder(state), translate, TODAY)).toMatchObject({text, tone})
})

it('says nothing of a reminder that nothing is known of', () => {
  expect(remainingText(aReminder({}), translate, TODAY)).toBeNull()
})

it('finds the reminder that falls due first, the earlier one among equals', () => {
  const nearest = (...states: Partial<Reminder>[]) => {
    const found = nearestReminder(
      states.map((state, id) => ({...aReminder(state), id})),
      TODAY,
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
