import {isLitrePrice, oddness} from './litrePrice'
import {DECIMAL_MARKS, DIGITS, EMPTY_TENS, LARGE_UNITS, NO_BEGINNINGS, UNITS} from './numerals'
import {anyOf, SPOKEN_NUMBER, spelledAlike} from './spokenForm'
import {type Phrase, phrasesIn} from './spokenPhrases'

/*
 * Vietnamese speech recognition writes one and the same amount as "500 nghìn", "năm trăm nghìn" or
 * "500.000". Whatever it wrote, the number comes out as text for a form field.
 */

const WITH_MARKS = new Map(
  Object.entries({trieu: 'triệu', tr: 'triệu', ngan: 'ngàn', nghin: 'nghìn', tram: 'trăm'}),
)
const DIGITS_WITH_UNIT = new RegExp(
  `(\\d+(?:[.,]\\d+)?)\\s*(${anyOf([...LARGE_UNITS, ...WITH_MARKS.keys()])})(?!\\p{L})`,
  'gu',
)

/** The number a transcript says: digits, or digits with a point and decimals, or an empty text. */
export function parseNumberFromSpeech(transcript: string): string {
  const text = inOneForm(transcript)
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

export type Figure = Phrase & {value: number}

/** All numbers above zero in a text of number words and digits. */
export const figuresFromSpeech = (text: string): Figure[] =>
  phrasesIn(withoutGrouping(inOneForm(text)))
    .map(phrase => ({...phrase, value: numberOf(phrase.words)}))
    .filter(({value}) => value > 0)

export const numbersFromSpeech = (text: string): number[] =>
  figuresFromSpeech(text).map(({value}) => value)

/** The largest of them; null when there is none. */
export function wordsToNumber(text: string): number | null {
  const largest = Math.max(...numbersFromSpeech(text))
  return largest > 0 ? largest : null
}

const inOneForm = (said: string, mostLitres = MOST_LITRES): string =>
  spelledAlike(said).replace(NUMBERS_BEFORE_LITRES, numbers => moneyApart(numbers, mostLitres))

const NUMBERS_BEFORE_LITRES = new RegExp(`${SPOKEN_NUMBER}(?=,? ?lít)`, 'gu')
const NO_BEGINNING = new RegExp(`^${anyOf([...NO_BEGINNINGS, 'tr'])}(?!\\p{L})`, 'u')
const NO_END = new RegExp(`${anyOf([...DECIMAL_MARKS, ...EMPTY_TENS])}$`)
const MOST_LITRES = 100

/** Wherever one number may end and another begin. */
export const partings = (said: string): {before: string; after: string; isAtComma: boolean}[] =>
  [...said.matchAll(/,? +/g)]
    .map(({0: gap, index}) => ({
      before: said.slice(0, index),
      after: said.slice(index + gap.length),
      isAtComma: gap.startsWith(','),
    }))
    .filter(({before, after}) => !NO_BEGINNING.test(after) && !NO_END.test(before))

/**
 * "Một triệu hai hai mươi lít" names money and litres without a word between them. They part where
 * a litre costs nearest to what it usually does.
 */
function moneyApart(said: string, mostLitres: number): string {
  const numbers = numbersIn(said).map(numberOf)
  const isOne = numbers.length === 1 && Number(numbers[0]) <= MOST_LITRES
  if (isOne && Number(numbers[0]) <= mostLitres) return said
  const parted = partings(said).flatMap(({before: money, after: litres}) => {
    const [volume = 0, ...more] = numbersIn(litres).map(numberOf)
    const paid = numberOf(numbersIn(money).at(-1) ?? [])
    const price = (paid < 1000 ? paid * 1000 : paid) / volume
    const fits =
      !more.length &&
      isLitrePrice(price) &&
      // Only "chục" may end there: "bảy mươi hai" is one number, however large the tank.
      (!isOne || money.endsWith('chục'))
    return fits ? [{text: `${money} ; ${litres}`, price}] : []
  })
  return parted.sort((a, b) => oddness(a.price) - oddness(b.price))[0]?.text ?? said
}

const LITRES = new RegExp(`${SPOKEN_NUMBER} ?lít|(?<!mỗi )lít ${SPOKEN_NUMBER}`, 'gu')
/** In "21.400 một lít" it only says what the price is for. */
const ONE_LITRE = /^(?:một|1) ?lít$/

/**
 * The litres that were said, an empty text if none were, and all else. "Bảy chục hai lít" is 70,000đ
 * and 2 litres where the tank holds no 72.
 */
export function litresApart(
  transcript: string,
  mostLitres?: number,
): {liters: string; rest: string} {
  const text = inOneForm(transcript, mostLitres)
  const found = text.match(LITRES) ?? []
  const said = found.find(litres => !ONE_LITRE.test(litres)) ?? found[0] ?? ''
  // "Ngày 22 20 lít"
  const counted = numbersIn(said).at(-1)
  return {liters: counted ? String(numberOf(counted)) : '', rest: text.replace(said, ' ; ')}
}

/** A point before a unit is a decimal mark ("1.5 tỷ"), any other may group digits, also in "1.200 nghìn". */
const withoutGrouping = (text: string): string =>
  text
    .replace(DIGITS_WITH_UNIT, (_, digits: string, unit: string) => {
      return `${digits.replace(/\.(?!\d{3}$)/, ',')} ${WITH_MARKS.get(unit) ?? unit} `
    })
    .replace(/(\d)\.(?=\d{3}(?!\d))/g, '$1')

const numbersIn = (text: string): string[][] =>
  phrasesIn(withoutGrouping(text)).map(({words}) => words)

const isWritten = (word: string): boolean => /^\d/.test(word)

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
  // "Hai triệu năm trăm" leaves out the thousand, "năm vạn ba trăm" doesn't.
  const leftOut = scale < 1e5 ? 1 : scale < 1e9 ? 1e3 : 1e6
  return total + (rest < 1000 ? rest * leftOut : rest)
}

/** Digits count for the place below the unit before them: "hai mươi hai" is 22, "hai trăm hai" 220. */
function groupOf(words: string[], unitBefore = 1): number {
  let sum = 0
  let unit = unitBefore
  let digits = ''
  const place = () => Math.max(unit / 10 ** digits.length, 1)

  for (const [index, word] of words.entries()) {
    const before = words[index - 1]
    const digit = isWritten(word) ? word.replace(',', '.') : DIGITS.get(word)
    if (digit !== undefined) {
      // Digits in a row are one number, said digit by digit. A decimal number joins nothing.
      digits = (digits + digit).includes('.') ? digit : digits + digit
    } else if (EMPTY_TENS.includes(word)) {
      if (digits) digits += '0'
      else unit = 10
    } else if (word === 'rưỡi') {
      const whole = digits ? place() : unit
      // "Hai chục rưỡi" is 25, "hai mươi rưỡi" 20.5.
      const isOne = !digits && unit === 10 && before !== 'chục'
      sum += Number(digits) * place() + (isOne ? 1 : whole) / 2
      digits = ''
    } else {
      unit = UNITS.get(word) ?? 10
      sum += word === 'mười' ? 10 : Math.round(Number(digits) * unit)
      // "Không trăm năm" leaves out the tens.
      if (digits === '0') unit = 10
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
