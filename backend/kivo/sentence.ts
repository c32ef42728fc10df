import type {Danger} from '@/recognition/danger'
import {foreignNumbersInDigits} from '@/recognition/foreignNumerals'
import {NUMBER_WORDS} from '@/recognition/numerals'
import {inOneCase, phrase} from '@/recognition/phrases'
import {severalVehicles} from '@/recognition/severalVehicles'
import {daysApart, oneBefore, type SpokenDays} from '@/recognition/spokenDays'
import {vehiclesNamed} from '@/recognition/vehicleNames'
import type {Language} from '../http/language'
import {marketOf} from '../markets/markets'
import {type Act, actOf, asksAnything, withoutOpening} from './acts'
import {alarmOf} from './alarms'
import {amountsIn, CORRECTION, type Heard as HeardAmounts, readingIn} from './amounts'
import {isBeyondLog} from './beyond'
import {withoutPartTank} from './fullTank'
import {type Heard, readWords, type Spoken, withoutSlips} from './lexicon'
import {placeApart, withoutDestination} from './places'
import type {Outcomes} from './quoted'
import {spelledOut} from './spelling'

/** What a sentence speaks of: also days, a trouble code, or so much money, so many litres, so long a way. */
export type Topic = Spoken | 'days' | 'sum' | 'volume' | 'way' | 'code'

/** What a sentence says, in pieces: what it wants, of what it speaks, of which days, and its figures. */
export type Pieces = HeardAmounts & {
  /** As it was typed. */
  said: string
  /** In one case and without its days. */
  text: string
  language: Language
  topics: ReadonlySet<Topic>
  heard: readonly Heard[]
  /** Words that Kivo doesn't know. */
  unknown: readonly {text: string; at: number}[]
  /** What was paid isn't in the money of that vehicle. */
  isOtherMoney: boolean
  /** One of the user's vehicles is called by its name. */
  namesVehicle: boolean
  days: readonly SpokenDays[]
  /** What the odometer says if the sentence is about nothing else. */
  reading: number
  /** A trouble code, the first of those that are named. */
  code: string | undefined
  codes: readonly string[]
  /** Where that was, of which it tells. */
  place?: string
}
export type Sentence = Pieces & {
  act: Act
  /** What is dangerous about the vehicle. */
  alarm?: Danger
  /** Words without which it was understood: Kivo says so. */
  strange?: readonly string[]
  /** It asks for the odometer at the time of what was told before. */
  isOfThen?: boolean
  /** It asks how far the vehicle came since then. */
  isSinceThen?: boolean
  /** Of these it was asked before: "which was more?" */
  daysBefore?: readonly SpokenDays[]
  /** What was said before it, where Kivo hasn't understood it. */
  previous?: Sentence
  /** What was last to be saved before it. */
  ordered?: Ordered
}
/** An order, and what the tools said to it. */
export type Ordered = {order: Sentence; outcomes: Outcomes}

const troubleCode = phrase('\\b[pbcu]\\s?0?\\d{3,4}\\b(?! ?(?:km|k)\\b)', 'g')

export const codesIn = (text: string): string[] =>
  (text.match(troubleCode) ?? []).map(one => one.replace(/\s/, '').toUpperCase())

const isRange = phrase(
  '\\bbetween\\b|\\bfrom\\b.* (?:to|until|till)\\b|\\btừ\\b.* (?:đến|tới)\\b|から.*まで',
)
const DAY_NAME =
  '(?:last|this|next|the|end|mid|\\d|(?:jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)|(?:mon|tues|wednes|thurs|fri|satur|sun)day)'
const UNIT_NAME = '(?:hôm|ngày|tuần|tháng|năm|đầu|cuối|giữa|\\d)'
/** "Since October", "từ tháng 10 tới giờ". */
const isSince = phrase(`\\bsince (?=${DAY_NAME})|\\btừ (?=${UNIT_NAME})|[月年週]から|以降|以来`)
const isPartOfWeek = phrase('\\b(?:đầu|giữa|cuối) tuần\\b|weekend|週末')
/** "Before October" is no October, half a year no year. */
const isBeside = phrase(
  `\\bnửa năm\\b|\\b(?:nửa|đầu|cuối|giữa)(?: đầu| cuối| sau)? năm (?:ngoái|trước|rồi|kia|\\d)|\\b(?:before|after|until|till) (?=${DAY_NAME})|\\b(?:trước|sau) (?=(?:ngày|tháng|năm|tuần) \\d)|(?:\\d[月年日]|[先去昨][月年週])(?:より前|以前|まで|の前|の後|より後)`,
)

