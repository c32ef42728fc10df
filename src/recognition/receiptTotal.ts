import {folded} from '@/data/search'
import {isLitrePrice} from './litrePrice'
import type {Fuel} from './receiptFuel'
import {
  amountOf,
  BALANCE,
  DISCOUNT,
  fullAmountOf,
  isRounded,
  largest,
  type Printed,
  sumOf,
  TOTAL,
} from './receiptNumbers'

/** What the customer gave and got back. */
const HANDED_OVER =
  /khach(?! (?:phai|can|thuc) tra)|thua|thoi|tra lai|tien mat|chuyen khoan(?! thanh cong)|cash|change|\bno\b/
const NO_TOTAL = new RegExp(
  [
    HANDED_OVER.source,
    DISCOUNT.source,
    BALANCE.source,
    '(?<!gom |co |sau )thue|diem|dat coc|phat|\\bgia\\b|\\bdg\\b|\\bkm\\b|\\bodo|cong to met',
  ].join('|'),
)
/** "Giá vé" is what was paid, except where a litre, an hour or one of several is priced. */
const PRICE = /(?<!don |giam |tri |bao )\bgia\b(?! tri| tang)/
const DUE = /phai|can tra|con lai|\bcon$|thanh toan|thanh tien|tong/
const PAID_BEFORE = /tam ung|coc|da tra|(?:tra|ung) truoc/
/** What lies between two totals and is no discount. */
const PAID_APART = new RegExp(`${HANDED_OVER.source}|khach|thue|vat|${PAID_BEFORE.source}`)
const NO_ITEM = new RegExp([NO_TOTAL, DUE, PAID_BEFORE].map(({source}) => source).join('|'))
/** What the customer paid in the end, whatever led to it. */
const PAID = /thuc (?:thu|tra)|(?<!con )(?:phai|can) (?:tra|thanh toan)/

/** What the fuel cost, else what is called a total, as rounded. Zero where nobody can tell. */
export function sumCharged(
  numbers: readonly Printed[],
  fuelCost: number,
  volume: number,
  isPricedEach: boolean,
): number {
  const charged = numbers.filter(number => !number.isDeducted)
  const totals = namedTotals(charged)
  const named = largest(totals)
  const items = numbers.filter(
    ({label, isDeducted}) =>
      isDeducted || !NO_TOTAL.test(label) || (!isPricedEach && PRICE.test(label)),
  )
  const sum = fuelCost || named || unnamedTotal(items, volume)
  return totals.find(total => isRounded(total, sum)) ?? sum
}

/** "Đã gồm thuế GTGT" adds none. */
const TAX_INCLUDED = /\b(?:gom|co)(?: ca)? (?:thue|gtgt|vat).*/g
const TAX_ADDED = /(?<!ma so |cuc )thue\b|gtgt|gia tri gia tang|\bvat\b/

/** Whether tax comes on top of the prices. What a litre costs at the pump has it in it. */
export function addsTax(text: string, fuel: Fuel | undefined, knownPrice?: number | null): boolean {
  const isPumpPrice = !!knownPrice && Math.abs((fuel?.perLitre ?? 0) / knownPrice - 1) < 0.03
  return !isPumpPrice && TAX_ADDED.test(folded(text).replace(TAX_INCLUDED, ''))
}

const TAX_RATES = [0.05, 0.08, 0.1]
const WITH_TAX = /tong(?! tien hang)|thanh toan|(?:phai|can) tra|sau thue/

/**
 * What was paid for the fuel, or for all if there is none. Sum, tax and total bear each other out; sum and tax
 * alone still tell the total. Zero where nobody can tell.
 */
export function totalWithTax(
  numbers: readonly Printed[],
  fuelCost: number,
): {total: number; isPrinted: boolean} {
  const amounts = numbers.map(fullAmountOf).filter(Boolean)
  const sums = amounts
    .filter(net => !fuelCost || net === fuelCost)
    .flatMap(net =>
      amounts
        .filter(tax => TAX_RATES.some(rate => Math.abs(net * rate - tax) < 2))
        .map(tax => net + tax),
    )
  const printed = largest(amounts.filter(amount => sums.some(sum => Math.abs(sum - amount) < 2)))
  if (printed) return {total: printed, isPrinted: true}
  const named = largest(namedTotals(numbers.filter(({label}) => WITH_TAX.test(label))))
  const isContradicted = named < fuelCost || (fuelCost > 0 && sums.length > 0)
  if (named) return {total: isContradicted ? 0 : named, isPrinted: false}
  return {total: largest(sums), isPrinted: false}
}

