import {folded} from '@/data/search'
import {type LabelledNumber, labelledNumbers} from './labelledNumbers'
import {isLitrePrice, isUsualPrice} from './litrePrice'
import {withDigitsMended} from './misreadDigits'
import type {TextBlock} from './odometerPhoto'
import {parseNumberFromSpeech} from './spokenNumbers'

/** What a fuel receipt says. Whatever couldn't be read is an empty text. */
export type OcrReceiptResult = {
  /** Total in digits alone. */
  tongTien: string
  /** Litres, with a point as decimal mark. */
  soLit: string
  /** Date as YYYY-MM-DD. */
  ngayHd: string
}

type ReadReceipt = OcrReceiptResult & {
  /** Whether total and litres fit the price of a litre, so that neither was misread. */
  isConfirmed: boolean
}

const SMALLEST_TOTAL = 10_000

/** The pump price that is known otherwise may confirm a receipt on which none is printed. */
export function extractReceiptData(
  blocks: readonly TextBlock[],
  knownPrice?: number | null,
): ReadReceipt {
  const text = withDigitsMended(blocks.map(block => block.text).join('\n'))
    .replace(TORN_NUMBER, '$1')
    .replace(SHORT_AMOUNT, amount => `${parseNumberFromSpeech(amount)}đ`)
  const printed = labelledNumbers(text).filter(({label}) => !OF_THE_SELLER.test(label))
  const namesFuel = PRICED_EACH.test(folded(text))
  const isOfFuel = namesFuel || printed.some(({label}) => PRICE_OF_LITRE.test(label))
  const numbers = printed
    .filter(number => !isOtherLiquid(number, isOfFuel))
    .map((number, place, all) => ({...number, isDeducted: isDeducted(place, all)}))
  const fuels = fuelsOf(numbers, knownPrice ?? 0)
  // Nobody knows which of two fuels is the vehicle's.
  const [fuel] = fuels.length > 1 ? [] : fuels
  const volume = fuels.length > 1 ? undefined : (fuel?.volume ?? calledLitres(numbers))
  const pieces = volume ? volumeOf(volume) : 0
  const isPricedEach = pieces > 1 || namesFuel
  const taxed = addsTax(text, fuel, knownPrice)
    ? totalWithTax(
        numbers.filter(({isDeducted}) => !isDeducted),
        fuel?.cost ?? 0,
      )
    : undefined
  const sum = taxed ? taxed.total : sumCharged(numbers, fuel?.cost ?? 0, pieces, isPricedEach)
  const total = lessDiscounts(sum, numbers)
  // One of the figures was misread, and nobody knows which.
  if (volume && !fuel?.perLitre && contradictsPrice(volume, total, numbers)) {
    return {tongTien: '', soLit: '', ngayHd: extractReceiptDate(text), isConfirmed: false}
  }
  const perLitre = total && volume ? total / volumeOf(volume) : undefined
  // Among other amounts, the total may be that of several goods.
  const isAlone = numbers.filter(fullAmountOf).length === 1
  const fits = !perLitre || (isAlone ? isLitrePrice(perLitre) : isUsualPrice(perLitre))
  return {
    // Columns in another order than their labels show in a litre that costs nothing.
    tongTien: total > SMALLEST_TOTAL && !isTooLittle(perLitre) ? String(Math.trunc(total)) : '',
    // A garage's litres are oil.
    soLit: volume && (fuel || fits) ? decimal(volume) : '',
    ngayHd: extractReceiptDate(text),
    isConfirmed:
      !!fuel?.isExact &&
      (taxed ? taxed.isPrinted : sum === fuel.cost || isRounded(sum, fuel.cost)) &&
      agreeWithTotal(total, sum, fuel, numbers),
  }
}

const isTooLittle = (perLitre = Number.POSITIVE_INFINITY): boolean => perLitre < 1000
const decimal = ({written}: LabelledNumber): string => written.replace(',', '.')

/** "500. 000 đ" and "23, 42 lít", but not the "1. 20 lít" of a list. */
const TORN_NUMBER = /(?<!^\s*\d*)(?<=\d)([.,]) (?=\d+(?: ?(?:đ|vnd|d|lít|lit|l)(?!\p{L})|$))/gimu
/** "250k", "70 ngàn", "1tr5", "1 triệu 2" */
const SHORT_AMOUNT =
  /(?<![\p{L}\d.,])\d+(?:,\d+)? ?(?:k|ngàn|nghìn|(?:triệu|tr)(?:\d+| \d+ ?(?:k|ngàn|nghìn)| \d$|(?! \d)))(?![\p{L}\d])/gimu

const OF_THE_SELLER =
  /\b(?:dt|sdt|tel|phone|dien thoai|hotline|tong dai|fax|zalo|mst|ma so thue|tai khoan|stk|so hd|ma gd|ref)\b/