/** "From October to December" speaks of November too, "from 1 to 20 November" of more than one day. */
function daysBetween(days: readonly SpokenDays[], today: string): readonly SpokenDays[] {
  const [first, last, ...others] = days
  if (first?.unit === 'day' && !others.length) return [{...first, unit: 'some days'}]
  // "From January to June" is of one year.
  if (first && last && first.ago < last.ago) return [{...last, unit: 'some days'}]
  if (!first || last?.unit !== 'month' || first.unit !== 'month' || others.length) return days
  const between: SpokenDays[] = []
  for (let month = oneBefore(today, last); month && month.ago < first.ago; ) {
    between.unshift(month)
    month = oneBefore(today, month)
  }
  return [first, ...between, last]
}

const BARE_YEAR =
  /(?<![\d.,/$¥] ?)20[12]\d(?![\d.,/]*\d| ?(?:\p{Script=Latin}?k|km|đ|l|lít|miles?|đồng|dong)(?!\p{L}))/u
const saysOdometer = phrase('\\b(?:odo|ô đô|công tơ|km|mileage|clock|miles)|メーター|走行距離|キロ')

/** "Repairs 2025?" is of a year, "odo 2025" isn't. */
function daysAndYear(text: string, today: string): ReturnType<typeof daysApart> {
  const found = daysApart(text, today)
  const [year] = (!saysOdometer.test(text) && BARE_YEAR.exec(found.rest)) || []
  if (!year) return found
  const {days} = daysApart(`in ${year}`, today)
  // "2025 vs 2026"
  const more = daysAndYear(found.rest.replace(year, ' '), today)
  return {days: [...found.days, ...days, ...more.days], rest: more.rest}
}

const isPast = phrase(
  '\\b(?:m\\u1edbi|v\\u1eeba|moi|vua)\\b.* (?:khi|hồi|hôm|bữa|lúc) nào\\b|\\bwhen (?:was|were|did|i (?:changed|got|had|replaced|did)|(?:(?:the|my|our) )?(?:\\w+ ){1,3}(?:was|were|got))\\b|\\b(?:changed|replaced|done|serviced|fixed) when\\b|\\bsince when\\b|(?<!\\b(?:phải|cần|nên|sẽ|định|tới|đến|sắp) .*)\\b(?:làm|thay|sửa|rửa|đổ|sạc|đóng)\\b.* (?:(?:hôm|bữa|hồi) (?:nào|mấy)(?: (?:vậy|thế|rồi|nhỉ|ta|z)|\\W*$)|(?:ngày|lúc|tháng) (?:nào|mấy) (?:vậy|thế|rồi|nhỉ|ta|z)|khi nào (?:ấy|ý|đấy|rồi) (?:nhỉ|nhở|ta))|た(?:の|ん)(?:は|って)?(?:いつ|何日|何月)|(?:いつ|何日).*(?:た|ました)(?:の|っけ|んだ|か|\\?|$)',
)
/** "Lần đổ xăng vừa rồi" */
const isLastOne = phrase(
  '\\blần (?:\\S+ ){1,3}(?:trước|rồi|cuối|vừa (?:rồi|qua)|gần (?:nhất|đây))\\b(?! nữa)|\\b(?:has|have|was|were|did)\\b.* (?:chang|replac|servic|wash|done)\\w*.* (?:lately|recently|already)\\b|\\b(?:did|have) (?:i|we|they) (?:already )?(?:do|done|change|changed|replace|replaced|pay|paid) (?:the|my|an?)\\b|^is (?:the|my) .* done\\W*$',
)
/** "Before I go on the highway" */
const beforehand = phrase('(?:[るうくすつむぐぬぶ]|遠出|旅行|出発|帰省)の?前に')
const lasts = phrase(
  '\\bhow long\\b(?! (?:ago|since|has it been)\\b).* last\\b(?! (?:time|one))|(?:どのくらい|どれくらい|いつまで|何年|何キロ)(?:くらい)?(?:もつ|持つ|もち|持ち)',
)
/** "How far have I gone since?" */
const isSinceLast = phrase('\\bsince\\W*$')
const isSinceThat = phrase('\\bsince\\b|\\btừ (?:khi|lúc|hồi|ngày)\\b|てから')
/** "Tháng 13": what the days have left. */
const noMonth = phrase('\\btháng \\d+\\b|\\d月')
/** "Not the 31st, the 30th" */
const denied = phrase('\\b(?:not|không phải(?: là)?)\\b [^,;]+[,;]')

