/*
 * Turns a wish to log a refuel or an odometer reading into the next step: a call with its input,
 * or something to say. recordOf settles which record is meant, nextForOrder looks at what an
 * earlier call came to, then at the day and the amounts, and recordRefuel fills in a refuel.
 * Nothing is saved or remembered here. The step is worked out afresh from the sentence and the
 * outcomes so far, so after a call the same order has to come in again together with its outcome.
 */
import {inOneCase, phrase} from '@/recognition/phrases'
import {type Language, type Text, text} from '../http/language'
import {typesNamed} from './fuelTypes'
import {saysFull} from './fullTank'
import type {Outcome, Outcomes} from './quoted'
import type {Step} from './script'
import type {Sentence, Topic} from './sentence'

const ASK_ODOMETER = text(
  'Công-tơ-mét đang ở số bao nhiêu?',
  'What does the odometer say?',
  '現在の走行距離を教えてください。',
)
const ASK_AMOUNT = text(
  'Bạn đổ bao nhiêu lít, hết bao nhiêu tiền?',
  'How much did you fill, and what did it cost?',
  '給油量と金額を教えてください。',
)
const ASK_VOLUME = text(
  'Bạn đổ bao nhiêu lít?',
  'How many litres or gallons did you fill?',
  '給油量を教えてください。',
)
const ASK_AGAIN = text(
  'Có con số mình chưa hiểu nên mình chưa ghi gì. Riêng lần đổ đó là bao nhiêu lít, hết bao nhiêu tiền?',
  "I'm not sure what every figure means, so I haven't saved anything. For that refuel alone: how much did you fill, and what did it cost?",
  'わからない数字があるため、記録していません。その給油だけの量と金額を教えてください。',
)
const ASK_DAY = text('Hôm đó là ngày nào vậy bạn?', 'Which day was that?', 'それは何日ですか？')
const NOT_YET = text(
  'Mình chưa ghi gì. Khi nào xong bạn nói mình ghi nhé.',
  "I haven't saved anything yet. Tell me once it's done.",
  'まだ記録していません。終わったら教えてください。',
)
const ASK_WHETHER = text(
  'Mình chưa ghi gì. Đó có phải một lần đổ của xe bạn cần ghi không?',
  "I haven't saved anything. Is that a refuel of your vehicle that I should log?",
  'まだ記録していません。ご自分の車の給油として記録しますか？',
)
export const ONLY_THESE = text(
  'Mình chỉ ghi được lần đổ xăng và số công-tơ-mét. Khoản khác thì bạn ghi trong app nhé.',
  'I can only record refuels and odometer readings. Anything else you can log in the app.',
  '記録できるのは給油と走行距離だけです。その他はアプリで記録してください。',
)
const CANNOT_DO = text(
  'Việc này mình không làm được, mình chỉ ghi được lần đổ xăng và số công-tơ-mét. Lời nhắc thì bạn đặt trong app nhé.',
  "I can't do that: I can only record refuels and odometer readings. Reminders are set in the app.",
  'それはできません。記録できるのは給油と走行距離だけです。リマインダーはアプリで設定してください。',
)
/** What Kivo says to wishes that are no order. */
export const UNSAVED = {errand: CANNOT_DO, plan: NOT_YET, tale: ASK_WHETHER}
export const CANNOT_CHANGE = text(
  'Mình không sửa hay xoá được gì đã lưu. Bạn mở lần ghi đó trong app để sửa nhé.',
  "I can't change or delete what is saved. Open that entry in the app to do it.",
  '保存済みの記録は変更も削除もできません。アプリでその記録を開いてください。',
)
export const KEPT = text(
  'Được rồi. Lần ghi đã lưu vẫn giữ nguyên, muốn sửa hay xoá thì bạn mở nó trong app nhé.',
  'All right. What was saved stays as it is: open that entry in the app to change or delete it.',
  'わかりました。保存済みの記録はそのままです。変更や削除はアプリでその記録を開いてください。',
)
export const MISPLACED = text(
  'Lần ghi đó đã lưu cho xe này. Bạn mở nó trong app để xoá, rồi nói lại kèm tên xe để mình ghi nhé.',
  "That entry is saved for this vehicle. Open it in the app to delete it, then tell me again with the other vehicle's name.",
  'その記録はこの車両に保存されています。アプリで開いて削除してから、車両名を付けてもう一度お伝えください。',
)
export const NOTHING_SAVED = text(
  'Được rồi, mình không ghi gì cả.',
  "All right, I haven't saved anything.",
  'わかりました。何も記録していません。',
)
const LOG_CHARGING = text(
  'Mình không ghi được lần sạc. Tiền sạc bạn ghi như một lần bảo dưỡng, hạng mục "Sạc điện" nhé.',
  'I can\'t record charging. Log what it cost as a service, with the item "Charging".',
  '充電は記録できません。充電費用はメンテナンスの項目「充電」に記録してください。',
)
const SAVED = text('Đã lưu.', 'Saved.', '保存しました。')

