import type {Compared, MonthFigure, YearReport} from '@/api/yearReport'
import {type ChartPoint, trendBadgePctFor} from '@/components/chart/LineTrendChart'
import {round} from '@/data/figures'
import type {TextKey, Translate} from '@/i18n'
import {type EconomyUnit, l100ToEconomy} from '@/region'
import {monthEndOf} from '@/region/months'

/** The month of today, counted from 0, for the report of this year. */
type Running = {
  month: number
  day: number
  days: number
}

export type Series = ReturnType<typeof seriesOf>

export function runningMonth(year: number, today: string): Running | undefined {
  const [thisYear, month = 1, day = 1] = today.split('-').map(Number)
  const days = Number(monthEndOf(today).slice(8))
  return year === thisYear ? {month: month - 1, day, days} : undefined
}

/** In its last two days a month can stand beside a whole one. */
const isNearlyOver = ({day, days}: Pick<Running, 'day' | 'days'>): boolean => day > days - 2

/** What the charts draw: in the running year only what has been. */
export function seriesOf(report: YearReport, running: Running | undefined, t: Translate) {
  const past = <Entry>(entries: readonly Entry[]) =>
    running ? entries.slice(0, running.month + 1) : entries
  const points = (entries: readonly MonthFigure[]): ChartPoint[] =>
    past(entries).map(({month, value, isPartial}) => ({
      label: t('reports.month_label', {n: month ?? ''}),
      value,
      isPartial,
    }))
  const costs = points(report.spending)
  const before = past(report.spendingBefore)
  const isKnown = before.some(({value}) => value > 0) && !before.some(({isPartial}) => isPartial)
  return {
    costs,
    distances: points(report.distance),
    /** The same time of the year before, if the log covers it. */
    before: isKnown ? before.map(({value}) => value) : undefined,
    forecast: running && forecastOf(report, costs, running),
    isComparable: !running || isNearlyOver(running),
    isPast: !running,
  }
}

/** What the running month will have cost. */
function forecastOf(
  {monthForecast}: YearReport,
  costs: readonly ChartPoint[],
  {month, ...days}: Running,
) {
  const value = Number(monthForecast ?? 0)
  return costs[month]?.value && value > 0 && !isNearlyOver(days) ? {index: month, value} : undefined
}

/** Enough for the difference between two figures to follow from what is shown of them. */
export const decimalsOf = (economy: EconomyUnit): number => (economy === 'L100' ? 2 : 1)

/**
 * By how many percent a vehicle uses more than another figure. Where people count how far they come on their
 * fuel, by how many more or fewer miles per gallon, as both are shown to them.
 */
export function differenceIn({mine, other, diff}: Compared, economy: EconomyUnit): number {
  if (economy === 'L100') return Number(diff ?? 0)
  const [shown, expected] = [mine, other].map(l100 =>
    round(l100ToEconomy(Number(l100), economy) ?? Number.NaN, decimalsOf(economy)),
  )
  return (Number(shown) / Number(expected) - 1) * 100
}

export type Insight = {key: TextKey; pct: number; tone: 'good' | 'bad' | 'neutral'}

const WORTH_TELLING = 5

const CONSUMPTION = [
  ['reports.insight_consumption_above_official', 'bad'],
  ['reports.insight_consumption_below_official', 'good'],
] as const
const ECONOMY = [
  ['reports.insight_economy_above_official', 'good'],
  ['reports.insight_economy_below_official', 'bad'],
] as const

/** The one change that is most worth a sentence. */
export function insightOf(
  series: Series,
  {official, distanceChange}: Pick<YearReport, 'official' | 'distanceChange'>,
  economy: EconomyUnit,
): Insight | undefined {
  // The words for a change speak of this month, which no past year holds.
  const isTold = series.isComparable && !series.isPast
  const candidates = [
    [
      isTold ? trendBadgePctFor(series.costs) : null,
      ['reports.insight_fuel_cost_up', 'bad'],
      ['reports.insight_fuel_cost_down', 'good'],
    ],
    [
      official?.diff == null ? null : differenceIn(official, economy),
      ...(economy === 'L100' ? CONSUMPTION : ECONOMY),
    ],
    [
      isTold && distanceChange != null ? Number(distanceChange) : null,
      ['reports.insight_distance_up', 'neutral'],
      ['reports.insight_distance_down', 'neutral'],
    ],
  ] as const
  for (const [change, more, less] of candidates) {
    if (change === null || !(Math.abs(change) >= WORTH_TELLING)) continue
    const [key, tone] = change > 0 ? more : less
    return {key, tone, pct: Math.abs(Math.round(change))}
  }
  return undefined
}
