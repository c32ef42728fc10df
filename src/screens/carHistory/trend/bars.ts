import {round, sum} from '@/data/figures'
import type {ObdDayAggregate} from '@/services/obd/sessionDays'

export type TrendMetric = Exclude<keyof ObdDayAggregate, 'date' | 'hasSession'>

export type TrendRange = {lowest: number; highest: number; average: number}

/** Null when no day has a value. */
export function rangeOf(
  points: readonly ObdDayAggregate[],
  metric: TrendMetric,
): TrendRange | null {
  const values = points.flatMap(point => point[metric] ?? [])
  if (!values.length) return null
  const mean = sum(values) / values.length
  return {
    lowest: Math.min(...values),
    highest: Math.max(...values),
    average: values.every(Number.isInteger) ? Math.round(mean) : round(mean, 2),
  }
}

const LOWEST_PERCENT = 15
const ONLY_PERCENT = 60

/** In percent of the plot: even the lowest value is seen, and how far the others differ from it. */
export function barHeight(value: number, {lowest, highest}: TrendRange): number {
  if (highest === lowest) return ONLY_PERCENT
  return LOWEST_PERCENT + ((100 - LOWEST_PERCENT) * (value - lowest)) / (highest - lowest)
}
