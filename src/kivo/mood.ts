import type {HealthOrgan, VehicleHealth} from '@/api/health'

export type KivoMood = 'happy' | 'warn' | 'urgent' | 'unknown'

/** The vehicle's state at a glance. The flags say whether some part of it is urgent or has a warning. */
export function kivoMoodFromScore(
  score: number | null,
  isUrgent: boolean,
  hasWarning = false,
): KivoMood {
  if (isUrgent) return 'urgent'
  if (score === null) return hasWarning ? 'warn' : 'unknown'
  if (score >= 70) return hasWarning ? 'warn' : 'happy'
  return score >= 40 ? 'warn' : 'urgent'
}

type HealthJudgement = {
  score: number | null
  mood: KivoMood
  /** What to look at first. */
  topIssue: HealthOrgan | null
}

export function judgeHealth(health: VehicleHealth | null | undefined): HealthJudgement {
  const organs = Array.isArray(health?.organs) ? health.organs : []
  const urgent = organs.find(({status}) => status === 'urgent')
  const warning = organs.find(({status}) => status === 'warn')
  const figure = health?.score?.total ?? health?.health_score
  const score = figure == null ? null : Number(figure)
  const mood = kivoMoodFromScore(score, !!urgent, !!warning)
  // A car with an adapter that hasn't told its codes may have any.
  const isUntold = organs.some(({key, status}) => key === 'engine' && status === 'na')
  return {
    score,
    mood: mood === 'happy' && isUntold ? 'unknown' : mood,
    topIssue: urgent ?? warning ?? null,
  }
}
