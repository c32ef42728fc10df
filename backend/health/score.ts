import {
  bandOf,
  CONDITION_POINTS,
  conditionShare,
  confidenceOf,
  healthTotal,
  type ScoreBand,
  type ScoredCar,
  UNKNOWN_SHARE,
} from '@/data/conditionScore'
import {round, sum} from '../figures'
import type {Text} from '../http/language'
import type {Status} from '../reminders/evaluate'

/** What is known of a vehicle's condition; a part of which nothing is known is null. */
export type Condition = {
  /** How its maintenance and its papers stand. */
  maintenance: Status[]
  papers: Status[]
  /** Null without an adapter. */
  car: ScoredCar | null
  /** How much more fuel it uses than it should: 0.1 is a tenth more. */
  excess: number | null
}

export type PillarKey = 'a' | 'b' | 'c' | 'd'
export type Score = {
  total: number
  pillars: Record<PillarKey, {score: number; max: number}>
  band: ScoreBand
  critical: boolean
  confidence: NonNullable<ReturnType<typeof confidenceOf>>
  /** Pillars of which nothing is known. */
  unknown: PillarKey[]
}

const MAX: Record<PillarKey, number> = {a: 40, b: CONDITION_POINTS, c: 20, d: 10}
export const allPillars = Object.keys(MAX) as PillarKey[]
const KEPT: Record<Status, number> = {ok: 1, sap_toi: 0.8, toi_han: 0.6, qua_han: 0.2}

/** The vehicle's health out of 100; null while nothing is known. */
export function healthScore({maintenance, papers, car, excess}: Condition): Score | null {
  const shares: Record<PillarKey, number | null> = {
    a: meanShare(maintenance),
    b: car && conditionShare(car),
    // Up to 5 % more costs nothing, 40 % more costs all of the pillar.
    c: excess === null ? null : clamp(1 - (excess - 0.05) / 0.35),
    d: meanShare(papers),
  }
  const unknown = allPillars.filter(key => shares[key] === null)
  const confidence = confidenceOf(unknown.length)
  if (!confidence) return null
  const points = (key: PillarKey) => round((shares[key] ?? UNKNOWN_SHARE) * MAX[key])
  const total = healthTotal(allPillars.map(points), car)
  return {
    total,
    pillars: {
      a: {score: points('a'), max: MAX.a},
      b: {score: points('b'), max: MAX.b},
      c: {score: points('c'), max: MAX.c},
      d: {score: points('d'), max: MAX.d},
    },
    band: bandOf(total),
    critical: maintenance.includes('qua_han') && papers.includes('qua_han'),
    confidence,
    unknown,
  }
}

const meanShare = (states: Status[]) =>
  states.length ? sum(states.map(status => KEPT[status])) / states.length : null

const clamp = (share: number) => Math.min(1, Math.max(0, share))

export const bandNames: Record<ScoreBand, Text> = {
  excellent: {vi: 'Rất tốt', en: 'Excellent', ja: '非常に良好'},
  good: {vi: 'Tốt', en: 'Good', ja: '良好'},
  caution: {vi: 'Cần chú ý', en: 'Needs attention', ja: '要注意'},
  poor: {vi: 'Kém', en: 'Poor', ja: '不良'},
  critical: {vi: 'Cần kiểm tra ngay', en: 'Needs a check-up', ja: '至急点検'},
}

/** Said in place of the band where both maintenance and papers are overdue, however good the rest is. */
export const highRisk: Text = {vi: 'Rủi ro cao', en: 'High risk', ja: '高リスク'}

export const pillarNames: Record<PillarKey, Text> = {
  a: {vi: 'Bảo dưỡng', en: 'Maintenance', ja: 'メンテナンス'},
  b: {vi: 'Tình trạng xe', en: 'Condition', ja: '愛車の状態'},
  c: {vi: 'Tiêu hao nhiên liệu', en: 'Fuel economy', ja: '燃費'},
  d: {vi: 'Giấy tờ', en: 'Documents', ja: '書類'},
}
