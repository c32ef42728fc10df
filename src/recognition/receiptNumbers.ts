import type {LabelledNumber} from './labelledNumbers'

/*
 * What the numbers on a receipt can be.
 */

export const BALANCE = /so du|\bsd(?:c|kd)?\b|han muc/
export const TAX = /thue|vat/
export const DISCOUNT =
  /giam|chiet khau|\bck\b|khuyen mai|uu dai|voucher|(?:tru|doi) diem|hoan tien/
export const TOTAL =
  /total|^cong tien.*|thanh tien|so tien|^tien$|tong(?! (?:cong ty|so l|lit|diem|no))|thanh toan|(?:phai|can|thuc) tra|thuc thu|lam tron/
export const PRICE_OF_LITRE = /(?<!giam |tri |bao )\bgia\b(?! tri| tang)|\bdg\b|price/

/** In đồng; undefined for what is no amount of money. */
export function amountOf({written, unit}: LabelledNumber): number | undefined {
  if (/^[dv]/.test(unit) && UNGROUPED.test(written)) return Number(written)
  const [, grouped, decimals = '0'] =
    /^([1-9]\d{0,2}(?:[.,]\d{3}){1,3})(?:[.,](\d{2}))?$/.exec(written) ?? []
  return grouped ? Number(`${grouped.replace(/[.,]/g, '')}.${decimals}`) : undefined
}

const UNGROUPED = /^[1-9]\d{3,8}$/

/** Reads an amount also without points: the number is surely money. */
export const fullAmountOf = (number: LabelledNumber | undefined): number =>
  number ? (amountOf(number) ?? Number(UNGROUPED.exec(number.written) ?? 0)) : 0

/** Zero for what can't be litres. */
export function volumeOf({written, unit}: LabelledNumber): number {
  const volume = /^\d{1,3}(?:[.,]\d{1,3})?$/.test(written) ? Number(written.replace(',', '.')) : 0
  return /^[dv]/.test(unit) ? 0 : volume
}

export const sumOf = (numbers: readonly LabelledNumber[]): number =>
  numbers.reduce((sum, number) => sum + fullAmountOf(number), 0)
export const largest = (amounts: readonly number[]): number => Math.max(0, ...amounts)

export type Printed = LabelledNumber & {isDeducted: boolean}

/** "Bình cũ -200.000". Where a blank follows the dash, it is a minus only if the result is printed too. */
export function isDeducted(place: number, numbers: readonly LabelledNumber[]): boolean {
  const number = numbers[place] as LabelledNumber
  const deducted = fullAmountOf(number)
  if (!number.minus || !deducted) return false
  if (number.minus === '-') {
    // A wallet shows what was paid as "-300.000", beside its balance alone.
    return numbers.some(
      other => other !== number && fullAmountOf(other) && !BALANCE.test(other.label),
    )
  }
  const after = numbers.slice(place + 1).map(fullAmountOf)
  return numbers.slice(0, place).some(other => {
    const left = fullAmountOf(other) - deducted
    return left > 0 && after.includes(left)
  })
}

/** Cash has no smaller notes. */
export const isRounded = (amount: number, exact: number): boolean =>
  amount > 0 && amount % 1000 === 0 && Math.abs(amount - exact) < 1000
