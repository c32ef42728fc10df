import type {DashboardData} from '@/api/home'
import type {ChartPoint} from '@/components/chart/LineTrendChart'
import {l100ToEconomy, type RegionProfile} from '@/region'
import {marketToday, shortDay} from '@/region/day'
import {addMonths, fmtMonthLabel} from '@/region/months'

const listOf = <Row>(rows: readonly Row[] | null | undefined): readonly Row[] =>
  Array.isArray(rows) ? rows : []

/** The money of each month; the last one is this month. */
export function costPoints({recent_months}: DashboardData, region: RegionProfile): ChartPoint[] {
  const months = listOf(recent_months)
  const today = marketToday(region)
  return months.map(({tong_tien: spent}, index) => ({
    label: fmtMonthLabel(addMonths(today, index + 1 - months.length)),
    value: spent,
  }))
}

export const consumptionPoints = (
  {recent_consumption_points}: DashboardData,
  {economy}: RegionProfile,
): ChartPoint[] =>
  listOf(recent_consumption_points).flatMap(({ngay: day, l100}) => {
    const value = l100ToEconomy(l100, economy)
    return value === null ? [] : [{label: shortDay(day), value}]
  })

export const hasFuelChart = (data: DashboardData): boolean =>
  listOf(data.recent_months).some(({tong_tien: spent}) => spent > 0) ||
  listOf(data.recent_consumption_points).length > 1
