import type {LabelledNumber} from './labelledNumbers'
import {isLitrePrice, isUsualPrice, oddness} from './litrePrice'
import {
  DISCOUNT,
  fullAmountOf,
  PRICE_OF_LITRE,
  type Printed,
  sumOf,
  TAX,
  TOTAL,
  volumeOf,
} from './receiptNumbers'

export type Fuel = {
  volume: Printed
  cost: number
  /** Where the price of a litre is printed, */
  price?: Printed
  /** the one at which the litres give the cost, where one does, */
  perLitre?: number
  /** and whether to the last digit. */
  isExact?: boolean
}

/** Each fuel once, though a receipt may name its litres twice. */
export function fuelsOf(all: readonly Printed[], knownPrice: number): Fuel[] {
  const numbers = all.filter(({isDeducted}) => !isDeducted)
  const deducted = sumOf(all.filter(({isDeducted}) => isDeducted))
  const priced = (volume: Printed) => {
    const fuel = pricedFuel(volume, numbers, deducted, knownPrice)
    return fuel ? inRightOrder(fuel, knownPrice) : []
  }
  const volumes = numbers.filter(
    number =>
      volumeOf(number) > 0 &&
      volumeOf(number) !== 1 &&
      !/\bgia\b/.test(number.label) &&
      // Cash ends in zeros, and whole numbers also count pumps and shops.
      (isCalledLitres(number) || /[.,]\d{1,2}$|[.,]\d(?!00)\d\d$/.test(number.written)),
  )
  const called = volumes.filter(isCalledLitres)
  const sure = called.flatMap(priced)
  const found = sure.length ? sure : called.flatMap(volume => fuelInLine(volume, numbers) ?? [])
  if (!found.length) return volumes.flatMap(priced).slice(0, 1)
  return found.filter(
    ({volume}, place) =>
      found.findIndex(other => volumeOf(other.volume) === volumeOf(volume)) === place,
  )
}

type PricedFuel = Fuel & {paid: Printed; perLitre: number}

/**
 * "500.000 / 22.212 / 22.510" are 22.212 litres at 22,510đ, or the other way round. Labels tell, else the price
 * that is known. Without either, somebody has to look at the likelier one.
 */
function inRightOrder(fuel: PricedFuel, knownPrice: number): Fuel {
  const {volume, price, paid} = fuel
  const other = fullAmountOf(volume)
  if (!price || !volumeOf(price) || !isLitrePrice(other)) return fuel
  const readings = [fuel, {...fuel, volume: price, price: volume, perLitre: other}]
  const isKnown = ({perLitre}: PricedFuel) => perLitre === knownPrice
  for (const isSure of [isLabelledSo, isKnown]) {
    const [sure, ...others] = readings.filter(isSure)
    if (sure && !others.length) return sure
  }
  const unlikeliness = ({volume, price, perLitre}: PricedFuel) =>
    Number(markOf(volume) === markOf(paid)) +
    // Most pumps show the price last.
    (knownPrice ? oddness(perLitre, knownPrice) : Number(volume.line > (price?.line ?? 0)))
  const [likely = fuel] = readings.sort((a, b) => unlikeliness(a) - unlikeliness(b))
  return {...likely, isExact: false}
}

const markOf = ({written}: LabelledNumber) => /[.,]/.exec(written)?.[0]

/** Whether none of the labels speaks against it. They do where they stand below their values. */
function isLabelledSo({volume, price, paid}: PricedFuel): boolean {
  const called = {volume: calledKind(volume), price: calledKind(price), paid: calledKind(paid)}
  const isSo = Object.entries(called).every(([kind, label]) => !label || label === kind)
  return isSo && !!(called.volume || called.price)
}

function calledKind(number?: Printed): 'volume' | 'price' | 'paid' | undefined {
  if (!number) return undefined
  if (isCalledLitres(number)) return 'volume'
  if (PRICE_OF_LITRE.test(number.label)) return 'price'
  return TOTAL.test(number.label) ? 'paid' : undefined
}

