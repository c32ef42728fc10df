import {render} from '@testing-library/react'
import {useI18nStore} from '@/i18n'
import {CockpitDate} from './CockpitClock'

beforeAll(() => useI18nStore.getState().setLang('en'))
afterEach(() => jest.useRealTimers())

it.each([
  ['2023-03-22T08:00', 'Wednesday 22/03 · Lunar 1/2 leap (New moon)'],
  ['2024-09-17T23:59', 'Tuesday 17/09 · Lunar 15/8 (Full moon)'],
  ['2024-09-18T00:01', 'Wednesday 18/09 · Lunar 16/8'],
])('calls %s "%s"', (now, words) => {
  jest.useFakeTimers({now: new Date(now)})
  expect(render(<CockpitDate color="#ffffff" />).container.textContent).toBe(words)
})
