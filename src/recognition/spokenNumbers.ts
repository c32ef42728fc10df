import {DIGIT_WORDS, UNIT_WORDS} from './numerals'

/*
 * Vietnamese speech recognition writes one and the same amount as "500 nghìn", "năm trăm nghìn" or
 * "500.000". Whatever it wrote, the number comes out as text for a form field.
 */

const DIGITS = new Map(
  Object.entries({...DIGIT_WORDS, nhăm: 5}).map(([word, digit]) => [word, String(digit)]),
)
/**
 * Units up to a hundred multiply the digit before them, from a thousand all that was said since the
 * last one.
 */
const UNITS = new Map(Object.entries({...UNIT_WORDS, k: 1e3, củ: 1e6, tỉ: 1e9}))
/** Words for an empty tens place: "một trăm linh năm" is 105. */
const EMPTY_TENS = ['linh', 'lẻ']
const DECIMAL_MARKS = ['phẩy', 'chấm']
const OTHER_NUMBER_WORDS = ['mười', 'rưỡi', '½', ...EMPTY_TENS, ...DECIMAL_MARKS]

const DIGITS_WITH_UNIT =
  /(\d+(?:[.,]\d+)?)\s*(tỷ|tỉ|triệu|trieu|nghìn|ngàn|ngan|nghin|trăm|tram|(?:k|tr|củ)(?!\p{L}))/gu
const WITH_MARKS = new Map(
  Object.entries({trieu: 'triệu', tr: 'triệu', ngan: 'ngàn', nghin: 'nghìn', tram: 'trăm'}),
)

/** The number a transcript says: digits, or digits with a point and decimals, or an empty text. */
export function parseNumberFromSpeech(transcript: string): string {
  const text = transcript.trim().toLowerCase()
  const written = text.search(DIGITS_WITH_UNIT) < 0 ? writtenNumber(text) : undefined
  return written ?? wordsToNumber(text)?.toString() ?? text.replace(/\D/g, '')
}

function writtenNumber(text: string): string | undefined {
  const grouped = /\d{1,3}(?:\.\d{3})+/.exec(text)
  if (grouped) return grouped[0].replaceAll('.', '')
  const decimal = /(\d+)[.,](\d{1,2})(?!\d)/.exec(text)
  if (decimal) return `${decimal[1]}.${decimal[2]}`
  // A reading said digit by digit keeps its leading zeros.
  return /^[\d\s]+$/.test(text) ? text.replace(/\s/g, '') : undefined
}

/** All numbers above zero in a text of number words and digits. */
export const numbersFromSpeech = (text: string): number[] =>
  numbersIn(text.toLowerCase())
    .map(numberOf)
    .filter(number => number > 0)

/** The largest of them; null when there is none. */
export function wordsToNumber(text: string): number | null {
  const largest = Math.max(...numbersFromSpeech(text))
  return largest > 0 ? largest : null
}

/** The words of each number; any other word ends one. */
function numbersIn(text: string): string[][] {
  const prepared = text
    // A point before a unit is a decimal mark ("1.5 tỷ"), any other may group digits.
    .replace(DIGITS_WITH_UNIT, (_, digits: string, unit: string) => {
      return `${digits.replace('.', ',')} ${WITH_MARKS.get(unit) ?? unit} `
    })
    .replace(/(\d)\.(?=\d{3}(?!\d))/g, '$1')
    // "Một lít rưỡi" means half a litre more, whatever number word came last.
    .replace(/(lít|km|cây) rưỡi/g, '½ $1')
    .replace(/nửa (?=trăm|nghìn|ngàn|triệu|tỷ|tỉ|củ)/g, '0,5 ')

  const numbers: string[][] = []
  let current: string[] = []
  const words = prepared.match(/\d+(?:[.,]\d+)?|[^\s\d.,]+/g) ?? []
  for (const [place, word] of words.entries()) {
    if (!isNumberWord(word)) {
      numbers.push(current)
      current = []
    } else if (startsAnew(current, word)) {
      numbers.push(current.slice(0, -1))
      current = [...current.slice(-1), word]
    } else if (!current.length && isLoneUnit(word, words[place + 1])) {
      current = ['một', word]
    } else current.push(word)
  }
  return [...numbers, current]
}

