import {CONSUMPTION_DECIMALS, ratio, roundOrNull, spread, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import {onceFor} from '../store/derived'
import {
  boughtByAmount,
  isSmall,
  oddlyPricedIn,
  repeatedIn,
  roomFor,
  type Tank,
  tooLargeIn,
} from './doubt'
import {
  FEWEST_WAYS,
  lastOf,
  litresPer100,
  type Mark,
  MOST_WAYS,
  marksOf,
  measureLegs,
  measureWays,
  odometerOf,
  together,
  usualOn,
  type Way,
  wayBetween,
} from './ways'

export type Fill = {
  id: number
  /** The day. */
  ngay: string
  odometer: number | null
  /** Its form had filled the odometer in: nobody read it. */
  is_filled_in?: number | null
  /** What it probably was, where nobody read it. */
  likely?: number | null
  /** The odometer doesn't fit the others, and counts nowhere. */
  isMisread?: boolean
  /** What was paid in total. */
  tong_tien: number
  /** Litres. */
  so_lit: number
  /** The price of a litre. */
  gia_lit: number
  is_full_tank: boolean
}

/** The way from one full tank to the next. It took what was filled after the first one. */
type Stretch = Way & {
  l100km: number
  /** So far above the usual that no average counts it. */
  isOdd: boolean
}

export type PlacedFill = Fill & Placed
type Placed = {
  /** The odometer, estimated where none was entered. */
  at: number | null
  /** Since the refuel at which the odometer was read before; null where something on it is wrong. */
  way: Way | null
  /** Since the refuel before, by all readings; null where they don't tell or something on it is wrong. */
  leg: Way | null
  /** The stretch that this fill closes. */
  stretch: Stretch | null
  /**
   * What is probably wrong: it was entered twice, has more litres than the tank holds or a total that doesn't
   * go with them, or comes after a refuel or months of them that nobody logged.
   */
  slip: 'repeated' | 'tooMuch' | 'oddPrice' | 'afterMissing' | 'afterGap' | null
  /** Stretches tell too little of the last legs. */
  isEstimated: boolean
}

/** In litres for 100 km: fewer than anything with an engine takes. */
const LEAST = 0.5
/** The same: more than anything takes that people ride or drive each day. */
const MOST = {small: 10, car: 30}
/** A way is doubted on which the vehicle used less than this part of its usual consumption. */
const LOW = 0.65
/** The same for a way of many tanks. */
const LOW_ON_LONG = 0.8
/** A way is doubted on which it used more than so many times the usual. */
const HIGH = 1.5
const FAR = Number.MAX_SAFE_INTEGER

/** Sorts the fills, oldest first, and works out where each was made and what was used until then. */
export function placeFills<F extends Fill>(
  fills: F[],
  line: OdometerLine,
  tank: Tank = {litres: null, isMotorbike: false},
): (F & Placed)[] {
  const sorted = [...fills].sort(byTime)
  const tooLarge = tooLargeIn(sorted, tank)
  const repeated = repeatedIn(sorted)
  const oddlyPriced = oddlyPricedIn(sorted)
  const slipOf = (fill: Fill) => {
    if (repeated.has(fill)) return 'repeated'
    if (tooLarge.has(fill)) return 'tooMuch'
    return oddlyPriced.has(fill) ? 'oddPrice' : null
  }
  const placed = sorted.map((fill): F & Placed => ({
    ...fill,
    at: odometerOf(fill) ?? fill.likely ?? line.at(fill.ngay),
    way: null,
    leg: null,
    stretch: null,
    slip: slipOf(fill),
    isEstimated: false,
  }))
  const marks = marksOf(placed)
  measureWays(marks)
  measureStretches(marks, roomFor(sorted, tank), MOST[isSmall(sorted, tank) ? 'small' : 'car'])
  measureLegs(placed, line)
  estimate(placed)
  return placed
}

/**
 * Measures from full tank to full tank. Many leave “full” on when they fill a little. So a stretch on which
 * the vehicle seems to burn too little goes on, unless its tank can't have held enough. So does one on which it
 * would have burnt more than any does.
 */
function measureStretches(marks: Mark[], room: number, most: number) {
  const first = marks.flatMap(({fill}) => fill.way ?? []).slice(0, MOST_WAYS)
  const usualAtFirst = usualOn(first)
  // Without others that agree, a way tells the truth to whoever means “full”, or fills alike each time.
  const meansFull = marks.some(({fill}) => !fill.is_full_tank)
  const canTell = (from: Mark | undefined, to: Mark) =>
    meansFull || (first.length === 1 && isAlike(from, to))
  const byAmount = boughtByAmount(marks.map(({fill}) => fill))
  const before: Way[] = []
  /** Where the tank seemed full, without anything wrong since. */
  let full: Mark[] = []
  for (const mark of marks) {
    const {fill} = mark
    const isFull = fill.is_full_tank && !byAmount.has(fill)
    const usual = usualOn(before) ?? usualAtFirst
    const way = fill.slip === 'afterGap' ? null : wayBetween(full.at(-1), mark)
    if (!way) full = isFull ? [mark] : []
    else if (isFull && way.km > 0) {
      if (litresPer100(way) >= leastOn(way, usual, room)) {
        if (isHigh(way, usual)) full = withoutHalfFull(full, mark, usual)
        const whole = wayBetween(full.at(-1), mark) ?? way
        if (litresPer100(whole) <= most) {
          fill.stretch = {
            ...whole,
            l100km: litresPer100(whole),
            isOdd: usual === null ? !canTell(full.at(-1), mark) : isHigh(whole, usual),
          }
          full.push(mark)
        }
      } else if (usual && isLow(way, usual) && emptied(fill, usual) > MOST_EMPTIED * room) {
        fill.slip = 'afterMissing'
        fill.way = null
        full = [mark]
      }
    }
    if (fill.way) before.push(fill.way)
  }
}

/** Who fills about as much as the time before leaves as much in the tank, be it full or not. */
const isAlike = (from: Mark | undefined, {fill}: Mark) =>
  !from || Math.max(from.fill.so_lit, fill.so_lit) <= HIGH * Math.min(from.fill.so_lit, fill.so_lit)

/**
 * With fewer litres for 100 km the tank can't have been full. What a tank lacks is a smaller part of what a
 * long way took.
 */
function leastOn({km}: Way, usual: number | null, room: number) {
  if (usual === null) return LEAST
  const tanks = (km * usual) / 100 / room
  return Math.max(LEAST, usual * Math.min(LOW_ON_LONG, Math.max(LOW, 1 - (1 - LOW) / tanks)))
}

const isLow = (way: Way, usual: number) => litresPer100(way) < LOW * usual
const isHigh = (way: Way, usual: number | null) =>
  usual !== null && litresPer100(way) > HIGH * usual

/**
 * Too much at once may make up for refuels that left the tank half full. Then the stretch began before
 * them.
 */
function withoutHalfFull(full: Mark[], mark: Mark, usual: number | null) {
  const start = full.findLastIndex((from, index) => {
    const way = index >= full.length - MOST_HALF_FULL && wayBetween(from, mark)
    return way && litresPer100(way) <= CLOSE * (usual ?? 0)
  })
  if (start < 0) return full
  for (const {fill} of full.slice(start + 1)) fill.stretch = null
  return full.slice(0, start + 1)
}
const MOST_HALF_FULL = 5
const CLOSE = 1.15

/** Times what the tank holds. */
const MOST_EMPTIED = 1.1

/** How many litres must have been gone from the tank, had it been full when the odometer was read before. */
const emptied = ({way, so_lit}: PlacedFill, usual: number) =>
  way ? (way.km * usual) / 100 - (way.litres - so_lit) : 0

/** Part of the way. */
const LITTLE = 0.5

/**
 * Finds out where somebody hardly ever fills up. A few tanks that were full, or seemed so, tell nothing of
 * all that came after them.
 */
function estimate(fills: readonly PlacedFill[]) {
  const driven: PlacedFill[] = []
  for (const fill of fills) {
    if (fill.leg) driven.push(fill)
    const last = driven.slice(-MOST_WAYS)
    const lately = lastOf(last.flatMap(({leg}) => leg ?? []))
    const measured = sum(last.map(({stretch}) => (stretch && !stretch.isOdd ? stretch.km : 0)))
    const tellsMore = !measured || last.length === MOST_WAYS
    fill.isEstimated = lately !== null && tellsMore && measured < LITTLE * lately.km
  }
}

/** All that was filled, but for litres that can't be true. */
export const litresOf = (fills: readonly Pick<PlacedFill, 'so_lit' | 'slip'>[]) =>
  sum(fills.filter(({slip}) => slip !== 'tooMuch').map(({so_lit}) => so_lit))

/** Whether a refuel before this one was probably not logged. */
export const isAfterMissing = ({slip}: PlacedFill) => slip === 'afterMissing' || slip === 'afterGap'

/** Months that nobody logged: from the refuel before them to the one after them. */
export const gapsIn = (fills: readonly PlacedFill[]) =>
  fills.flatMap(({ngay, slip}, index) =>
    slip === 'afterGap' ? [{from: fills[index - 1]?.ngay ?? ngay, to: ngay}] : [],
  )

/** The day from which on the log is complete, where it begins with single bills from long before. */
export const wholeSince = (fills: readonly PlacedFill[]) =>
  fills.slice(0, fills.length / 2).findLast(({slip}) => slip === 'afterGap')?.ngay

/** Within a day the odometer tells the order; without one the day's end is assumed. */
function byTime(one: Fill, other: Fill) {
  if (one.ngay !== other.ngay) return one.ngay < other.ngay ? -1 : 1
  const shownAt = ({odometer, likely}: Fill) => odometer ?? likely ?? FAR
  return Math.sign(shownAt(one) - shownAt(other)) || one.id - other.id
}

/**
 * Average, lowest and highest consumption, and what a kilometre cost, over all stretches that can be trusted.
 * For whoever hardly ever fills up, what the vehicle took from refuel to refuel.
 */
export const consumptionOf = onceFor((fills: readonly PlacedFill[]) => {
  const isEstimated = fills.at(-1)?.isEstimated ?? false
  const legs = fills.flatMap(({leg}) => leg ?? [])
  const stretches = fills.flatMap(({stretch}) => (stretch && !stretch.isOdd ? [stretch] : []))
  // A few legs would tell more of how full the tank was than of the vehicle.
  const ways = !isEstimated ? stretches : legs.length < FEWEST_WAYS ? [] : legs
  const {km, litres, paid} = together(ways)
  const average = ratio(litres * 100, km)
  const each = stretches.map(({l100km}) => l100km)
  return {
    ...(isEstimated
      ? {min: null, average: roundOrNull(average, CONSUMPTION_DECIMALS), max: null}
      : spread(each, average, CONSUMPTION_DECIMALS)),
    perKm: ratio(paid, km),
    km,
    unevenness: unevenness(ways),
    isEstimated: isEstimated && average !== null,
  }
})

/** Km, on which a tank that wasn't quite full looks like another consumption. */
const SHORT = 300

/** The consumption in a part of the log; unknown where a single short way would tell it. */
export function consumptionIn(part: readonly PlacedFill[], all: readonly PlacedFill[]) {
  const used = consumptionOf(part)
  const [, another] = part.filter(({stretch}) => stretch && !stretch.isOdd)
  const isTooShort = !another && used.km < SHORT && used.km < consumptionOf(all).km
  return isTooShort ? {...used, min: null, average: null, max: null, isEstimated: false} : used
}

/** By how many litres a way usually differs from the average: no tank is filled to the same drop. */
function unevenness(ways: Way[]) {
  const {km, litres} = together(ways)
  const off = ways.map(way => way.litres - (way.km * litres) / km)
  return Math.hypot(...off) / Math.sqrt(ways.length || 1)
}
