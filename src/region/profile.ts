import type {DistanceUnit, EconomyUnit, PressureUnit, TempUnit, VolumeUnit} from './units'

/** How money of a currency is written. */
export type CurrencyInfo = {
  /** May carry its own space, as "RM ". */
  symbol?: string
  position: 'prefix' | 'suffix'
  decimals: number
  /** Stands between number and symbol. */
  gap?: string
}

export const ALL_FEATURES_ON = {
  province_cascade: true,
  fuel_price_board: true,
  traffic_fines: true,
  phong_thuy: true,
  dang_kiem_centers: true,
  legal_reminders: true,
  device_shop: true,
  weather: true,
  nearby_fuel_stations: true,
  nearby_charging: true,
  nearby_garages: true,
}

export type Feature = keyof typeof ALL_FEATURES_ON

/** How one market writes and measures. Never edited: a change replaces the whole profile. */
export type RegionProfile = Readonly<{
  country: string
  currency: string
  currencyInfo?: CurrencyInfo
  distance: DistanceUnit
  volume: VolumeUnit
  economy: EconomyUnit
  temp: TempUnit
  pressure: Exclude<PressureUnit, 'bar'>
  groupSep: string
  decimalSep: string
  /** The group next to the decimal mark, then every further one; [3, 3] when absent. */
  groupSizes?: readonly [number, number]
  timezone: string
  tier?: string
  features: Readonly<Record<string, unknown>>
}>

export const DEFAULT_REGION: RegionProfile = {
  country: 'VN',
  currency: 'VND',
  distance: 'km',
  volume: 'L',
  economy: 'L100',
  temp: 'C',
  pressure: 'kPa',
  groupSep: '.',
  decimalSep: ',',
  timezone: 'Asia/Ho_Chi_Minh',
  features: ALL_FEATURES_ON,
}

const CURRENCIES: Readonly<Record<string, CurrencyInfo>> = {
  VND: {symbol: 'đ', position: 'suffix', decimals: 0},
  MYR: {symbol: 'RM ', position: 'prefix', decimals: 2},
  USD: {symbol: '$', position: 'prefix', decimals: 2},
}

/** The rule for the profile's own currency, or for another one when its code is given. */
export function currencyInfoOf(profile: RegionProfile, code = profile.currency): CurrencyInfo {
  if (code === profile.currency && profile.currencyInfo) return profile.currencyInfo
  return CURRENCIES[code] ?? {symbol: `${code} `, position: 'prefix', decimals: 2}
}

/** The flag of a two-letter country code, else an empty text. */
export function countryFlagEmoji(code: string | null | undefined): string {
  if (!code || !/^[a-z]{2}$/i.test(code)) return ''
  const regionalA = 0x1f1e6
  return [...code.toUpperCase()]
    .map(letter => String.fromCodePoint(regionalA + letter.charCodeAt(0) - 'A'.charCodeAt(0)))
    .join('')
}
