import {LEAST_SCORED_S} from '@/data/drives'
import {round, sum} from '../figures'
import {numberIn} from '../http/uploads'

/** A session's summary as a phone sent it, so any field may be missing or odd. */
type Summary = Readonly<Record<string, unknown>>

const LATELY = 10
const ENOUGH_FOR_TREND = 4
const SAME = 3

/** How the vehicle was driven lately, from the summaries of its drives, newest first. */
export function drivingStatistics(drives: Summary[]) {
  const scored = drives.filter(({driving_score}) => isScore(driving_score)).slice(0, LATELY)
  if (!scored.length) return undefined
  const scores = scored.map(({driving_score}) => driving_score as number)
  const total = (name: string) => sum(scored.map(drive => Math.max(0, numberIn(drive[name]) ?? 0)))
  return {
    avg_score: round(mean(scores)),
    trend: trendOf(scores),
    harsh_brake_total: total('harsh_brake_count'),
    harsh_accel_total: total('harsh_accel_count'),
    sessions_counted: scores.length,
  }
}

/** Earlier versions of the app gave full marks to a car that had hardly moved. */
export function withEarnedScore<Given extends Summary | null | undefined>(summary: Given) {
  const seconds = numberIn(summary?.driving_seconds)
  return seconds !== null && seconds < LEAST_SCORED_S ? {...summary, driving_score: null} : summary
}

const isScore = (value: unknown) => typeof value === 'number' && value >= 0 && value <= 100

const mean = (values: number[]) => sum(values) / values.length

/** Compares the newer half of the scores with the older one; null for too few drives. */
function trendOf(scores: number[]) {
  if (scores.length < ENOUGH_FOR_TREND) return null
  const middle = Math.floor(scores.length / 2)
  const change = mean(scores.slice(0, middle)) - mean(scores.slice(-middle))
  if (Math.abs(change) <= SAME) return 'stable'
  return change > 0 ? 'up' : 'down'
}
