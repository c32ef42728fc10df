import type {TrafficFine} from '@/api/fines'
import {stripDiacritics, wordsPattern} from '@/data/search'

/** What drivers call an offence, as a pattern, and how the table of fines words it. */
const WORDS: [said: string, written: string][] = [
  ['ko|hông|hổng', 'không'],
  ['(?:ăn|đi) nhậu(?: về)?|nhậu nhẹt', 'nhậu'],
  [
    'nhậu xỉn|say(?: (?:xỉn|rượu|bia))?|xỉn|hơi men|(?:thổi|có) (?:nồng độ )?cồn|thổi nồng độ',
    'nồng độ cồn',
  ],
  ['(?:lố|bắn) tốc độ|(?:chạy|phóng)(?: quá)? nhanh', 'quá tốc độ'],
  ['(?<=\\d ?)cây(?: số)?', 'km'],
  ['(?:(?:chạy|vượt) )?(?:quá|lố)(?= \\d+ ?km)', 'quá tốc độ'],
  // Nothing of it is in the table.
  ['xe độ|độ xe', 'thay đổi kết cấu'],
  ['(?:nghe|gọi|bấm|sử dụng) điện thoại', 'dùng điện thoại'],
  ['(?:cầm|che|cầm ô|che ô) dù', 'che ô (dù)'],
  ['(?:tống|chở) (?:ba|3)(?! người)', 'kẹp 3'],
  ['chở quá (?:số )?người', 'kẹp'],
  ['trẻ (?:em|con|nhỏ) ngồi (?:ghế )?trước', 'ngồi cùng hàng ghế'],
  ['trẻ (?:em|con|nhỏ)|con nít', 'trẻ dưới'],
  ['(?:chạy|đi) hàng (?:hai|2|ba|3)', 'dàn hàng ngang'],
  ['lộn chiều', 'ngược chiều'],
  ['(?:(?:chạy|đi) )?lấn (?:tuyến|làn)', 'lấn làn'],
  ['(?:(?:chạy|đi) )?(?:lên|vô) (?:đường )?cao tốc', 'vào đường cao tốc'],
  ['(?:cán|đè) (?:vạch|lằn)', 'đè vạch'],
  ['(?:cúp|tạt) đầu(?: xe)?', 'chuyển làn'],
  ['vượt phải', 'vượt bên phải'],
  ['(?:(?:quẹo|rẽ) (?:phải|trái) |băng |lủi |lụi |chạy )(?:khi )?đèn đỏ', 'vượt đèn đỏ'],
  ['(?:chạy|đi)(?: xe)? (?:lên|trên) (?:lề(?: đường)?|vỉa hè)', 'leo lề'],
  ['lên (?:lề(?: đường)?|vỉa hè)', 'leo lề'],
  ['(?:đậu|đỗ)(?: xe)? (?:trên |ở )?lề(?: đường)?', 'đậu xe vỉa hè'],
  ['(?:đậu|đỗ)(?: xe)? sai (?:quy định|luật)', 'đậu xe sai chỗ'],
  ['ngừng(?: xe)?', 'dừng'],
  ['(?:đậu|đỗ|dừng)(?: xe)? trên cầu', 'đỗ xe trên cầu'],
  ['(?:chạy|đi) lùi', 'lùi xe'],
  ['mở đèn', 'bật đèn'],
  ['quên bật', 'không bật'],
  ['(?:(?:đi|chạy|lái)(?: xe)? )?(?:ban |buổi |trời )?(?:đêm|tối)(?: mà)?(?= không bật)', ''],
  ['(?<=bật đèn )(?:(?:khi|lúc|vào|ban|buổi|trời|đi|chạy) )*(?:đêm|tối)', ''],
  ['(?:người )?ngồi (?:đằng |phía )?sau(?= không)', 'chở người'],
  ['(?:không|chưa) (?:mua|đóng) bảo hiểm|hết(?: hạn)? bảo hiểm', 'không có bảo hiểm'],
  ['cua', 'rẽ'],
  ['xi-nhan|xinhan', 'xi nhan'],
  ['(?:rẽ|quẹo) (?:trái|phải)(?= (?:không|quên) .*xi nhan)', 'rẽ'],
  ['(?:không|quên) (?:(?:bật|mở|đánh|có) )?xi nhan', 'không xi nhan'],
  ['nhường đường cho(?= người đi bộ)', 'nhường'],
  ['(?:quá|trễ) hạn|(?:quên|trễ)(?= đăng kiểm)', 'hết hạn'],
  ['(?:chỗ|nơi) cấm', 'cấm'],
  ['dưới lòng đường', 'lòng đường'],
  ['(?<=đèn pha )trong (?:thành )?phố', 'khu dân cư'],
  ['(?:bấm|bóp|nhấn) kèn|nhấn còi', 'bấm còi'],
  ['kèn', 'còi'],
  ['(?<=còi )(?:(?:vào|lúc|ban|buổi|trời) )*(?:đêm|khuya)', 'từ 22 giờ'],
  ['bảng số', 'biển số'],
  ['biển số bị che', 'che biển số'],
  ['(?:(?:không|thiếu)(?: có)? )?(?:kính|kiếng|gương) chiếu hậu', 'chiếu hậu'],
  ['(?:(?:quên|không)(?: có| mang)? )?(?:giấy (?:tờ(?: xe)?|xe)|cà vẹt)', 'cà vẹt'],
  ['gplx', 'giấy phép lái xe'],
  ['không(?: có)? bằng(?! lái)', 'không bằng lái'],
  ['không (?:mang|đem)(?: theo)?(?= bằng lái| giấy phép)', 'quên'],
  ['(?:xe )?chưa sang tên', 'không chính chủ'],
  ['chưa có', 'không có'],
  ['chưa đủ (?:18 )?tuổi', 'dưới 18 tuổi'],
  ['(?:tông|đụng|gây tai nạn)(?: xe| người)?(?: rồi)? bỏ (?:chạy|trốn)', 'bỏ chạy'],
  [
    '(?:nhường (?:đường )?(?:cho )?)xe (?:cứu thương|cấp cứu|chữa cháy)',
    'nhường đường cho xe ưu tiên',
  ],
  ['xe (?:cứu thương|cấp cứu|chữa cháy)', 'xe ưu tiên'],

  ['drunk(?:[ -]driving)?|drink(?:ing)? (?:and )?driv(?:e|ing)|beer|dui', 'drink-driving'],
  [
    '(?:los(?:e|t|ing) (?:my |your )?|suspended )licen[cs]e|licen[cs]e susp\\w+',
    'license suspended',
  ],
  [
    "(?:foreign|international|overseas) (?:driver'?s |driving )?(?:licen[cs]e|permit)|idp",
    'no driving license',
  ],
  ["(?:driver'?s |driving )?licen[cs]es?(?! plate| suspended)", 'driving license'],
  ['(?:(?:driving|riding) )?without (?:an? |my )?driving license', 'no driving license'],
  ['(?<=\\S )while (?:driving|riding)', ''],
  ['underage(?: (?:driving|riding))?', 'at 16 or 17'],
  ['(\\d+) ?(?:km(?:/h|ph)? )?(?:over|above)(?: the)?(?: speed)?(?: limit)?', 'speeding $1 km/h'],
  ['(?:number|registration|licence) plates?', 'license plate'],
  ['seatbelts?', 'seat belt'],
  ['(?:mobile|cell|smart) ?phones?', 'phone'],
  ['wrong side(?: of the road)?', 'wrong way'],
  ['u ?turns?', 'u-turn'],
  ['(?:three|3) (?:people|on a bike)', '2 passengers'],
  ['pavement', 'sidewalk'],
  ['motorway|freeway', 'highway'],
  ['(?:turn )?signals?|indicators?|blinkers?', 'signalling'],
  ["(?:no|not|didn'?t|forgot to)(?= signalling)", 'without'],
  ['(?:ran|run|jump(?:ed|ing)?) (?:an? |the )?red(?: lights?)?', 'red light'],
  ['(?:no|without|not wearing)(?: an?| my)?(?= helmet| seat belt)', ''],
  ['(?:not )?(?:stopping|yielding) (?:for|to)(?= pedestrians)', 'giving way to'],
  ['illegal(?:ly)?', ''],
  ['parked', 'parking'],
  ['texting', 'phone'],
  ['honk(?:ing)?', 'horn'],
  ['tailgating', 'safe distance'],

  ['スピード(?:違反)?|速度違反', '速度超過'],
  ['駐車違反|違法駐車', '駐車'],
  ['無免許運転', '無免許'],
  ['(?<=シートベルト|ヘルメット)(?:未着用|なし|無し)', ''],
  ['ながら運転', '携帯電話'],
  ['当て逃げ', 'ひき逃げ'],
  ['歩行者妨害', '歩行者に道を譲らない'],
  ['uターン禁止', '転回'],
  ['(?<=通行禁止)違反', ''],
  ['無保険', '保険'],
  ['黄色信号', '黄信号'],
  ['免許不携帯', '携帯し忘れ'],
  ['(?:三|3)人乗り', '2人を乗せる'],
  ['スマホ|スマートフォン|携帯(?!電話|し)', '携帯電話'],
  ['uターン', '転回'],
  ['お酒|酒気帯び(?:運転)?|(?<!飲)酒', '飲酒'],
  ['ノーヘル', 'ヘルメット'],
  ['ウインカー|ウィンカー', '合図'],
]

