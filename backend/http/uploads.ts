import {wrongField} from './refusal'

/** The phone throws an upload away when it is refused: take what can be read, drop the rest. */
export const numberIn = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : null
export const amountIn = (value: unknown) => Math.max(0, numberIn(value) ?? 0)
export const wholeIn = (value: unknown) => Math.round(amountIn(value))
export const textIn = (value: unknown) =>
  typeof value === 'string' && value.trim() ? value.trim() : null
export const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** Without its time a record can't be told from others, so it can never be stored. */
export function momentIn(value: unknown, field: string) {
  const time = typeof value === 'string' ? Date.parse(value) : Number.NaN
  if (Number.isNaN(time)) {
    throw wrongField(field, {
      vi: 'Thời gian không hợp lệ.',
      en: 'This is not a valid time.',
      ja: '時刻が正しくありません。',
    })
  }
  return new Date(time).toISOString()
}
