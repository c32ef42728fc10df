import {type TextKey, translate} from '@/i18n'

const bands: [from: number, key: TextKey][] = [
  [85, 'dashboard.health_band_excellent'],
  [70, 'dashboard.health_band_good'],
  [55, 'dashboard.health_band_warn'],
  [40, 'dashboard.health_band_poor'],
]

/** The colour of a health score from 0 to 100. */
export function scoreColor(score: number | null | undefined): string {
  const known = score ?? 0
  if (known >= 80) return '#4CAF50'
  return known >= 50 ? '#FF9800' : '#F44336'
}

/** The name of a health score's band in the language of this moment. */
export function scoreBand(score: number | null | undefined): string {
  const band = bands.find(([from]) => (score ?? 0) >= from)
  return translate(band?.[1] ?? 'health.band_check_needed')
}
