import {bandOf, type ScoreBand} from '@/data/conditionScore'
import {type TextKey, translate} from '@/i18n'

const NAMES: Readonly<Record<ScoreBand, TextKey>> = {
  excellent: 'dashboard.health_band_excellent',
  good: 'dashboard.health_band_good',
  caution: 'dashboard.health_band_warn',
  poor: 'dashboard.health_band_poor',
  critical: 'vehicle_card.health_critical',
}

/** The colour of a health score from 0 to 100. */
export function scoreColor(score: number | null | undefined): string {
  const known = score ?? 0
  if (known >= 80) return '#4CAF50'
  return known >= 50 ? '#FF9800' : '#F44336'
}

/** The name of a health score's band in the language of this moment. */
export function scoreBand(score: number | null | undefined): string {
  return translate(NAMES[bandOf(score ?? 0)])
}
