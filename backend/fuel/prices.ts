import {dayNumber, dayNumbered} from '../days'
import {round} from '../figures'
import type {FuelType} from './types'

const WEEKS = 52
/** 1 January 1970 was a Thursday, the day on which prices change. */
const weekOf = (day: string) => Math.floor(dayNumber(day) / 7)

type Price = {
  perLitre: number | null
  /** In the remote areas of the country. */
  perLitreFarAway: number | null
  /** The first day on which it applies. */
  from: string | null
  /** Taken from the first price published, which is younger than the day. */
  isEstimate: boolean
}

/** What a litre cost at the pump in the week of a day. */
export function pumpPrice({id, base = 0}: FuelType, day: string) {
  const week = weekOf(day)
  const swing = 900 * Math.sin(week / 9) + 350 * Math.sin(week / 2.3 + id / 4)
  return round((base + swing) / 10) * 10
}

/** The price of a litre on a day: the last one published by then. Prices of the last year are known. */
export function priceOn(fuel: FuelType, day: string, today: string): Price {
  if (!fuel.base) return {perLitre: null, perLitreFarAway: null, from: null, isEstimate: false}
  const last = weekOf(today)
  const first = last - WEEKS
  const week = Math.min(last, Math.max(first, weekOf(day)))
  const from = dayNumbered(week * 7)
  const perLitre = pumpPrice(fuel, from)
  return {
    perLitre,
    perLitreFarAway: round((perLitre * 1.02) / 10) * 10,
    from,
    isEstimate: weekOf(day) < first,
  }
}

/** The days of the last half year on which prices changed, oldest first. */
export const priceChanges = (today: string) =>
  Array.from({length: 26}, (_, index) => dayNumbered((weekOf(today) - 25 + index) * 7))
