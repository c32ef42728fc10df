import type {WeatherReport} from '@/api/weather'
import {type IconName, safeFaIcon} from '@/components/icons/Icon'

const RAIN_ICONS = {
  drizzle: 'cloud-sun-rain',
  light: 'cloud-rain',
  moderate: 'cloud-rain',
  heavy: 'cloud-showers-heavy',
  violent: 'cloud-showers-heavy',
} as const satisfies Record<string, IconName>

export type RainLevel = keyof typeof RAIN_ICONS
export type Rain = {level: RainLevel; thunder: boolean}

export type CockpitWeatherInfo = {
  /** Celsius */
  temp: number
  icon: IconName
  label: string
  /** Null when it is dry. */
  rain: Rain | null
}

/** The icon's colour in rain that a driver should mind. */
export const RAIN_TINT: Partial<Record<RainLevel, string>> = {
  moderate: '#7FB2FF',
  heavy: '#4C97FF',
  violent: '#2F7BFF',
}

export const rainIcon = (rain: Rain | null, fallback: IconName): IconName =>
  rain?.thunder ? 'bolt' : rain ? RAIN_ICONS[rain.level] : fallback

const isRainLevel = (level: string | undefined): level is RainLevel =>
  level !== undefined && Object.hasOwn(RAIN_ICONS, level)

/** From a report that tells the rain. Null without a temperature. */
export function fromNow(report: WeatherReport | null | undefined): CockpitWeatherInfo | null {
  const {level, thunder} = report?.rain ?? {}
  return infoOf(report, isRainLevel(level) ? {level, thunder: !!thunder} : null)
}

/** From a report that doesn't tell the rain: it is guessed from icon and words. */
export const fromCard = (report: WeatherReport | null | undefined): CockpitWeatherInfo | null =>
  infoOf(report, guessedRain(iconOf(report), labelOf(report).toLowerCase()))

function guessedRain(icon: IconName, label: string): Rain | null {
  if (icon === 'bolt' || label.includes('dông')) return {level: 'heavy', thunder: true}
  if (!/rain|showers/.test(icon)) return null
  return {level: label.includes('rào') ? 'moderate' : 'light', thunder: false}
}

const infoOf = (
  report: WeatherReport | null | undefined,
  rain: Rain | null,
): CockpitWeatherInfo | null =>
  report?.temp == null
    ? null
    : {temp: report.temp, icon: rainIcon(rain, iconOf(report)), label: labelOf(report), rain}

const iconOf = (report: WeatherReport | null | undefined): IconName =>
  safeFaIcon(report?.condition?.icon || 'fa-sun')

const labelOf = (report: WeatherReport | null | undefined): string => report?.condition?.label ?? ''
