import type {Figure} from '@/region'
import {unwrap} from './client/client'

/** A year's totals, as the year's recap shows them. */
export type YearRecap = {
  km?: Figure
  fuel_cost?: Figure
  liters?: Figure
  fill_count?: Figure
  service_cost?: Figure
  service_count?: Figure
  top_station?: string | null
}

/** A month of the year, counted from 1 where the server numbers it. */
export type MonthFigure = {
  month: number | undefined
  /** 0 where it isn't known. */
  value: number
  /** Only a part of it is over, or in the log. */
  isPartial?: boolean
}

/** What a vehicle uses, compared with another figure, in L/100 km; `diff` in percent. */
export type Compared = {mine: Figure; other: Figure; diff: Figure}

/** What one vehicle cost in one calendar year. What isn't known is undefined. */
export type YearReport = {
  years: number[]
  vehicle: string | undefined
  recap: YearRecap | undefined
  total: Figure
  fuel: Figure
  service: Figure
  km: Figure
  /** The day until which that way is known, if it ends early. */
  kmUntil: string | undefined
  refuels: Figure
  services: Figure
  liters: Figure
  l100: number | undefined
  isL100Estimated: boolean
  /** What was spent on fuel. */
  spending: MonthFigure[]
  spendingBefore: MonthFigure[]
  /** What was spent on everything. */
  costs: MonthFigure[]
  /** What the running month will have cost. */
  monthForecast: Figure
  /** Of the months in which it is known. */
  distance: MonthFigure[]
  /**
   * How much further the vehicle came this month than last month, in percent: on both sides only for as
   * many days as there are readings.
   */
  distanceChange: Figure
  stations: {name: string | undefined; visits: Figure; amount: Figure}[]
  /** Over the vehicle's whole life. */
  ownership: Record<'total' | 'fuel' | 'service' | 'perKm' | 'km', Figure> | undefined
  forecast: Record<'total' | 'fuel' | 'service' | 'elapsed', Figure> | undefined
  categories: [label: string, amount: number][]
  community: (Compared & {model: Figure; sample: Figure}) | undefined
  issues: {days: Figure; hasOwn: boolean; others: Figure} | undefined
  official: Compared | undefined
}

/** Reads an answer, whatever names it uses for its figures. */
export function readYearReport(body: unknown): YearReport {
  const report = unwrap<unknown>(body as {data?: unknown})
  const of = (...names: string[]) => first(report, names) as Figure
  const recap = first(report, ['year_review']) as YearRecap | undefined
  const fuel = of(
    'total_refuel_cost',
    'tong_tien_xang',
    'year_review.fuel_cost',
    'all_time.tong_tien',
    'fuel.total_cost',
  )
  const service = of(
    'total_service_cost',
    'tong_tien_dich_vu',
    'year_review.service_cost',
    'service.total_cost',
  )
  const l100 = Number(of('avg_consumption', 'tieu_hao_trung_binh', 'overall_consumption.l100'))
  return {
    years: listOf(report, 'years').map(Number),
    vehicle: first(report, ['vehicle.ten', 'vehicle.name']) as string | undefined,
    recap,
    total: of('total_cost', 'tong_tien') ?? sumOf(fuel, service),
    fuel,
    service,
    km: of('total_km', 'tong_km', 'km_driven', 'year_review.km', 'all_time.tong_km'),
    kmUntil: first(report, ['km_until']) as string | undefined,
    refuels: of(
      'total_refuels',
      'so_lan_do_xang',
      'refuel_count',
      'year_review.fill_count',
      'all_time.so_lan',
    ),
    services: of('total_services', 'so_lan_bao_duong', 'service_count', 'service.count'),
    liters: of('total_liters', 'tong_lit', 'year_review.liters', 'all_time.tong_lit'),
    l100: Number.isFinite(l100) && l100 > 0 ? l100 : undefined,
    isL100Estimated: first(report, ['avg_consumption_estimated']) === true,
    spending: monthsOf(report, 'monthly', SPENT),
    spendingBefore: monthsOf(report, 'monthly_prev_year', SPENT),
    costs: monthsOf(report, 'monthly', PAID),
    monthForecast: of('month_forecast'),
    distance: monthsOf(report, 'monthly_distance', DRIVEN, true),
    distanceChange: of('distance_change_pct'),
    stations: listOf(report, 'stations').map(station => ({
      name: first(station, ['cay_xang', 'ten', 'name', 'station_name']) as string | undefined,
      visits: first(station, ['so_lan', 'count', 'visits']) as Figure,
      amount: first(station, ['tong_tien', 'total_amount', 'amount']) as Figure,
    })),
    ownership: partOf(report, 'tco', {
      total: ['total', 'tong_tien', 'total_cost'],
      fuel: ['fuel', 'xang', 'fuel_cost'],
      service: ['service', 'dich_vu', 'service_cost'],
      perKm: ['per_km', 'dong_per_km'],
      km: ['km', 'total_km'],
    }),
    forecast: partOf(report, 'spend_forecast', {
      total: ['total', 'tong_tien'],
      fuel: ['fuel', 'xang'],
      service: ['service', 'dich_vu'],
      elapsed: ['pct_elapsed'],
    }),
    categories: categoriesOf(first(report, ['by_category'])),
    community: partOf(report, 'benchmark', {
      model: ['model'],
      sample: ['sample'],
      mine: ['mine'],
      other: ['avg'],
      diff: ['diff_pct'],
    }),
    issues: issuesOf(report),
    official: partOf(report, 'consumption_vs_official', {
      mine: ['real'],
      other: ['official'],
      diff: ['diff_pct'],
    }),
  }
}