/** What gives an amount with the price of a litre is the litres, whatever stands beside it. */
function pricedFuel(
  printed: Printed,
  numbers: readonly Printed[],
  deducted: number,
  knownPrice: number,
): PricedFuel | undefined {
  const longer = {...printed, written: `${printed.written}1`}
  const volumes = printed.mayGoOn && /[.,]/.test(printed.written) ? [printed, longer] : [printed]
  const found = volumes.flatMap(volume =>
    [...numbers, undefined].flatMap(price => {
      const perLitre = price ? fullAmountOf(price) : knownPrice
      if (price === printed || !isLitrePrice(perLitre)) return []
      const expected = volumeOf(volume) * perLitre
      return numbers.flatMap(number => {
        const cost = fullAmountOf(number)
        const off = Math.min(Math.abs(cost - expected), Math.abs(cost - expected + deducted))
        // The printed litres are rounded.
        const fits = number !== printed && number !== price && off <= perLitre / 100
        // Somebody asks for a round sum, or the pump works out what the litres cost.
        const isExact = off < 1 || (cost % 1000 === 0 && off <= perLitre * lastDigitOf(volume))
        return fits ? [{volume, paid: number, cost, off, price, perLitre, isExact}] : []
      })
    }),
  )
  return volumes.length > 1 ? found.sort((a, b) => a.off - b.off)[0] : found[0]
}

/** Some pumps count hundredths, and print a zero behind them. */
const lastDigitOf = ({written}: LabelledNumber): number =>
  /[.,]\d\d[1-9]$/.test(written) ? 0.001 : 0.01

/** Whether the price of a litre is printed too, and the total isn't what the litres cost at it. */
export function contradictsPrice(
  volume: Printed,
  total: number,
  numbers: readonly Printed[],
): boolean {
  // A pump shows three figures without a word.
  const bare = numbers.filter(
    number =>
      number !== volume &&
      !number.label &&
      (!volume.label || number.line === volume.line) &&
      (fullAmountOf(number) || /[.,]\d\d$/.test(number.written)),
  )
  const isDisplay = bare.length > 1
  if (!total && !isDisplay) return false
  const prices = numbers
    .filter(number => PRICE_OF_LITRE.test(number.label) || (isDisplay && bare.includes(number)))
    .map(fullAmountOf)
    .filter(isLitrePrice)
  const apart = numbers.filter(({label}) => DISCOUNT.test(label) || TAX.test(label))
  const differences = [0, ...apart.flatMap(number => [fullAmountOf(number), -fullAmountOf(number)])]
  return (
    prices.length > 0 &&
    !prices.some(price =>
      differences.some(more => Math.abs(total + more - volumeOf(volume) * price) <= price / 100),
    )
  )
}

/** "Xăng 95: 3,5 L 80.000", beside other goods. */
function fuelInLine(volume: Printed, numbers: readonly Printed[]): Fuel | undefined {
  const cost = numbers.find(
    number =>
      number.line === volume.line &&
      !number.label &&
      isUsualPrice(fullAmountOf(number) / volumeOf(volume)),
  )
  return cost && {volume, cost: fullAmountOf(cost)}
}

const isCalledLitres = ({unit, label}: LabelledNumber): boolean =>
  (/^l/.test(unit) || QUANTITY.test(label)) && !NO_FUEL.test(label)
const QUANTITY = /\blit$|luong$|\bsl$/
/** Also sold by the litre. */
const NO_FUEL = /\bnhot\b|dau may|\bnuoc\b|phu gia|dung dich/

/** "Castrol 0,8L", on a bill that speaks of no fuel. */
export const isOtherLiquid = ({unit, label}: LabelledNumber, isOfFuel: boolean): boolean =>
  /^l/.test(unit) && !!label && (NO_FUEL.test(label) || !(isOfFuel || QUANTITY.test(label)))

export function calledLitres(numbers: readonly Printed[]): Printed | undefined {
  const volumes = numbers
    .filter(number => volumeOf(number) > 0)
    // "3,1l" is 3.1 litres or 3.11.
    .filter(({mayGoOn, written}) => !mayGoOn || !/[.,]\d$/.test(written))
  // Three decimals may be thousands.
  const alone = volumes.find(({label, written}) => !label && /^\d+[.,]\d{1,2}$/.test(written))
  const [called = alone, next] = volumes.filter(isCalledLitres)
  // "3 46 lít" has lost its comma.
  const isTorn = called && next?.line === called.line && volumeOf(next) !== volumeOf(called)
  return isTorn ? undefined : called
}
