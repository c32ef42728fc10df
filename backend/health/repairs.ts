import {folded} from '@/data/search'
import {knownItems} from '../maintenance/items'
import {doneIn, saysUndone, word} from '../maintenance/undone'
import type {ServiceRow} from '../services/queries'

/** As in the health check, where a battery is judged by how it is charged. */
export type RepairedPart = 'battery' | 'cooling'
type Service = Pick<ServiceRow, 'hang_muc' | 'loai' | 'ghi_chu'>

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
  '(?:không|chưa) (?:hết(?! hạn| bảo hành)|khỏi|đỡ|ăn thua|cải thiện|thay đổi|thành công|hiệu quả|đúng (?:bệnh|lỗi))',
  "(?:not|never|[a-z]+n['’]t) (?:fix|solv|resolv|help|work)[a-z]*|unsuccessful|useless|in vain|persists?|(?:came|comes|is) back",
  'nhầm|sai (?:loại|hàng|mã|đời|cỡ)|trả hàng|không vừa|phải (?:đổi|trả|(?:làm|sửa|thay|tháo|lắp) lại)',
  "wrong (?:part|one|size|model|type|item)|(?:re)?(?:do|did|done) (?:it )?again|redo(?:ne)?|(?:doesn|didn)['’]t fit|had to (?:go|come|take it|bring it) back|間違|返品|やり直し",
  '(?:no|without) (?:avail|better|change|difference|improvement|luck|success)',
  'まだ(?!保証)|再発|(?:直|治|変わ)[らり](?:ず|ん|な[いかく]|ませ)|(?:効果|改善)(?:な[しい]|せず|しな|され)',
].join('|')
/** How the car does. Whoever speaks of that beside a repair mostly does so because it hasn't helped. */
const symptoms = [
  'nóng|sôi|(?<!van (?:hằng )?)nhiệt(?! tình)|kim(?= (?:nước|báo|lên|vọt|vẫn))|(?<!bóng )đèn|cảnh báo|báo (?:đỏ|lỗi)|sạc|điện áp',
  'yếu|tụt|hao|rò(?! ràng)|rỉ|chảy (?:nước|dầu)|vũng nước|châm thêm|chết máy|câu bình|kêu|hú|hỏng|chập chờn|khói',
  'không (?:quay|chạy|nổ|đề|lên)|lúc (?:có|chạy|được).* lúc|1[01](?:[.,][0-9]+)? ?v|12[.,][0-9]+ ?v',
  'lights?|lamp|warnings?|gauge|needle|temp(?:erature)?|hot|(?:over)?heat(?:s|ed|ing)?|boil[a-z]*|steam[a-z]*|smok[a-z]*',
  'charg(?:es|ing)|volt[a-z]*|drops?|flicker[a-z]*|dims?|jump[a-z]*|empty|flat(?! (?:fee|rate))|die[ds]|dead|stall[a-z]*',
  'leak[a-z]*|puddle|drip[a-z]*|losing|loses|nois[a-z]*|squeal[a-z]*|faults?|problems?|issues?|fail[a-z]*|weak',
  '警告|ランプ|灯|針|水温|電圧|充電|漏れ|垂れ|減[っりる]|熱|ヒート|異音|エンスト|止ま|故障|不調',
]
/** By then it had gone wrong again, or it is still to be done. */
const otherDays = [
  '(?:hôm|ngày) (?:sau|khác)|(?:ngày|sáng|chiều) mai|mỗi (?:ngày|tuần|tháng|lần)|cuối (?:tuần|tháng)|thứ [2-7]|chủ nhật',
  'since|days? (?:later|after)|after .*days?|(?:mon|tues|wednes|thurs|fri|satur|sun)day|翌|毎[日朝週]|[月火水木金土日]曜',
]
/** That it does well, or what was wrong with the old part. */
const isWell = [
  '(?<!(?:không|chưa) )(?:hết|ổn định|êm|tốt|bình thường)|không (?:còn|bị)|không .*nữa|đèn(?! .*(?:không|chưa)).* tắt|1[34](?:[.,][0-9]+)? ?v|1[34][.,][0-9]+',
  "no longer|no more|no (?:leaks?|problems?|issues?|faults?|warnings?)|(?<!(?:not|n['’]t) (?:[a-z]+ )?)(?:off|fine|good|normal|steady|stable|well|cool|gone|solved|fixed)",
  'なくな|消えた|消えました|点灯しな|点かな|正常|安定|良好|解消|(?:異常|問題|漏れ)な[しく]',
  // When it was paid or fetched.
  'paid|picked up|collected|trả tiền|thanh toán|(?:lấy|nhận) xe|支払|受け取',
  // Without marks, the cause reads like a measurement, and what is old like what goes on.
  '^(?:because|due to|vì|bị|do(?= .*[^ -~]))|(?:kẹt|hỏng|hư|rò|rỉ|nứt|gãy|đứt|vỡ|mòn) nên|ため$|old|(?<!(?:lỗi|bệnh) )cũ|旧|古い',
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

/** Whoever types marks is taken at his word: "until" isn't "light", nor "pink" "broken". */
function speaksOf(listed: string): (phrase: string) => boolean {
  const [letter, marked] = ['[a-z\u00df-\u1eff]', /[\u00df-\u1eff]/]
  const exactly = new RegExp(`(?<!${letter})(?:${listed})(?!${letter})`)
  const loosely = new RegExp(word(listed))
  return phrase => (marked.test(phrase) ? exactly : loosely).test(phrase)
}
const speaksOfTrouble = speaksOf([...symptoms, ...otherDays].join('|'))
const saysWell = speaksOf(isWell)
const looksOnly = new RegExp(word(mendsNothing))

// Without their marks, "saw" reads like "replaced", "still" like "valve", and "old" like "keeps on".
const plain = (typed: string) =>
  folded(
    typed.normalize('NFKC').replace(/thấy/gi, ' ').replace(/vẫn/gi, 'still').replace(/cũ/gi, 'old'),
  )

const phrasesOf = (text: string): string[] =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .split(
      /[,.](?![0-9])|[;:()/・、。\n]| - | (?:but|nhưng|nhung|mà|ma|xong) | (?=vẫn|still)|後[もに、]?/,
    )
    .map(phrase => phrase.trim())
    .filter(Boolean)

/** Whether what somebody remarks on a repair leaves it open that the fault still stands. In doubt it does. */
function leavesDoubt(name: string, note: string): boolean {
  const named = phrasesOf(name)
  const isRepair = (phrase: string) => saysRepair.test(folded(phrase))
  const besides = named
    .slice(Math.max(named.findIndex(isRepair), 0) + 1)
    .filter(phrase => !isRepair(phrase))
  const isOfOther = (phrase: string) =>
    knownItems(phrase).some(item => !knownItems(name).includes(item))
  return (
    [...besides, ...phrasesOf(note)].some(phrase => speaksOfTrouble(phrase) && !saysWell(phrase)) ||
    phrasesOf(note).some(phrase => saysUndone(phrase) && !isOfOther(phrase))
  )
}

/** Whether nothing that its owner wrote says, or may say, that the fault is still there. */
const hasHelped = (name: string, note: string): boolean =>
  ![name, note].some(text => wasInVain.test(plain(text))) && !leavesDoubt(name, note)

/**
 * The parts that were surely repaired, by what their owner calls the work. In doubt the next drive tells. `isRepair`:
 * it was logged as one, so that the name of the part is enough. A note speaks of much else, but also of a fault that
 * is still there.
 */
export function repairedBy(typed: string, isRepair: boolean, note = ''): RepairedPart[] {
  if (!hasHelped(typed, note)) return []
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

const mends = new RegExp(
  word(
    'thay|sửa|phục hồi|đại tu|khắc phục|replac[a-z]*|repair[a-z]*|rebuil[dt]|fix(?:ed)?|交換|修理|オーバーホール|溶接|補修',
  ),
)
/** Other work ends no fault of the engine, whatever it was logged as. */
const besideEngine = new RegExp(
  word(
    [
      'lốp|vỏ xe|săm|ruột xe|rửa|bảo hiểm|gạt (?:mưa|nước)|(?:má|bố) (?:phanh|thắng)|giảm xóc|điều hoà|máy lạnh|camera',
      'sơn|gò|thảm|lót sàn|gương|kính (?:lái|chắn gió|hậu|cửa)|khoá cửa|xi nhan|đèn(?! báo)|pin (?:chìa|khoá|remote|smartkey)',
      't[iy]res?|puncture|wash|insurance|wipers?|brake pads?|air con(?:ditioning|ditioner)?|key (?:fob )?battery',
      'paint(?:ed|ing)?|(?<!throttle )body(?:work)?|dents?|floor mats?|bulbs?|(?:head|tail|fog)? ?(?:lamps?|lights?)',
      'タイヤ|パンク|洗車|保険|ワイパー|ブレーキパッド|塗装|板金|フロアマット|電球|バルブ球|ヘッドライト|エアコン|キー.*電池',
    ].join('|'),
  ),
)
/** Clearing a code mends nothing. */
const clearsOnly = new RegExp(
  word(
    'đọc|quét|xóa|tắt đèn|reset|clear(?:ed|ing)?|eras(?:ed?|ing)|delet(?:ed?|ing)|消去|削除|リセット|クリア',
  ),
)
const isUpkeep = (work: string, isLogged: boolean): boolean =>
  knownItems(work).some(
    ({category, loai}) => !isLogged || category !== 'other' || loai !== 'bao_duong',
  )

/**
 * Whether something was repaired, whatever that was. Maintenance is the form's first type: there the name has to say so.
 */
export function isRepair({hang_muc, loai, ghi_chu}: Service): boolean {
  const isLogged = loai === 'sua_chua'
  if (!isLogged && loai !== 'bao_duong' && loai !== 'khac') return false
  if (!hasHelped(hang_muc, ghi_chu ?? '')) return false
  return doneIn(plain(hang_muc))
    .split(/[+&,;:()/・、]| - | va | and /)
    .filter(work => work.trim() && !besideEngine.test(work) && !isUpkeep(work, isLogged))
    .some(work => mends.test(work) || (isLogged && !looksOnly.test(work) && !clearsOnly.test(work)))
}
