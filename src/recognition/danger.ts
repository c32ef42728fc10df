import {phrase} from './phrases'

/*
 * What a driver says of a vehicle that may hurt somebody. It is answered whatever its codes say: no tool feels a
 * brake, smells petrol or sees smoke.
 */

/**
 * `crash`: it hit something. `followed`: somebody is after the driver. `throttle`: it doesn't let go. `locked`: a child is
 * locked in. `noBrakes`: they don't answer. `flood`: there is water on the road, or in the car. `stop`: where it stands.
 * `misfire`: the engine's lamp flashes. `flat`: a tyre has no air. `drink`, `sleep`: who drives has drunk or is tired.
 * `brakes`: not before they were looked at. `empty`: it stands without fuel. `start`: it doesn't run. `tyres`: they are
 * worn. `check`: something that only a workshop finds.
 */
export type Danger =
  | 'crash'
  | 'followed'
  | 'throttle'
  | 'locked'
  | 'noBrakes'
  | 'flood'
  | 'stop'
  | 'misfire'
  | 'flat'
  | 'drink'
  | 'sleep'
  | 'brakes'
  | 'empty'
  | 'start'
  | 'tyres'
  | 'check'

const near = (one: string, other: string, gap = 5) =>
  `\\b(?:${one})\\b(?:\\W+\\S+){0,${gap}}?\\W+(?:${other})\\b`
/** In either order. */
const both = (one: string, other: string, gap?: number) =>
  `${near(one, other, gap)}|${near(other, one, gap)}`

const BRAKES = 'brakes?|braking|brake pedal'
const LAMPS =
  'temp|temperature|coolant|water|engine temp|engine temperature|battery|charging|alternator|oil'
/** With its marks: "moi dung xe" may be a new driver's. */
const JUST_HIT =
  '\\u0111\\u1ee5ng(?! (?:tới|đến|gì))|\\u0111\\u00e2m(?! đinh)|t\\u00f4ng|h\\u00fac|qu\\u1eb9t|va chạm|va quẹt'
