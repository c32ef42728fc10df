import type {CarStatus} from './carVerdict'
import type {SEVERITIES} from './diagnosticRules'
import {sum} from './figures'

/** How many of the hundred points of a vehicle's health are for what its car tells by the adapter. */
export const CONDITION_POINTS = 30
/** What a part keeps of its points while nothing is known of it. */
export const UNKNOWN_SHARE = 0.7

const LOST_BY_CODE = {critical: 15, warn: 8, info: 3}
const LOST_BY_FINDING = 5
/** What a car keeps at most, even without codes: its lamp may be lit, or it hasn't told them. */
const MOST: Readonly<Record<CarStatus, number>> = {
  ok: 1,
  warn: 0.9,
  na: UNKNOWN_SHARE,
  critical: 0.5,
}

export type ScoredCar = {
  status: CarStatus
  /** It hasn't told all its codes. */
  isUnread: boolean
  /** Its own tests haven't run since its codes were cleared. */
  isUntested: boolean
  /** How severe each of its codes is, the pending ones too. */
  codes: readonly (typeof SEVERITIES)[number][]
  /** How many the rules have found. */
  findings: number
}

/** How much a car keeps of its points, from 0 to 1; null while nobody can say how it is. */
export function conditionShare({status, isUnread, codes, findings}: ScoredCar): number | null {
  if (status === 'na' && !findings) return null
  const lost = sum(codes.map(severity => LOST_BY_CODE[severity])) + findings * LOST_BY_FINDING
  // That its lamp is lit makes it no better than a car of which nothing is known.
  const most = isUnread && !codes.length ? Math.min(MOST[status], UNKNOWN_SHARE) : MOST[status]
  return Math.min(most, Math.max(0, 1 - lost / CONDITION_POINTS))
}

/** In the lowest band: nothing makes up for a car that mustn't be driven on. */
const MOST_WHEN_CRITICAL = 39
/** Just below "good", or clearing its codes would heal a car. */
const MOST_WHEN_UNTESTED = 69

export function healthTotal(
  points: readonly number[],
  car: Pick<ScoredCar, 'status' | 'isUntested'> | null,
): number {
  const total = sum(points)
  if (car?.status === 'critical') return Math.min(total, MOST_WHEN_CRITICAL)
  return car?.isUntested ? Math.min(total, MOST_WHEN_UNTESTED) : total
}

const CONFIDENCE = ['high', 'medium', 'low', 'minimal'] as const

/** How sure a score is, by how many of its four parts nothing is known of. Where that is all, there is no score. */
export const confidenceOf = (unknown: number): (typeof CONFIDENCE)[number] | undefined =>
  CONFIDENCE[unknown]

export type ScoreBand = 'excellent' | 'good' | 'caution' | 'poor' | 'critical'
const BANDS: [from: number, band: ScoreBand][] = [
  [85, 'excellent'],
  [70, 'good'],
  [55, 'caution'],
  [40, 'poor'],
]

/** What a vehicle's health is called, from its points out of a hundred. */
export const bandOf = (total: number): ScoreBand =>
  BANDS.find(([from]) => total >= from)?.[1] ?? 'critical'