/** "This year, I mean 2026" is of 2026 only. */
function daysMeant(
  text: string,
  days: readonly SpokenDays[],
  today: string,
): readonly SpokenDays[] {
  const [last = '', ...before] = text.replace(denied, ' wait ').split(CORRECTION).reverse()
  const corrected = before.length ? daysAndYear(last, today).days : []
  const meant = corrected.length ? corrected : days
  const [first] = meant
  // "This weekend" is no week.
  if (first?.unit === 'week' && isPartOfWeek.test(text)) return [{...first, unit: 'some days'}]
  if (!first || meant.length > 1 || first.ago <= 0) return meant
  if (isBeside.test(text)) return [{...first, unit: 'some days'}]
  if (!isSince.test(text)) return meant
  if (first.unit === 'day' || first.unit === 'some days') return [{...first, unit: 'some days'}]
  const since = [first]
  for (let next = first; next.ago > 0; ) {
    next = oneBefore(today, {...next, ago: next.ago - 2}) ?? {...next, ago: 0}
    since.push(next)
  }
  return since
}

/** "Lần đổ nào rẻ nhất?" is asked of the log, where petrol is cheapest isn't. */
const cheapest = phrase('\\b(?:rẻ|ít tiền) nhất\\b|\\bcheapest\\b|(?:一番|いちばん|最も)安|最安')
const aRefuel = phrase(
  '\\b(?:lần|cữ|bữa|đợt|bình)\\b|\\b(?:fill ?ups?|refuels?|refill\\w*|fills?|tank(?:ful)?s?)\\b|給油|入れた',
)
const asksForPump = phrase(
  '\\bwhere (?:can|could|should|do|is|to|are)\\b|\\b(?:gần|near\\w*|today|hôm nay|right now)\\b|近く|今日|どこで入れ',
)
/** In "đi Đà Lạt 300 cây hết bao nhiêu xăng" the name of a place says nothing more. */
export const isTripAsked = (topics: ReadonlySet<Topic>): boolean =>
  topics.has('way') &&
  (['fuel', 'litres'] as const).some(topic => topics.has(topic)) &&
  (['money', 'much', 'price', 'litres', 'eachLitre'] as const).some(topic => topics.has(topic))
const MOST_WORDS_OF_PLACE = 3
const SUM_IN_WORDS = phrase(
  `\\b(?:(?:${NUMBER_WORDS.join('|')}) )+(?:nghìn|ngàn|triệu)(?: rưỡi)?(?: đồng)?\\b`,
  'g',
)
/** Of Japanese each letter is one: "ニャチャンまで". */
const MOST_LETTERS_OF_PLACE = 8

/** Whose sentence it is: the account's day, money and vehicles. */
export type Reader = {
  today: string
  currency: string
  vehicles: readonly {
    ten: string
    make?: string | null
    model?: string | null
    country_code?: string
  }[]
}

/** Figures with what they count, except the one litre or kilometre of a price and the 100 km of a consumption. */
const AMOUNTS =
  /(?<![\d.,])(?!(?<!まで)(?:1|100) ?(?:lít|l|lit\p{L}*|km|kilomet\p{L}*|mile|cây|ki|キロ|リットル)(?!\p{Script=Latin}))\d[\d.,]*(?: ?(?:k|tr|triệu|nghìn|ngàn|đ|đồng|lít|l|liters?|litres?|gallons?|km|kms|miles?|cây|キロ|thousand|million|dollars?|bucks|usd|euros?|yen|đô(?: la)?|リットル|万ドン|ドン|万円|円|ドル|ユーロ)(?!\p{Script=Latin}))+/gu

/** "Cảm ơn, ổn rồi" tells how somebody is, not how the car is. */
const OF_ONESELF: readonly Spoken[] = ['filler', 'thanks', 'trouble', 'health', 'yet']

/** Of anything else a place is more than where it was: "thời tiết ở Đà Lạt". */
const HAS_PLACE: readonly Act[] = ['order', 'tale', 'plan']

export function read(whole: string, reader: Reader): Sentence {
  // Which vehicle is meant is the phone's business, but it may be one that is paid for in other money.
  const {rest: said, vehicles} = vehiclesNamed(whole.normalize('NFC'), reader.vehicles)
  const {place, rest} = placeApart(said)
  const told = place && readPart(rest, said, vehicles, reader)
  return told && HAS_PLACE.includes(told.act)
    ? {...told, place}
    : readPart(said, said, vehicles, reader)
}

