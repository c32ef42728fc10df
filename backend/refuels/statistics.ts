import {addDays, daysBetween} from '../days'
import {median, ratio, round, roundOrNull, spread, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import {consumptionOf, litresOf, type PlacedFill, wholeSince} from './fills'
import {paidWay} from './paidWay'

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
  const litres = litresOf(fills)
  const start = period.from ?? wholeSince(all) ?? fills[0]?.ngay ?? today
  const end = period.to && period.to < today ? period.to : today
  const rated = fills.filter(within({from: start}))
  const perDay = paidFor(rated) / Math.max(1, daysBetween(start, end) + 1)
  const whole = within({from: wholeSince(all)})
  const way = paidWay(all.filter(whole), line, period, today)
  const perKm = ratio(paidFor(fills.filter(way.includes)), way.km)
  const isLong = daysBetween(all.find(whole)?.ngay ?? today, today) + 1 >= SHORTEST_LOG
  const priced = fills.filter(({slip}) => slip !== 'tooMuch')
  const paid = sum(priced.map(fill => fill.gia_lit * fill.so_lit))
  const prices = spread(
    priced.map(fill => fill.gia_lit),
    ratio(paid, litres),
    decimals + PRICE_DECIMALS,
  )
  const ways = fills.flatMap(({way}) => way ?? [])
  const driven = sum(ways.map(({km}) => km))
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
      avg_distance_between_refuels: roundOrNull(ratio(driven, sum(ways.map(way => way.fills)))),
    },
  }
}

/** Days from which on a log tells what a month costs. */
const SHORTEST_LOG = 30

const paidFor = (fills: PlacedFill[]) => sum(fills.map(fill => fill.tong_tien))

/** More than money has, since the app multiplies the price of a litre to show that of a gallon. */
const PRICE_DECIMALS = 2

/** So many last times between two refuels tell when the next one is due. */
const RECENT = 10

/** When, where on the odometer and for how much the next refuel is due. Negative days say that it is late. */
export function nextRefuel(
  all: PlacedFill[],
  line: OdometerLine,
  today: string,
  {decimals}: Money,
) {
  const fills = all.filter(({slip}) => slip !== 'repeated')
  const last = fills.at(-1)
  const km = median(fills.flatMap(({way}) => (way ? way.km / way.fills : [])))
  const waits = fills.slice(1).map(({ngay}, index) => daysBetween(fills[index]?.ngay ?? ngay, ngay))
  const wait = median(waits.slice(-RECENT))
  // A vehicle at rest needs none.
  if (!last || last.at === null || !km || wait === null || !line.pace) return null
  const days_left = Math.round(wait) - daysBetween(last.ngay, today)
  return {
    days_left,
    next_date: addDays(today, days_left),
    next_odo: round(last.at + km),
    cost: round(median(fills.slice(-5).map(fill => fill.tong_tien)) ?? 0, decimals),
  }
}
