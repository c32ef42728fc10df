import {translate} from '@/i18n'
import {DEFAULT_REGION, translateUnits} from '@/region'
import {usRegion} from '../../../test/regions'
import {cycleText, reminderRemainingText} from './dueState'
import {nextDueDay} from './renewal'

afterEach(() => jest.useRealTimers())

it.each([
  [{remaining_days: -3, remaining_km: 250}, 'Quá 3 ngày · Còn 250 km'],
  [{remaining_days: 0, predicted_due_date: '2026-03-09'}, 'Hôm nay'],
  [{remaining_km: 1200, predicted_due_date: '2026-03-09'}, 'Còn 1.200 km · khoảng 09/03/2026'],
  [{remaining_km: -40}, 'Quá 40 km'],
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
  ['2026-03-10', '2027-03-10'],
  ['2026-08-01T00:00:00Z', '2027-08-01'],
  ['2021-07-15', '2027-07-15'],
  ['2024-02-29', '2027-02-28'],
  [null, '2027-07-15'],
])('renews a paper of %s until %s', (old, next) => {
  jest.useFakeTimers({now: new Date('2026-07-15T00:30:00')})
  expect(nextDueDay(old)).toBe(next)
})
