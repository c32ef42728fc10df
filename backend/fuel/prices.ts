import {dayNumber, dayText} from '../days'
import {round} from '../figures'
import type {FuelType} from './types'

const WEEKS = 52
/** 1 January 1970 was a Thursday, the day on which prices change. */
const weekOf = (day: string) => Math.floor(dayNumber(day) / 7)

export type Price = {
  gia: number | null
  gia_vung2: number | null
  /** The first day on which it applies. */
  from: string | null
  /** From before the first one published. */
  uoc_luong: boolean
}

/** The price of a litre on a day: the last one published by then, of those of one year. */
export function priceOn({id, base}: FuelType, day: string, today: string): Price {
  if (!base) return {gia: null, gia_vung2: null, from: null, uoc_luong: false}
  const last = weekOf(today)
  const first = last - WEEKS
  const week = Math.min(last, Math.max(first, weekOf(day)))
  const swing = 900 * Math.sin(week / 9) + 350 * Math.sin(week / 2.3 + id / 4)
  const gia = round((base + swing) / 10) * 10
  return {
    gia,
    gia_vung2: round((gia * 1.02) / 10) * 10,
    from: dayText(week * 7),
    uoc_luong: weekOf(day) < first,
  }
}

/** The days of the last half year on which prices changed, oldest first. */
export const priceChanges = (today: string) =>
  Array.from({length: 26}, (_, index) => dayText((weekOf(today) - 25 + index) * 7))