/** "Triệu hai", "trăm rưỡi": the one before them is left out. */
const isLoneUnit = (word: string, next = ''): boolean =>
  (UNITS.get(word) ?? 0) >= 100 && (isDigit(next) || next === 'rưỡi')

/** In "95 năm trăm", the hundreds count only the digit before them: the 95 is another number. */
function startsAnew(words: string[], next: string): boolean {
  const [before = '', last = ''] = words.slice(-2)
  const unit = UNITS.get(next)
  return !!unit && isDigit(before) && isDigit(last) && (unit < 1000 || isWritten(last))
}

const isWritten = (word: string): boolean => /^\d/.test(word)
const isDigit = (word: string): boolean => isWritten(word) || DIGITS.has(word)

const isNumberWord = (word: string): boolean =>
  isDigit(word) || UNITS.has(word) || OTHER_NUMBER_WORDS.includes(word)

function numberOf(words: string[]): number {
  const mark = words.findIndex(word => DECIMAL_MARKS.includes(word))
  if (mark >= 0) return numberOf(withDecimals(words.slice(0, mark), words.slice(mark + 1)))

  let total = 0
  /** The thousand, million or billion said last, and what was said since. */
  let scale = 1
  let group: string[] = []
  for (const word of words) {
    const unit = UNITS.get(word) ?? 0
    if (unit < 1000) group.push(word)
    else {
      total += Math.round(groupOf(group) * unit)
      scale = unit
      group = []
    }
  }
  // "Một triệu hai" is 1.2 million.
  if (group.every(word => DIGITS.has(word) || /^(\d|rưỡi)$/.test(word))) {
    return total + groupOf(group, scale)
  }
  const rest = groupOf(group)
  // "Hai triệu năm trăm" leaves out the thousand.
  return total + (rest < 1000 ? rest * Math.max(scale / 1000, 1) : rest)
}

/** Digits count for the place below the unit before them: "hai mươi hai" is 22, "hai trăm hai" 220. */
function groupOf(words: string[], unitBefore = 1): number {
  let sum = 0
  let unit = unitBefore
  let digits = ''
  const place = () => (unit === 1 ? 1 : unit / 10 ** digits.length)

  for (const word of words) {
    const digit = isWritten(word) ? word.replace(',', '.') : DIGITS.get(word)
    if (digit !== undefined) {
      // Digits in a row are one number, said digit by digit. A decimal number joins nothing.
      digits = (digits + digit).includes('.') ? digit : digits + digit
    } else if (EMPTY_TENS.includes(word)) {
      if (digits) digits += '0'
      else unit = 10
    } else if (word === 'rưỡi' || word === '½') {
      const whole = digits ? place() : unit
      const isOne = word === '½' || (!digits && unit === 10)
      sum += Number(digits) * place() + (isOne ? 1 : whole) / 2
      digits = ''
    } else {
      unit = UNITS.get(word) ?? 10
      sum += word === 'mười' ? 10 : Math.round(Number(digits) * unit)
      digits = ''
    }
  }
  return sum + Number(digits) * place()
}

/** "Hai phẩy năm triệu" as "2,5 triệu". */
function withDecimals(before: string[], after: string[]): string[] {
  const end = after.findIndex(word => (UNITS.get(word) ?? 0) >= 1000)
  const decimals = end < 0 ? after : after.slice(0, end)
  // Decimals said as a number ("hai mươi lăm") have the same digits.
  const digits = decimals.map(word => (word === 'mười' ? '1' : (DIGITS.get(word) ?? word)))
  const written = digits.filter(isWritten).join('')
  return [`${numberOf(before)},${written}`, ...(end < 0 ? [] : after.slice(end))]
}
