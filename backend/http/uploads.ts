import {wrongField} from './refusal'

/** The phone throws an upload away when it is refused: take what can be read, drop the rest. */
export const numberIn = (value: unknown) =>
  typeof value === 'number' && Math.abs(value) <= 1e9 ? value : null
export const textIn = (value: unknown) =>
  typeof value === 'string' && value.trim() ? value.trim() : null
export const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
export const recordIn = (value: unknown) =>
  value && typeof value === 'object' && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : null

/** A measured amount, such as km. More than any drive could reach is a fault and counts as 0. */
export function amountIn(value: unknown, most: number) {
  const amount = numberIn(value) ?? 0
  return amount > 0 && amount <= most ? amount : 0
}
export const kilometresIn = (value: unknown) => amountIn(value, 10_000)
export const speedIn = (value: unknown) => Math.round(amountIn(value, 300))
export const secondsIn = (value: unknown) => Math.round(amountIn(value, 1_000_000))

/** The time that tells an upload from all others. Without one it is refused. */
export function momentIn(value: unknown, field: string) {
  const moment = readMoment(value)
  if (moment) return moment
  throw wrongField(field, {
    vi: 'Thời gian không hợp lệ.',
    en: 'This is not a valid time.',
    ja: '時刻が正しくありません。',
  })
}

/** When something ended that began at `start`: never before. */
export function endIn(value: unknown, start: string) {
  const end = readMoment(value)
  return end && end > start ? end : start
}

function readMoment(value: unknown) {
  const time = typeof value === 'string' ? Date.parse(value) : Number.NaN
  const moment = Number.isNaN(time) ? '' : new Date(time).toISOString()
  // A phone that has lost its clock says 1970.
  return moment.startsWith('20') ? moment : undefined
}