/** Why nothing was saved, by the reason of an outcome, else by its status. */
const NOT_SAVED: Readonly<Record<string, Text>> = {
  cancelled: NOTHING_SAVED,
  blocked: text(
    'Xe đang chạy nên mình không ghi. Bạn dừng xe rồi nói lại nhé.',
    "The vehicle is moving, so I won't save that. Tell me again once you have stopped.",
    '走行中は記録できません。停車してからもう一度どうぞ。',
  ),
  no_active_vehicle: text(
    'Bạn chưa có xe nào trong app nên mình chưa ghi gì cả.',
    "There is no vehicle in the app yet, so I haven't saved anything.",
    'アプリに車両がないため、何も記録していません。',
  ),
  electric_vehicle: text(
    'Xe này chạy điện nên mình không ghi đổ xăng. Tiền sạc bạn ghi như một lần bảo dưỡng, hạng mục "Sạc điện".',
    'This vehicle is electric, so there is no refuel to save. Log what charging costs as a service, with the item "Charging".',
    'この車両は電気自動車のため、給油は記録できません。充電費用はメンテナンスの項目「充電」に記録してください。',
  ),
  impossible_amount_of_money: text(
    'Số tiền đó không thể đúng nên mình chưa ghi. Bạn đổ hết bao nhiêu tiền?',
    "That amount of money can't be right, so I haven't saved anything. What did it cost?",
    'その金額は正しくないようなので、記録していません。いくらでしたか？',
  ),
  other_currency: text(
    'Chi phí của xe này được ghi bằng {{currency}} nên mình chưa ghi gì. Số tiền đó là bao nhiêu {{currency}}?',
    "This vehicle's costs are kept in {{currency}}, so I haven't saved anything. How much was it in {{currency}}?",
    'この車両の費用は{{currency}}で記録しているため、まだ記録していません。{{currency}}ではいくらでしたか？',
  ),
  impossible_volume: text(
    'Số lít đó không thể đúng nên mình chưa ghi. Bạn đổ bao nhiêu lít?',
    "That volume can't be right, so I haven't saved anything. How much did you fill?",
    'その給油量は正しくないようなので、記録していません。何リットルでしたか？',
  ),
  impossible_price: text(
    'Số lít và số tiền không khớp với giá xăng nên mình chưa ghi. Bạn nói lại giúp mình nhé.',
    "Volume and money don't fit what fuel costs, so I haven't saved anything. Please tell me again.",
    '給油量と金額が燃料価格と合わないため、記録していません。もう一度教えてください。',
  ),
  impossible_odometer: text(
    'Số công-tơ-mét đó không thể đúng nên mình chưa ghi. Công-tơ-mét đang ở số bao nhiêu?',
    "That odometer reading can't be right, so I haven't saved anything. What does it say?",
    'その走行距離は正しくないようなので、記録していません。現在の走行距離を教えてください。',
  ),
  impossible_day: text(
    'Ngày đó không thể đúng nên mình chưa ghi. Hôm đó là ngày nào?',
    "That day can't be right, so I haven't saved anything. Which day was it?",
    'その日付は正しくないようなので、記録していません。何日でしたか？',
  ),
  invalid_input: text(
    'Mình chưa đủ số liệu nên chưa ghi gì cả.',
    "That isn't enough for a record, so I haven't saved anything.",
    '数値が足りないため、何も記録していません。',
  ),
  not_sent: text(
    'Lúc nãy mất mạng nên mình chưa ghi gì. Bạn nói lại y như vậy nhé.',
    "There was no connection, so I haven't saved anything. Please say the same again.",
    '通信できなかったため、何も記録していません。同じ内容をもう一度お伝えください。',
  ),
  unavailable: text(
    'Mình không nhận được trả lời nên không biết đã lưu hay chưa. Bạn nói lại y như vậy nhé, sẽ không bị ghi trùng.',
    "I got no answer, so I don't know whether it was saved. Say the same again: it won't be saved twice.",
    '応答がなく、保存できたかどうかわかりません。同じ内容をもう一度お伝えください。二重に記録されることはありません。',
  ),
}

