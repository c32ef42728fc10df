import type {Reminder} from '@/api/reminders'
import {DEFAULT_REGION} from '@/region'
import {urgentReminders} from './urgent'

const reminder = (id: number, state: Partial<Reminder>) => ({id, hang_muc: `${id}`, ...state})

it('counts what is due by distance, however many days are left, and puts what is over first', () => {
  const reminders = [
    reminder(1, {status: 'ok', remaining_days: 31}),
    reminder(2, {status: 'sap_toi', remaining_days: 30}),
    reminder(3, {status: 'sap_toi', remaining_days: 90, remaining_km: 200}),
    reminder(4, {status: 'toi_han', remaining_km: 0}),
    reminder(5, {status: 'qua_han', remaining_km: -800}),
    reminder(6, {status: 'qua_han', remaining_days: -3}),
    reminder(7, {status: 'qua_han', remaining_days: 150, remaining_km: -20}),
    reminder(8, {status: null, remaining_days: null}),
    reminder(9, {remaining_days: 0}),
  ]
  const ids = urgentReminders(reminders, DEFAULT_REGION).map(({id}) => id)
  expect(ids).toEqual([6, 5, 7, 4, 9, 2, 3])
})