const TOTAL =
  /total|^cong(?: tien.*)?$|thanh tien|so tien|^(?:tien|phi)$|tong(?! (?:cong ty|so l|lit|diem|no))|thanh toan|(?:phai|can) tra|lam tron/
/** The tax alone, what the customer gave and got back, and what isn't paid at all. */
const NO_TOTAL =
  /khach(?! (?:phai|can) tra)|(?<!gom |co |sau )thue|thua|thoi|tra lai|tien mat|chuyen khoan|giam|chiet khau|khuyen mai|uu dai|voucher|diem|\bno\b|so du|\bsd(?:c|kd)?\b|han muc|dat coc|phat|cash|change|\bgia\b|\bdg\b|\bkm\b|\bodo|cong to met/
/** "Giá vé" is what was paid, except where a litre, an hour or one of several is priced. */
const PRICE = /(?<!don |giam |tri |bao )\bgia\b(?! tri| tang)/
const PRICED_EACH =
  /xang|diesel|\bdo 0|\bron\b|\br(?:on)?9[25]|\be(?:5|10)\b|\blit\b|\/(?:l|gio)\b|petro|oil\b|chxd/
const PRICE_OF_LITRE = /(?<!giam |tri |bao )\bgia\b(?! tri| tang)|\bdg\b|price/
const BALANCE = /so du|\bsd(?:c|kd)?\b|han muc/
const TAX = /thue|vat/
const DUE = /phai|can tra|con lai|\bcon$|thanh toan|thanh tien|tong/
const DISCOUNT = /giam|chiet khau|khuyen mai|uu dai|voucher/
/** What lies between two totals and is no discount. */
const PAID_APART =
  /thue|vat|khach|thua|thoi|tra lai|tam ung|coc|da tra|(?:tra|ung) truoc|tien mat|chuyen khoan|\bno\b/

/** In đồng; undefined for what is no amount of money. */
function amountOf({written, unit}: LabelledNumber): number | undefined {
  if (/^[dv]/.test(unit) && UNGROUPED.test(written)) return Number(written)
  const [, grouped, decimals = '0'] =
    /^([1-9]\d{0,2}(?:[.,]\d{3}){1,3})(?:[.,](\d{2}))?$/.exec(written) ?? []
  return grouped ? Number(`${grouped.replace(/[.,]/g, '')}.${decimals}`) : undefined
}

const UNGROUPED = /^[1-9]\d{3,8}$/

/** Reads an amount also without points: the number is surely money. */
const fullAmountOf = (number: LabelledNumber): number =>
  amountOf(number) ?? Number(UNGROUPED.exec(number.written) ?? 0)

type Printed = LabelledNumber & {isDeducted: boolean}

/** "Bình cũ -200.000". Where a blank follows the dash, it is a minus only if the result is printed too. */
function isDeducted(place: number, numbers: readonly LabelledNumber[]): boolean {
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
const isRounded = (amount: number, exact: number): boolean =>
  amount > 0 && amount % 1000 === 0 && Math.abs(amount - exact) < 1000

/** What the fuel cost, else what is called a total, as rounded. Zero where nobody can tell. */
function sumCharged(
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
const TAX_INCLUDED = /(?:gom|co)(?: ca)? (?:thue|gtgt|vat).*/g
const TAX_ADDED = /(?<!ma so |cuc )thue\b|gtgt|gia tri gia tang|\bvat\b/

/** Whether tax comes on top of the prices. What a litre costs at the pump has it in it. */
function addsTax(text: string, fuel: Fuel | undefined, knownPrice?: number | null): boolean {
  const isPumpPrice = !!knownPrice && Math.abs((fuel?.perLitre ?? 0) / knownPrice - 1) < 0.03
  return !isPumpPrice && TAX_ADDED.test(folded(text).replace(TAX_INCLUDED, ''))
}

const TAX_RATES = [0.05, 0.08, 0.1]
const WITH_TAX = /tong(?! tien hang)|thanh toan|(?:phai|can) tra|sau thue/

/**
 * What was paid for the fuel, or for all if there is none. Sum, tax and total bear each other out; sum and tax
 * alone still tell the total. Zero where nobody can tell.
 */
function totalWithTax(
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

const namedTotals = (numbers: readonly Printed[]): number[] =>
  numbers
    .filter(({label}) => TOTAL.test(label) && !NO_TOTAL.test(label))
    .map(fullAmountOf)
    .filter(Boolean)

/** What was left to pay of a sum. Zero if something was deducted and the rest isn't printed. */
function lessDiscounts(sum: number, numbers: readonly Printed[]): number {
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
  const place = numbers.findLastIndex(number => fullAmountOf(number) === sum)
  const isLess = numbers
    .slice(place + 1)
    .some(({label, isDeducted}) => isDeducted && !PAID_APART.test(label))
  return isLess ? 0 : sum
}

/** The only amount, or the one that is the sum of all others. */
function unnamedTotal(items: readonly Printed[], volume: number): number {
  const amounts = items.flatMap(number => (number.isDeducted ? [] : (amountOf(number) ?? [])))
  const [ofFuel, ...others] = amounts.filter(amount => isLitrePrice(amount / volume))
  if (ofFuel && !others.length) return ofFuel
  const [only = 0, ...more] = amounts
  // What is left of a display may be the price of a litre.
  if (volume && items.every(({label}) => !label) && !isLitrePrice(only / volume)) return 0
  const sum = amounts.reduce((sum, amount) => sum + amount, 0)
  const deducted = sumOf(items.filter(({isDeducted}) => isDeducted))
  return more.length ? (amounts.find(amount => amount * 2 === sum - deducted) ?? 0) : only
}

const sumOf = (numbers: readonly LabelledNumber[]): number =>
  numbers.reduce((sum, number) => sum + fullAmountOf(number), 0)
const largest = (amounts: readonly number[]): number => Math.max(0, ...amounts)

type Fuel = {
  volume: Printed
  cost: number
  /** The price at which the litres give the cost, where one does, */
  perLitre?: number
  /** and whether to the last digit. */
  isExact?: boolean
}

/** Each fuel once, though a receipt may name its litres twice. */
function fuelsOf(all: readonly Printed[], knownPrice: number): Fuel[] {
  const numbers = all.filter(({isDeducted}) => !isDeducted)
  const deducted = sumOf(all.filter(({isDeducted}) => isDeducted))
  const priced = (volume: Printed) => pricedFuel(volume, numbers, deducted, knownPrice) ?? []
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

/** What gives an amount with the price of a litre is the litres, whatever stands beside it. */
function pricedFuel(
  printed: Printed,
  numbers: readonly Printed[],
  deducted: number,
  knownPrice: number,
): Fuel | undefined {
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
        return fits ? [{volume, cost, off, perLitre, isExact}] : []
      })
    }),
  )
  return volumes.length > 1 ? found.sort((a, b) => a.off - b.off)[0] : found[0]
}

