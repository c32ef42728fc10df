import {folded} from '@/data/search'

/** Asked about, put off or left as it was. */
const undone = [
  'không (?:(?:kịp|cần|phải|nên) )?(?:thay|sửa|làm|đổi|đảo|đóng|mua|được|phải|có hàng)|báo giá|hỏi giá|giá tham khảo',
  '(?<!sửa )chưa(?! (?:lấy|có hoá đơn|nhận|trả|tính|gồm|bao gồm|vat|cháy))|dự (?:toán|kiến)|ước tính|hẹn|đặt (?:cọc|lịch|hàng|mua)',
  'chờ (?:phụ tùng|hàng|đồ)|(?:cần|nên|sắp|phải) (?:làm|thay|sửa)|(?:sắp )?hết hạn(?! bảo hành)|tư vấn|đề (?:nghị|xuất)|khuyên',
  "not|never|[a-z]+n['’]t|quot(?:ed?|ation)|estimated?|plan(?:ned)?|(?<!work )order(?:ed)?|wait(?:ing)?|need(?:s|ed)?",
  'due(?! to)|scheduled?(?! (?:maintenance|service))|booked|booking|appointment|recommend(?:ed)?|deposit|declined|refused|cancell?ed',
  'postponed|pending|soon|later|expired',
  '見積|注文|予約|予定|要|未|待ち|せず|(?:交換|修理|実施)(?:なし|しな)|検討|相談|見送|推奨|勧め|方が|期限切れ',
  // With a figure it tells when this work comes round again.
  '(?:(?:tuần|tháng|lần|hôm) (?:sau|tới)|next|次回)(?!.*[0-9])',
].join('|')
/** What else a remark has that speaks of the work beside it. */
const fillers =
  'đã|thay|sửa|làm|được|xong|giá|mới|lại|(?:ngày|thứ|tháng) [0-9]+|done|changed|replaced?|yet|only|week|month|for|to|be|was|is|も?り|交換|実施|のみ|済'

/** As whole words. In Japanese nothing parts them. */
const word = (listed: string) => `(?<![a-z])(?:${folded(listed)})(?![a-z])`
const saysUndone = new RegExp(word(undone))
const isRemark = new RegExp(`^(?:(?:${word(undone)}|${word(fillers)}) ?)+$`)
/** In Vietnamese it stands before the work that it speaks of: "thay nhớt chưa thay lọc". */
const PHRASES = new RegExp(`([+&,;:()/・、]| - | va | and | (?=${word(undone)} thay ))`)

/** A typed name without the works of which it says that they weren't done. */
export function doneIn(typed: string): string {
  const phrases = folded(typed.normalize('NFKC')).split(PHRASES)
  const left = phrases.map(folded).filter(phrase => saysUndone.test(phrase))
  if (left.some(phrase => isRemark.test(phrase))) return ''
  return phrases.filter(phrase => !left.includes(folded(phrase))).join('')
}

const failed = new RegExp(
  word('(?:không|chưa) (?:đạt|đậu|qua)|rớt|trượt|fail(?:s|ed|ure)?|not pass(?:ed)?|不合格'),
)
/** Whether somebody says of a test that it wasn't passed. */
export const hasFailed = (typed: string | null | undefined): boolean => failed.test(folded(typed))
