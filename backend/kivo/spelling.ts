import {phrase} from '@/recognition/phrases'
import {withMarkedNumbers} from '@/recognition/spokenForm'
import {withCharacters} from './kana'
import {isEnglish} from './lexicon'

/** How people shorten what they type often. */
const SHORT: readonly (readonly [RegExp, string])[] = (
  [
    ['大晦日|大みそか', '12月31日'],
    ['元日|元旦', '1月1日'],
    // "タイヤ変えた" is often written so.
    ['(?<=(?:タイヤ|オイル|バッテリー|パッド|フィルター|プラグ|ワイパー).{0,6})変え', '替え'],
    ['(?<!\\d ?)\\b(?:ko|k|kg|hok|hem|hông|hong|hổng|khum|khong)\\b', 'không'],
    ['\\b(?:bn|bnh|bnhiu|bao nhiu|bao nhju)\\b', 'bao nhiêu'],
    ['\\b(?:nhiu|nhju)\\b', 'nhiêu'],
    ['\\b(bao|mấy|lúc|bây) h\\b', '$1 giờ'],
    ['\\b(?:đc|dc|đuoc)\\b', 'được'],
    ['\\b(?:j|ji)\\b', 'gì'],
    ['\\bntn\\b', 'thế nào'],
    // Each of its words means something else without its marks.
    ['\\bdang kiem\\b', 'đăng kiểm'],
    ['\\btrc\\b', 'trước'],
    ['(\\p{L})\\1{2,}', '$1'],
    ['\\bs\\u1eefa(?= (?:xe|chữa|máy|phanh|thắng|lại)\\b)', 'sửa'],
    ['(?<!\\d ?)\\bh\\b', 'giờ'],
    ['\\bcx\\b', 'cũng'],
    ['\\blm\\b', 'làm'],
    ['\\b(?:mk|mik|mìn)\\b', 'mình'],
    ['\\b(?:bik|bjk|b\\u00edt)\\b', 'biết'],
    ['\\bms\\b', 'mới'],
    ['\\bchx\\b', 'chưa'],
    ['\\bvk\\b', 'vợ'],
    ['\\bck\\b', 'chồng'],
    ['\\bít (tốn|chạy|đi|đổ|hao|xài)(?: (tiền|xăng))? nhất\\b', '$1 $2 ít nhất'],
    ['\\bm\\u00fan\\b', 'muốn'],
    ['\\bnh\\u00ecu\\b', 'nhiều'],
    ['\\bb\\u00f9n(?= ngủ\\b)', 'buồn'],
    ['\\b(?:roy|\\u00f2i|g\\u00f2i|r\\u00f2i)\\b', 'rồi'],
    ['\\b(?:dz|z)\\u00f4\\b', 'vô'],
    ['\\bmấy (?:bữa|hôm|bựa) (?:nay|ni)\\b', 'dạo này'],
    // "Paid the road tax, when is it over?"
    ['\\b(khi nào|bao giờ|chừng nào|khi mô)(?: thì)? hết\\W*$', '$1 hết hạn'],
    // Who wants to know makes no difference.
    [
      '^(?:(?:ba|mẹ|má|bố|vợ|chồng|ông xã|bà xã|sếp|anh|chị|hai) )+(?:(?:cứ|bắt|đang|nhờ) )?(?:muốn biết|muốn hỏi|hỏi)(?: là| xem)?(?= \\S+ \\S+ \\S+)',
      '',
    ],
    ['\\bcân chỉnh (?:bánh xe|bánh|lốp|góc lái|độ chụm)', 'cân chỉnh thước lái'],
    // "Xăng 95 lít bao nhiêu?" is asked of one litre.
    ['(?<=\\b(?:xăng|ron) )(9[257]) lít(?= (?:bao nhiêu|nhiêu|mấy|giá)\\b)', '$1 một lít'],
    [
      '\\btháng (\\d\\d?) (với|và|hay) (?=(?:1[0-2]|[1-9])(?: (?:tháng|cái|thì|bên)\\b|\\W*$))',
      'tháng $1 $2 tháng ',
    ],
    ['(?<!\\d ?)\\b(?:z|v|dz|zị|dzị|zậy|dzậy)\\b', 'vậy'],
    ['(?<=\\bmấy )tr\\b', 'triệu'],
    ['\\bđảo bánh(?: xe)?\\b|\\bbánh(?: xe)? đảo\\b', 'đảo lốp'],
    ['\\bnhớ (?=(?:làm|đóng|thay) gì\\b)', 'cần '],
    ['\\b(xăng|sửa xe|bảo dưỡng) chiếm\\b', 'trong đó $1'],
    ['(?<=\\b(?:khi nào|bao giờ|chừng nào) (?:(?:phải|cần) )?(?:thay|làm|đóng)) lại\\b', ' tiếp'],
    ['(?<!\\bxe )\\btháng (?=mấy (?:trăm|chục|triệu|ngàn|nghìn)\\b)', 'mỗi tháng '],
    // "Hả mẹ" only calls her.
    [
      '(?<=\\b(?:hả|nha|nhé|vậy|thế|nhỉ|ạ|rồi)) (?:ba|mẹ|má|bố|vợ|chồng|ông|bà|con|sếp|anh hai|chị hai)\\W*$',
      '',
    ],
    ['\\b(?:hồi|hôm|bữa) nào(?= (?:\\S+ ){0,3}(?:nữa|tiếp|lại)\\W*$)', 'khi nào'],
    ['(?<=\\b(?:thay|lắp|gắn|sửa|dán|sơn)) được bao lâu(?: rồi)?\\b', ' bao lâu rồi'],
    // Whoever asks of a refuel of the other day means the last.
    [
      '(?<!\\d.*)\\b(?:hôm|bữa) (?:trước|nọ|bữa|hổm)\\b(?=.*\\b(?:đổ|bơm)\\b)(?!.*\\d)|(?<!\\d.*)(?<=\\b(?:đổ|bơm)\\b.*)\\b(?:hôm|bữa) (?:trước|nọ|bữa|hổm)\\b(?!.*\\d)',
      'lần trước',
    ],
    // "T này" is this month.
    ['\\bt(?= (?:n\\u00e0y|tr\\u01b0\\u1edbc|nay|truoc)\\b)', 'tháng'],
    ['\\bhn\\u00e0?ao?\\b', 'hôm nào'],
    ['\\bb(?:g|z)(?:io|iờ)\\b', 'bao giờ'],
    // As people speak in the centre of the country.
    ['\\b(?:bữa|hôm) ni\\b', 'hôm nay'],
    ['(?<=\\b(?:xe|tuần|tháng|con|chiếc|cái|đợt|lần)) ni\\b', ' này'],
    ['\\bnăm ni\\b', 'năm nay'],
    ['\\b(khi|hồi|lúc|bữa|ngày|hôm|chừng|chỗ) mô\\b', '$1 nào'],
    ['\\b(?:ở |đi )?m\\u00f4\\b', 'ở đâu'],
    ['(?<=\\b(?:bị|cái|làm|là|lỗi|việc|có|thứ|món|chuyện|vụ|đèn)) chi\\b(?! phí)', ' gì'],
    ['\\br\\u1ee9a\\b|(?<=\\b(?:nào|gì|đâu) )rua\\b', 'vậy'],
    ['\\br\\u0103ng\\b', 'sao'],
    ['\\bn\\u1edb\\b', 'đó'],
    ['\\b(?:từ )?sáng (?:tới |đến )?giờ\\b', 'hôm nay'],
    ['\\bk\\u00ec\\b', 'kỳ'],
    // It asks how long ago, not about last month.
    [
      // "Tốn bao nhiêu tháng trước?" does.
      '(?<!\\b(?:tốn|hết|mất|chi|tiêu|xài|ngốn|trả|chạy|đi|đổ|xăng|bao|trễ|hạn) )\\b(?:được )?(?:mấy|bao nhiêu|nhiêu) (?:tháng|tuần|ngày|năm|bữa|hôm) (?:rồi|trước)\\b',
      'lần cuối khi nào',
    ],
    // "Tháng 11 vừa rồi" is no last time.
    ['(?<=\\btháng \\S+(?: \\S+)?) vừa (?:rồi|qua)\\b', ''],
    ['\\bthg\\b', 'tháng'],
    ['(?<=エアコン|エンジン|ブレーキ)の(?=フィルター|オイル|パッド|フルード)', ''],
    ['\\b(?:s\\u0103ng|xag|x\\u00e2ng)\\b', 'xăng'],
    ['\\b(?:r|rùi|roài)\\b', 'rồi'],
  ] as const
).map(([short, long]) => [phrase(short, 'g'), long] as const)