function namedTotals(numbers: readonly Printed[]): number[] {
  const named = numbers.filter(
    number => TOTAL.test(number.label) && !NO_TOTAL.test(number.label) && fullAmountOf(number),
  )
  // "Nhớt thành tiền 100.000, bugi thành tiền 50.000"
  const ofItems = named.filter(({label}) => label.endsWith('thanh tien'))
  return named.filter(one => ofItems.length < 2 || !ofItems.includes(one)).map(fullAmountOf)
}

/** What was paid of a sum. Zero if something was deducted and the rest isn't printed. */
export function lessDiscounts(sum: number, numbers: readonly Printed[]): number {
  const itsPlace = numbers.findIndex(number => fullAmountOf(number) === sum)
  const due = numbers.find(({label, isDeducted}, place) => {
    const discounts = numbers
      .slice(0, place)
      .filter(other => !PAID_APART.test(other.label))
      // What stands before the sum is a part of it, and what the customer gave may be more than was due.
      .filter(
        (other, row) =>
          other.isDeducted || DISCOUNT.test(other.label) || (row > itsPlace && DUE.test(label)),
      )
    const deducted = discounts.filter(other => other.isDeducted)
    const amount = fullAmountOf(numbers[place] as Printed)
    return (
      !isDeducted &&
      [...discounts.map(fullAmountOf), sumOf(deducted)].some(discount => {
        const left = sum - discount
        return discount > 0 && left > 0 && (amount === left || isRounded(amount, left))
      })
    )
  })
  if (due) return fullAmountOf(due)
  const paid = fullAmountOf(numbers.find(({label}) => PAID.test(label)))
  if (paid && paid < sum && !numbers.some(({label}) => PAID_BEFORE.test(label))) return paid
  const place = numbers.findLastIndex(number => fullAmountOf(number) === sum)
  const isLess = numbers
    .slice(place + 1)
    .some(({label, isDeducted}) => isDeducted && !PAID_APART.test(label))
  return isLess ? 0 : sum
}

/** The only amount, or the one that is the sum of all others. */
function unnamedTotal(items: readonly Printed[], volume: number): number {
  const charged = items.flatMap(number => {
    const amount = number.isDeducted ? undefined : amountOf(number)
    return amount ? {amount, label: number.label} : []
  })
  const [ofFuel, ...others] = charged.filter(({amount}) => isLitrePrice(amount / volume))
  if (ofFuel && !others.length) return ofFuel.amount
  const [only, ...more] = charged
  if (!only) return 0
  // What is left of a display may be the price of a litre.
  if (volume && items.every(({label}) => !label) && !isLitrePrice(only.amount / volume)) return 0
  if (!more.length) return only.amount
  const sum = charged.reduce((sum, {amount}) => sum + amount, 0)
  const deducted = sumOf(items.filter(({isDeducted}) => isDeducted))
  const total = charged.find(
    ({amount, label}, place) =>
      amount * 2 === sum - deducted &&
      // "Vỏ 300.000, công 300.000" are two items.
      (!label || ((more.length > 1 || deducted > 0) && place === more.length)),
  )
  return total?.amount ?? 0
}

/** Whether no other figure speaks against the total. */
export function agreeWithTotal(
  total: number,
  sum: number,
  {volume, cost, perLitre}: Fuel,
  numbers: readonly Printed[],
): boolean {
  const discounts = numbers.filter(number => number.isDeducted || DISCOUNT.test(number.label))
  // "Giảm 500đ/lít: 5.000"
  const amounts = numbers
    .filter(number => discounts.some(({line}) => line === number.line))
    .map(fullAmountOf)
    .filter(Boolean)
  const isExplained =
    total === sum
      ? !amounts.length
      : [...amounts, sumOf(discounts)].some(
          off => sum - off === total || isRounded(total, sum - off),
        )
  const known = [total, sum, cost, perLitre, fullAmountOf(volume)]
  return isExplained && namedTotals(numbers).every(named => known.includes(named))
}

/** Whether what stands right before the total adds up to it, and nothing was deducted or charged besides. */
export function isSumOfItems(total: number, numbers: readonly Printed[]): boolean {
  const amounts = numbers.map(fullAmountOf).filter(Boolean)
  const items = amounts.slice(0, Math.max(amounts.lastIndexOf(total), 0))
  const place = numbers.findLastIndex(number => fullAmountOf(number) === total)
  const isMore = numbers
    .slice(place + 1)
    .some(number => number.label && !NO_ITEM.test(number.label) && amountOf(number))
  const sums = items.map((_, from) => items.slice(from).reduce((sum, amount) => sum + amount, 0))
  return (
    sums.includes(total) &&
    !isMore &&
    namedTotals(numbers).every(named => named === total || sums.includes(named)) &&
    !numbers.some(({label, isDeducted}) => isDeducted || DISCOUNT.test(label))
  )
}