const SPENT = ['tong_tien', 'chi_phi', 'cost', 'total_cost']
const PAID = ['chi_phi', 'cost', 'total_cost', 'tong_tien']
const DRIVEN = ['km', 'distance', 'total_km']

/** The first of these fields that holds anything; "a.b" is the field b inside a. */
function first(record: unknown, names: readonly string[]): unknown {
  for (const name of names) {
    let value = record
    for (const part of name.split('.')) value = (value as Record<string, unknown> | null)?.[part]
    if (value != null) return value
  }
  return undefined
}

function listOf(record: unknown, name: string): unknown[] {
  const list = first(record, [name])
  return Array.isArray(list) ? list : []
}

const monthsOf = (
  report: unknown,
  name: string,
  names: readonly string[],
  onlyKnown = false,
): MonthFigure[] =>
  listOf(report, name).flatMap(entry => {
    if (onlyKnown && first(entry, names) === undefined) return []
    const month = first(entry, ['thang', 'month', 'month_number'])
    return {
      month: month === undefined ? undefined : Number(month),
      value: Number(first(entry, names) ?? 0) || 0,
      isPartial: first(entry, ['is_whole']) === false,
    }
  })

function partOf<Name extends string>(
  report: unknown,
  part: string,
  names: Record<Name, readonly string[]>,
): Record<Name, Figure> | undefined {
  const record = first(report, [part])
  if (!record) return undefined
  const figures = Object.entries<readonly string[]>(names).map(([name, known]) => [
    name,
    first(record, known),
  ])
  return Object.fromEntries(figures)
}

function sumOf(one: Figure, other: Figure): Figure {
  return one != null && other != null ? Number(one) + Number(other) : (one ?? other)
}

const categoriesOf = (amounts: unknown): YearReport['categories'] =>
  amounts && typeof amounts === 'object' && !Array.isArray(amounts)
    ? Object.entries(amounts).map(([label, amount]) => [label, Number(amount) || 0])
    : []

function issuesOf(report: unknown): YearReport['issues'] {
  const issues = first(report, ['issue_rate'])
  return issues
    ? {
        days: first(issues, ['window_days']) as Figure,
        hasOwn: first(issues, ['own_has_issue']) === true,
        others: first(issues, ['peer_rate_pct']) as Figure,
      }
    : undefined
}
