import {nearestReminder, type Reminder} from '@/api/reminders'
import {translate} from '@/i18n'
import {remainingText} from './remainingText'

const aReminder = (state: Partial<Reminder>): Reminder => ({id: 1, hang_muc: 'Thay nhớt', ...state})

it.each([
  [{remaining_days: -3, remaining_km: 500}, 'Quá hạn', 'error'],
  [{remaining_days: 30}, 'Còn 30 ngày', 'error'],
  [{days_remaining: 45}, 'Còn 45 ngày', 'warning'],
  [{remaining_days: 91}, 'Còn 91 ngày', 'quiet'],
  [{remaining_km: -1200}, `Quá ${(1200).toLocaleString()} km`, 'error'],
  [{remaining_km: 800}, 'Còn 800 km', 'quiet'],
  [{due_date: '2026-07-15'}, '15/07/2026', 'quiet'],
])('says how far off %j is', (state, text, tone) => {
  expect(remainingText(aReminder(state), translate)).toMatchObject({text, tone})
})

it('says nothing of a reminder that nothing is known of', () => {
  expect(remainingText(aReminder({}), translate)).toBeNull()
})

it('finds the reminder that falls due first, the earlier one among equals', () => {
  const days = (id: number, remaining_days?: number) => aReminder({id, remaining_days})
  expect(nearestReminder([days(1), days(2, 40), days(3, -2), days(4, -2)])?.id).toBe(3)
  expect(nearestReminder([days(1)])).toBeNull()
})
