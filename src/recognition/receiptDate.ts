import {folded} from '@/data/search'
import {withDatesMended} from './misreadDigits'

/** One digit behind another may have lost its own: "1 4/03/2026". */
const DATE =
  /(?<![\d./-]|[a-z](?<!ngay|date|luc))(\d\d|(?<!(?<![a-z\d])[\dilz|!] )\d)[/.-](\d{1,2})[/.-](\d{4}|\d{2})(?![./-]?\d|[a-z])|ngay\D{0,9}(\d{1,2})(?![a-z])\D{0,3}thang\D{0,10}(\d{1,2})(?![a-z])\D{0,3}nam\D{0,9}(\d{4})/g
/** "Giá áp dụng từ 01/10/2026", "Có hiệu lực đến ngày 05/10/2026" */
const OF_ANOTHER_DAY =
  /(?:\b(?:ap dung|hieu luc|ban hanh|thoi han|bao hanh|hen|ke tiep|tiep theo)\b[^\d\n]*|\b(?:tu|den|han)(?: ngay)?\W*)$/

const YEAR_FIRST = /(?<![\d./-])(\d{4})[/-](\d\d)[/-](\d\d)(?![./-]?\d)/g

/** The first date of its own, day before month, that a receipt of the last two years can bear. */
export function extractReceiptDate(text: string): string {
  const now = new Date()
  const earliest = new Date(now.getFullYear() - 2, now.getMonth(), now.getDate())
  const lines = withDatesMended(text).split('\n').map(folded)
  const written = lines.join('\n').replace(YEAR_FIRST, '$3/$2/$1 ')
  for (const match of written.matchAll(DATE)) {
    if (OF_ANOTHER_DAY.test(written.slice(0, match.index))) continue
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
