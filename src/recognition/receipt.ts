import type {TextBlock} from './odometerPhoto'

/** What a fuel receipt says. Whatever couldn't be read is an empty text. */
export type OcrReceiptResult = {
  /** Total in digits alone. */
  tongTien: string
  /** Litres, with a point as decimal mark. */
  soLit: string
  /** Date as YYYY-MM-DD. */
  ngayHd: string
}

const SMALLEST_TOTAL = 10_000
const MOST_LITERS = 100

export function extractReceiptData(blocks: readonly TextBlock[]): OcrReceiptResult {
  const text = blocks.map(block => block.text).join('\n')
  return {tongTien: total(text), soLit: liters(text), ngayHd: extractReceiptDate(text)}
}

/** The largest amount with grouped digits is the total. */
function total(text: string): string {
  const amounts = text.match(/\b\d{1,3}[.,]\d{3}(?:[.,]\d{3})?\b/g) ?? []
  const largest = Math.max(0, ...amounts.map(amount => Number(amount.replace(/[.,]/g, ''))))
  return largest > SMALLEST_TOTAL ? String(largest) : ''
}

function liters(text: string): string {
  const named = /(\d{1,2}[.,]\d{1,3})\s*[Ll](?:it|ít|ite)?\b/.exec(text)?.[1]
  if (named) return named.replace(',', '.')
  const likely = (text.match(/\b\d{1,2}[.,]\d{1,3}\b/g) ?? [])
    .map(number => Number(number.replace(',', '.')))
    .find(number => number >= 1 && number <= MOST_LITERS)
  return likely?.toFixed(2) ?? ''
}

/** The first date, day before month, that a receipt of the last two years can bear. */
export function extractReceiptDate(text: string): string {
  const now = new Date()
  const earliest = new Date(now.getFullYear() - 2, now.getMonth(), now.getDate())
  for (const match of text.matchAll(/\b(\d{1,2})[/.-](\d{1,2})[/.-](\d{4}|\d{2})\b/g)) {
    const [, day = '', month = '', shortOrFullYear = ''] = match
    const year = shortOrFullYear.length === 2 ? `20${shortOrFullYear}` : shortOrFullYear
    const date = new Date(Number(year), Number(month) - 1, Number(day))
    // 31 February would silently become 3 March.
    const exists = date.getDate() === Number(day) && date.getMonth() === Number(month) - 1
    if (exists && date >= earliest && date <= now) {
      return `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`
    }
  }
  return ''
}