/** With what or while doing what, which most offences don't say. */
const WHILE_DRIVING =
  '(?:chạy |lái |đi )?(?:xe máy|xe mô tô|ô tô|xe hơi)|(?:chạy|lái|đi) xe|khi|lúc|đang|vừa|mà|while|driving|riding|motorbikes?|cars?'

/** Lower-case letters of a language that parts its words. */
const LETTER = '[a-zà-ỹ]'

const VEHICLES = {
  oto: 'ô tô|xe hơi|cars?',
  xe_may: 'xe máy|mô tô|motorbikes?|motorcycles?|バイク',
}

/** Those of a vehicle that the search names come first. */
export function finesFor<Fine extends Pick<TrafficFine, 'hanh_vi' | 'loai_xe'>>(
  search: string,
  fines: readonly Fine[],
): Fine[] {
  const said = search.normalize('NFC').toLowerCase()
  const isNamed = ({loai_xe}: Fine) => said.search(asTyped(VEHICLES[loai_xe], said)) >= 0
  const found = finesSaid(said, fines)
  return [...found.filter(isNamed), ...found.filter(fine => !isNamed(fine))]
}

function finesSaid<Fine extends Pick<TrafficFine, 'hanh_vi'>>(
  said: string,
  fines: readonly Fine[],
): Fine[] {
  const [, over] = EXCESS.exec(inWordsOfTable(said)) ?? []
  const inWords = (text: string) => inWordsOfTable(text).replace(EXCESS, '')
  const typed = inWords(said)
  const atThatSpeed = fines.filter(({hanh_vi}) => !over || isOfExcess(hanh_vi, Number(over)))
  const having = (patterns: RegExp[], textOf: (offence: string) => string) =>
    atThatSpeed.filter(({hanh_vi}) =>
      patterns.every(one => one.test(textOf(hanh_vi.toLowerCase()))),
    )
  const offenceAlone = inWords(said.replace(asTyped(WHILE_DRIVING, said), ''))
  const withoutVehicle = typed.replace(asTyped('xe', said), '').trim()
  const ways = [typed, offenceAlone || typed, withoutVehicle || typed].flatMap(text => [
    [wholeWord(text)],
    [wordsPattern(text)],
    // Drivers put the words in another order than the law.
    wordsOf(text),
  ])
  for (const way of ways) {
    // Whoever looks for licences means none that are taken for other offences.
    const found = having(way, withoutSuspension)
    if (found.length) return found
  }
  return having(wordsOf(typed), offence => offence)
}

