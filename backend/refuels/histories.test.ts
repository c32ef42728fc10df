import {dayNumber, dayText} from '../days'
import {odometerLine} from '../odometer/line'
import {type Random, randomFrom} from '../random'
import {consumptionOf, type Fill, placeFills} from './fills'
import {refuelStatistics} from './statistics'

const HISTORIES = 4000
const START = dayNumber('2026-01-01')

/** A log as people keep it: partial fills, forgotten ones, typed late, in any order, and corrected. */
function history({whole, chance, pick}: Random): Fill[] {
  const fills = new Map<number, Fill>()
  let km = whole(0, 90_000)
  let day = START
  for (let id = 1; id <= whole(0, 24); id++) {
    day += whole(0, 12)
    km += whole(0, 700)
    if (chance(0.1)) continue
    const so_lit = whole(1, 60_000) / 1000
    const gia_lit = whole(18_000, 26_000)
    fills.set(id, {
      id,
      ngay: dayText(chance(0.05) ? day - whole(1, 40) : day),
      odometer: chance(0.2) ? null : km,
      so_lit,
      gia_lit,
      tong_tien: Math.round(so_lit * gia_lit),
      is_full_tank: chance(0.75),
    })
    const known = fills.get(pick([...fills.keys()]))
    if (known && chance(0.1)) fills.set(known.id, {...known, odometer: whole(0, 100_000)})
    if (known && chance(0.05)) fills.delete(known.id)
  }
  return [...fills.values()].sort(() => whole(-1, 1))
}

type Exact = [over: bigint, under: bigint]
const value = ([over, under]: Exact) => Number((over * 10n ** 12n) / under) / 1e12

/** The odometer of a day in whole numbers over whole numbers. */
function exactOdometer(fills: Fill[], day: number): Exact | null {
  const known = fills.flatMap(({ngay, odometer}) =>
    odometer === null ? [] : [{day: dayNumber(ngay), km: odometer}],
  )
  const days = [...new Set(known.map(point => point.day))].sort((one, other) => one - other)
  const shown = (on: number) => BigInt(known.findLast(point => point.day === on)?.km ?? 0)
  const before = days.findLast(one => one <= day)
  const after = days.find(one => one >= day)
  if (before === undefined) return after === undefined ? null : [shown(after), 1n]
  if (after === before) return [shown(before), 1n]
  if (after === undefined) {
    const from = Math.max(days[0] ?? before, before - 90)
    if (before - (days[0] ?? before) < 7) return [shown(before), 1n]
    const [over, under] = exactOdometer(fills, from) ?? [0n, 1n]
    const driven = shown(before) * under - over
    const span = BigInt(before - from) * under
    const ahead = driven > 0n ? driven * BigInt(Math.min(30, day - before)) : 0n
    return [shown(before) * span + ahead, span]
  }
  const share = BigInt(day - before)
  const whole = BigInt(after - before)
  return [shown(before) * (whole - share) + shown(after) * share, whole]
}

const isLess = ([over, under]: Exact, km: bigint) => over < km * under && over > -km * under

/** Consumption at each full tank that closes a way. */
function exactConsumption(fills: Fill[]) {
  const order = (fill: Fill) =>
    dayNumber(fill.ngay) * 1e9 + (fill.odometer ?? 999_999) * 1e3 + fill.id
  const sorted = [...fills].sort((one, other) => order(one) - order(other))
  const at = (one: Fill): Exact | null =>
    one.odometer === null ? exactOdometer(fills, dayNumber(one.ngay)) : [BigInt(one.odometer), 1n]
  let opened = -1
  return sorted.flatMap((fill, index) => {
    if (!fill.is_full_tank) return []
    const from = opened
    const opening = sorted[from]
    const [start, end] = [opening && at(opening), at(fill)]
    const km = start && end ? end[0] * start[1] - start[0] * end[1] : 0n
    if (start && end && isLess([km, start[1] * end[1]], 1n)) return []
    opened = index
    if (!start || !end || km <= 0n) return []
    const filled = sorted
      .slice(from + 1, index + 1)
      .map(one => BigInt(Math.round(one.so_lit * 1000)))
    const millilitres = filled.reduce((total, one) => total + one, 0n)
    return [{id: fill.id, l100km: value([millilitres * start[1] * end[1], km * 10n])}]
  })
}

it(`measures ${HISTORIES} random histories as a plain exact calculation does`, () => {
  for (let seed = 0; seed < HISTORIES; seed++) {
    const fills = history(randomFrom(seed))
    const line = odometerLine(
      fills.flatMap(({ngay, odometer}) => (odometer === null ? [] : [{ngay, odometer}])),
    )
    const placed = placeFills(fills, line)
    const measured = placed.flatMap(({id, stretch}) =>
      stretch ? [{id, l100km: stretch.l100km}] : [],
    )
    const exact = exactConsumption(fills)
    const differing = exact.filter(
      ({id, l100km}, index) =>
        measured[index]?.id !== id || Math.abs((measured[index]?.l100km ?? 0) / l100km - 1) > 1e-6,
    )
    expect({seed, differing, count: measured.length}).toEqual({
      seed,
      differing: [],
      count: exact.length,
    })

    const {average, min, max} = consumptionOf(placed)
    const {extended_stats: stats} = refuelStatistics(placed, line, {}, '2027-01-01', {decimals: 0})
    const ranges = [
      [min, average, max],
      [stats.price_per_liter_min, stats.price_per_liter_avg, stats.price_per_liter_max],
    ]
    for (const [lowest, middle, highest] of ranges) {
      const inOrder = Number(lowest) <= Number(middle) && Number(middle) <= Number(highest)
      expect({seed, inOrder}).toEqual({seed, inOrder: true})
    }
    const figures = Object.values(stats).filter(figure => figure !== null)
    expect({seed, finite: figures.every(Number.isFinite)}).toEqual({seed, finite: true})
  }
})
