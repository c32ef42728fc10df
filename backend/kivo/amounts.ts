import {withoutGuessedLitres} from '@/recognition/guesses'
import {isUsualPrice} from '@/recognition/litrePrice'
import {DIGITS, NO_BEGINNINGS, NUMBER_WORDS} from '@/recognition/numerals'
import {inOneCase, phrase} from '@/recognition/phrases'
import {spokenOdometer, withoutFuelName} from '@/recognition/spokenFields'
import {amountPaid, withThousands} from '@/recognition/spokenMoney'
import {type Figure, figuresFromSpeech} from '@/recognition/spokenNumbers'
import {withoutPartTank} from './fullTank'
import {inVietnamese} from './inVietnamese'
import {type Units, unitsIn} from './units'

export type Amounts = {
  /** Litres, or gallons where the unit says so. */
  so_lit?: number
  /** The price of one of them. */
  gia_lit?: number
  /** What was paid in total. */
  tong_tien?: number
  odometer?: number
}

export type Heard = {
  amounts: Amounts
  units: Units
  /** A figure is among them of which nobody can tell what it counts: Kivo has to ask. */
  isUnclear: boolean
}

/** "Đổ 95" names the fuel, "hết 95" may be money. */
const OCTANE =
  /(?<!(?:hết|trả|giá|odo|tổng|\d[.,]?) *)(?<!\d)9[257](?![.,]?\d| ?\p{L})|(?<=\d{4} )9[257](?![.,]?\d| ?\p{L})|(?<=of )9[257](?!\d| ?k)|(?<!\d)9[257] ?(?=[をのではが何])|(?<=đổ )9[257](?= (?:hay|hoặc|đầy|full))/gu

type Kind = keyof Amounts

/** Driven since the last refuel, not in all. */
const DRIVEN = /(?:^|\s)(?:trip|chạy|đi|được|after|drove|driven|went|was|hơn)$/
const LEAST_READING = 1000
/** Whoever has "đi được 49250 km" reads the odometer. */
const LONGEST_WAY = 10_000
/** Counts that tell nothing of a refuel: "5 phút", "lúc 7 giờ". */
const ASIDE = phrase(
  '^(?:giờ|tiếng|h|hours?|am|pm|phút|minutes?|mins?|%|v|volts?|vôn|vạch|bars?|kg|k\\u00fd|k\\u00ed)$|^[時分]',
)
const GIVEN_BACK = /(?:giảm|bớt|thối|thối lại|thừa)$/
const DENIED = /(?:^|\s)not$/

/** What a figure says; `aside` for nothing of a refuel, undefined where that isn't known. */
function kindOf({before, after, value, words}: Figure): Kind | 'aside' | undefined {
  if (/(?:^|\s)odo$/.test(before)) return 'odometer'
  if (after === 'km')
    return value < (DRIVEN.test(before) ? LONGEST_WAY : LEAST_READING) ? 'aside' : 'odometer'
  if (ASIDE.test(after)) return 'aside'
  if (after === 'mỗilít' || /(?:^|\s)giá(?: xăng| dầu)?$/.test(before)) return 'gia_lit'
  if (after === 'lít' || /số lít$/.test(before)) return 'so_lit'
  // Several refuels.
  if (/^(?:lần|times|回)$/.test(after) && value > 1) return undefined
  // "Cho ba" is for Dad.
  const isWord = words.length === 1 && !/\d/.test(words[0] ?? '') && after !== 'đồng'
  if (isWord) return 'aside'
  // "Cây xăng số 7"; but "500 rưỡi" may be 550 or 500 and a half.
  if (/(?:^|\s)(?:số|no|number)$/.test(before) && value < 100) return 'aside'
  if (/^\d{3}$/.test(words[0] ?? '') && words[1] === 'rưỡi') return undefined
  const isCounted = /^(?:lần|kwh|số|người|xe)$/.test(after) && value < LEAST_READING
  const isMoney = /^(?:đồng|đ|vnđ)$/.test(after) || words.length > 1 || value >= 10
  return isMoney && !isCounted ? 'tong_tien' : undefined
}

/**
 * "Odo 49250 13,3 lít", "150k 49160 km": after a whole number another one begins, unless it says the rest of
 * the sum.
 */
const BETWEEN_NUMBERS = new RegExp(
  `(?<=\\d{4}|\\d\\.\\d{3}) (?=\\d|(?:${[...DIGITS.keys(), 'mười'].join('|')})(?!\\p{L}))|(?<=\\d ?(?:k|nghìn|ngàn|ngan)) (?=\\d{4}(?!00)|\\d+[.,]\\d{1,2}(?!\\d))`,
  'gu',
)

/** "À không, 280k", "no wait, 35 liters": what follows holds in place of what was said before. */
export const CORRECTION = phrase(
  '\\b(?:(?:à|ủa|ơ) (?:không|nhầm)|nhầm|ý (?:là|mình là|tôi là)|no wait|wait|i meant?|sorry|oops|make (?:that|it)|actually|rather)\\b|じゃなくて|ではなく|いや|やっぱり|違う|違った|ごめん|間違え',
)
/** What no reader has put into digits: "a couple hundred", "mấy trăm". */
const LEFT_OVER = phrase(
  '\\b(?:hundred|thousand|million|(?:twen|thir|for|fif|six|seven|eigh|nine)ty|(?:mấy|vài) (?:chục|trăm|triệu|nghìn|ngàn))\\b|[\\d一二三四五六七八九十百千万]万',
)

/**
 * What else is counted beside a refuel. "Hôm qua", "tháng trước", "xe Rebel" and "cây xăng" count nothing after "1
 * triệu hai".
 */