function readPart(
  part: string,
  said: string,
  named: Reader['vehicles'],
  {today, vehicles, ...account}: Reader,
): Sentence {
  const [country] = named.flatMap(({country_code}) => country_code ?? [])
  const currency = country ? marketOf(country).currency.code : account.currency
  const typed = inOneCase(part)
    .replace(/[’‘]/g, "'")
    .replace(/(?<=\p{L})-(?=\p{L})/gu, ' ')
    .replace(/\s+/g, ' ')
    // "12 V" is one word.
    .replace(/\b12 (?=v(?!\p{L}))/gu, '12')
    .trim()
  const rest = withoutOpening(typed)
  // "Thanks a lot!" opens nothing.
  const {heard: more, unknown: others} = readWords(rest)
  const isOpened =
    others.length > 0 ||
    more.some(({concepts}) => !concepts.some(one => OF_ONESELF.includes(one))) ||
    asksAnything(rest)
  const full = withoutSlips(spelledOut(isOpened ? rest : typed))
  const {days: all, rest: dayless} = daysAndYear(foreignNumbersInDigits(full), today)
  const text = withoutDestination(dayless)
  const spoken = daysMeant(full, all, today)
  const days = isRange.test(full) ? daysBetween(spoken, today) : spoken
  const ofOne = text.replace(severalVehicles, ' ')
  const amounts = amountsIn(ofOne.replace(troubleCode, ' '), currency)
  const codes = codesIn(text)
  const [code] = codes
  const words = withoutPartTank(text).replace(troubleCode, ' ').replace(SUM_IN_WORDS, '1k')
  const {heard, unknown: strange, language} = readWords(words.replace(AMOUNTS, ' ; '), typed)
  // "At the Honda dealer"
  const makes = vehicles.map(({make}) => inOneCase(make ?? ''))
  const unknown = strange.filter(one => !makes.includes(one.text))
  // "95" alone is a fuel.
  const isCounted = words.search(AMOUNTS) >= 0
  const {tong_tien, so_lit} = isCounted ? amounts.amounts : {}
  const topics = new Set<Topic>([
    ...heard.flatMap(({concepts}) => concepts),
    ...(named.length ? (['vehicle'] as const) : []),
    ...(days.length ? (['days'] as const) : []),
    ...(tong_tien ? (['sum'] as const) : []),
    ...(so_lit ? (['volume'] as const) : []),
    ...(isCounted && !tong_tien && !so_lit ? (['way'] as const) : []),
    ...(noMonth.test(text) ? (['beyond'] as const) : []),
    ...(code ? (['code'] as const) : []),
  ])
  // "Can I take it to Hanoi?"
  const isOfTank = ['fuel', 'refuel', 'tank', 'charge', 'sum'].some(one => topics.has(one as Topic))
  if (text !== dayless && !isOfTank) topics.add('danger')
  if (isBeyondLog(text, topics)) topics.add('beyond')
  const isOfRefuel = (topics.has('refuel') || topics.has('tank')) && aRefuel.test(text)
  if (isOfRefuel && cheapest.test(text) && !asksForPump.test(text)) {
    for (const topic of ['beyond', 'most', 'cheaper'] as const) topics.delete(topic)
    topics.add('least')
  }
  if (isOfRefuel && (topics.has('least') || topics.has('most'))) {
    topics.delete('tank')
    topics.add('refuel')
  }
  // "Since I moved": nobody knows since when.
  const isDated = ['days', 'ever', 'sinceThen', 'last', 'when'].some(one =>
    topics.has(one as Topic),
  )
  if (isSinceLast.test(full)) topics.add('sinceThen')
  else if (!isDated && isSinceThat.test(text)) topics.add('beyond')
  // "Which costs more, the City or the Rebel?"
  if (named.length > 1 || ofOne !== text) topics.add('fleet')
  // "How long do they last?" asks for no last time.
  if (lasts.test(text) || beforehand.test(text)) {
    for (const topic of ['last', 'occasion'] as const) topics.delete(topic)
    if (lasts.test(text)) topics.add('due')
  }
  // "When was the alignment done?" isn't asked of the next one.
  const isWhen = topics.has('when') && (topics.has('last') || isPast.test(text))
  if (isWhen || isLastOne.test(text)) {
    topics.add('last')
    topics.add('occasion')
  }
  const mostOfPlace = language === 'ja' ? MOST_LETTERS_OF_PLACE : MOST_WORDS_OF_PLACE
  const pieces: Pieces = {
    ...amounts,
    said,
    text,
    language,
    topics,
    heard,
    unknown: isTripAsked(topics) && unknown.length <= mostOfPlace ? [] : unknown,
    isOtherMoney: ![undefined, currency].includes(amounts.units.currency),
    namesVehicle: named.length > 0,
    days,
    reading: readingIn(text),
    code,
    codes,
  }
  const alarm = alarmOf(pieces, typed)
  return {...pieces, act: alarm ? 'alarm' : actOf(pieces), alarm}
}

/** What the phrases of these topics say, such as the names of the parts that are spoken of. */
export const phrasesOf = ({heard}: Pieces, ...wanted: readonly Topic[]): string[] =>
  heard.flatMap(({concepts, text}) => (concepts.some(one => wanted.includes(one)) ? text : []))