/** Some of them are Vietnamese words too. */
const SHORT_IN_ENGLISH: readonly (readonly [RegExp, string])[] = (
  [
    ["\\bnew year'?s? eve\\b", 'december 31'],
    ["\\bnew year'?s day\\b", 'january 1'],
    // "Rebel is at 7,455 miles", once the name is gone.
    ["^(?:(?:the|my) )?(?:car|bike)?(?:'s| ?(?:is|was))? ?at (?=\\d)", 'odo '],
    ["(?<=\\b(?:what|when|where|how|who))'d\\b", ' did'],
    ['^(?:it |that )?should(?: have)? be(?:en)? (?=\\d)', 'i mean '],
    ['\\bremind me (?=how|what|when|where|which)', ''],
    ['\\bw/?(?= )', 'with'],
    // "Would you mind telling me what I spent?"
    [
      "^(?:(?:please|sir|madam|kindly|so|and|hey|excuse me)[ ,]+)*(?:(?:can|could|would|will) (?:you|u) (?:(?:please|kindly|perhaps|possibly|maybe|just|mind) )*(?:tell|show|giv|let)(?:ing|e)? (?:me|us)(?: know)?|(?:i'd|i would|i should|we'd|i) (?:just )?(?:like|love|want|need) to (?:know|see|find out)|(?:kindly|pray|please) (?:tell|show)(?: me| us)?)(?: (?=\\S+ \\S))",
      '',
    ],
    ['\\bjan\\b', 'january'],
    ['\\bfeb\\b', 'february'],
    ['\\bsept?\\b', 'september'],
    ['\\boct\\b', 'october'],
    ['\\bnov\\b', 'november'],
    ['\\bdec\\b', 'december'],
    ['\\bback in\\b', 'in'],
    [
      '\\b(?:(?:the )?clock (?:says|reads|shows|is (?:at|on))|km (?:now|is|are|reading)|currently (?:at|on))(?= \\d{4}| \\d\\d[,.])',
      'odo',
    ],
    ['^(\\d{2,3}[.,]?\\d{3})(?: km)? on the clock\\b', 'odo $1'],
    ['(?<=\\d) thousand\\b(?! ?(?:km|kilo|miles))', 'k'],
    ['\\bservi[sz]e?\\b', 'service'],
    // "Engine hot or not"
    ['(?<=\\w) or (?:not|no)\\W*$', '?'],
    ["\\bwhat'll\\b", 'what will'],
    ["\\bk's\\b", 'km'],
    // "This year compared to last"
    [
      '\\b(this (year|month|week)\\b.*\\b(?:to|than|vs|versus|with|or) (?:the )?last)(?: one)?(?=\\W*$)',
      '$1 $2',
    ],
    ["^(?:we're|i'm|im|i am|we are|she's) at (?=\\d{2,3}[.,]?\\d{3}\\b)", 'odo '],
    [
      '^my (?:wife|husband|partner|dad|mum|mom) (?:wants to know|is asking|asks|asked)(?: me)? ',
      '',
    ],
    ['\\bhw\\b', 'how'],
    ['\\b(?:wot|whut)\\b', 'what'],
    ['\\bhowmuch\\b', 'how much'],
    ['\\b(when|where|how)s\\b', "$1's"],
    ['(?<![\\d.,] ?)\\bn\\b', 'and'],
    ['\\bgimme\\b', 'give me'],
    ['\\blemme\\b', 'let me'],
    ['\\b(?:abt|bout)\\b', 'about'],
    ['\\bkays\\b', 'km'],
    ['\\bthis arvo\\b', 'this afternoon'],
    ['\\brego\\b', 'registration'],
    ['\\bxmas\\b', 'christmas'],
    ['\\bmot\\b', 'inspection'],
    // "How much petrol does my car use?"
    [
      '\\b(?:(?:does|do) (?:it|she|(?:the|my|this|our) ?(?:\\w+)?)|(?<!\\bmoney .*)(?:my|the|this) (?:car|bike|motorbike|scooter)) (?:burns?|uses?|eats?|drinks?|consumes?|guzzles?)\\b(?! (?:oil|up))',
      'consumption',
    ],
    [
      '\\b(?:which|what) (?:garage|shop|mechanic|place|workshop) (?=(?:did|changed|replaced|serviced|fixed) )',
      'who ',
    ],
    ['\\bfor (\\d{2,3})[.,]?000\\b(?! ?(?:km|k|miles)\\b)', 'for $1k'],
    // "How much does petrol cost?" asks for its price, "how much does it cost me?" for one's own.
    [
      '\\b(?:how much|what) (?:(?:does|do|is) (petrol|gasoline|gas|fuel|diesel) costs?|costs? (?:(?:a|the|one|1) )?(petrol|gasoline|gas|fuel|diesel))\\b(?! (?:me|us|my|per|a|each|every)\\b)(?!.*\\b(?:last|this|month|week|year|in)\\b)',
      'price $1$2',
    ],
    ['\\batm\\b', 'right now'],
    ['\\byrs?\\b', 'year'],
    ['\\b(?:mth|mnth)s?\\b', 'month'],
    ['\\bwks?\\b', 'week'],
    ['\\brn\\b', 'right now'],
    ['\\b(?:wat|wut|wht)\\b', 'what'],
    ["\\b(?:wats|wuts|whats|what's)\\b", "what's"],
    ['\\b(?:pls|plz|plss)\\b', 'please'],
    ['\\bur\\b', 'your'],
    ['\\b(?:u|ya)\\b', 'you'],
    ['\\bavg\\b', 'average'],
    ['\\bnxt\\b', 'next'],
    ['\\blst\\b', 'last'],
    ['\\bwen\\b', 'when'],
    ['\\bb4\\b', 'before'],
    ['\\b(?:yday|yest|ystrdy|yesterdays)\\b', 'yesterday'],
    ['\\b(?:tmrw|tmr|tmw|tmrrw)\\b', 'tomorrow'],
    ['\\b2day\\b', 'today'],
    ['\\bgotta\\b', 'have to'],
    ['\\b(?:cos|cuz|coz)\\b', 'because'],
    ['\\bmaint\\b', 'maintenance'],
    ['\\bregs?\\b', 'registration'],
  ] as const
).map(([short, long]) => [phrase(short, 'g'), long] as const)

