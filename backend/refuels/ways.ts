import {median, ratio, sum} from '../figures'
import type {Fill, PlacedFill} from './fills'

/** From one odometer that was entered with a refuel to a later one. */
export type Way = {
  km: number
  /** What was filled after the first of them. */
  litres: number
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

export function marksOf(fills: PlacedFill[]): Mark[] {
  const marks: Mark[] = []
  const total = {km: 0, litres: 0, fills: 0, breaks: 0}
  for (const fill of fills) {
    if (fill.slip !== 'repeated') {
      total.litres += fill.so_lit
      total.fills++
    }
    if (fill.slip === 'tooMuch') total.breaks++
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
    ? {km: to.km - from.km, litres: to.litres - from.litres, fills: to.fills - from.fills}
    : null

/** A way so much longer than the others, on so little of what they took, lacks months of refuels. */
const GAP = {ways: 3, share: 0.3}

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
  const ways = marks.flatMap(({fill}) => fill.way ?? [])
  const usualKm = median(ways.map(({km}) => km)) ?? 0
  const usual = median(ways.map(litresPer100)) ?? 0
  for (const {fill} of marks) {
    if (!fill.way || fill.way.km < GAP.ways * usualKm) continue
    if (litresPer100(fill.way) > GAP.share * usual) continue
    fill.slip = 'afterGap'
    fill.way = null
  }
}

export const litresPer100 = ({litres, km}: Way) => (litres * 100) / km

export const MOST_WAYS = 20
const FEWEST_WAYS = 4

/** What 100 km took on the last ways, however little was filled each time; null where too few tell. */
export function usualOn(ways: Way[]) {
  const last = ways.slice(-MOST_WAYS)
  if (last.length < FEWEST_WAYS) return null
  return ratio(sum(last.map(({litres}) => litres)) * 100, sum(last.map(({km}) => km)))
}