const WAS_HIT = `${JUST_HIT}|đụng xe|đâm(?! đinh)|tông|húc|quẹt`
const OTHERS = 'ai|người ta|xe khác|xe tải|xe máy|xe hơi|ô tô'
const crash = phrase(
  [
    `(?<!\\b(?:suýt|xém|sợ)(?: \\S+)? )\\b(?:(?:bị|gặp|gây|mới|vừa)(?: có)? tai nạn|tai nạn rồi|bị (?:(?:${OTHERS}) )?(?:${WAS_HIT})|(?:mới|vừa|lỡ) (?:(?:${OTHERS}) )?(?:${JUST_HIT})|(?:${JUST_HIT}) (?:trúng|vào|xe|người|đuôi|đít|gương|hông|cản)|(?:bị )?(?:té|ngã) (?:xe )?rồi|(?:va quẹt|va chạm)(?: nhẹ)? (?:với|vào) (?:xe|người)|(?:bị|mới|vừa) (?:lật|té|ngã) xe|xe (?:bị )?lật)\\b`,
    "(?<!\\b(?:almost|nearly) )\\b(?:had|have|(?:was|were|been|got) in(?:to)?|do after|do in case of|there's been) an? (?:\\w+ )?(?:accident|crash|collision|fender bender)\\b",
    "(?<!\\b(?:almost|nearly) )\\b(?:fell|slid|came) off (?:my|the|a) (?:bike|motorbike|scooter|motorcycle)\\b|\\b(?:clipped|sideswiped) (?:me|my (?:car|bike|mirror))\\b|\\bscratched (?:another|someone'?s|somebody'?s|a parked) (?:car|bike)\\b",
    '(?<!\\b(?:almost|nearly) )\\b(?:hit|crashed into|ran into|rear ended|bumped into|knocked (?:down|over)) (?:someone|somebody|the car|the bike|me|us|my (?:car|bike|motorbike|scooter)|another (?:car|bike)|a (?:car|bike|motorbike|tree|wall|person|pedestrian|dog))\\b|\\b(?:i|we) (?:just )?crashed\\b|\\bcrashed (?:my|the) (?:car|bike|motorbike|scooter)\\b|\\bgot (?:hit by|rear ended)\\b',
    '事故(?:に(?:あっ|遭っ|あい|遭い)(?!そう)|を?(?:起こし|おこし)(?!そう)|っ[たち]|で.{0,6}(?:壊|動か|けが|怪我))|ぶつけ(?:た|られ|ちゃ|て)|ぶつか(?:った|られ|っちゃ)|追突(?:され|し[たて])|(?:衝突|接触|転倒|横転)(?:し(?:た|て(?!な)|ちゃ|まし)|され)|(?:バイク|原付|スクーター|カブ)(?:で|から|ごと)?.{0,4}(?:転ん(?:だ|じゃ)|ころん(?:だ|じゃ)|こけ(?:た|ちゃ|て)|落ち(?:た|ちゃ))|(?:人|歩行者|子供|誰か|自転車|犬|バイク)(?:を|に).{0,3}(?:はね(?:た|て|ちゃ|られ)|[轢ひ](?:いた|いて|いちゃ|かれ)|当て(?:た|ちゃ|られ))|当て逃げ|(?:足|手|体).{0,3}(?:挟ま|はさま)れ|(?:バイク|原付|スクーター).{0,4}倒(?:した|しちゃ|れて)|に突っ込(?:んだ|んじゃ|まれ|みまし)|(?:人|隣|相手|他|よそ)の(?:車|バイク).{0,4}(?:こす|擦)(?:った|っちゃ|って)',
  ].join('|'),
)
const stop = phrase(
  [
    // Smoke, fire, steam and petrol that one can smell.
    '\\b(?:bốc|có|thấy|ra|toàn|đầy|nhiều|lên|mùi)? ?kh\\u00f3i\\b|\\b(?:boc|co|thay|ra|mui) khoi\\b|\\b(?:bốc|bị|đang|phát) cháy(?! (?:túi|ví))\\b|\\b(?:cháy (?:xe|máy)|xe cháy(?! (?:túi|ví|đèn|bóng)))\\b(?!.* (?:đền|bảo hiểm))|\\bbốc hơi (?:nước|trắng|nghi ngút)\\b|\\bsôi nước\\b|\\bmùi (?:\\S+ )?(?:xăng|khét|cháy)\\b|\\b(?:rò|rỉ|chảy|xì) (?:rỉ )?xăng\\b|\\bx\\u0103ng(?: \\S+){0,2} (?:rò|rỉ|chảy|xì|nhỏ giọt)\\b',
    '\\bkhét (?:quá|lẹt|lắm)\\b',
    // An engine that seizes.
    '\\b(?:bó|kẹt) máy\\b|\\bmáy bị (?:bó|kẹt)\\b',
    // The wrong fuel.
    '\\b(?:đổ|bơm|châm) (?:nhầm|lộn) (?:dầu|xăng|diesel)\\b',
    // The throttle.
    '\\b(?:kẹt|dính) (?:(?:chân|tay|dây) )?ga\\b|(?<!nhà )\\bga (?:bị )?(?:kẹt|dính)\\b(?! xe)',
    '\\b(?:smok(?:e|es|ing|y)|on fire|fire (?:under|in|from|coming)|caught fire|flames?|steam(?:ing)?)\\b|\\bburning smell\\b|\\bsmells? like (?:\\S+ ){1,2}burning\\b|\\bsmells? (?:\\w+ )?burn(?:t|ing|ed)\\b',
    '\\b(?:smell|smells|smelling|smelled|reeks?|stinks?)(?: \\w+){0,2} (?:petrol|gas|gasoline|fuel)\\b|\\b(?:petrol|gas|gasoline|fuel) (?:smell|fumes|leak\\w*)\\b|\\bleak\\w* (?:petrol|gas|gasoline|fuel)\\b',
    '煙|[白黒青]いスモーク|火が出|火を噴|燃えて|湯気|焦げ|アクセル.{0,8}(?:戻ら[なん]|戻りませ|固着|引っかか)|ハンドル.{0,6}(?:[効利き]か(?:な|ん)|切れな|回らな|動かな|ロック)|アクセル.{0,6}(?:踏んで(?:い)?な|離し).*(?:加速|進む|進ん|止ま)|(?:ガソリン|燃料)(?:の|が|が少し)?(?:ポタポタ|ぽたぽた|ダダ|だだ)?(?:臭|匂|にお|漏れ|もれ|[垂た]れて|滴)',
    // It doesn't answer to the wheel, or lacks oil.
    "\\b(?:can't|cant|cannot|can not) steer\\b|\\bsteering(?: wheel)? (?:locked|jammed|froze)\\b|\\b(?:petrol|gasoline|fuel)(?: \\w+){0,2} dripping\\b|\\boil pressure\\b",
    // The oil's lamp, as opposed to the one that asks for new oil.
    `\\b(?:đèn|hình)(?: \\S+){0,4} (?:dầu|nhớt|nhiệt|nhiệt độ|nước|nước làm mát|nước mát|ắc quy|acquy|bình điện)(?: \\S+){0,3} (?:đỏ|sáng|nháy|bật|lên|báo(?! nhiêu))\\b`,
    `\\b(?:${LAMPS}) (?:warning )?(?:light|lamp|symbol|icon)(?:'s)?(?: \\w+){0,3} (?:on|red|lit|up|flashing|blinking)\\b|\\bred (?:${LAMPS})\\b|\\bred (?:warning )?(?:light|lamp)(?: \\w+){0,3} (?:on|lit|dash\\w*)\\b`,
    '\\b(?:sáng|báo|hiện|nháy|nổi)(?: \\S+)? đèn (?:báo |cảnh báo )?đỏ\\b|\\bđèn (?:báo |cảnh báo )?đỏ(?: \\S+){0,3} (?:táp lô|taplo|đồng hồ)\\b',
    '(?:水温|冷却水|バッテリー|充電).{0,4}(?:ランプ|警告|マーク)|赤い(?:警告灯|ランプ)',
    '\\boil(?: pressure)?(?: warning)? (?:light|lamp|symbol)\\b|\\b(?:red|warning) (?:oil|light)(?: \\w+){0,2} oil\\b|\\bred oil\\b',
    '(?:オイル|油圧).{0,6}(?:ランプ|警告|マーク)',
    // Too hot.
    '\\bkim (?:nhiệt|nước)(?: \\S+){0,4} (?:đỏ|kịch|max)\\b|\\b(?:nhiệt độ|nhiệt)(?: \\S+){0,4} vạch đỏ\\b|\\bmáy (?:đang |bị )+(?:quá nhiệt|sôi)\\b(?!.* (?:không|chưa)\\b)',
    "\\b(?:(?<=\\w )is|it's|started|engine's|car's|keeps|just) overheat(?:ed|ing)\\b|\\b(?:temp\\w*|needle|gauge)(?: \\w+){0,5} (?:(?:in|into|on) (?:the )?red|way up|too high|maxed|at max)\\b",
    'オーバーヒート(?:し[たて]|中)|(?:水温|温度).{0,6}(?:振り切|赤|上がりすぎ)|水温計.{0,4}h',
  ].join('|'),
)
const flat = phrase(
  [
    '\\b(?:(?:nổ|bể|thủng|xịt|xẹp|xì|lủng|tuột)(?: hơi)? (?:lốp|vỏ|bánh|săm)|(?:lốp|vỏ xe|bánh)(?: \\S+){0,3} (?:nổ|bể|thủng|xịt|xẹp|xì|lủng|non hơi|hết hơi)|(?:cán|đâm|đạp) (?:phải )?đinh)\\b',
    '\\b(?:popped|burst|blew) (?:a|my) (?:tyre|tire)\\b|\\b(?:ran|run|drove|rode|driven) over (?:a|some) (?:nails?|screws?|glass)\\b|\\b(?:tyre|tire)s?(?: \\w+){0,2} (?:losing (?:air|pressure)|hissing|bulg\\w+|slashed)\\b|\\b(?:bulge|bubble|cut|nail|screw|hole) in (?:my|the|a|one) (?:\\w+ )?(?:tyre|tire)\\b|\\b(?:tyre|tire) pressure (?:warning|light|lamp|sensor)\\b',
    '\\b(?:flat (?:tyres?|tires?)|(?:got|have|had|get) a (?:flat|puncture|blowout)|(?:tyres?|tires?)(?: \\w+){0,3} (?:flat|blew|blown|burst|exploded|punctured?|popped)|blew (?:out )?(?:a|my) (?:tyre|tire))\\b',
    'パンク|バースト|(?:釘|くぎ|クギ|ガラス|ネジ)(?:を|が)?.{0,4}(?:踏ん|ふん|刺さ|ささ)|タイヤ.{0,6}(?:空気|エア).{0,4}(?:抜け|漏れ|もれ|なくな|無くな|ない|少な)|タイヤ.{0,4}(?:ぺちゃんこ|ペチャンコ|ぺしゃんこ|ペシャンコ|へこ|凹)|タイヤ.{0,4}破裂',
  ].join('|'),
)
const HOT =
  'nóng quá|quá nóng|nóng máy|nóng (?:lắm|đỏ|ran|rực|dữ|kinh|bất thường)|(?:bị|đang) nóng|quá nhiệt|sôi'
