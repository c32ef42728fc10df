import {dayNumber, dayNumbered} from '../days'
import {odometerLine} from '../odometer/line'
import {type Random, randomFrom} from '../random'
import {consumptionOf, type Fill, type PlacedFill, placeFills} from './fills'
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
      ngay: dayNumbered(chance(0.05) ? day - whole(1, 40) : day),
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

const order = ({ngay, odometer, id}: Fill) =>
  dayNumber(ngay) * 1e9 + (odometer ?? 999_999) * 1e3 + id
const millilitres = (fills: Fill[]) =>
  fills.reduce((total, {so_lit}) => total + Math.round(so_lit * 1000), 0)

/** The fills on each measured way, looked for in the log: from one full tank, not included, to another. */
function measuredWays(fills: Fill[], placed: PlacedFill[]) {
  const sorted = [...fills].sort((one, other) => order(one) - order(other))
  let closed = -1
  return placed.flatMap(({id, stretch}) => {
    if (!stretch) return []
    const end = sorted.findIndex(fill => fill.id === id)
    const start = sorted.findLastIndex(
      ({is_full_tank, odometer}, index) =>
        index < end &&
        is_full_tank &&
        odometer === (sorted[end]?.odometer ?? Number.NaN) - stretch.km &&
        millilitres(sorted.slice(index + 1, end + 1)) === Math.round(stretch.litres * 1000),
    )
    const isAlone = start >= closed
    closed = end
    return [{id, isFound: start >= 0, isAlone, isFull: sorted[end]?.is_full_tank}]
  })
}

it(`counts each litre and kilometre of ${HISTORIES} random histories at most once`, () => {
  let measured = 0
  for (let seed = 0; seed < HISTORIES; seed++) {
    const fills = history(randomFrom(seed))
    const line = odometerLine(
      fills.flatMap(({ngay, odometer}) => (odometer === null ? [] : [{ngay, odometer}])),
    )
    const placed = placeFills(fills, line)
    const ways = measuredWays(fills, placed)
    const wrong = ways.filter(({isFound, isAlone, isFull}) => !isFound || !isAlone || !isFull)
    expect({seed, wrong}).toEqual({seed, wrong: []})
    measured += ways.length

    const {average, min, max} = consumptionOf(placed)
    const {extended_stats: stats} = refuelStatistics(placed, line, {}, '2027-01-01', {decimals: 0})
    const ranges = [
      [min, average, max],
      [stats.price_per_liter_min, stats.price_per_liter_avg, stats.price_per_liter_max],
    ]
    for (const [lowest, middle, highest] of ranges) {
      if (highest === null) continue
      const inOrder = Number(lowest) <= Number(middle) && Number(middle) <= Number(highest)
      expect({seed, inOrder}).toEqual({seed, inOrder: true})
    }
    const figures = Object.values(stats).filter(figure => figure !== null)
    expect({seed, finite: figures.every(Number.isFinite)}).toEqual({seed, finite: true})
  }
  expect(measured).toBeGreaterThan(HISTORIES / 2)
})
