import {folded} from '@/data/search'

const DATE =
  /(?<![\d./-])(\d{1,2})[/.-](\d{1,2})[/.-](\d{4}|\d{2})(?![./-]?\d|[a-z])|ngay\D{0,9}(\d{1,2})\D{0,3}thang\D{0,10}(\d{1,2})\D{0,3}nam\D{0,9}(\d{4})/g

const YEAR_FIRST = /(?<![\d./-])(\d{4})[/-](\d\d)[/-](\d\d)(?![./-]?\d)/g

/** The first date, day before month, that a receipt of the last two years can bear. */
export function extractReceiptDate(text: string): string {
  const now = new Date()
  const earliest = new Date(now.getFullYear() - 2, now.getMonth(), now.getDate())
  for (const match of folded(text).replace(YEAR_FIRST, '$3/$2/$1 ').matchAll(DATE)) {
    const [day = '', month = '', shortOrFullYear = ''] = match.slice(1).filter(Boolean)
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
