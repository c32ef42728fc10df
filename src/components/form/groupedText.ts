import {
  type Figure,
  getRegionProfile,
  groupDigits,
  moneyDecimals,
  type RegionProfile,
} from '@/region'

/*
 * A number field shows "1.234,5" while its form holds the raw text "1234.5": digits and at most one
 * point, which stands at the end while the user is about to type the fraction. Where a figure has no
 * fraction, such as đồng, it is typed all the same and left out.
 */

/** The shown text of a raw one. */
export function formatThousands(
  raw: string | null | undefined,
  decimals?: number,
  profile = getRegionProfile(),
): string {
  const kept = (raw ?? '').replace(/[^\d.]/g, '')
  if (!kept) return ''
  const [whole = '', fraction] = kept.split('.')
  const grouped = groupDigits(whole.replace(/^0+(?=\d)/, '') || '0', profile)
  const places = decimals ?? moneyDecimals(profile)
  return fraction === undefined || (places === 0 && fraction)
    ? grouped
    : grouped + profile.decimalSep + fraction.slice(0, places)
}

/** Japanese keyboards and texts have digits and marks of their own: "１２．５". */
export const halfWidth = (text: string): string => text.normalize('NFKC')

const digitsOf = (text: string): string => text.replace(/\D/g, '')

/** The raw text of a typed one. */
export function parseMoneyText(
  text: string,
  decimals?: number,
  profile = getRegionProfile(),
): string {
  const mark = Math.max(text.lastIndexOf('.'), text.lastIndexOf(','))
  const groups = text[mark] === profile.groupSep && profile.groupSep !== profile.decimalSep
  const places = decimals ?? moneyDecimals(profile)
  if (places === 0 || mark < 0 || groups) return digitsOf(text)
  return `${digitsOf(text.slice(0, mark))}.${digitsOf(text.slice(mark)).slice(0, places)}`
}

/** One or two last digits are a fraction, since a group has three: "500.000,00", as on invoices. */
const WITH_FRACTION = /^(.*)[.,](\d\d?)\D*$/

/** A group of thousands has so many digits, and money has fewer behind its mark. */
const GROUP = 3

/**
 * The raw text that an edit of the shown one means. A keypad may offer only the separator that groups, so one
 * just typed at the end is the decimal mark, whichever it is. It did set thousands apart if more digits follow
 * than a fraction has, as in "1,234.50", or another mark after three of them. Else a second mark changes nothing.
 */
export function parseEdit(
  text: string,
  shown: string,
  decimals: number,
  profile: RegionProfile,
): string {
  const pasted = text.length > shown.length + 1 && WITH_FRACTION.exec(text)
  if (pasted) {
    const [, whole = '', fraction = ''] = pasted
    return digitsOf(whole) + (decimals > 0 ? `.${fraction.slice(0, decimals)}` : '')
  }
  const raw = parseMoneyText(shown, decimals, profile)
  const fraction = shown.split(profile.decimalSep)[1]
  const key = text.startsWith(shown) ? text.slice(shown.length) : ''
  if (key === profile.decimalSep || (decimals > 0 && /^[.,]$/.test(key))) {
    if (fraction?.length === GROUP) return `${digitsOf(shown)}.`
    return fraction === undefined && (decimals > 0 || raw) ? `${raw}.` : raw
  }
  if (fraction !== undefined && /^\d$/.test(key)) {
    if (decimals === 0) return `${raw}.`
    if (fraction.length === decimals && decimals < GROUP) return digitsOf(text)
  }
  return parseMoneyText(text, decimals, profile)
}

/** The raw text of a stored amount. */
export function toMoneyRaw(
  amount: Figure,
  decimals?: number,
  profile = getRegionProfile(),
): string {
  const number = Number(amount ?? Number.NaN)
  if (amount === '' || !Number.isFinite(number)) return ''
  const factor = 10 ** Math.max(0, decimals ?? moneyDecimals(profile))
  return String(Math.round(number * factor) / factor)
}

/** Where the caret belongs in the shown text, so that as many digits follow it as in the typed one. */
export function caretIn(shown: string, digitsBehind: number): number {
  let caret = shown.length
  for (let left = digitsBehind; left > 0 && caret > 0; caret--) {
    if (/\d/.test(shown[caret - 1] ?? '')) left--
  }
  return caret
}