/** "Thág", "khôg": no Vietnamese word ends in a "g" without its "n". */
const withWholeEnds = (text: string): string =>
  /[^ -~]/.test(text) ? text.replace(/(?<=\p{L}[^\Wn]|[à-ỹ])(?<!\blo)g(?!\p{L})/gu, 'ng') : text

/** "Tốc độ", "trước đó", "bé đỏ" end in the same letters. */
const OTHER_DO = '(?:nhiet|toc|muc|trinh|che|trong|luc|hom|mau|be|cai|o)'
const A_REFUEL =
  '(?:xang|xag|dau|day|binh|lung|them|nua (?:trieu|triệu|lit|lít|binh)|tam|khoang|het|duoc|roi|ron|e5|e10|gan nhat|gan day|cuoi|\\d|một|hai|ba|bốn|năm|sáu|bảy|tám|chín|mười)'
/** Typed without marks, "do" is a refuel before what is filled, and "đô" after a sum. */
const withMarks = (text: string): string =>
  /[^ -~]/.test(text) || isEnglish(text)
    ? text
    : withMarkedNumbers(text)
        .replace(new RegExp(`(?<!\\b${OTHER_DO} )\\bdo\\b(?= ?${A_REFUEL})`, 'g'), 'đổ')
        .replace(/(?<=\d )do\b(?! ?\d)/g, 'đô')

const QUARTER = phrase(
  '(?:\\b(?:quý (?:thứ )?|q)(?=\\d\\b)|第(?=\\d四半期))([1-4])(?:四半期)?(?!\\W*(?:\\d|năm|of|in|last))',
  'g',
)
/** "Q4" is October, November and December. */
const withMonths = (text: string): string =>
  text.replace(QUARTER, (_, quarter: string) =>
    [3, 2, 1]
      .map(before => Number(quarter) * 3 + 1 - before)
      .map(month => (/[\u3040-\u9fff]/.test(text) ? `${month}月` : `tháng ${month}`))
      .join(', '),
  )

/** As the words are written in full, so that one pattern finds them. The text is in one case. */
export function spelledOut(text: string): string {
  const short = isEnglish(text) ? SHORT_IN_ENGLISH : SHORT
  return short.reduce(
    (said, [pattern, long]) => said.replace(pattern, long),
    withMonths(withMarks(withWholeEnds(withCharacters(text)))),
  )
}
