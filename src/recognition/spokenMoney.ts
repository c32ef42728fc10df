import {NAME_WITH_SIZE} from './carNames'
import {isLitrePrice, oddness} from './litrePrice'
import {NUMBERED, UNITS} from './numerals'
import {withThousandsJoined} from './spokenForm'
import {type Figure, figuresFromSpeech} from './spokenNumbers'
import {isCount, piecesApart, timesPaid} from './spokenPieces'

/** Nobody pays 800 đồng: "tám trăm" leaves out the thousand. */
export const withThousands = (amount: number, currency: string): number =>
  currency === 'VND' && amount < 1000 ? Math.round(amount * 1000) : amount

/** "45.000 km" is no money. */
const OTHER_UNIT =
  /^(?:km|cây|ki|kí|kilômét|kilomet|lít|v|vôn|w|ah|ampe|cc|mm|ml|phân|răng|chỗ|điểm)$/
const OF_TIME = /^(?:năm|tháng|tuần|ngày|giờ|phút)$/
const PERCENT = /^(?:%|phần)$/
const ODOMETER = /(?:odo|công tơ mét|mốc|số km(?: là)?)$/
/** "Lần 3", "ngày 12", but not "hộp số 300". */
const OF_NUMBERED = new RegExp(`(?:^|\\s)(?<!mỗi )(?:${NUMBERED.join('|')}|(?<!hộp )số)$`)
const CURRENCY = /^(?:đồng|đ|vnđ|vnd)$/
const TOTAL = /(?:tổng|tổng cộng|tất cả|hết)$/
const PRICE = /(?:^|\s)(?:giá(?: xăng| dầu| gốc| niêm yết)?|(?:xăng|dầu) giảm còn|mỗi lít)$/
const GIVEN_BACK = /(?:giảm|giảm giá|bớt|thối|thối lại|thừa)$/
/** "Xăng giảm 500 đồng, đổ 50 nghìn": only a sum that was named before gets smaller. */
const REDUCED_BY = /(?:giảm|giảm giá|bớt)$/
/** But "bi tăng" is a part. */
const RAISED_BY = /(?:^|\s)(?:(?:xăng|dầu|giá)(?: \S+)? tăng|tăng giá)$/
const PRICE_CUT = /(?:^|\s)(?:xăng|dầu|giá)(?: \S+)? (?:giảm|bớt)/
const REMAINING = /còn(?: lại)?$/
const REDUCED_TO =
  /(?:(?:giảm|bớt|hạ|xuống|giá|khuyến mãi|sale|chỉ) còn(?: lại)?|(?:giảm|bớt|hạ) xuống)$/
/** Ends the bargaining over a price: "giá 3 triệu, lấy 2 triệu 8". */
const AGREED = /(?:^|\s)(?:trả|lấy|chốt)(?: có)?$/
/** "Hết 800, đưa một triệu", "hết 800, còn nợ 200" */
const NO_COST = /(?:^|\s)(?:đưa|nợ|thiếu|cọc|trả trước|trả lại)$/
const PART_OF_IT = /(?:^|\s)(?:trong đó|đã tính|có công|(?<!(?:chưa|không) (?:bao )?)gồm)(?:\s|$)/
/** Stands between amounts that were paid together. */
const ADDED = /(?:^|\s)(?:công|với|và|cộng|thêm)(?:\s|$)/

/** Stands behind the price of a litre, in place of "một lít". */
const PER_LITRE = 'đơn-giá'
const ONE_LITRE =
  /(?<!phẩy|chấm)(?: ?(?:đồng|đ))?,? (?:(?:cho |trên )?(?:một|1|mỗi)|trên) lít(?!\p{L})/u

export const isCalledPrice = ({before, after}: Figure): boolean =>
  PRICE.test(before) || after === PER_LITRE

/**
 * "20.150 một lít" and "mỗi lít 20.150" are a price where more was said, else what one litre cost. The text comes
 * back with its price called so.
 */
export function withLitrePrice(transcript: string): string {
  const said = withThousandsJoined(transcript)
  const readings = [` ${PER_LITRE} `, ' ; giá '].flatMap(called => {
    const text = said.replace(ONE_LITRE, called)
    const figures = figuresFromSpeech(text)
    const price = figures.find(isCalledPrice)?.value ?? 0
    const isPrice = isLitrePrice(price) && (figures.length > 1 || said.includes('giá'))
    return isPrice ? [{text, price}] : []
  })
  return readings.sort((a, b) => oddness(a.price) - oddness(b.price))[0]?.text ?? transcript
}

/** "90/90-17", "10W-40", "CX5", "năm 2027", "8 giờ 30" */
const NAMES =
  /(?<![\p{L}\d])(?:\d+\/\d+(?:[- ]?r?\d\d(?!\d))?|\d+w[- ]?\d+|(?!tr|k)[a-z]{1,3}-?\d+|(?:năm )?20(?:0[1-9]|[12]\d)(?![.,]\d| ?(?:đ|ng[hà]))|\d\d? ?(?:giờ|h)(?: ?\d\d)?)(?![\p{L}\d])/giu
/** "Bảo hiểm một năm sáu trăm" */
const YEARS =
  /(?<!(?:\d|trăm|mươi|chục|nghìn|ngàn|triệu) |\S)(?:một|hai|ba|[1-3]) năm (?=\S+ (?:trăm|triệu))/g

/**
 * Every number that may be money, also a bare one beside others, since a sum without it would be wrong. Smaller
 * ones may count anything, and are money only where nothing else is.
 */
