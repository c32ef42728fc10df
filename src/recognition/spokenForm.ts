import {stripDiacritics} from '@/data/search'
import {DIGITS, LARGE_UNITS, NUMBER_WORDS, NUMBERED, UNIT_WORDS, UNITS} from './numerals'

export const anyOf = (words: Iterable<string>) => `(?:${[...words].join('|')})`
/** A number word, or digits. */
const NUMBER = `(?:\\d+(?:[.,]\\d+)*|(?:tr|${anyOf(NUMBER_WORDS)})(?!\\p{L}))`
/** All words of a number, as a pattern. */
export const SPOKEN_NUMBER = `(?<![\\p{L}\\d])${NUMBER}(?:,?\\s*${NUMBER})*`

const DIGIT = `(?:\\d|${anyOf(DIGITS.keys())}(?!\\p{L}))`
/**
 * "Hai lít bảy", "3 lít 25". More than digits is another number: what it cost, as in "hai lít bảy
 * chục" and in "hai lít bảy, năm chục".
 */
const TENTHS_OF_LITRES = new RegExp(
  `(?<=${NUMBER} ?)(?<!(?:(?:phẩy|chấm)(?: ${NUMBER})+|\\d[.,]\\d+) ?)lít (${DIGIT}(?: ?${DIGIT})?)(?![.,]?\\d| ?(?:lít|đồng|đô)(?!\\p{L})|(?! ${DIGIT} (?:mươi|chục|trăm)| mười| \\d\\d) ?${NUMBER})`,
  'gu',
)
const TENTHS_BEFORE_MONEY = new RegExp(
  `(?<=(?<!(?:phẩy|chấm) )${NUMBER} ?)lít (${DIGIT})(?= ${DIGIT} ${DIGIT} (?:nghìn|ngàn|k)(?!\\p{L}))`,
  'gu',
)
/** "Lần ba hai triệu", "ngày 2 3 lít" */
const NUMBER_OF_ITS_OWN = new RegExp(
  `(?<=(?<!\\p{L})${anyOf(NUMBERED)} (?:${DIGIT}|mười| )*(?:${DIGIT}|mười)) (?!lăm|nhăm|mốt)(?=${DIGIT} ?${anyOf(['lăm', 'mốt', 'lít', ...UNITS.keys()])}(?!\\p{L}))`,
  'gu',
)

/** "Đổ trăm" leaves out the one; "mấy trăm" doesn't. */
const LONE_HUNDRED = /(?<=(?<!\p{L})(?:đổ|hết|trả|xăng|dầu) )trăm(?!\p{L})/gu
const LONE_LITRE = new RegExp(`(?<!${NUMBER} ?)(?=lít rưỡi)`, 'gu')

const HALF = new RegExp(`(?<!\\p{L})n[ửu]a (?=${anyOf([...LARGE_UNITS, 'lít'])}(?!\\p{L}))`, 'gu')

/** The spellings and the order of words that the rest reads. */
export const spelledAlike = (said: string): string =>
  withMarkedNumbers(said.trim().toLowerCase())
    .replace(/rưởi/g, 'rưỡi')
    .replace(/(?<!\p{L})hăm(?!\p{L})/gu, 'hai mươi')
    .replace(/(?<!\p{L})băm(?!\p{L})/gu, 'ba mươi')
    .replace(NUMBER_OF_ITS_OWN, ' ; ')
    .replace(LONE_HUNDRED, 'một trăm')
    .replace(HALF, '0,5 ')
    // What follows a unit are decimals: "một lít rưỡi" is "một phẩy năm lít".
    .replace(LONE_LITRE, 'một ')
    .replace(TENTHS_OF_LITRES, 'phẩy $1 lít')
    .replace(/(lít|km|cây) rưỡi/g, 'phẩy năm $1')
    // A slip's litres have three decimals.
    .replace(/(?<![\d.,])(\d{1,2})\.(?=\d{3} ?lít)/g, '$1,')

/** "49,800": three digits behind a comma are thousands, but of litres and millions they are decimals. */
export const withThousandsJoined = (text: string): string =>
  text.replace(/(?<=\d),(?=\d{3}(?!\d| ?(?:l|lít|liters?|litres?|tr|triệu|tỷ|tỉ)(?!\p{L})))/gu, '')

/** "Bốn lít ba tám lăm nghìn" is 4 litres for 385,000đ, or 4.3 litres for 85,000đ. */
export const readingsOfLitres = (said: string): string[] => [
  ...new Set([said, said.replace(TENTHS_BEFORE_MONEY, 'phẩy $1 lít')]),
]

const PLAIN_WORDS = new Map(
  [...NUMBER_WORDS, 'lít'].reverse().map(word => [stripDiacritics(word), word] as const),
)
const PLAIN_NUMBER = new RegExp(
  `\\b(?!(?:van|k|cu|le)\\b)(?:(?:${[...PLAIN_WORDS.keys()].join('|')}|\\d+) ?)+\\b(?: (?:dong|km)\\b)?`,
  'g',
)
const HAS_UNIT = new RegExp(
  `\\b(?:${stripDiacritics(anyOf(Object.keys(UNIT_WORDS)))}|lit|dong|km)\\b`,
)

/** Where "muoi" is "mươi", as in 20; elsewhere it is ten. */
const AFTER_DIGIT = new RegExp(`(?:\\d|${anyOf(DIGITS.keys())}) $`)

/** Many type without accents: "hai tram nghin". Without a unit, "nam" and "sau" mean other things. */
export const withMarkedNumbers = (text: string): string =>
  /[^ -~\s]/.test(text)
    ? text
    : text.replace(PLAIN_NUMBER, phrase =>
        HAS_UNIT.test(phrase)
          ? phrase
              .replace(/[a-z]+/g, word => PLAIN_WORDS.get(word) ?? word)
              .replace(/(?<!\p{L})mươi/gu, (_, place: number, whole: string) =>
                AFTER_DIGIT.test(whole.slice(0, place)) ? 'mươi' : 'mười',
              )
              .replace(/(?<=mươi )một(?!\p{L})/gu, 'mốt')
          : phrase,
      )