const OTHER_UNITS = [
  'giờ|tiếng|phút|(?:ngày|tuần) trước|lần(?! (?:trước|rồi|này|đó|cuối))|người|đứa|chai|lon|ly|gói|(?<!odo [^;]*)km',
  'hours?|hrs?|minutes?|mins?|(?:days?|nights?|weeks?|months?) ago|times?|st|nd|rd|th|stops?|blocks?|miles?|people|friends?',
].join('|')
const BEGINNINGS = NUMBER_WORDS.filter(word => !NO_BEGINNINGS.includes(word)).join('|')
const COUNT = `(?:\\d{1,2}|(?:${BEGINNINGS})\\b)(?: ?(?:\\d{1,2}|(?:${NUMBER_WORDS.join('|')})\\b))*`
/**
 * Between a sum and what counts something else: "300k 2 tiếng trước" is no 300,200. After "300k" no sum goes on,
 * after "1 triệu" it does unless it can't.
 */
const BEFORE_OTHER_COUNT = phrase(
  `(?<=(?<!odo )(?<!\\d)\\d+k) (?=${COUNT} ?(?!(?:${NUMBER_WORDS.join('|')}|tr|lít)\\b)\\p{L})|(?<=(?:\\d{4,}|\\b(?:k|trăm|nghìn|ngàn|triệu|tr|củ)) ?) (?=${COUNT} ?(?:(?:${OTHER_UNITS})\\b|[時分日週回人]))`,
  'g',
)

/** The figures of a refuel or of an odometer, each by what stands around it. */
export function amountsIn(text: string, usual: string): Heard {
  const units = unitsIn(inOneCase(text))
  const {currency = usual} = units
  const said = withoutGuessedLitres(withoutFuelName(inVietnamese(withoutPartTank(text))))
    .replace(OCTANE, ' ')
    .replace(BETWEEN_NUMBERS, ' ; ')
    .replace(BEFORE_OTHER_COUNT, ' ; ')
  let heard: {kind: Kind; figure: Figure}[] = []
  let isUnclear = LEFT_OVER.test(said)
  for (const [place, part] of said.split(CORRECTION).entries()) {
    const figures = figuresFromSpeech(part).flatMap((figure, index) => {
      if (DENIED.test(figure.before)) return []
      const isBare = place > 0 && !index && (figure.after === '' || figure.after === ';')
      const isPlain = isBare && figure.words.length === 1 && figure.value < LEAST_READING
      const kind = isPlain ? (heard.at(-1)?.kind ?? kindOf(figure)) : kindOf(figure)
      // "Bốn chín hai trăm, à không, ba trăm" corrects a piece of it.
      const was = isPlain ? heard.at(-1)?.figure.value : undefined
      const now = kind === 'tong_tien' ? withThousands(figure.value, currency) : figure.value
      if (!kind || (was && now * 10 <= was)) isUnclear = true
      return kind && kind !== 'aside' ? [{kind, figure}] : []
    })
    const corrected = new Set(figures.map(({kind}) => kind))
    heard = [...heard.filter(({kind}) => !corrected.has(kind)), ...figures]
  }
  const of = (kind: Kind) =>
    heard.flatMap(one => (kindBeside(one, heard, currency) === kind ? [one.figure] : []))
  const [litres, prices, readings, paid] = [
    of('so_lit'),
    of('gia_lit'),
    of('odometer'),
    of('tong_tien'),
  ]
  // What was paid for several things, or for several refuels, isn't added up.
  const given = paid.filter(({before}) => !GIVEN_BACK.test(before))
  const total = paid.length ? amountPaid(paid, currency) : undefined
  const isOne = [litres, prices, readings, given].every(({length}) => length < 2)
  const [volume, price, odometer] = [litres, prices, readings].map(([figure]) => figure?.value)
  // "12 litres, 270k, at 49,180" is no price, but where the odometer stands.
  const isOfOdometer = !volume && !total && /\bodo|\bclock|\bmileage/.test(text)
  const isReading =
    !!price &&
    !odometer &&
    (isOfOdometer || (!!volume && !!total && isFarFrom(price * volume, total)))
  const litrePrice = isReading ? undefined : price && withThousands(price, currency)
  // "Gas 450k at 8" is no price, and "at 49 200" rather where the odometer stands.
  const isPriceOdd = !!litrePrice && currency === 'VND' && !isUsualPrice(litrePrice)
  return {
    amounts: {
      ...(volume && {so_lit: volume}),
      ...(litrePrice && {gia_lit: litrePrice}),
      ...(total && {tong_tien: total}),
      ...((odometer || isReading) && {odometer: Math.round(odometer ?? price ?? 0)}),
    },
    units,
    isUnclear: isUnclear || !isOne || isPriceOdd || (paid.length > 0 && !total),
  }
}

type Named = {kind: Kind; figure: Figure}

/** "300k, 49200": nobody pays hundreds of đồng, so beside a sum that is where the odometer stands. */
function kindBeside({kind, figure}: Named, all: readonly Named[], currency: string): Kind {
  const {value, words, after} = figure
  const isSum = kind === 'tong_tien' && currency === 'VND'
  const isRound = value < LEAST_READING || value % 1000 === 0
  if (!isSum || isRound || words.length > 1 || after === 'đồng') return kind
  const others = all.filter(one => one.figure !== figure)
  const isPaid = others.some(one => one.kind === 'tong_tien' && one.figure.value % 1000 === 0)
  return isPaid && !others.some(one => one.kind === 'odometer') ? 'odometer' : kind
}

const isFarFrom = (one: number, other: number) => one >= LEAST_READING && one > 1.5 * other

/** The reading in a sentence that is about nothing else. */
export const readingIn = (text: string): number => Number(spokenOdometer(inVietnamese(text)))
