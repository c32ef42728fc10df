import type {VehicleScore} from '@/api/vehicles'
import type {TextKey, Translate} from '@/i18n'
import type {Palette} from '@/stores/theme'

type Tone = 'success' | 'warning' | 'error'

const BANDS = new Map<string, {labelKey: TextKey; tone: Tone}>([
  ['excellent', {labelKey: 'vehicle_card.health_excellent', tone: 'success'}],
  ['good', {labelKey: 'vehicle_card.health_good', tone: 'success'}],
  ['caution', {labelKey: 'vehicle_card.health_caution', tone: 'warning'}],
  ['poor', {labelKey: 'vehicle_card.health_poor', tone: 'error'}],
  ['critical', {labelKey: 'vehicle_card.health_critical', tone: 'error'}],
])

/** A health score in a word and a colour; null when either the score or its meaning is unknown. */
export function healthTag(
  score: VehicleScore | undefined,
  t: Translate,
  colors: Pick<Palette, Tone>,
): {label: string; color: string} | null {
  const {total, band} = score ?? {}
  if (total == null || !band) return null
  const key = typeof band === 'string' ? band : band.key
  const known = BANDS.get(key)
  const meaning = typeof band === 'string' ? known && t(known.labelKey) : band.label
  return meaning ? {label: `${total} · ${meaning}`, color: colors[known?.tone ?? 'error']} : null
}