/** By how much somebody drove too fast. From 50 km/h on, it may be the speed itself. */
const EXCESS = /(?<=tốc độ|toc do|speeding|速度超過)\D{0,4}\b([1-4]?\d)(?!\d)(?: ?km(?:\/h)?)?/

/** "Từ 5 đến dưới 10 km/h" and "trên 35 km/h" leave out one of their ends. */
function isOfExcess(offence: string, over: number): boolean {
  const [from, to = Number.POSITIVE_INFINITY] = (offence.match(/\d+/g) ?? []).map(Number)
  if (!from || !/km\/h/.test(offence)) return false
  const isAbove = /trên \d|(?:over|than) \d|h超/.test(offence)
  const isBelow = /dưới|under|未満/.test(offence)
  return (isAbove ? over > from : over >= from) && (isBelow ? over < to : over <= to)
}

const withoutSuspension = (offence: string): string =>
  offence.replace(/(?:tước bằng lái|license suspended|免許停止).*$/, '')

const wordsOf = (typed: string): RegExp[] => typed.split(/\s+/).map(wholeWord)

/** "Dù" isn't in "dùng". Longer words may go on, as "park" does. */
function wholeWord(typed: string): RegExp {
  const {source} = wordsPattern(typed)
  if (!new RegExp(`^${LETTER}+$`).test(typed)) return new RegExp(source)
  return new RegExp(`(?<!${LETTER})${source}${typed.length < 4 ? `(?!${LETTER})` : ''}`)
}

function inWordsOfTable(typed: string): string {
  const text = WORDS.reduce((text, [said, written]) => {
    return text.replace(asTyped(said, typed), written)
  }, typed)
  return text.trim().replace(/\s+/g, ' ')
}

/** Whoever types without marks is understood too. */
const asTyped = (said: string, typed: string): RegExp => {
  const pattern = stripDiacritics(typed) === typed ? stripDiacritics(said) : said
  return new RegExp(`(?<!${LETTER})(?:${pattern})(?!${LETTER})`, 'gu')
}
