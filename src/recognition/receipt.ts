import {folded} from '@/data/search'
import {type LabelledNumber, labelledNumbers} from './labelledNumbers'
import {isLitrePrice, isUsualPrice} from './litrePrice'
import {withDigitsMended} from './misreadDigits'
import type {TextBlock} from './odometerPhoto'
import {extractReceiptDate} from './receiptDate'
import {calledLitres, contradictsPrice, fuelsOf, isOtherLiquid} from './receiptFuel'
import {fullAmountOf, isDeducted, isRounded, PRICE_OF_LITRE, volumeOf} from './receiptNumbers'
import {
  addsTax,
  agreeWithTotal,
  isSumOfItems,
  lessDiscounts,
  sumCharged,
  totalWithTax,
} from './receiptTotal'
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
  /** Total and litres fit the price of a litre, and all else that is printed: neither was misread. */
  isConfirmed: boolean
  /** Other amounts on it lead to the total. */
  isBorneOut: boolean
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
    .replace(SUM, 'total')
  const printed = labelledNumbers(text).filter(({label}) => !OF_THE_SELLER.test(label))
  const namesFuel = PRICED_EACH.test(folded(text))
  const isOfFuel = namesFuel || printed.some(({label}) => PRICE_OF_LITRE.test(label))
  const numbers = printed
    .filter(number => !isOtherLiquid(number, isOfFuel))
    .map(number => ({...number, written: number.written.replace(PADDING, '')}))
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
    const ngayHd = extractReceiptDate(text)
    return {tongTien: '', soLit: '', ngayHd, isConfirmed: false, isBorneOut: false}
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
    isBorneOut: taxed ? taxed.isPrinted : isSumOfItems(total, numbers),
  }
}

/** Vietnamese bills often name no currency, others have its sign. */
export const isInDong = (blocks: readonly TextBlock[]): boolean =>
  !blocks.some(({text}) => /(?!₫)\p{Sc}/u.test(text))

const isTooLittle = (perLitre = Number.POSITIVE_INFINITY): boolean => perLitre < 1000
const decimal = ({written}: LabelledNumber): string => written.replace(',', '.')

/** "500. 000 đ" and "23, 42 lít", but not the "1. 20 lít" of a list. */
const TORN_NUMBER = /(?<!^\s*\d*)(?<=\d)([.,]) (?=\d+(?: ?(?:đ|vnd|d|lít|lit|l)(?!\p{L})|$))/gimu
/** "250k", "70 ngàn", "1tr5", "1 triệu 2" */
const SHORT_AMOUNT =
  /(?<![\p{L}\d.,])\d+(?:,\d+)? ?(?:k|ngàn|nghìn|(?:triệu|tr)(?:\d+| \d+ ?(?:k|ngàn|nghìn)| \d$|(?! \d)))(?![\p{L}\d])/gimu

/** Without its marks, "cộng" would be taken for "công", labour. */
const SUM = /(?<!\p{L} ?)cộng(?! ?\p{L})/giu

/** Some pumps fill their displays up: "005.10" litres for "0102765". A phone number is longer. */
const PADDING = /^0+(?=\d+[.,]\d{1,3}$|[1-9]\d{4,5}$)/

const OF_THE_SELLER =
  /\b(?:dt|sdt|tel|phone|dien thoai|hotline|tong dai|fax|zalo|mst|ma so thue|tai khoan|stk|so hd|ma gd|ref)\b/
const PRICED_EACH =
  /xang|diesel|\bdo 0|\bron\b|\br(?:on)?9[25]|\be(?:5|10)\b|\blit\b|\/(?:l|gio)\b|petro|oil\b|chxd/
