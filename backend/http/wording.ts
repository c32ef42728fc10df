import type {Market} from '../markets/markets'

const KM_PER_MILE = 1.609344

const grouped = (value: number, {currency}: Market) =>
  String(Math.round(value)).replace(/\B(?=(\d{3})+$)/g, currency.thousands)

/** A way in the vehicle's own unit, for sentences that the server writes. */
export function distanceText(km: number, market: Market) {
  const {distance} = market.units
  return `${grouped(distance === 'mi' ? km / KM_PER_MILE : km, market)} ${distance}`
}

export const dateText = (day: string) => day.slice(0, 10).split('-').reverse().join('/')

/** Without accents, case and spare blanks, so that what people type finds what we know. */
export const folded = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/đ/gi, 'd')
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .trim()
