import {daysBetween} from '../days'
import {median, ratio, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import type {Fill, PlacedFill} from './fills'

/** From one refuel to a later one. */
export type Way = {
  km: number
  /** What was filled after the first of them. */
  litres: number
  /** What that cost. */
  paid: number
  /** With how many refuels. */
  fills: number
}

/** A refuel with an odometer, and what was logged until then. */
export type Mark = Way & {
  fill: PlacedFill
  /** Replaced odometers and mistyped litres: nothing can be measured across one. */
  breaks: number
}

/** The odometer, as far as it can be believed. */
export const odometerOf = ({odometer, isMisread}: Pick<Fill, 'odometer' | 'isMisread'>) =>
  isMisread ? null : odometer

/** Whether its litres or what was paid for them can't be true, so that no average counts them. */
export const isMistyped = ({slip}: Pick<PlacedFill, 'slip'>) =>
  slip === 'tooMuch' || slip === 'oddPrice'

export function marksOf(fills: readonly PlacedFill[]): Mark[] {
  const marks: Mark[] = []
  const total = {km: 0, litres: 0, paid: 0, fills: 0, breaks: 0}
  for (const fill of fills) {
    if (fill.slip !== 'repeated') {
      total.litres += fill.so_lit
      total.paid += fill.tong_tien
      total.fills++
    }
    if (isMistyped(fill)) total.breaks++
    const km = odometerOf(fill)
    if (km === null) continue
    if (km < total.km) total.breaks++
    total.km = km
    marks.push({fill, ...total})
  }
  return marks
}

export const wayBetween = (from: Mark | undefined, to: Mark): Way | null =>
  from?.breaks === to.breaks
    ? {
        km: to.km - from.km,
        litres: to.litres - from.litres,
        paid: to.paid - from.paid,
        fills: to.fills - from.fills,
      }
    : null

/** A way so much longer than the others, on so little of what they took, lacks months of refuels. */
const GAP = {ways: 3, share: 0.3, days: 45}

/** Gives each refuel the way since the odometer moved last. */
export function measureWays(marks: Mark[]) {
  let from: Mark | undefined
  for (const mark of marks) {
    const way = wayBetween(from, mark)
    // What was filled again without driving counts for the kilometres that follow.
    if (way?.km === 0) continue
    mark.fill.way = way
    from = mark
  }
  const isGap = gapsAmong(marks.flatMap(({fill}) => fill.way ?? []))
  for (const {fill} of marks) {
    if (!fill.way || !isGap(fill.way)) continue
    fill.slip = 'afterGap'
    fill.way = null
  }
}

/**
 * Gives each refuel the way since the one before, as far as readings tell it, also those that were entered
 * without a refuel. Those between them share it by their days, so that each kilometre counts once.
 */
export function measureLegs(fills: readonly PlacedFill[], line: OdometerLine) {
  const counted = fills.filter(({slip}) => slip !== 'repeated')
  const isBounded = (fill: PlacedFill) =>
    odometerOf(fill) !== null ||
    (fill.ngay >= (line.since ?? '9') && fill.ngay <= (line.readUntil ?? ''))
  const ahead = counted.map(fill => (isBounded(fill) ? line.drivenSince(fill.ngay, fill.at) : null))
  for (const [index, fill] of counted.entries()) {
    const [from, to] = [ahead[index - 1] ?? null, ahead[index] ?? null]
    if (from === null || to === null || fill.slip) continue
    fill.leg = {km: Math.max(0, from - to), litres: fill.so_lit, paid: fill.tong_tien, fills: 1}
  }
  const isGap = gapsAmong(counted.flatMap(({leg}) => (leg?.km ? [leg] : [])))
  for (const [index, fill] of counted.entries()) {
    // How far it came in a few days may only be their share.
    const days = daysBetween(counted[index - 1]?.ngay ?? fill.ngay, fill.ngay)
    if (!fill.leg || days < GAP.days || !isGap(fill.leg)) continue
    fill.slip = 'afterGap'
    fill.leg = null
  }
}

function gapsAmong(ways: Way[]) {
  const usualKm = median(ways.map(({km}) => km)) ?? 0
  const usual = median(ways.map(litresPer100)) ?? 0
  return (way: Way) => way.km >= GAP.ways * usualKm && litresPer100(way) <= GAP.share * usual
}

export const litresPer100 = ({litres, km}: Way) => (litres * 100) / km

export const MOST_WAYS = 20
export const FEWEST_WAYS = 4

/** The last ways as one, however little was filled each time; null where too few tell. */
export function lastOf(ways: Way[]): Way | null {
  const last = ways.slice(-MOST_WAYS)
  return last.length < FEWEST_WAYS ? null : together(last)
}

export const together = (ways: Way[]): Way => ({
  km: sum(ways.map(({km}) => km)),
  litres: sum(ways.map(({litres}) => litres)),
  paid: sum(ways.map(({paid}) => paid)),
  fills: sum(ways.map(({fills}) => fills)),
})

/** What 100 km took on the last ways. A few tell it only if most of them agree. */
export function usualOn(ways: Way[]) {
  const last = lastOf(ways)
  if (last) return ratio(last.litres * 100, last.km)
  const middle = median(ways.map(litresPer100)) ?? 0
  const near = ways.filter(way => Math.abs(litresPer100(way) - middle) <= ALIKE * middle)
  return near.length > 1 ? middle : null
}
const ALIKE = 0.15
