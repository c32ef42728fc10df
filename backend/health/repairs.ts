import {folded} from '@/data/search'

/** As in the health check, where a battery is judged by how it is charged. */
export type RepairedPart = 'battery' | 'cooling'

const called: Record<RepairedPart, string> = {
  battery: [
    '(?:máy|củ) phát(?! (?:điện )?(?:hiện|nhạc|thanh|sóng|wifi|mini|dự phòng|gia đình|xách tay))(?: điện)?',
    'dinamo|đi na mô|dynamo|tiết chế|ic sạc(?! (?:điện thoại|nhanh|pin))|hệ thống sạc',
    '(?:dây )?(?:curoa|cu ?roa)(?! cam)|dây đai(?! (?:cam|an toàn))',
    'alternators?|voltage regulator|(?:serpentine|drive|fan) belt|charging system',
    'オルタネーター?|発電機|ダイナモ|(?<!タイミング|カム|シート|エアコン)v?ベルト',
  ].join('|'),
  cooling: [
    'két(?= mới|$)|két nước(?! (?:rửa|gạt|xịt))|(?:bơm|ống|cút) nước(?! (?:rửa|gạt|xịt|phun|vào|lốp|kính|điều|máy lạnh))',
    'van (?:hằng )?nhiệt(?! (?:điều|dàn|lạnh))|quạt (?:làm mát|giải nhiệt|két)(?! (?:ghế|điện thoại))',
    '(?:mô ?tơ|motor|rơ ?le|relay) quạt(?!.* (?:gió|điều|dàn|giàn|lạnh|sưởi|ghế|trần|hút))',
    'hệ thống làm mát|(?:gioăng|ron) (?:nắp )?(?:quy lát|(?:mặt|nắp) máy)',
    'rad(?:iator)?s?(?! (?:coolant|fluid|water|grille))|(?:water|coolant) pump|thermostat|cooling system',
    '(?:cooling )?fan (?:motor|relay|clutch)|cooling fan|coolant hose|head gasket',
    'ラジエー?ター?|ウォーターポンプ|ウォポン|サーモ(?:スタット)?|(?:冷却|電動)ファン|冷却水?ホース|ヘッドガスケット',
  ].join('|'),
}
/** Only to be mended: alone it says what was wrong. */
const leaks =
  'rò(?: rỉ)? nước(?= *$| (?:làm mát|két|động cơ|ở|từ))(?!.* (?:cửa|kính|nóc|trần|đèn|cốp|điều))|coolant leak|冷却水漏れ'

/** Pieces of a part and what they are like. Other words between a part and a repair speak of something else. */
const pieces = [
  'mới|lại|cả|bộ|cụm|củ|cái|con|dây|ống|nắp|phớt|ron|gioăng|(?:vòng )?bi(?: tăng(?: đưa)?)?|bạc đạn|chổi than|công tắc',
  'mô ?tơ|rơ ?le|quạt|trên|dưới|tổng|chính hãng|zin|denso|bosch|valeo|[0-9]+',
  'the|an?|both|new|upper|lower|electric|belt|hoses?|fan|motor|relay|brush(?:es)?|bearings?|pulley|housing|cap|seal',
  'の|を|に|純正|社外|新品|中古|リビルト|品|本体|一式|ホース|ファン|モーター|キャップ|ブラシ|ベアリング|プーリー',
].join('|')
const troubles =
  'lỗi|hỏng|hư|rò(?: rỉ)?|leak(?:ing|y|s)?|faulty|failed|broken|cracked|stuck|worn|bad|dead|水?漏れ|故障|不良|異音'

const repairFirst = [
  '(?:(?:đã|mới|công|tiền|chi phí) )*(?:thay(?: thế)?|sửa(?: chữa)?|hàn|vá|thông|phục hồi|đại tu|lắp|xử lý|khắc phục|làm)',
  'new|replac(?:ed?|ing)|repair(?:ed|ing)?|rebuil[dt]|fix(?:ed)?|changed?|install(?:ed)?|fitted|swapped',
].join('|')
const repairLast = [
  '(?:đã )?(?:thay|sửa|hàn|phục hồi)|mới$',
  '(?:was |has been )?(?:replace(?:d|ment)|repair(?:ed)?|rebuil[dt]|fixed|changed?|installed|fitted|swap(?:ped)?)',
  '交換|修理|取り?[替換]え?|オーバーホール|溶接|補修',
].join('|')