export function amountsSaid(text: string, currency: string): Figure[] {
  const said = text.replace(NAMES, ' ; ').replace(NAME_WITH_SIZE, ' ; ').replace(YEARS, ' ; ')
  const figures = figuresFromSpeech(piecesApart(withThousandsJoined(said)))
  const amounts = figures.flatMap(figure => {
    if (PERCENT.test(figure.after)) return {...figure, value: Number.NaN}
    if (isCount(figure) || isOfOtherKind(figure)) return []
    if (currency === 'VND' && isOdd(figure)) return {...figure, value: Number.NaN}
    const times = timesPaid(figure, figures)
    return times === 1 ? figure : {...figure, value: withThousands(figure.value, currency) * times}
  })
  const large = amounts.filter(
    figure =>
      isMoney(figure) ||
      Number.isNaN(figure.value) ||
      (figure.value >= 10 && !isInKilometres(figure)),
  )
  // "Một chai hai" may be a bottle or a million.
  const isAlone = figures.length === 1
  const sums = large.length || !isAlone ? large : amounts.filter(({value}) => value >= 1)
  return sums.filter((figure, place) => !isChangeOfPrice(figure, sums.slice(0, place), currency))
}

function isChangeOfPrice(
  {before, value}: Figure,
  earlier: readonly Figure[],
  currency: string,
): boolean {
  if (RAISED_BY.test(before)) return true
  if (!REDUCED_BY.test(before)) return false
  const sums = earlier.map(sum => withThousands(sum.value, currency))
  return sums.every(sum => sum <= withThousands(value, currency))
}

/**
 * Nobody pays 1,200đ: it is a name, or leaves out the thousand. "Đổ 800 nghìn xăng giảm 500" may tell what a litre
 * costs now, or what was paid.
 */
const isOdd = ({value, before}: Figure): boolean =>
  (value > 1000 && value < 10_000 && value % 500 !== 0) || (value < 5000 && PRICE_CUT.test(before))

const isOfOtherKind = ({before, after, value}: Figure): boolean =>
  OTHER_UNIT.test(after) ||
  // "120 nghìn ngày 3"
  (value < 1000 && OF_TIME.test(after)) ||
  ODOMETER.test(before) ||
  (value < 100 && OF_NUMBERED.test(before))

const isMoney = (figure: Figure): boolean => {
  const {value, words, before, after} = figure
  return (
    (value >= 1000 && !isInKilometres(figure)) ||
    CURRENCY.test(after) ||
    words.some(word => word === 'chục' || (word !== 'vạn' && Number(UNITS.get(word)) >= 100)) ||
    (value >= 10 && (ADDED.test(after) || [TOTAL, PRICE, ADDED].some(label => label.test(before))))
  )
}

/** Only kilometres are counted in vạn. */
const isInKilometres = ({words}: Figure): boolean => words.includes('vạn')

type Amount = {value: number; before: string}

/** What was paid of all amounts that were said; undefined or not a number where nobody can tell. */
export function amountPaid(said: readonly Figure[], currency: string): number | undefined {
  const parts = said.findIndex(({before}, place) => place > 0 && PART_OF_IT.test(before))
  const amounts = said
    .slice(0, parts < 0 ? said.length : parts)
    .map(({value, before}) => ({before, value: withThousands(value, currency)}))
  const given = amounts.filter(({before}) => !GIVEN_BACK.test(before))
  const sum = sumOf(given)
  const largest = Math.max(...given.map(({value}) => value))

  const back = sumOf(amounts) - sum
  if (back !== 0) {
    const left = given.find(({before}) => REMAINING.test(before))?.value ?? largest - back
    const isSure = given.length === 1 || given.some(({value}) => value === left)
    return isSure && left > 0 ? left : undefined
  }
  const bargained = bargainedTo(given)
  if (bargained) return bargained
  // "Công 50 nhớt 120 tổng 170", but not two that cost as much.
  const isBalanced = given.length > 2 && largest * 2 === sum
  for (const label of [TOTAL, PRICE]) {
    const [named, ...others] = given.filter(({before}) => label.test(before))
    // "Hết hai trăm, cho thêm hai chục"
    const isMore = given.some(({before}) => /thêm$/.test(before))
    if (!named || others.length || isMore) continue
    const rivals = given
      .slice(given.indexOf(named) + 1)
      .filter(amount => amount.value !== named.value && !isBesides(amount))
    if (!rivals.length || isBalanced) return named.value
    // "Hết 500, công 100" may be all or a part of it.
    if (label === TOTAL) return undefined
  }
  if (isBalanced) return largest
  return given.slice(1).every(({before}) => ADDED.test(before)) ? sum : undefined
}

/** It takes nothing back of what was named before. */
const isBesides = ({before, value}: Amount): boolean =>
  NO_COST.test(before) || (PRICE.test(before) && isLitrePrice(value))

/** The last word on a price that was named before. */
function bargainedTo(given: readonly Amount[]): number | undefined {
  const [previous, last] = given.slice(-2)
  if (!previous || !last) return undefined
  const isLower = given.some(({before, value}) => isNamed(before) && value > last.value)
  const isAgreed =
    REDUCED_TO.test(last.before) ||
    (isLower && AGREED.test(last.before)) ||
    // "Hết 500, còn 200" may tell what is left in the purse.
    (isLower && PRICE.test(previous.before) && last.before === 'còn')
  return isAgreed ? last.value : undefined
}

const isNamed = (before: string): boolean => TOTAL.test(before) || PRICE.test(before)

const sumOf = (amounts: readonly Amount[]): number =>
  amounts.reduce((sum, {value}) => sum + value, 0)
