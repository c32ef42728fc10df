import {folded} from '@/data/search'
import {doneIn, word} from '../maintenance/undone'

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

/** Whatever was done, the fault is still there, or back. */
const inVain = [
  'still(?! (?:(?:còn|đang|chạy|under|in|runs?|running|works?|working) )*(?:bảo hành|warranty|good|fine|well|tốt|êm))',
  '(?:lại|cứ|van|(?<!không )còn) (?:bị |còn )?(?:nóng|sôi|sáng|báo(?! hành)|rò|lỗi|yếu|thế|vậy)|(?:nóng|sôi|sáng|báo|rò|bị) lại|vô ích',
  '(?<!(?:do|vì|sửa (?:máy|củ) phát(?: điện)?) )không sạc|(?:không|chưa) (?:hết(?! hạn| bảo hành)|khỏi|đỡ|ăn thua|cải thiện|thay đổi)',
  "(?:not|never|[a-z]+n['’]t|no longer) (?:charg|fix|solv|resolv|help|work|cool)[a-z]*|failed to [a-z]+|unsuccessful|useless",
  '(?:hot|on|dead|flat|leak[a-z]*|overheat[a-z]*|fail[a-z]*) again|(?:came|comes|is) back|(?:fault|light|problem|warning) returned|(?:overheat[a-z]*|light) continues',
  'but overheat[a-z]*|persists?|in vain|(?:no|without) (?:avail|better|change|difference|improvement|luck|success)|same (?:problem|issue|fault)',
  'まだ(?!保証)|(?:また|再度)(?=オーバー|警告|漏|点灯|同じ|故障)|再発|(?:直|治|変わ|止ま|下が|かか)[らり](?:ず|ん|な[いかく]|ませ)',
  'không (?:thành công|hiệu quả|đúng (?:bệnh|lỗi))|後も(?!.*(?:異常|問題)(?:なし|ない))',
  '(?:消え|充電(?:し|せ|され|でき)|改善(?:し|せ|され))(?:ず|な[いかく]|ませ)|(?:効果|改善)な[しい]',
].join('|')
/** Beside such work, the name of a part says what was looked at, or why the car was towed. */
const mendsNothing = [
  'kiểm tra|đo|đọc lỗi|chẩn đoán|cứu hộ|kéo|câu bình|bảo dưỡng|vệ sinh|súc|xúc|rửa|châm',
  'recovery|breakdown|roadside|overheat(?:s|ed|ing)?|quá nhiệt|nóng máy|オーバーヒート',
  'check(?:ed)?|inspect(?:ed|ion)?|test(?:ed)?|diagnos(?:ed|is)|tow(?:ed|ing)?|jump|clean(?:ed|ing)?|flush(?:ed)?',
  '点検|診断|洗浄|清掃|レッカー',
].join('|')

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
const wasInVain = new RegExp(word(inVain))
const looksOnly = new RegExp(word(mendsNothing))

// Without their marks, "saw" reads like "replaced", and "still" like "valve".
const plain = (typed: string) =>
  folded(typed.normalize('NFKC').replace(/thấy/gi, ' ').replace(/vẫn/gi, 'still'))

/**
 * The parts that were surely repaired, by what their owner calls the work. In doubt the next drive tells. `isRepair`:
 * it was logged as one, so that the name of the part is enough. A note speaks of much else, but also of a fault that
 * is still there.
 */
export function repairedBy(typed: string, isRepair: boolean, note = ''): RepairedPart[] {
  if ([typed, note].some(text => wasInVain.test(plain(text)))) return []
  const name = doneIn(plain(typed)).replace(/ - /g, ';')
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
