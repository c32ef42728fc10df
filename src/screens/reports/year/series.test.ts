import {readYearReport} from '@/api/yearReport'
import {averageOf} from '@/components/chart/series'
import {translate} from '@/i18n'
import type {EconomyUnit} from '@/region'
import {insightOf, runningMonth, seriesOf} from './series'

/** The report of 2026 with these months, as it is read on a day. */
function readOn(day: string, spent: number[], more: object = {}, economy: EconomyUnit = 'L100') {
  const numbered = (values: number[], name: string) =>
    Array.from({length: 12}, (_, index) => ({thang: index + 1, [name]: values[index] ?? 0}))
  const report = readYearReport({
    monthly: numbered(spent, 'tong_tien'),
    ...more,
  })
  const series = seriesOf(report, runningMonth(2026, day), translate)
  return {...series, insight: insightOf(series, report, economy)}
}

it('projects the running month as the server does, once that tells enough', () => {
  const months = [1_000_000, 1_500_000, 1_000_000, 1_200_000]
  const early = readOn('2026-04-10', months, {month_forecast: 2_000_000})
  expect(early.costs).toHaveLength(4)
  expect(early.forecast).toEqual({index: 3, value: 2_000_000})
  expect(readOn('2026-04-29', months, {month_forecast: 1_240_000}).forecast).toBeUndefined()
  expect(readOn('2026-02-03', [290_000, 180_000]).forecast).toBeUndefined()
  expect(readOn('2027-04-10', months)).toMatchObject({forecast: undefined, costs: {length: 12}})
})

it('lets only whole months tell the average, and compares only with a year that the log covers', () => {
  const year = (spent: number[], begins: number) =>
    spent.map((tong_tien, index) => ({
      thang: index + 1,
      tong_tien,
      is_whole: index > begins && index !== 4,
    }))
  const monthly = year([0, 0, 300_000, 900_000, 100_000], 2)
  const before = (begins: number) =>
    readOn('2026-05-04', [], {
      monthly,
      monthly_prev_year: year([0, 0, 400_000, 800_000], begins),
    })
  expect(averageOf(before(2).costs)).toBe(900_000)
  expect([before(2).before, before(-1).before]).toEqual([undefined, [0, 0, 400_000, 800_000]])
  // A log that has no whole month yet.
  expect(averageOf(before(2).costs.slice(0, 3))).toBe(300_000)
})

it('compares a month only when it is nearly over, never a few days with a whole one', () => {
  const [up, down] = ['reports.insight_fuel_cost_up', 'reports.insight_fuel_cost_down']
  const cases: [day: string, spent: number[], further: number | null, insight?: object][] = [
    // Before its first refuel nothing was saved yet.
    ['2026-02-05', [1_000_000, 0], -90],
    ['2026-02-26', [1_000_000, 500_000], -90],
    ['2026-02-27', [1_000_000, 1_150_000], null, {key: up, pct: 15, tone: 'bad'}],
    ['2026-02-28', [1_000_000, 950_000], null, {key: down, pct: 5, tone: 'good'}],
    [
      '2026-02-28',
      [1_000_000, 951_000],
      20,
      {key: 'reports.insight_distance_up', pct: 20, tone: 'neutral'},
    ],
    // By now, December is no "this month".
    ['2027-01-15', [...Array(11).fill(1_000_000), 1_500_000], 20],
  ]
  for (const [day, spent, distance_change_pct, insight] of cases) {
    expect([day, readOn(day, spent, {distance_change_pct}).insight]).toEqual([day, insight])
  }
  const official = {consumption_vs_official: {real: 6.2, official: 5.5, diff_pct: 12.4}}
  expect(readOn('2026-02-05', [1_000_000], official).insight).toEqual({
    key: 'reports.insight_consumption_above_official',
    pct: 12,
    tone: 'bad',
  })
  // 37.9 miles per gallon in place of 42.8.
  expect(readOn('2026-02-05', [1_000_000], official, 'mpgUS').insight).toEqual({
    key: 'reports.insight_economy_below_official',
    pct: 11,
    tone: 'bad',
  })
})
