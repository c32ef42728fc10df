/*
 * Vietnamese speech recognition writes one and the same amount as "500 nghìn", "năm trăm nghìn" or
 * "500.000". Whatever it wrote, the number comes out as text for a form field.
 */

const DIGITS = new Map(
  Object.entries({
    không: '0',
    // They hold an empty tens place: "một trăm linh năm".
    linh: '0',
    lẻ: '0',
    một: '1',
    mốt: '1',
    hai: '2',
    ba: '3',
    tư: '4',
    bốn: '4',
    năm: '5',
    lăm: '5',
    nhăm: '5',
    sáu: '6',
    bảy: '7',
    bẩy: '7',
    tám: '8',
    chín: '9',
  }),
)
/** Up to a hundred they multiply the digits before them, from a thousand the whole group. */
const UNITS = new Map(
  Object.entries({
    mươi: 10,
    chục: 10,
    trăm: 100,
    nghìn: 1e3,
    ngàn: 1e3,
    triệu: 1e6,
    tỷ: 1e9,
    tỉ: 1e9,
  }),
)
const OTHER_NUMBER_WORDS = ['mười', 'rưỡi', '½']
const FILLERS = ['đồng', 'vnd', 'vnđ', 'tiền', 'là', 'khoảng', 'tầm', 'giá', 'chẵn', 'hết']

const DIGITS_WITH_UNIT = /(\d+(?:[.,]\d+)?)\s*(tỷ|tỉ|triệu|trieu|nghìn|ngàn|ngan|nghin|trăm|tram)/g
const WITH_MARKS = new Map(
  Object.entries({trieu: 'triệu', ngan: 'ngàn', nghin: 'nghìn', tram: 'trăm'}),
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

/** The largest number in a text of number words and digits; null when none is above zero. */
export function wordsToNumber(text: string): number | null {
  const largest = Math.max(...numbersIn(text.toLowerCase()).map(numberOf))
  return largest > 0 ? largest : null
}

/** The words of each number. Fillers may stand inside a number, any other word ends it. */
function numbersIn(text: string): string[][] {
  const prepared = text
    // A point before a unit is a decimal mark ("1.5 tỷ"), any other may group digits.
    .replace(DIGITS_WITH_UNIT, (_, digits: string, unit: string) => {
      return `${digits.replace('.', ',')} ${WITH_MARKS.get(unit) ?? unit} `
    })
    .replace(/(\d)\.(?=\d{3}(?!\d))/g, '$1')
    // "Một lít rưỡi" means half a litre more, whatever number word came last.
    .replace(/(lít|km|cây) rưỡi/g, '½ $1')

  const numbers: string[][] = []
  let current: string[] = []
  for (const word of prepared.match(/\d+(?:[.,]\d+)?|[^\s\d.,]+/g) ?? []) {
    if (isNumberWord(word)) current.push(word)
    else if (!FILLERS.includes(word)) {
      numbers.push(current)
      current = []
    }
  }
  return [...numbers, current]
}

const isNumberWord = (word: string): boolean =>
  /^\d/.test(word) || DIGITS.has(word) || UNITS.has(word) || OTHER_NUMBER_WORDS.includes(word)

function numberOf(words: string[]): number {
  let total = 0
  /** What was said since the last thousand, million or billion. */
  let group = 0
  let digits = ''
  /** What "rưỡi" halves; 0 when nothing was counted in it. */
  let unit = 0

  for (const word of words) {
    const digit = /^\d/.test(word) ? word.replace(',', '.') : DIGITS.get(word)
    if (digit !== undefined) {
      // Digits in a row are one number, said digit by digit. A decimal number joins nothing.
      digits = (digits + digit).includes('.') ? digit : digits + digit
      unit = 1
      continue
    }
    const count = Number(digits)
    const scale = UNITS.get(word)
    digits = ''
    if (word === 'mười') {
      group += count + 10
      unit = 1
    } else if (scale === undefined) {
      group += count + (word === '½' ? Math.min(unit, 1) : unit) / 2
      unit = 0
    } else if (scale < 1000) {
      group += Math.round(count * scale)
      unit = count > 0 ? scale : 0
    } else {
      const counted = group + count
      total += Math.round(counted * scale)
      group = 0
      unit = counted > 0 ? scale : 0
    }
  }
  return total + group + Number(digits)
}