const CURRENCY_NAMES: Readonly<Record<string, Text>> = {
  VND: text('đồng', 'dong', 'ドン'),
  USD: text('đô la Mỹ', 'US dollars', '米ドル'),
  JPY: text('yên', 'yen', '円'),
}

function told({status, reason, message, meta, currency}: Outcome, language: Language): string {
  if (status !== 'ok') {
    // The reason is more exact than the status, so it is looked up first. A reason the table
    // doesn't know gives way to the wording of the status, and the raw reason is said if that is
    // missing too.
    const why = (NOT_SAVED[reason] ?? NOT_SAVED[status])?.[language] ?? reason ?? ''
    return why.replaceAll('{{currency}}', CURRENCY_NAMES[currency]?.[language] ?? currency)
  }
  return [message ?? SAVED[language], meta?.warning].filter(Boolean).join(' ')
}

/**
 * The figure needs a word such as "ron" or "xăng" before it, and must not go on as a longer number
 * or be followed by a unit. "Xăng 95" names a type, while "xăng 95k", "xăng 95.000" and "xăng 95
 * lít" tell amounts.
 */
const namesType = phrase(
  '\\b(?:(?:ron|a|xăng|of) ?9[257](?![.,]?\\d| ?(?:k|nghìn|ngàn|đ|lít)\\b)|e5|e10|diesel|dầu do)\\b|軽油|ハイオク|レギュラー',
)

/** "Đổ xăng" is said of a diesel too. */
const ofAnyFuel = phrase('\\b(?:xăng|gas)\\b', 'g')

function recordRefuel(order: Sentence, day: object, outcomes: Outcomes) {
  const {amounts, units, place, text: words} = order
  if (order.isUnclear) return ASK_AGAIN
  // The reading is set apart so that it doesn't count as an amount of the payment: litres with an
  // odometer make given 1, not 2.
  const {odometer, ...paid} = amounts
  const isFull = saysFull(words)
  // Sends on what was said and no more. An undefined isFull leaves the key out, while false is
  // sent as false.
  const more = {
    ...(odometer && {odometer}),
    ...day,
    ...units,
    ...(isFull !== undefined && {is_full_tank: isFull}),
    ...(place && {cay_xang: place}),
  }
  const given = Object.keys(paid).length
  // Two of volume, money and price per litre settle the third: 10 litres for 250,000 make 25,000 a
  // litre.
  const isEnough = given > 1
  if (isEnough && !namesType.test(words)) return {call: 'fuel.create', input: {...paid, ...more}}
  if (!given || (paid.gia_lit && !isEnough)) return ASK_AMOUNT

  // Fuels are known by the list of prices. With only one amount given, the other follows from them too.
  const prices = outcomes('fuel.getCurrentPrices')
  // Asks for the list of prices first. Once its outcome is there, the same checks run again and
  // get past this point.
  if (!prices) return {call: 'fuel.getCurrentPrices', input: {}}
  // The general word for petrol is blanked, so that "đổ xăng" beside "diesel" leaves diesel to
  // decide. The first type found is used.
  const [type] = typesNamed(prices.fuel_types ?? [], words.replace(ofAnyFuel, ' '))
  // The app says which money it keeps for that vehicle.
  const isForApp = isEnough || order.isOtherMoney
  // Without a type there is no price to work with, so the missing half is asked for: the volume
  // where money was told, the cost where litres were.
  if (!type && !isForApp) return paid.tong_tien ? ASK_VOLUME : ASK_AMOUNT
  if (!type) return {call: 'fuel.create', input: {...paid, ...more}}
  const {id: fuel_type_id, ten: fuel_type, gia_hien_tai} = type
  // The listed price completes a single amount: 100,000 at 25,000 a litre stands for 4 litres. Two
  // given amounts already settle the price, and the listed one might contradict them.
  const price = isEnough ? {} : {gia_lit: gia_hien_tai}
  return {call: 'fuel.create', input: {...paid, ...price, fuel_type_id, fuel_type, ...more}}
}

