import {DECIMAL_MARKS, DIGITS, LARGE_UNITS, NUMBER_WORDS, NUMBERED} from './numerals'
import {inOneCase, phrase} from './phrases'

const DIGITS_IN_ORDER = ['một', 'hai', 'ba', 'bốn', 'năm', 'sáu', 'bảy', 'tám', 'chín']
const NEIGHBOURS = DIGITS_IN_ORDER.slice(1).map(
  (word, index) => `${DIGITS_IN_ORDER[index]}(?:,| ;)? +${word}|${index + 1},? +${index + 2}`,
)
const FROM_TWO = `(?:${DIGITS_IN_ORDER.slice(1).join('|')})`
const FROM_ONE = `(?:${DIGITS_IN_ORDER.join('|')})`
const NUMBER = `(?:\\d|\\b(?:${NUMBER_WORDS.join('|')}))`

const GUESSES = [
  // "Hai ba trăm" is two or three hundred. In "một năm sáu trăm", "năm" is a year.
  `\\b(?<!(?:một|1|mười) )(?:${NEIGHBOURS.join('|')}) (?:chục|trăm|triệu|củ)\\b`,
  // "Sửa bốn hai triệu" are 42 millions, or two for something of four.
  `\\b(?<!${FROM_ONE} )${FROM_TWO} ${FROM_TWO} (?:triệu|củ)\\b`,
  // "Tháng hai trăm rưỡi" is 250,000đ a month, or 150,000đ in February.
  `\\b(?<!(?:mỗi|\\d|${NUMBER_WORDS.join('|')}) )(?:${NUMBERED.join('|')}) (?:${FROM_TWO} (?:trăm|triệu) (?:${FROM_ONE}|mười|rưỡi)|(?:mười|${FROM_TWO} mươi) ${FROM_TWO} (?:trăm|nghìn|ngàn|triệu))\\b`,
  // "Trăm hai trăm ba"
  `\\btrăm (?:${[...DIGITS_IN_ORDER, 'tư', 'rưỡi'].join('|')}|\\d) trăm\\b`,
  '\\b[1-9]00 [1-9]00\\b',
  // "Mazda 3 850 000"
  '\\d \\d{3} 000\\b',
  `\\d ?[-–] ?\\d+ ?(?:${LARGE_UNITS.join('|')})\\b`,
  `${NUMBER} (?:mấy|hơn|gì (?:đó|đấy))\\b`,
].map(source => phrase(source))
const DOLLARS = phrase(`${NUMBER} ?(?:đô|đôla|usd|dollars?)\\b`)

/** Whether somebody only says about how much it was, or means money other than the field's. */
export const isNoExactAmount = (said: string, currency: string): boolean =>
  GUESSES.some(guess => guess.test(inOneCase(said))) ||
  (currency !== 'USD' && DOLLARS.test(inOneCase(said)))

const PART = `(?:\\d+(?:[.,]\\d+)?|${[...DIGITS.keys(), ...DECIMAL_MARKS, 'mười', 'chục'].join('|')})`
const LITRES = `(?:${PART} ){0,5}${PART} ?lít\\b`
/** What the tank holds or held, what the vehicle needs, and what was filled another time. */
const NOT_FILLED =
  '(?:(?<!(?:đầy|đổ) )(?:bình(?: xăng)?|can)|còn(?: thiếu)?|thiếu|xe ăn|hao|tốn|(?:lần|hôm|bữa) trước(?: đổ)?)'
const GUESSED_LITRES = phrase(
  [
    `\\b${NOT_FILLED} ${LITRES}`,
    `\\b(?:hơn|gần|khoảng|tầm|cỡ|chừng|dưới|trên|(?:chưa|không) (?:được|tới|đến|đầy)) ${LITRES}`,
    `(?<!\\d|\\d[.,])${LITRES} (?:hơn|mấy|gì (?:đó|đấy)|đổ lại)\\b`,
  ].join('|'),
  'g',
)

/** "Năm chục, hơn hai lít": the money tells exactly how many litres they are. */
export const withoutGuessedLitres = (said: string): string => said.replace(GUESSED_LITRES, ' ; ')
