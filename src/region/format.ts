import {round} from '@/data/figures'
import {getRegionProfile} from './active'
import {type CurrencyInfo, currencyInfoOf, type RegionProfile} from './profile'
import {
  DISTANCE_LABEL,
  distanceToKm,
  ECONOMY_LABEL,
  kmToDistance,
  l100ToEconomy,
  litersPerUnit,
  litersToVolume,
  VOLUME_LABEL,
} from './units'

/** A stored figure as it arrives: some records hold numbers as text. */
export type Figure = number | string | null | undefined

/** Stands where a value is missing. */
export const NO_VALUE = '—'

function toNumber(figure: Figure): number | undefined {
  if (figure == null) return undefined
  const number = Number(figure)
  return Number.isFinite(number) ? number : undefined
}

export function groupDigits(digits: string, profile = getRegionProfile()): string {
  const [first, further] = profile.groupSizes ?? [3, 3]
  let start = digits.length - first
  if (start <= 0) return digits
  let grouped = digits.slice(start)
  while (start > 0) {
    const end = start
    start = Math.max(0, end - further)
    grouped = digits.slice(start, end) + profile.groupSep + grouped
  }
  return grouped
}

/**
 * Whole numbers round halves up, as everywhere in the app. Decimals are rounded from the exact
 * stored number, halves away from zero, which is what `toFixed` does.
 */
export function formatNumber(
  value: number,
  decimals: number,
  profile = getRegionProfile(),
  grouping = true,
): string {
  // Else 1.95, which is a little less to a computer, would read 1.9.
  const rounded = decimals ? Math.sign(value) * round(Math.abs(value), decimals) : round(value, 0)
  const written = Math.abs(rounded).toFixed(decimals)
  const [digits = '', fraction] = written.split('.')
  const sign = rounded < 0 && Number(written) !== 0 ? '-' : ''
  const whole = grouping ? groupDigits(digits, profile) : digits
  return sign + whole + (fraction === undefined ? '' : profile.decimalSep + fraction)
}

/** A reading, such as of the car: with no zeros at its end and no groups. "14,2", "14", "2400". */
export const formatShort = (
  value: number,
  decimals: number,
  profile = getRegionProfile(),
): string => formatNumber(value, decimalsOf(round(value, decimals)), profile, false)

const decimalsOf = (value: number): number => String(value).split('.')[1]?.length ?? 0

function withSymbol(text: string, info: CurrencyInfo, code: string): string {
  const {symbol, position, gap = ''} = info
  // A market may name no symbol: its currency code says what the number is.
  if (!symbol) return code ? `${code} ${text}` : text
  return position === 'suffix' ? text + gap + symbol : symbol + gap + text
}

export function formatMoney(amount: Figure, code?: string, profile = getRegionProfile()): string {
  const number = toNumber(amount)
  if (number === undefined) return NO_VALUE
  const info = currencyInfoOf(profile, code)
  return withSymbol(formatNumber(number, info.decimals, profile), info, code ?? profile.currency)
}

/** Money in the profile's own currency, whichever that is. */
export const formatVND = (amount: Figure, profile?: RegionProfile): string =>
  formatMoney(amount, undefined, profile)

/** What a kilometre costs, or a mile where the region counts in miles. */
export function formatCostPerDistance(perKm: Figure, profile = getRegionProfile()): string {
  const number = toNumber(perKm)
  return formatVND(number && number * distanceToKm(1, profile.distance), profile)
}

/** Money where room is short: "25k", "1,5tr", "$1.5K". */
export function formatVNDShort(amount: Figure, profile = getRegionProfile()): string {
  const number = toNumber(amount)
  if (number === undefined) return NO_VALUE
  if (profile.currency === 'VND') {
    if (number >= 1_000_000) {
      const millions = number / 1_000_000
      return `${formatNumber(millions, Number.isInteger(millions) ? 0 : 1, profile, false)}tr`
    }
    return number >= 1000
      ? `${Math.round(number / 1000)}k`
      : formatMoney(number, undefined, profile)
  }
  const size = Math.abs(number)
  if (size < 1000) return formatMoney(number, undefined, profile)
  const [unit, letter] = size >= 1_000_000 ? [1_000_000, 'M'] : [1000, 'K']
  const quotient = formatNumber(number / unit, 1, profile)
  const tail = `${profile.decimalSep}0`
  const short = quotient.endsWith(tail) ? quotient.slice(0, -tail.length) : quotient
  return withSymbol(short + letter, currencyInfoOf(profile), profile.currency)
}

export function formatKm(km: Figure, profile = getRegionProfile()): string {
  const number = toNumber(km)
  if (number === undefined) return NO_VALUE
  const {distance} = profile
  return `${formatNumber(kmToDistance(number, distance), 0, profile)} ${DISTANCE_LABEL[distance]}`
}

/** The way that ends with a reading: as far as the readings lie apart that are shown, which are whole miles. */
export function formatWayTo(reading: number, km: number, profile = getRegionProfile()): string {
  const {distance} = profile
  const shown = (at: number) => round(kmToDistance(at, distance), 0)
  const way = shown(reading) - shown(reading - km)
  return `${formatNumber(way, 0, profile)} ${DISTANCE_LABEL[distance]}`
}

export function formatLiters(liters: Figure, profile = getRegionProfile()): string {
  const number = toNumber(liters)
  if (number === undefined) return NO_VALUE
  const {volume} = profile
  return `${formatNumber(litersToVolume(number, volume), 2, profile, false)} ${VOLUME_LABEL[volume]}`
}

export function formatEconomy(l100: Figure, profile = getRegionProfile()): string {
  const economy = l100ToEconomy(toNumber(l100), profile.economy)
  if (economy === null) return NO_VALUE
  return `${formatNumber(economy, 1, profile)} ${ECONOMY_LABEL[profile.economy]}`
}

export function formatPricePerVolume(
  pricePerLiter: Figure,
  code?: string,
  profile = getRegionProfile(),
): string {
  const number = toNumber(pricePerLiter)
  if (number === undefined) return NO_VALUE
  const {volume} = profile
  const info = currencyInfoOf(profile, code)
  // Gallons are priced in tenths of a cent everywhere, litres in some countries.
  const inTenths = volume !== 'L' || round(number, 3) !== round(number, 2)
  const decimals = info.decimals === 0 ? 0 : inTenths ? 3 : 2
  const price = formatNumber(number * litersPerUnit(volume), decimals, profile)
  return `${withSymbol(price, info, code ?? profile.currency)}/${VOLUME_LABEL[volume]}`
}

export const formatPricePerLiter = (pricePerLiter: Figure, profile?: RegionProfile): string =>
  formatPricePerVolume(pricePerLiter, undefined, profile)