/**
 * The first two are both the names of calls and the keys of their outcomes. 'charge' has no call
 * and ends in advice.
 */
type Wish = 'fuel.create' | 'odometer.create' | 'charge'

const isOtherFluid = phrase(
  '\\b(?:nhớt|nước(?! ngoài)|dầu (?:máy|phanh|thắng)|oil|coolant|water|washer|(?:brake|transmission) fluid|adblue|with air|tires?|tyres?)\\b|オイル|クーラント|冷却水|ウォッシャー|水を|空気',
)

/** What is to be saved; null for what Kivo can't save. */
export function recordOf({topics, amounts, text}: Sentence): Wish | null {
  const {odometer, ...paid} = amounts
  const isOf = (...some: Topic[]) => some.some(topic => topics.has(topic))
  if (isOf('charge')) return 'charge'
  // Oil and coolant are counted in litres too, and filled up.
  const isOfElse =
    isOf('part', 'battery', 'coolant', 'insurance', 'chore', 'licence') || isOtherFluid.test(text)
  // The refuel topic alone doesn't get past this, since topping up 4 litres of oil can sound like
  // a refuel. Fuel itself has to be named.
  if (isOfElse && !isOf('fuel')) return null
  const isOfFuel = isOf('fuel', 'refuel')
  // "Serviced at 44,000 km" tells no reading of now.
  if (isOf('service') && !isOfFuel && !isOf('odometer')) return null
  // "100k, odo 49300": money is paid for fuel where the odometer is read.
  const isPaidAt = amounts.tong_tien !== undefined && odometer !== undefined && odometer >= 1000
  // Tested before the odometer, because a refuel takes the reading along, while an odometer record
  // would lose litres and money. A tank said not to be full is a sign of a refuel too, hence the
  // comparison with undefined.
  if (isOfFuel || isPaidAt || amounts.so_lit !== undefined || saysFull(text) !== undefined)
    return 'fuel.create'
  // Without the odometer topic, a reading counts if no amount of a payment stands beside it.
  return isOf('odometer') || (odometer && !Object.keys(paid).length) ? 'odometer.create' : null
}

/** An order is open while Kivo still asks about it, and closed where there is nothing to save. */
export type OrderState = 'open' | 'saved' | 'declined' | 'closed'

export function stateOf(order: Sentence, outcomes: Outcomes): OrderState {
  const record = recordOf(order)
  if (!record || record === 'charge') return 'closed'
  const status = outcomes(record)?.status
  // No outcome yet, or any other status, leaves the order open, so that a refused figure can still
  // be corrected.
  return status === 'ok' ? 'saved' : status === 'cancelled' ? 'declined' : 'open'
}

