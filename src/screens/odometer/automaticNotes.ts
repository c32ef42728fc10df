import type {TextKey, Translate} from '@/i18n'

/** What the server notes on readings that it works out from drives. */
const AUTOMATIC: Partial<Record<string, TextKey>> = {
  'GPS - tự động': 'odometer.auto_gps',
  'OBD2 - tự động': 'odometer.auto_obd',
}

export const isAutomatic = (note: string | null | undefined): boolean => !!AUTOMATIC[note ?? '']

/** A reading's note as the driver reads it. */
export function noteText(note: string | null | undefined, t: Translate): string {
  const key = AUTOMATIC[note ?? '']
  return key ? t(key) : (note ?? '')
}