/** Whether no other figure speaks against the total. */
function agreeWithTotal(
  total: number,
  sum: number,
  {volume, cost, perLitre}: Fuel,
  numbers: readonly Printed[],
): boolean {
  // "Giảm 500đ/lít: 5.000"
  const discounts = numbers.filter(number => number.isDeducted || DISCOUNT.test(number.label))
  const isDiscounted = numbers.some(
    number => discounts.some(({line}) => line === number.line) && fullAmountOf(number) > 0,
  )
  const known = [total, sum, cost, perLitre, fullAmountOf(volume)]
  return (
    isDiscounted === (total !== sum) && namedTotals(numbers).every(named => known.includes(named))
  )
}

/** Some pumps count hundredths, and print a zero behind them. */
const lastDigitOf = ({written}: LabelledNumber): number =>
  /[.,]\d\d[1-9]$/.test(written) ? 0.001 : 0.01

/** Whether the price of a litre is printed too, and the total isn't what the litres cost at it. */
function contradictsPrice(volume: Printed, total: number, numbers: readonly Printed[]): boolean {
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
const isOtherLiquid = ({unit, label}: LabelledNumber, isOfFuel: boolean): boolean =>
  /^l/.test(unit) && !!label && (NO_FUEL.test(label) || !(isOfFuel || QUANTITY.test(label)))

function calledLitres(numbers: readonly Printed[]): Printed | undefined {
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

/** Zero for what can't be litres. */
function volumeOf({written, unit}: LabelledNumber): number {
  const volume = /^\d{1,3}(?:[.,]\d{1,3})?$/.test(written) ? Number(written.replace(',', '.')) : 0
  return /^[dv]/.test(unit) ? 0 : volume
}

const DATE =
  /(?<![\d./-])(\d{1,2})[/.-](\d{1,2})[/.-](\d{4}|\d{2})(?![./-]?\d|[a-z])|ngay\D{0,9}(\d{1,2})\D{0,3}thang\D{0,10}(\d{1,2})\D{0,3}nam\D{0,9}(\d{4})/g

const YEAR_FIRST = /(?<![\d./-])(\d{4})[/-](\d\d)[/-](\d\d)(?![./-]?\d)/g

/** The first date, day before month, that a receipt of the last two years can bear. */
export function extractReceiptDate(text: string): string {
  const now = new Date()
  const earliest = new Date(now.getFullYear() - 2, now.getMonth(), now.getDate())
  for (const match of folded(text).replace(YEAR_FIRST, '$3/$2/$1 ').matchAll(DATE)) {
    const [day = '', month = '', shortOrFullYear = ''] = match.slice(1).filter(Boolean)
    const year = shortOrFullYear.length === 2 ? `20${shortOrFullYear}` : shortOrFullYear
    const date = new Date(Number(year), Number(month) - 1, Number(day))
    // 31 February would silently become 3 March.
    const exists = date.getDate() === Number(day) && date.getMonth() === Number(month) - 1
    if (exists && date >= earliest && date <= now) {
      return `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`
    }
  }
  return ''
}