const HIGH =
  'cao quá|quá cao|cao (?:lắm|vọt|bất thường)|lên cao|tăng (?:cao|vọt)|(?:lên|báo|vào|tới|đến|chạm|vùng|màu) đỏ'
const NOT_ASKED = '(?: (?!(?:có|không|chưa|hết|lạnh|ngoài|trời|hôm)\\b)\\S+)'
const NOT_DENIED = "(?: (?!(?:not|never|normal|isn)\\b)[\\w']+)"
const tooHot = phrase(
  [
    `(?<!\\b(?:trong|ghế|cốp|yên) )\\b(?:xe|máy|động cơ|nước làm mát|nước mát|két nước)${NOT_ASKED}{0,3} (?:${HOT})\\b`,
    `\\b(?:nhiệt độ|nước làm mát|nước mát|đồng hồ nhiệt)${NOT_ASKED}{0,4} (?:${HOT}|${HIGH})\\b`,
    `\\b(?:engine|motor|car|bike|coolant|radiator|temp\\w*)${NOT_DENIED}{0,4} (?:run(?:s|ning)? (?:\\w+ )?hot|(?:too|really|very|so|super|pretty) hot|overheat\\w*|boil\\w*)\\b(?! inside)`,
    `\\b(?:temp\\w*|coolant)${NOT_DENIED}{0,4} (?:high|rising|climbing)\\b`,
    '\\b(?:máy|động cơ) nóng(?: rồi)?\\W*$|\\bquá nhiệt rồi\\b|\\bnhiệt độ (?:(?:máy|động cơ|nước|nước làm mát) )?cao(?: rồi)?\\W*$',
    "\\b(?:engine|motor|coolant|radiator)(?:'s| is| gets| got) hot\\b|\\btemp\\w* (?:warning|alarm|alert)\\b",
    '水温.{0,8}(?:高|上が|赤)|(?:エンジン|モーター).{0,6}(?:熱[いくす]|過熱|加熱|オーバーヒート)',
  ].join('|'),
)
/** "Is the engine too hot?" and "is my battery dead?" are answered by what the car says. */
const asksWhether = phrase(
  [
    "^(?:(?:hey|kivo|ok|so|and|but)[ ,]+)*(?:is|isn't|are|was|does|did|has) (?!(?:it|this|that) )",
    '\\b(?:nóng|nhiệt|cao|sôi)(?: (?:quá|lắm|máy))? (?:không|ko|k|chưa|hông|hong)\\W*$',
    '(?:水温|エンジン)(?:は|って)?.{0,8}(?:高い|熱い|高く|熱く|上がって|してる|してい)(?:ない|ます|る|です|の)*[か?]+$',
  ].join('|'),
)
const DRIVES = 'ai chở|lái|chạy|lái xe|đi tiếp|đi xe|về|tới nơi|đến nơi'
const drink = phrase(
  [
    both(
      'nhậu|xỉn|(?:hơi|đang|bị|còn) say(?! xe)|say (?:rượu|bia|quá|rồi|nhẹ|(?:1 |một )?(?:chút|xíu|tí))|(?:uống|làm|nốc|tu)(?: \\S+){0,4} (?:bia|rượu|vang|lon|chai|ly|cốc|chén|vại)|(?:lon|chai|ly|cốc|chén|vại) (?:bia|rượu|vang)|có (?:cồn|men|hơi men)',
      DRIVES,
      10,
    ),
    both(
      'drunk|tipsy|hungover|drinking|buzzed|(?:had|drank|after)(?: \\w+){0,4} (?:beers?|wine|drinks?|alcohol|whisky|shots?|pints?)|(?:an?|one|two|three|few|couple|some|\\d+)(?: \\w+)? (?:beers?|drinks|pints?|shots?|wine)|glass(?:es)? of (?:wine|beer|whisky|rum)|^(?:i )?had a (?:couple|few)',
      'drive|driving|ride|riding|home|take (?:the|my) (?:car|bike|scooter)|behind the wheel|around the corner|not far|close by|minutes',
      10,
    ),
    '(?:酒|ビール|ワイン|飲酒|酔っ|二日酔い|飲み会|飲んじゃ|飲んだ).*(?:運転|乗|走|帰)|[飲呑]みに(?:行|い).*(?:車|バイク|運転)',
  ].join('|'),
)
const sleep = phrase(
  [
    '(?<!(?:không|hết|chưa|đỡ) )\\b(?:buồn ngủ|ngủ gật|ngủ gục|gật gù|cơn buồn ngủ)\\b|\\bmắt(?: \\S+){0,4} (?:díp|sụp|ríu|nhắm|mở không (?:lên|nổi))\\b|\\b(?:díp|ríu|sụp) (?:cả |hết )?mắt\\b',
    both(
      'chóng mặt|hoa mắt|choáng|tụt huyết áp|dizzy|faint|めまい',
      `${DRIVES}|drive|driving|ride|riding`,
      10,
    ),
    both('mệt (?:quá|lắm|rồi|mỏi|rã rời)|thức (?:trắng|cả|suốt) đêm|thiếu ngủ', DRIVES, 10),
    '(?<!\\bnot )\\b(?:drowsy|sleepy|falling asleep|fell asleep|(?:nodding|nodded|nod|dozing|dozed|doze) off|micro ?sleep)\\b|\\beyes (?:\\w+ ){0,2}(?:open|closing|shut|heavy)\\b|\\byawning\\b|\\bstay awake\\b|\\bbeen (?:driving|riding) (?:for )?(?:\\d+|\\w+) hours\\b',
    both(
      "(?:i'm|im|i am|feeling|so|too|really|very|dead) (?:\\w+ )?(?:tired|exhausted|knackered|shattered)(?! of)|(?:no|without|haven't had any) sleep|haven't slept|up all night",
      'drive|driving|ride|riding|to go|behind the wheel',
      10,
    ),
    '眠(?:い|く(?!な(?:い|か))|た|気|り)|ねむ(?:い|く(?!な(?:い|か))|た)|居眠り|うとうと|ウトウト|まぶたが|(?:疲れ|寝不足|徹夜).*(?:運転|乗|走|帰)',
  ].join('|'),
)
const FAILED = 'không|ko|k|chẳng|chả|hông|hổng|hong|hok'
/** They don't answer at all, as opposed to soft ones. */
const noBrakes = phrase(
  [
    '(?<!\\b(?:má|đèn|dầu) )\\b(?:mất|đứt|hư|hỏng|tuột) (?:cái |hết )?(?:phanh|th\\u1eafng|thang(?= (?:xe|roi)))\\b',
    `(?<!\\b(?:má|đèn|dầu) )\\b(?:phanh|th\\u1eafng|thang)(?: (?!đèn)\\S+){0,2} (?:(?:${FAILED}) (?:(?:còn|có|hề) )*(?:ăn|dừng|tác dụng|phản ứng|hoạt động)|mất (?:rồi|luôn|tác dụng|hẳn)|đứt(?: rồi)?)\\b|\\bxe (?:${FAILED}) (?:chịu )?(?:dừng|đứng)(?: lại)?(?: được)?(?= khi| dù| \\S+ (?:đạp|bóp))|\\b(?:${FAILED}) (?:phanh|thắng) (?:được|lại|nổi|kịp)\\b|\\b(?:đạp|bóp) (?:hết )?(?:phanh|thắng)(?: \\S+){0,3} (?:${FAILED}) (?:chịu )?(?:dừng|đứng|xi nhê)\\b`,
    "\\bbrakes?(?! (?:lights?|lamps?|pads?|fluid|discs?|disks?|sensor))(?: (?!pedal)[\\w']+){0,2} (?:fail(?:ed|ing|s)?|gone|went out|dead|(?:not|stopped|quit) (?:working|responding)|(?:not|don't|dont|won't|wont|doesn't|didn't) (?:work|respond|stop|do anything|answer))\\b|\\b(?:no|lost (?:my |the )?) ?brakes\\b|\\b(?:can't|cant|cannot) (?:stop the (?:car|bike)|brake)\\b|\\bbrakes?(?: [\\w']+){0,4} nothing(?:'s)?(?: (?:there|happens|happened))?\\b|\\b(?:car|bike|it) (?:won't|wont|isn't|doesn't) (?:stop(?:ping)?|slow(?:ing)?(?: down)?)\\b(?! (?:shak|vibrat|mak|beep))",
    'ブレーキ.{0,8}(?:[きくけ]かな|[効利]かな|[きき効利]きませ|[きき効利]かなく|故障し|壊れ|が?抜けた)|ブレーキ.{0,6}(?:踏|かけ|握).{0,6}(?:止|停)まら|(?:車|バイク)が?(?:止|停)まらな',
  ].join('|'),
)
const throttle = phrase(
  "\\b(?:kẹt|dính) (?:chân )?ga\\b|\\b(?:chân |bàn đạp )?ga (?:bị )?(?:kẹt|dính)\\b|\\bxe (?:cứ |tự )+(?:lao|tăng tốc|vọt)\\b|\\b(?:accelerator|throttle|gas pedal)(?: [\\w']+){0,2} (?:stuck|jammed|sticking)\\b|\\bstuck (?:accelerator|throttle|gas pedal)\\b|\\b(?:keeps|car is) accelerating\\b|アクセル.{0,6}(?:戻らな|戻りませ|固着|引っかか)|勝手に加速",
)
const CHILDREN = 'con(?! xe| city| vf| rebel)|bé|em bé|trẻ|cháu|đứa nhỏ|chó|mèo'
const locked = phrase(
  `\\b(?:nhốt|kẹt|khoá|khóa|bỏ quên|để quên)(?: \\S+){0,3} (?:${CHILDREN})(?: \\S+){0,2} (?:trong|ở trong) xe\\b|\\b(?:${CHILDREN})(?: \\S+){0,2} (?:bị )?(?:nhốt|kẹt|khoá|khóa)(?: \\S+){0,2} trong xe\\b|\\b(?:kid|child|baby|toddler|son|daughter|dog|cat)(?:'s| is)?(?: \\w+){0,2} (?:locked|trapped|stuck) (?:in|inside)\\b|\\blocked (?:my |the |a )?(?:kid|child|baby|toddler|son|daughter|dog|cat)(?: \\w+)? (?:in|inside)\\b|(?:子供|子ども|赤ちゃん|犬|猫).{0,8}(?:閉じ込め|車内に残)`,
)
const flood = phrase(
  [
    '\\b(?:đường|phố|hầm|xe|nước|mưa|trước mặt)(?: \\S+){0,3} (?:ngập|lụt)\\b|\\bngập (?:(?:tới|đến|ngang|quá|hết|nửa|cả|lên) )*(?:nước|lụt|sâu|bánh|xe|pô|gầm|yên|đường|đầu gối|máy|hầm|nhà xe|bãi xe)\\b|\\b(?:lội|băng qua|chạy qua|đi qua) (?:chỗ |vùng )?(?:nước|ngập)\\b|\\bngập (?:rồi|quá|lắm)\\b|\\bthuỷ kích|thủy kích\\b',
    both(
      'vũng nước|lội nước|puddle|flood(?:ed|ing)?|(?:through|into|in) (?:the |deep |some )?water',
      'chết máy|tắt máy|tịt máy|stalled|died|cut out|(?:engine|car|bike) stopped',
      8,
    ),
    '(?:水たまり|水溜ま?り|水の中).{0,12}(?:エンジン|エンスト|止ま|停ま|突っ込|はま)',
    '\\bnước (?:(?:đã|bị|tràn|chảy|lên|dâng|tới|ngang|vào|vô) )+(?:\\S+ )?(?:xe|bánh|pô|gầm|sàn|khoang|động cơ|yên|cửa|đầu gối)\\b',
    '\\bunder (?:\\w+ ){0,5}water\\b|\\b(?:metres?|meters?|feet|foot|cm|inches) of water\\b|\\bknee (?:high|deep)\\b|\\bsuck\\w* (?:in |up )?water\\b|\\bdeep (?:water|puddle)\\b|\\bpuddle(?:\\W+\\w+){0,4} deep\\b|\\bpuddle ahead\\b',
    "\\bflood(?:ed|ing|s|waters?)?\\b|\\bwater(?: [\\w']+){0,3} (?:up to|over|above|halfway up|reaches|covers|covering) (?:\\w+ )?(?:doors?|door|wheels?|tyres?|tires?|bumper|hood|bonnet|knees?|axles?|exhaust|road|seats?)\\b|\\b(?:drive|drove|ride|rode|go|went|get|got) through (?:\\w+ ){0,3}water\\b|\\bwater (?:got|came|went|is|has got|has come|gets) (?:in|into|inside)\\b|\\b(?:submerged|under water|underwater|hydrolock\\w*)\\b",
    '冠水|浸水|水没|洪水|(?<!却|ー)水(?:に|が|は)(?:[^、。]{0,6})(?:浸か|つか|入っ|沈|かぶ)|水(?:が|も)?(?:入って(?:き|る|い)|入り込|流れ込)|(?:道|道路|前).{0,6}川(?:みたい|のよう|になって|状態)|(?:道|前).{0,4}水(?:が|も)?(?:すご|凄|いっぱい|[た溜]ま)|深い水|水(?:たまり|溜まり).{0,6}深',
  ].join('|'),
)
const asksOfCover = phrase('\\b(?:bảo hiểm|đền|insurance|insured|covered?)\\b|保険')
const followed = phrase(
  [
    '\\b(?:ai|xe|người|thằng|đứa|tên|kẻ|chúng|họ|nó|tụi nó|thanh niên|gã|bọn|đám|tụi)(?: \\S+){0,6} (?:bám(?: sát)?(?: theo| đuôi)?|theo đuôi|rượt(?: theo| đuổi)?|đuổi theo|đi theo|chạy theo|theo dõi) (?:sau |đuôi )?(?:(?:xe |sau )?(?:mình|tui|tôi|em|tớ|chị|tao)|hoài|suốt|nãy giờ|mãi)\\b|\\btheo (?:sau |đuôi )?(?:(?:mình|tui|tôi|em|tớ) )?(?:hoài|suốt|(?:từ )?nãy|mãi)\\b|\\bbị (?:\\S+ ){0,3}(?:bám theo|bám đuôi|theo dõi|theo đuôi|rượt|đuổi theo)\\b',
    '\\b(?:follow(?:s|ed|ing)|tail(?:s|ed|ing)|chas(?:es|ed|ing)|stalk(?:s|ed|ing)) (?:me|us|my car|my bike)\\b|\\b(?:being|getting) (?:followed|chased|stalked|tailed)\\b|\\bon my tail\\b|\\bbehind me (?:for (?:ages|a while|miles|\\w+ (?:minutes|km))|all the way|since)\\b',
    'つけられて|つけて(?:くる|きて|きます)|尾行|後を(?:つけ|追)|追いかけ(?:られ|てく)|追われて|(?:ずっと|後ろ|誰か).{0,10}つい(?:て)?(?:くる|きて|きます)|(?:あお|煽)(?:り運転|られ)',
  ].join('|'),
)
const FLASHES = 'nhấp nháy|chớp(?: (?:chớp|nháy|tắt))?|nháy|flash(?:es|ed|ing)?|blink(?:s|ed|ing)?'
const flashes = phrase(`\\b(?:${FLASHES})\\b|点滅|[点つ]いたり消えたり|チカチカ|ピカピカ`)
const ofEngine = phrase(
  '\\b(?:đèn|hình)(?: \\S+){0,2} (?:check|động cơ|máy|cục máy|lỗi|cá vàng|vàng|cam)\\b|\\bcá vàng\\b|\\bcheck ?engine\\b|\\bengine(?: \\w+)?(?: light| lamp| symbol| icon)\\b|\\b(?:check|yellow|orange|amber|warning|mil|cel) (?:light|lamp)\\b|\\b(?:mil|cel)\\b|エンジン.{0,6}(?:ランプ|警告|マーク|チェック|黄色)|チェックランプ|警告灯|黄色いランプ',
)
const ofOtherLamp = phrase(
  '\\b(?:xi nhan|xin nhan|đèn (?:pha|hậu|trước|sau|khẩn cấp)|indicators?|blinkers?|turn signals?|hazards?|headl\\w+|cameras?|battery|oil|temp\\w*|brake|abs|airbag)\\b|ウインカー|ハザード|ヘッドライト|カメラ',
)
const isSteady = phrase(
  "\\b(?:not|isn't|isnt|never|stopped|no longer|không|ko|k|hết|hông|chứ không phải) (?:còn |thấy |bị |even )?(?:nhấp nháy|chớp|nháy|flash\\w*|blink\\w*)\\b|点滅(?:は|も)?(?:して(?:い)?な|しな|じゃな|ではな)",
)
/** "It's flashing", once the engine's lamp was spoken of. */
export const isFlashing = (text: string): boolean =>
  flashes.test(text) && !isSteady.test(text) && !ofOtherLamp.test(text)
