import {addDays, daysBetween, isForeseeable} from '../days'
import {median, ratio, round, roundOrNull, spread, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import {consumptionOf, type PlacedFill, wholeSince} from './fills'
import {paidWay} from './way'

type Period = {from?: string | null; to?: string | null}
type Money = {decimals: number}

export const within = ({from, to}: Period) => {
  const start = from ?? ''
  const end = to ?? '9'
  return ({ngay}: {ngay: string}) => ngay >= start && ngay <= end
}

/** What stands above the list of refuels: totals, averages and habits of a period. */
export function refuelStatistics(
  all: PlacedFill[],
  line: OdometerLine,
  period: Period,
  today: string,
  {decimals}: Money,
) {
  const fills = all.filter(within(period))
  const consumption = consumptionOf(fills)
  const litres = sum(fills.map(fill => fill.so_lit))
  const start = period.from ?? wholeSince(all) ?? fills[0]?.ngay ?? today
  const end = period.to && period.to < today ? period.to : today
  const rated = fills.filter(within({from: start}))
  const perDay = paidFor(rated) / Math.max(1, daysBetween(start, end) + 1)
  const whole = within({from: wholeSince(all)})
  const way = paidWay(all.filter(whole), line, period, today)
  const perKm = ratio(paidFor(fills.filter(way.includes)), way.km)
  const isLong = daysBetween(all.find(whole)?.ngay ?? today, today) + 1 >= SHORTEST_LOG
  const paid = sum(fills.map(fill => fill.gia_lit * fill.so_lit))
  const prices = spread(
    fills.map(fill => fill.gia_lit),
    ratio(paid, litres),
    decimals + PRICE_DECIMALS,
  )
  const ways = fills.flatMap(({km_since_last}) => km_since_last ?? [])
  return {
    consumption: fills.length
      ? {
          l100km: consumption.average,
          l100km_estimated: consumption.isEstimated,
          tong_lit: round(litres, 2),
          tong_tien: round(paidFor(fills), decimals),
        }
      : null,
    extended_stats: {
      total_count: fills.length,
      cost_per_day: round(perDay, decimals),
      cost_per_km: roundOrNull(perKm, decimals),
      monthly_cost_projection: isLong ? round(perDay * 30, decimals) : null,
      price_per_liter_min: prices.min,
      price_per_liter_max: prices.max,
      price_per_liter_avg: prices.average,
      consumption_min: consumption.min,
      consumption_max: consumption.max,
      avg_distance_between_refuels: roundOrNull(ratio(sum(ways), ways.length)),
    },
  }
}

/** Days from which on a log tells what a month costs. */
const SHORTEST_LOG = 30

const paidFor = (fills: PlacedFill[]) => sum(fills.map(fill => fill.tong_tien))

/** More than money has, since the app multiplies the price of a litre to show that of a gallon. */
const PRICE_DECIMALS = 2

/** When, where on the odometer and for how much the next refuel is due. */
export function nextRefuel(
  fills: PlacedFill[],
  line: OdometerLine,
  today: string,
  {decimals}: Money,
) {
  const last = fills.at(-1)?.at ?? null
  const isKnown = fills.filter(({odometer}) => odometer !== null).length >= 2
  const way = median(fills.flatMap(({km_since_last}) => km_since_last || []))
  if (last === null || !isKnown || !way) return null
  const next = last + way
  const days = line.daysUntil(next, today)
  if (days === null || !isForeseeable(days)) return null
  const days_left = Math.round(days)
  return {
    days_left,
    next_date: addDays(today, days_left),
    next_odo: round(next),
    cost: round(median(fills.slice(-5).map(fill => fill.tong_tien)) ?? 0, decimals),
  }
}
