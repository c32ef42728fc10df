import {median, ratio, spread, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'

export type Fill = {
  id: number
  ngay: string
  odometer: number | null
  tong_tien: number
  so_lit: number
  gia_lit: number
  is_full_tank: boolean
}

/** The way from one full tank to the next. It took what was filled after the first one. */
type Stretch = {
  km: number
  litres: number
  l100km: number
  /** One of its ends has no odometer of its own. */
  isEstimated: boolean
  /** Far from the others: a refuel is missing or wrong, so no average counts it. */
  isOdd: boolean
  /** So low that a refuel was probably not logged. */
  isMissingFill: boolean
  /** So low that nobody logged anything for months. */
  isGap: boolean
}

export type PlacedFill = Fill & Placed
type Placed = {
  /** The odometer, estimated where none was entered. */
  at: number | null
  /** Since the fill before; null also where one between them wasn't logged. */
  km_since_last: number | null
  /** The stretch that this fill closes. */
  stretch: Stretch | null
}

const GAP = 0.3
const LOW = 0.65
const HIGH = 1.5
const FAR = Number.MAX_SAFE_INTEGER

/** Sorts the fills, oldest first, and works out where each was made and what was used until then. */
export function placeFills<F extends Fill>(fills: F[], line: OdometerLine): (F & Placed)[] {
  const placed: (F & Placed)[] = []
  let full: PlacedFill | undefined
  let litres = 0
  for (const fill of [...fills].sort(byTime)) {
    const at = fill.odometer ?? line.at(fill.ngay)
    const km_since_last = distance(placed.at(-1)?.at, at)
    const here: F & Placed = {...fill, at, km_since_last, stretch: null}
    litres += fill.so_lit
    // What was filled again without driving counts for the kilometres that follow.
    if (fill.is_full_tank && !isSamePlace(full?.at, at)) {
      here.stretch = measure(full, here, litres)
      full = here
      litres = 0
    }
    placed.push(here)
  }
  judge(placed.flatMap(({stretch}) => stretch ?? []))
  for (const fill of placed) if (fill.stretch?.isMissingFill) fill.km_since_last = null
  return placed
}

function measure(from: PlacedFill | undefined, to: PlacedFill, litres: number): Stretch | null {
  const km = distance(from?.at, to.at)
  if (!from || !km) return null
  return {
    km,
    litres,
    l100km: (litres * 100) / km,
    isEstimated: from.odometer === null || to.odometer === null,
    isMissingFill: false,
    isGap: false,
    isOdd: false,
  }
}

/**
 * Marks the stretches that can't be trusted, by comparing each with the five before it. Those far below
 * the median of all are gaps in the log, and aren't even compared with.
 */
function judge(stretches: Stretch[]) {
  const usualEver = stretches.length < 3 ? null : median(stretches.map(({l100km}) => l100km))
  const before: number[] = []
  for (const stretch of stretches) {
    const {l100km} = stretch
    const usual = before.length < 3 ? null : median(before.slice(-5))
    stretch.isGap = l100km < GAP * (usualEver ?? 0)
    stretch.isMissingFill = stretch.isGap || l100km < LOW * (usual ?? 0)
    stretch.isOdd = stretch.isMissingFill || (usual !== null && l100km > HIGH * usual)
    if (!stretch.isGap) before.push(l100km)
  }
}

/** The day from which on the log is complete, where it begins with single bills from long before. */
export const wholeSince = (fills: PlacedFill[]) =>
  fills.slice(0, fills.length / 2).findLast(({stretch}) => stretch?.isGap)?.ngay

/** Within a day the odometer tells the order; without one the day's end is assumed. */
function byTime(one: Fill, other: Fill) {
  if (one.ngay !== other.ngay) return one.ngay < other.ngay ? -1 : 1
  return Math.sign((one.odometer ?? FAR) - (other.odometer ?? FAR)) || one.id - other.id
}

/** An odometer counts whole kilometres; an estimate may lie a fraction further. */
const isSamePlace = (from: number | null | undefined, to: number | null) =>
  Math.abs((to ?? Number.NaN) - (from ?? Number.NaN)) < 1

/** Null where the odometer would run backwards. */
function distance(from: number | null | undefined, to: number | null) {
  if (from === null || from === undefined || to === null || to < from) return null
  return to - from
}

/** Average, lowest and highest consumption over all stretches that can be trusted. */
export function consumptionOf(fills: PlacedFill[]) {
  const stretches = fills.flatMap(({stretch}) => (stretch && !stretch.isOdd ? [stretch] : []))
  const km = sum(stretches.map(stretch => stretch.km))
  const litres = sum(stretches.map(stretch => stretch.litres))
  const each = stretches.map(({l100km}) => l100km)
  return {
    ...spread(each, ratio(litres * 100, km), 2),
    isEstimated: stretches.some(({isEstimated}) => isEstimated),
  }
}