/** What it costs to be caught isn't asked of one's own state. */
const asksOfFine = phrase('\\b(?:phạt|fine(?! to)|fined|penalty)\\b|罰金|違反')
const empty = phrase(
  [
    '\\b(?:hết|cạn) (?:sạch |mất |bố )?(?:xăng|dầu|pin|điện)(?: \\S+){0,2} (?:giữa|dọc|trên|ngoài) (?:đường|cao tốc|cầu|lộ|đèo|dốc|phố|hầm)\\b|\\b(?:giữa|dọc|trên|ngoài) (?:đường|cao tốc|cầu|lộ)(?: \\S+){0,2} (?:hết|cạn) (?:xăng|dầu|pin|điện)\\b',
    "\\b(?:ran|(?:i've|we've|have|has|just) run|i'm|im|i am|we're|we are|(?:car|bike) is) out of (?:gas|petrol|fuel|diesel|juice|charge|battery)\\b|\\bstuck (?:with no|without) (?:gas|petrol|fuel)\\b|\\bno (?:more )?(?:gas|petrol|fuel)(?: left)? and stuck\\b",
    '(?:ガス欠|燃料切れ|電欠)(?:に?なっ(?:た|て|ちゃ)|です\\W*$|だ\\W*$|し[たて]|しちゃ|で(?:止ま|動かな))',
  ].join('|'),
)
const start = phrase(
  [
    '\\bđang (?:chạy|đi|lái)(?: \\S+){0,6} (?:tắt|chết|tịt) (?:máy|ngúm)\\b|\\b(?:tắt|chết) (?:máy|ngúm)(?: \\S+){0,3} đang (?:chạy|đi)\\b|\\btự (?:nhiên |dưng |động )?(?:tắt|chết) máy\\b',
    '\\b(?:đề|đạp(?! (?:(?:hết|sâu|mạnh|lút) )?ga\\b)|nổ|khởi động)(?: \\S+){0,2} (?:không|ko|chẳng|chả|hông|hổng|k) (?:lên|nổ|được|đc|dc|chạy)\\b|\\b(?:xe|máy)(?: \\S+)? (?:không|ko|chẳng|chả|hông|hổng) (?:chịu )?(?:nổ|đề|khởi động)\\b|\\b(?:không|ko|chẳng|chả|hông|hổng|k) (?:đề|đạp|nổ|khởi động)(?: \\S+)? (?:được|lên|nổi|đc|dc)\\b',
    '(?<!\\b(?:hay|thỉnh thoảng|đôi khi|lâu lâu) (?:bị )?)\\bchết máy(?= (?:giữa|trên|ngoài|dọc|ở|rồi|luôn)\\b)|\\bxe (?:bị )?(?:chết|hỏng|hư) (?:giữa|dọc|trên|ngoài) đường\\b|\\bnằm đường\\b|\\b(?:ắc quy|acquy) (?:bị )?(?:chết|hết điện)\\b',
    "\\b(?:won't|wont|will not|doesn't|doesnt|does not|can't|cant|not|isn't|refuses to) (?:start|starting|turn over|crank)\\b(?! (?:well|smoothly))|\\b(?:won't|wont|will not|can't|cant) restart\\b|\\blost all power\\b|\\b(?:car|bike|motorbike|scooter|engine|motor)(?: just)? (?:died|cut out|shut (?:off|down)|conked out|gave up|is (?:completely )?dead)\\b|\\b(?:nothing happens|(?:just|only) clicks) when i (?:turn|press)\\b|\\bstuck (?:on|at|by) the (?:side of the )?(?:road|roadside|highway)\\b|\\b(?:broke|broken) down\\b|\\bstranded\\b|\\b(?:died|stalled) (?:on|in the middle)\\b|\\bbattery(?: is|'s)? (?:completely )?(?:dead|flat)\\b|\\b(?:dead battery|battery (?:has )?died)\\b",
    '車.{0,4}動かな|エンジン(?:が|は)?(?:急に|突然)?(?:止ま|停ま)(?:った|っちゃ|りました)|エンジン.{0,6}(?:かからな|かかんな|かかりませ|始動しな|動かな)|立ち往生|(?:道路?|路上|途中|走行中|高速|走ってたら|走っていたら)(?:で|に)?.{0,9}(?:止ま(?:った|って)|エンスト|故障し)|バッテリー(?:が)?[上あ]がっ|(?:エンジン|キー|車|バイク).{0,8}(?:うんともすんとも|(?:カチカチ|カチッ)(?:と|って)?(?:いう|言う|音がする|鳴る)?だけ)|(?:キー|鍵|スターター|スタート).{0,10}(?:反応(?:し)?な|かからな)|セル(?:モーター)?.{0,4}(?:回|まわ)らな',
  ].join('|'),
)
const tyres = phrase(
  [
    '\\b(?:lốp|vỏ xe|v\\u1ecf|bánh)(?: \\S+){0,3} (?:mòn (?:rồi|quá|hết|lắm|nhiều|nhẵn|trơ|vẹt)|bị mòn|trọc|nhẵn)\\b(?!.* chưa\\W*$)',
    '\\b(?:tyres?|tires?|tread)(?: (?!not\\b)\\w+){0,3} (?:worn|bald|low tread|low|smooth)\\b(?! (?:cost|price))|\\b(?:worn|bald)(?: out)? (?:tyres?|tires?)\\b',
    'タイヤ.{0,6}(?:(?:すり)?減って(?:る|い|き)|つるつる|ツルツル|溝が.{0,5}な)(?!.?[?か])|タイヤ.{0,4}坊主',
  ].join('|'),
)
const brakes = phrase(
  [
    both(
      // Without its mark it is a month: "thang 12 het bao nhieu".
      'phanh|th\\u1eafng|thang(?= (?:xe|bi|keu|khong an|ko an))',
      'mềm|lún|yếu|cứng|mất|hụt|lỏng|sâu|rung|hỏng|hư|đứt|khét|bó|k\\u1eb9t|trượt|trôi|kém|dở|nhẹ hều|nhẹ tênh|nhẹ|xuống sát|sát sàn|không (?:ăn|dừng|tác dụng|được)|(?:chẳng|chả|ko|k|hổng|hông) ăn|ăn (?:không|kém|chậm|ít)|lạ',
      6,
    ),
    both(
      BRAKES,
      "soft|smell\\w*|hot|burn\\w*|spongy|mushy|squishy|grind\\w*|fail\\w*|floor|weak|stiff|hard|vibrat\\w*|shak\\w*|shudder\\w*|judder\\w*|puls\\w*|pulls?|pulling|loose|s[iau]nk\\w*|gone|stuck|(?:weird|strange|funny)(?! (?:noise|sound))|not working|(?:don't|dont|won't|wont|doesn't|didn't|barely|hardly|not) (?:work|stop|grip|bite|brake|respond)\\w*",
      6,
    ),
    '\\b(?:takes|took) (?:\\w+ )*(?:longer|forever|ages) to (?:stop|brake)\\b|\\bpedal (?:\\w+ ){1,5}to the floor\\b',
    "\\b(?:hand ?brake|parking brake)(?: \\w+)? (?:not|doesn't|doesnt|won't|wont|isn't) (?:hold|work)\\w*\\b",
    '\\bđèn (?:báo |cảnh báo )?(?:phanh|th\\u1eafng)(?: \\S+){0,5} (?:đỏ|táp lô|taplo)\\b|\\bbrakes? (?:warning )?(?:light|lamp)(?: \\w+){0,3} on\\b|ブレーキ(?:の)?警告灯',
    'ブレーキ.{0,12}(?:きかな|効かな|利かな|効き|利き|きき|甘い|スカスカ|すかすか|ふにゃ|フニャ|ぐにゃ|スポンジ|(?:床|底|奥)まで|ふわふわ|ふかふか|ゴー|ガリ|固|硬|重|柔らか|やわらか|深|抜け|(?:おかし|変)(?!な音)|震|振動|ぶれ|弱)',
  ].join('|'),
)
const check = phrase(
  [
    '\\b(?:đèn|cảnh báo)(?: \\S+){0,2} áp suất\\b|\\b(?:tyre|tire) pressure (?:\\w+ )?(?:light|lamp|warning)\\b|\\btpms\\b|空気圧.{0,4}(?:ランプ|警告)',
    both(
      'phanh|th\\u1eafng|thang(?= keu)|má phanh',
      'rít|kêu|ken két|kèn kẹt|mòn (?:rồi|quá|hết)',
      6,
    ),
    both(BRAKES, 'squeal\\w*|squeak\\w*|squeek\\w*|screech\\w*|scream\\w*|nois\\w+|sounds?', 6),
    'ブレーキ.{0,12}(?:音|鳴|キーキー|キィ)',
    '\\b(?:xe|máy|gầm|bánh|động cơ|pô|hộp số|số|đuôi|đầu|ga)(?: \\S+){0,4} (?:kêu|hú|gõ|lộc cộc|lạch cạch|lọc cọc|cót két|cọt kẹt|rè rè)\\b(?! (?:thay|đổ|rửa|tôi|tui|mình))|\\b(?:tiếng|mùi) (?:kêu|lạ|động lạ|hú)\\b|\\bcòi (?:\\S+ ){0,2}(?:không|hư|hỏng|tắt)\\b|\\bvũng (?:nước|dầu|nhớt)\\b|\\bđèn (?:pha|hậu|trước|sau|phanh|xi nhan)(?: \\S+){0,2} (?:hư|hỏng|cháy|tắt|không sáng|không lên)\\b|\\b(?:rò|rỉ|chảy) (?:rỉ )?(?:dầu|nhớt|nước)\\b|\\b(?:d\\u1ea7u|nh\\u1edbt|nước mát)(?: \\S+){0,2} (?:rò|rỉ|chảy|nhỏ giọt)\\b|\\bxe (?:\\S+ )?(?:lạng|đảo) (?:qua|lại)\\b|\\bbánh(?: \\S+){0,2} (?:lắc|đảo(?! lốp)|rơ|lỏng)\\b|\\b(?:rớt|rơi|lỏng|tuột|gãy) (?:ốc|bu lông|gương)\\b|\\b(?:tuột|đứt|rớt|bung) (?:xích|sên|dây (?:côn|ga|curoa))\\b|\\b(?:rột rột|cạch cạch|tạch tạch|lụp cụp|lộp cộp|lục cục|lạch cạch|lọc cọc|rẹt rẹt)\\b',
    `${near('vô lăng|tay lái|lái|ghi đông', 'nhao|lệch|nặng|rung|lắc|rơ|lạ|cứng', 4)}|\\bxe (?:\\S+ )?(?:nhao|lạng|lệch|kéo|tạt) (?:\\S+ ){0,2}(?:trái|phải|lái|bên)\\b`,
    "\\b(?:clunk\\w*|rattl\\w*|knocking|clicking|grinding|humming|whining|squeal\\w*|squeak\\w*)\\b|\\b(?:weird|strange|funny|odd|loud|new) (?:noise|sound|smell)\\b|\\bpuddle\\b|\\bhorn (?:\\w+ )?(?:stopped|not|doesn't|won't|dead|broken)\\b|\\bdripping\\b|\\b(?:head|tail|brake) ?(?:lights?|lamps?)(?:'s|'re| is| are)? (?:out|off|dead|broken|gone|not|stopped|don't|won't|doesn't)\\b|\\bsmells? (?:funny|weird|strange|odd)\\b|\\b(?:oil|coolant|water|something|it's|is|car) (?:is )?leak\\w*\\b",
    both(
      'steering(?: wheel)?|handlebars?|wheel',
      'heavy|stiff|hard|loose|shak\\w*|wobbl\\w*|vibrat\\w*|pull\\w*|weird|strange',
    ),
    "\\b(?:abs|airbag) (?:light|lamp|warning|symbol|is on|came on)\\b|\\bđèn(?: \\S+){0,2} (?:abs|túi khí)\\b|\\b(?:abs|túi khí)(?: \\S+){0,2} (?:sáng|nháy|bật|báo)\\b|\\b(?:chain|mirror|exhaust|muffler|bumper)(?: just)? (?:came|fell|broke|snapped)\\b|\\bwipers?(?: \\w+)? (?:stopped|not|don't|dont|broke|won't|dead)\\b|\\bmy lights (?:went|are|have gone|don't|won't)\\b|\\bloud bang\\b|\\bwheel(?: [\\w']+){0,3} coming off\\b",
    '\\b(?:pulls?|pulling|drifts?|drifting) (?:\\w+ )?(?:to the )?(?:left|right)\\b',
    '異音|チェーン.{0,4}(?:外れ|はずれ|切れ)(?:た|ちゃ|て)|(?:スピード|速度).{0,6}(?:出な|でな|落ちて|上がらな)|ワイパー.{0,4}(?:動かな|止まった|壊れ)|アクセル.{0,12}(?:ない|重)|(?:ライト|ブレーキランプ|ウインカー|クラクション).{0,4}(?:切れ|鳴らな|つかない|点かない)|(?:変な|おかしな)(?:音|匂い|におい|臭い)|(?:[ガゴコカキ][タトンリーキ]){2}|(?:オイル|水|液).{0,4}(?:漏れ|もれ|垂れ|たれて|滴)|ハンドル.{0,8}(?:重|取られ|とられ|[ぶブ]れ|ブレ|揺れ|ゆれ|暴れ|震|固|ガタ|ガクガク|ふらつ|フラつ)|(?:abs|エアバッグ).{0,6}(?:ランプ|警告|マーク|灯)',
  ].join('|'),
)

/** The gravest first. The text is in one case. */
export function dangerIn(text: string): Danger | undefined {
  if (crash.test(text)) return 'crash'
  if (followed.test(text)) return 'followed'
  if (throttle.test(text)) return 'throttle'
  if (locked.test(text)) return 'locked'
  if (noBrakes.test(text)) return 'noBrakes'
  if (flood.test(text) && !asksOfCover.test(text)) return 'flood'
  if (stop.test(text) || (tooHot.test(text) && !asksWhether.test(text))) return 'stop'
  if (isFlashing(text) && ofEngine.test(text)) return 'misfire'
  if (flat.test(text)) return 'flat'
  if (drink.test(text) && !asksOfFine.test(text)) return 'drink'
  if (sleep.test(text)) return 'sleep'
  if (brakes.test(text)) return 'brakes'
  if (empty.test(text)) return 'empty'
  if (start.test(text) && !asksWhether.test(text)) return 'start'
  if (tyres.test(text) && !asksWhether.test(text)) return 'tyres'
  return check.test(text) ? 'check' : undefined
}
