import type {TextKey} from '@/i18n'

export type AirBand = {range: string; labelKey: TextKey; most: number; dark: string; light: string}

/** From clean air to the worst. */
export const AIR_BANDS: readonly AirBand[] = [
  band('0–50', 'home.aqi_level_good', 50, '#10b981'),
  band('51–100', 'home.aqi_level_moderate', 100, '#f59e0b'),
  band('101–150', 'home.aqi_level_poor', 150, '#f97316'),
  band('151–200', 'home.aqi_level_unhealthy', 200, '#f43f5e'),
  band('201–300', 'home.aqi_level_very_unhealthy', 300, '#c084fc', '#a855f7'),
  band('301–500', 'home.aqi_level_hazardous', Number.POSITIVE_INFINITY, '#ec4899', '#991b1b'),
]

function band(range: string, labelKey: TextKey, most: number, dark: string, light = dark): AirBand {
  return {range, labelKey, most, dark, light}
}

/** The band of a value; undefined for what is no number. */
export const airBandOf = (value: number | string | null | undefined): AirBand | undefined =>
  value == null || value === '' ? undefined : AIR_BANDS.find(({most}) => Number(value) <= most)

/** The server's own judgement of the value. */
export const AIR_TONES: Partial<Record<string, string>> = {
  emerald: '#10b981',
  amber: '#f59e0b',
  orange: '#f97316',
  rose: '#f43f5e',
}