/** Days that have a name or a story, but no date here: "hôm Noel", "bữa đi Vũng Tàu". */
const isOnOtherDay = phrase(
  [
    '\\b(?:hôm|bữa|dịp|hồi (?!nãy)|(?:ngày|nghỉ) lễ|noel|giáng sinh|tết|sinh nhật|đám cưới|(?:cuối|đầu|giữa) tuần)\\b',
    "\\b(?:christmas|xmas|new year(?:'?s)?|tet|easter|halloween|thanksgiving|holidays?|weekend|birthday|wedding|boxing day|(?:the|that) (?:day|night|evening|morning|week) (?:i|we|my|of|that|when|before|after)|(?:days?|nights?|weeks?) (?:ago|back|before|earlier))\\b",
    'クリスマス|イブ|元旦|元日|大晦日|年末|年始|正月|週末|連休|お盆|日.{0,3}前',
  ].join('|'),
)
/** "On Diwali": places stand after other words. */
const ON_A_NAME =
  /(?<!\p{L})(?:on|during|[Nn]gày|[Ll]ễ|[Mm]ùa|[Đđ]êm|[Cc]huyến(?: đi)?|(?:[Ll]úc|[Kk]hi) đi(?: \p{Ll}+)?) \p{Lu}/u

/**
 * Counted in days, like ago. A day further back than this is asked about unless a year was said,
 * as in "5/1/25", which saysYear knows by its "/1/25".
 */
const HALF_A_YEAR = 183
const saysYear = phrase('20\\d\\d|/\\d\\d?[/.]\\d\\d|năm (?:ngoái|trước)|last year|去年|昨年')

/** The next thing to do about a record that the user wants. */
export function nextForOrder(
  order: Sentence,
  {language}: {language: Language},
  outcomes: Outcomes,
): Step {
  const record = recordOf(order)
  if (!record) return {say: ONLY_THESE[language]}
  if (record === 'charge') return {say: LOG_CHARGING[language]}
  const outcome = outcomes(record)
  // Money that isn't the account's was left to the app, which knows no litres of it either.
  const isOnlyPaid = order.amounts.tong_tien && !order.amounts.so_lit && !order.amounts.gia_lit
  // A reason found in the table has its own wording. Where there is none and money is the sole
  // amount, the volume is what is lacking, so that is asked instead of the general reply.
  const isShort = outcome?.status === 'invalid_input' && !NOT_SAVED[outcome.reason]
  if (isShort && isOnlyPaid && record === 'fuel.create') return {say: ASK_VOLUME[language]}
  // Once there is an outcome it is told and the order goes no further. Without this return, the
  // call just made would be handed out again.
  if (outcome) return {say: told(outcome, language)}

  const [day, ...others] = order.days
  if (others.length || (day && day.unit !== 'day')) return {say: ASK_DAY[language]}
  // No date was read, yet the words hint at another day, and the record would otherwise be sent
  // without one. ON_A_NAME looks for a capital letter after words like "on", so the place is cut
  // out first, lest its name be taken for that of a feast.
  if (
    !day &&
    (isOnOtherDay.test(order.text) || ON_A_NAME.test(order.said.replace(order.place ?? '', '')))
  ) {
    return {say: ASK_DAY[language]}
  }
  if (day && day.ago < 0) return {say: NOT_YET[language]}
  // On 2 January "5/1" is rather a slip or a plan than last year's.
  if (day && day.ago > HALF_A_YEAR && !saysYear.test(inOneCase(order.said)))
    return {say: ASK_DAY[language]}
  // Today is sent without ngay, just like an order that names no day.
  const date = day && day.ago > 0 ? {ngay: day.from} : {}
  if (record === 'fuel.create') {
    const step = recordRefuel(order, date, outcomes)
    return 'call' in step ? step : {say: step[language]}
  }
  // "Bốn chín ba trăm" is read as a whole.
  const {odometer: said = 0} = order.amounts
  // A figure below 1,000 is taken for a part of the reading: 49 gives way to order.reading, while
  // 49,300 is used as it is. If neither gives a figure, the odometer is asked for.
  const odometer = said >= 1000 ? said : order.reading
  const {distance_unit} = order.units
  const unit = distance_unit && {distance_unit}
  return odometer && !order.isUnclear
    ? {call: record, input: {odometer, ...unit, ...date}}
    : {say: ASK_ODOMETER[language]}
}