/** Left as it was, yet to be done, or done in vain. */
const notDone = [
  'không(?! sạc| (?:còn )?(?:nóng|sôi|báo|rò))|(?<!(?:do|vì|sửa (?:máy|củ) phát(?: điện)?) )không sạc|(?<!sửa )chưa|báo giá|dự (?:toán|kiến)|ước tính|hẹn|đặt (?:cọc|lịch|hàng|mua)|chờ (?:phụ tùng|hàng|đồ)',
  '(?:cần|nên) (?:làm|thay|sửa)|sắp|(?:tuần|tháng|lần|hôm) (?:sau|tới)|tư vấn|đề (?:nghị|xuất)|khuyên',
  "not|never|[a-z]+n['’]t|quoted?|estimated?|plan(?:ned)?|next|order(?:ed)?|wait(?:ing)?|need(?:s|ed)?|due(?! to)",
  'still|van (?:còn|nóng|bị|lỗi|sôi|thế|vậy)|(?:lại|cứ|(?<!không )còn) (?:nóng|sôi|sáng|báo(?! hành)|rò)|(?:nóng|sôi|sáng|báo|rò) lại',
  'overheat[a-z]* (?:again|continues)|but overheat[a-z]*|(?:came|comes|is) back|(?:leak(?:s|ing)?|light(?: is| came)? on) again|same (?:problem|issue|fault)',
  'persists?|in vain|(?:no|without) (?:avail|better|change|difference|improvement|luck|success)|まだ|また|再度|後も|変わらず|直ら[ずなん]|改善し|再発',
  'scheduled?|booked|appointment|recommend(?:ed)?|deposit|declined|refused|cancell?ed|pending|soon|later',
  '見積|注文|予約|予定|要|未|待ち|せず|(?<!問題|異常|漏れ)なし|しない|検討|相談|見送|次回|推奨|勧め|方が',
].join('|')
/** Beside such work, the name of a part says what was looked at, or why the car was towed. */
const mendsNothing = [
  'kiểm tra|đo|đọc lỗi|chẩn đoán|cứu hộ|kéo|câu bình|bảo dưỡng|vệ sinh|súc|xúc|rửa|châm',
  'recovery|breakdown|roadside|overheat(?:s|ed|ing)?|quá nhiệt|nóng máy|オーバーヒート',
  'check(?:ed)?|inspect(?:ed|ion)?|test(?:ed)?|diagnos(?:ed|is)|tow(?:ed|ing)?|jump|clean(?:ed|ing)?|flush(?:ed)?',
  '点検|診断|洗浄|清掃|レッカー',
].join('|')

/** As whole words, since "không nước" is no "ống nước". In Japanese nothing parts them. */
const word = (listed: string) => `(?<![a-z])(?:${folded(listed)})(?![a-z])`
const words = (listed: string) => `(?:${word(listed)} ?)*`
/** So the app itself calls the replacement. */
const OWN_NAME = 'drive belt'
/** A name begins with what it speaks of, or with anything in Japanese. */
const START = '(?:^|(?<=[^ -~]) ?)'

const parts = (['battery', 'cooling'] as const).map(part => {
  const mended = word(`${called[part]}${part === 'cooling' ? `|${leaks}` : ''}`)
  const between = words(`${pieces}|${troubles}`)
  const repairs = [
    `^${word(repairFirst)} ?${between}${mended}`,
    `${START}${words(pieces)}${mended} ?${between}${word(repairLast)}`,
  ]
  const alone = `^${words(pieces)}${word(called[part])} ?${words(pieces)}$`
  return {part, repairs: new RegExp(repairs.join('|')), alone: new RegExp(alone)}
})
const saysRepair = new RegExp(`^${word(repairFirst)}|${word(repairLast)}`)
const isLeft = new RegExp(word(notDone))
const looksOnly = new RegExp(word(mendsNothing))

/**
 * The parts that were surely repaired, by what their owner calls the work. In doubt the next drive tells. `isRepair`:
 * it was logged as one, so that the name of the part is enough.
 */
export function repairedBy(typed: string, isRepair: boolean): RepairedPart[] {
  // Without their marks, "saw" reads like "replaced", and "still" like "valve".
  const marked = typed.normalize('NFKC').replace(/thấy/gi, ' ').replace(/vẫn/gi, 'still')
  const name = folded(marked).replace(/ - /g, ';')
  if (isLeft.test(name)) return []
  const works = name
    .replace(/[-.]/g, ' ')
    .split(/[+&,;:()/・、と]| va | and /)
    .map(work => folded(work))
  const areRepairs = isRepair || name === OWN_NAME || works.some(work => saysRepair.test(work))
  const mayStandAlone = areRepairs && !looksOnly.test(name)
  return parts
    .filter(({repairs, alone}) =>
      works.some(work => repairs.test(work) || (mayStandAlone && alone.test(work))),
    )
    .map(({part}) => part)
}
