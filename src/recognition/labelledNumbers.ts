import {folded} from '@/data/search'

/** A number on paper with the words before it, without accents; none where they can't be told. */
export type LabelledNumber = {
  /** As printed, "1.250.000" or "25,38". */
  written: string
  label: string
  /** The word right after it, such as "l" or "vnd". */
  unit: string
  /** The "l" right behind the digits may be a 1. */
  mayGoOn: boolean
  /** Which line of the text it stands in. */
  line: number
  /** What stands for a minus; with a blank behind it, it may only part the number from its label. */
  minus: '' | '-' | '- '
}

/**
 * Whole numbers only: no piece of a phone number, a date, a plate or the name of a fuel. A unit may
 * be glued on. Blanks group the digits of money, and of what ends a line.
 */
const DIGITS = [
  '[1-9]\\d{0,2}(?: \\d{3}){1,2}(?= ?(?:đ|vnd|d(?!\\p{L})|$))',
  // "0987 654 321" and "1903 4567 8910 12" are a phone and an account.
  '(?=(?:\\d ?){8})(?:0\\d+(?: \\d{2,5})+|\\d{2,4}(?: \\d{2,4})+)(?! ?\\d)',
  '\\d+(?:[.,]\\d+)*',
].join('|')
const UNIT = '(?: ?(đồng|vnđ|vnd|đ|d|lít|lit|lite|l)(?![\\p{L}\\d])|(?!\\p{L}))'
const NUMBER = new RegExp(
  `(?<!\\p{L}-?|\\d[-/:.,]?)(?:${DIGITS})(?![\\d%]|[-/:.,]\\d)${UNIT}`,
  'giu',
)

/** The name of a fuel stands among the values, as in "Mặt hàng / Số lít / DO 0,05S-II / 32,50". */
const PRODUCT = /^\W*(?:(?:dau )?(?:do|diesel)|(?:xang )?(?:e(?:5|10)|(?:ron|a) ?9\d))\b[^:]*$/

/**
 * Labels and values may share a line, stand above each other, or come as one column after the
 * other, as a reader of photos sees them.
 */
export function labelledNumbers(text: string): LabelledNumber[] {
  const found: LabelledNumber[] = []
  let labels: string[] = []
  /** Values without words around them, which wait for the end of their column. */
  let column: LabelledNumber[] = []

  function closeColumn() {
    if (!column.length) return
    // Headings may stand above the labels, never between them and their values.
    const own = labels.length < column.length ? [] : labels.slice(-column.length)
    for (const [row, number] of column.entries()) found.push({...number, label: own[row] ?? ''})
    labels = []
    column = []
  }

  for (const [row, line] of text.split('\n').entries()) {
    const numbers = numbersOf(line, row)
    const [only] = numbers
    if (only && numbers.length === 1 && !only.label) column.push(only)
    else if (numbers.length) {
      closeColumn()
      labels = []
      found.push(...numbers)
    } else if (/\p{L}/u.test(line) && !(labels.length && PRODUCT.test(folded(line)))) {
      closeColumn()
      labels.push(folded(line))
    }
  }
  closeColumn()
  return found
}

function numbersOf(line: string, row: number): LabelledNumber[] {
  let end = 0
  return [...line.matchAll(NUMBER)].map(match => {
    const [whole, unit = ''] = match
    const before = line.slice(end, match.index)
    const [, dash, blank] = /(?:^|[\s:])([-–−])(\s*)$/.exec(before) ?? []
    // By hand, a sum ends in "= 70.000".
    const label = /^\W*=\W*$/.test(before)
      ? 'thanh tien'
      : folded(before)
          .replace(/[^a-z0-9]+/g, ' ')
          .trim()
    end = match.index + whole.length
    const written = /^[\d., ]*\d/.exec(whole)?.[0] ?? ''
    const minus = !dash ? '' : blank ? '- ' : '-'
    return {
      written: written.replaceAll(' ', '.'),
      label,
      unit: folded(unit),
      mayGoOn: /\dl$/.test(whole),
      line: row,
      minus,
    }
  })
}
