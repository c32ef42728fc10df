import {addDays, daysBetween} from '../days'
import {median, ratio, round, roundOrNull, spread, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import {onceFor} from '../store/derived'
import {costPerKm, PER_KM_DECIMALS} from './costPerKm'
import {consumptionIn, gapsIn, litresOf, type PlacedFill, wholeSince} from './fills'
import {isMistyped, together} from './ways'
import {type Period, within} from './within'

type Money = {decimals: number}

/** What stands above the list of refuels: totals, averages and habits of a period. */
export function refuelStatistics(
  all: readonly PlacedFill[],
  line: OdometerLine,
  period: Period,
  today: string,
  {decimals}: Money,
  /** What the running month will have cost. */
  projection: number | null = null,
) {
  const fills = within(all, period)
  const consumption = consumptionIn(fills, all)
  const whole = {from: wholeSince(all)}
  const start = period.from ?? within(all, whole)[0]?.ngay ?? today
  const end = period.to && period.to < today ? period.to : today
  const perDay = costPerDay(within(fills, whole), start, end, end === today)
  const perKm = costPerKm({refuels: all}, line, {...period, to: end})
  const {litres, paid, prices, averagePrice, way} = totalsOf(fills)
  const price = spread(prices, averagePrice, decimals + PRICE_DECIMALS)
  return {
    consumption: fills.length
      ? {
          l100km: consumption.average,
          l100km_estimated: consumption.isEstimated,
          // As exact as each refuel, or their sum would be rounded to another figure.
          tong_lit: round(litres, 3),
          tong_tien: round(paid, decimals),
        }
      : null,
    extended_stats: {
      total_count: fills.length,
      cost_per_day: roundOrNull(perDay, decimals),
      cost_per_km: roundOrNull(perKm, decimals + PER_KM_DECIMALS),
      monthly_cost_projection: end === today ? projection : null,
      price_per_liter_min: price.min,
      price_per_liter_max: price.max,
      price_per_liter_avg: price.average,
      consumption_min: consumption.min,
      consumption_max: consumption.max,
      avg_distance_between_refuels: roundOrNull(way),
    },
  }
}

const totalsOf = onceFor((fills: readonly PlacedFill[]) => {
  const priced = fills.filter(fill => !isMistyped(fill))
  const spent = sum(priced.map(fill => fill.gia_lit * fill.so_lit))
  const driven = together(fills.flatMap(({leg}) => leg ?? []))
  return {
    litres: litresOf(fills),
    paid: paidFor(fills),
    prices: priced.map(fill => fill.gia_lit),
    averagePrice: ratio(spent, litresOf(priced)),
    /** From one refuel to the next. */
    way: ratio(driven.km, driven.fills),
  }
})

const paidFor = (fills: readonly PlacedFill[]) => sum(fills.map(fill => fill.tong_tien))

/**
 * In a period that still runs, nobody has used the last refuel up. So what was paid before it, for the days
 * until then, tells the truth, unless it has lasted longer since.
 */
function costPerDay(fills: readonly PlacedFill[], start: string, end: string, isRunning: boolean) {
  const missing = sum(gapsIn(fills).map(({from, to}) => daysBetween(from, to)))
  const usual = median(fills.map(({tong_tien}) => tong_tien)) ?? 0
  const credible = fills.map(fill => (isMistyped(fill) ? {...fill, tong_tien: usual} : fill))
  const inAll = ratio(paidFor(credible), daysBetween(start, end) + 1 - missing)
  const [first, last] = [fills[0], fills.at(-1)]
  if (!isRunning || !first || !last) return inAll
  const used = ratio(paidFor(credible.slice(0, -1)), daysBetween(first.ngay, last.ngay) - missing)
  return inAll && used && Math.min(inAll, used)
}

/** More than money has, since the app multiplies the price of a litre to show that of a gallon. */
const PRICE_DECIMALS = 2

/** So many last times between two refuels tell when the next one is due. */
const RECENT = 10
/** Days without a refuel, from which on somebody who refuels daily seems to have stopped. */
const SHORTEST_REST = 7

/**
 * When, where on the odometer and for how much the next refuel is due. Negative days say that it is late. Who
 * is late by longer than a refuel usually lasts doesn't drive, or logs nothing: then nobody knows the day.
 */
export function nextRefuel(
  all: readonly PlacedFill[],
  line: OdometerLine,
  today: string,
  {decimals}: Money,
) {
  const {last, km, wait, cost} = usualRefuel(all)
  // A vehicle at rest needs none.
  if (!last || last.at === null || !km || wait === null || !line.pace) return null
  const days_left = Math.round(wait) - daysBetween(last.ngay, today)
  const isDriven = -days_left <= Math.max(wait, SHORTEST_REST)
  return {
    days_left: isDriven ? days_left : null,
    next_date: isDriven ? addDays(today, days_left) : null,
    next_odo: round(last.at + km),
    cost: round(cost, decimals),
  }
}

/** The last refuel, and how far, how long and for how much one usually lasts. */
const usualRefuel = onceFor((all: readonly PlacedFill[]) => {
  const fills = all.filter(({slip}) => slip !== 'repeated')
  const legs = together(fills.flatMap(({leg}) => leg ?? []))
  const recent = fills.slice(-RECENT - 1)
  const waits = recent
    .slice(1)
    .map(({ngay}, index) => daysBetween(recent[index]?.ngay ?? ngay, ngay))
  return {
    last: fills.at(-1),
    km:
      median(fills.flatMap(({way}) => (way ? way.km / way.fills : []))) ??
      ratio(legs.km, legs.fills),
    wait: median(waits),
    cost: median(fills.slice(-5).map(fill => fill.tong_tien)) ?? 0,
  }
})
