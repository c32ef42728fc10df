import {DECIMAL_MARKS, DIGITS, EMPTY_TENS, PIECES, UNITS} from './numerals'

/*
 * Where one number ends and another begins: "thứ 7 350.000" and "ba trăm, ba trăm rưỡi" are two each, "bốn lăm
 * nghìn hai" is one. Each word becomes a letter, and a grammar of these letters says what goes on.
 */

/** The words of a number, those before it, and the one after it, which often is its unit. */
export type Phrase = {words: string[]; before: string; after: string}

/*
 * d: a digit, e: "một", l: a digit that only ends a number, q: the "một" of "một cái", m: "mười".
 * x, h, K, V, X, M, T: units from ten to a billion. o: an empty tens place, p: a decimal mark, r: a half.
 * 1 to 4, W, L: written with as many digits, with up to six, with more. F: written with decimals.
 */
const LETTERS = new Map([
  ...[...DIGITS.keys()].map(word => [word, 'd'] as const),
  ['một', 'e'],
  ...['lăm', 'nhăm', 'mốt'].map(word => [word, 'l'] as const),
  ['mười', 'm'],
  ...[...UNITS].map(([word, size]) => [word, letterOfUnit(size)] as const),
  ...EMPTY_TENS.map(word => [word, 'o'] as const),
  ...DECIMAL_MARKS.map(word => [word, 'p'] as const),
  ['rưỡi', 'r'],
])

function letterOfUnit(size: number): string {
  return 'xhKVXM'[Math.round(Math.log10(size)) - 1] ?? 'T'
}

function letterOf(word: string, next = ''): string {
  // In "tám trăm một cái" it only says what the price is for.
  if (word === 'một' && PIECES.has(next)) return 'q'
  if (!/^\d/.test(word)) return LETTERS.get(word) ?? ' '
  if (/\D/.test(word)) return 'F'
  return word.length < 5 ? String(word.length) : word.length < 7 ? 'W' : 'L'
}

const UNIT = '[xhKVXMT]'
const BEGINS_WITH_UNIT = new RegExp(`^${UNIT}`)
/** "Triệu hai" leaves out the one. */
const LONE = '(?<![^ q])(?=.[delmro12])'
/** "Bốn lăm" is 45, but nobody says "bốn một" for 41 or "một bốn" for 14. */
const SHORT_TENS = 'd[dl]'
const TENS = `(?:m[del]?|[de1]x[dl]?|${SHORT_TENS}|2|(?<![^ q])x(?=r))`
const HUNDREDS = `(?:[de1]|${LONE})h(?:o[de1]|${TENS}|[del1])?`
/** "Ba tám lăm nghìn" is 385,000. */
const BELOW_THOUSAND = `(?:${HUNDREDS}|[de]${SHORT_TENS}|${TENS}|[de1]|3)r?`
const DECIMAL = `(?:F|${BELOW_THOUSAND}p(?:[de1]x[del1]?|o?[del1]+|[23]))`
const AMOUNT = `(?:${DECIMAL}|${BELOW_THOUSAND}|[4WL])`
/** Said digit by digit. */
const DICTATED = '(?:1{3,}|[de][deo]*[del])'
const MANY = `o?(?:${AMOUNT}|${LONE})`
/** Units get smaller within a number, and a vạn has no 850 thousands. */
const WITH_UNITS = `(?:${MANY}T)?(?:${MANY}M)?(?:${MANY}X)?(?:${MANY}V(?:o?[de1]K)?|${MANY}K)?`
const REST = `(?:${DICTATED}|o?(?:${DECIMAL}|${BELOW_THOUSAND})|[lr]|(?<=[TMV])4|(?<=[TM])W)?`
const END = `(?!${UNIT}|[lro]|p[de12])`
const NUMBER = [
  `${DICTATED}${END}`,
  `(?=${MANY}[TMXVK])${WITH_UNITS}${REST}${END}`,
  `${AMOUNT}${END}`,
  'q',
].join('|')
/** Else no number at all, such as "trăm nghìn". */
const NUMBERS = new RegExp(`(${NUMBER})|[^ q]+`, 'g')

/** The words of each number; any other word ends one. */
export function phrasesIn(text: string): Phrase[] {
  const words = text.match(/\d+(?:[.,]\d+)?|[^\s\d.,]+/g) ?? []
  const letters = words.map((word, place) => letterOf(word, words[place + 1])).join('')
  let end = 0
  return [...letters.matchAll(NUMBERS)].flatMap(({1: found, index}) => {
    if (!found) return []
    const before = words.slice(end, index).join(' ')
    end = index + found.length
    const isLone = BEGINS_WITH_UNIT.test(found)
    return {
      words: [...(isLone ? ['một'] : []), ...words.slice(index, end)],
      before,
      after: letters[end] === ' ' ? (words[end] ?? '') : '',
    }
  })
}
