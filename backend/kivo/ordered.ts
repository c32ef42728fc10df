import {sentences} from '@/data/sentences'
import {phrase} from '@/recognition/phrases'
import type {SpokenDays} from '@/recognition/spokenDays'
import {TAKES_BACK} from '@/recognition/takesBack'
import {fuelName} from '../fuel/types'
import {type Language, text} from '../http/language'
import {type Act, asksWhyNot, JAPANESE_RECORD, RECORD} from './acts'
import {
  inThePast,
  isAsked,
  leansOn,
  notKnown,
  ONE_BEFORE,
  pointsBack,
  thingsOf,
  topicSet,
} from './leaning'
import {asksOf} from './questions'
import {figures, type Outcome, type Outcomes, type Row, type Tell} from './quoted'
import type {Ordered, Sentence} from './sentence'
import {nextForOrder, stateOf, UNSAVED} from './writes'

/*
 * What was last to be saved: approved, declined or refused, it is something to speak of. "Was it saved?" and
 * "how many litres was it?" are answered from it.
 */

const WISHES: readonly Act[] = ['order', 'errand', 'plan', 'tale']

export function lastOrdered(spoken: readonly Sentence[], outcomes: Outcomes): Ordered | undefined {
  const order = spoken.findLast(({act}) => WISHES.includes(act))
  return order ? {order, outcomes} : spoken.at(-1)?.ordered
}

const asksIfSaved = phrase(
  [
    `\\b${RECORD}(?: \\S+){0,5} (?:chưa|rồi (?:hả|à|phải|đúng|chứ|ha))\\b`,
    `\\b(?:có|đã|chưa|không) (?:\\S+ )?${RECORD}\\b.* (?:không|hả|à|nhỉ|chứ)\\b`,
    '\\b(?:vô|vào|lên) sổ\\b.* chưa\\b',
    '\\b(?:is|was|were|did|does|has|have|got|get)\\b.*\\b(?:saved|logged|recorded|added|stored|entered|noted)\\b',
    "\\b(?:did|have|has|does|didn't|haven't|hasn't) (?:you|i|we|it|that)\\b.*\\b(?:save|log|record|add|note|store)\\b",
    `\\byou (?:did|didn't|have|haven't) (?:\\S+ )?${RECORD}\\b`,
    `${JAPANESE_RECORD}(?:は|が|も|って)?(?:ちゃんと|もう)?(?:さ|でき|残|済|入っ|し(?:た|まし|てあ|てな|てい|てくれ(?:た|てる))).*(?:\\?|か|よね|っけ|の|かな|ない)\\W*$`,
  ].join('|'),
)
/** Of anything else that was spoken of since, this is asked too: "where did I get that done?" */
const asksIfDone = phrase(
  '\\bdid (?:it|that|this) (?:go|get) through\\b|\\b(?:did|have) you (?:get|got) (?:it|that|this)\\b',
)
const isTag = phrase(
  '[?？]\\s*$|よね\\W*$|\\bhay (?!quá|lắm|ghê)|\\bor\\b|\\b(?:nhỉ|(?:phải|đúng) không)\\W*$',
)
const asksWhereElse = phrase(
  '\\b(?:ghi|viết|lưu|nhập) (?:ở đâu|chỗ nào)\\b|\\bwhere (?:do|can|should) i (?:log|put|enter|add|record|write|save|note)\\b|どこに(?:書|入力|記録)',
)
const MENDING = topicSet('service repair beyond undo')
const JUST_NOW = phrase('\\b(?:nãy|vừa rồi|mới rồi|(?:did|have) you)\\b|さっき|今の|ことになって')

/** What the record of a refuel or a reading tells. */
const OF_RECORD = topicSet(
  `fuel fuelType refuel fullTank station tank odometer price eachLitre litres money total sum volume distance much
   record vehicle filler days when where what how yet occasion fleet way`,
)

const isSameDay = (days: readonly SpokenDays[], ordered: readonly SpokenDays[]): boolean =>
  days.every(({unit, ago, from}) =>
    ordered.length ? ordered.some(one => one.from === from) : unit === 'day' && ago === 0,
  )

/** Whether it is asked of what was last to be saved. `isNext`: nothing else was spoken of since. */
function isAskedOf(said: Sentence, {order}: Ordered, isNext: boolean, today: string): boolean {
  if (!isSameDay(said.days, order.days) || said.code || ONE_BEFORE.test(said.text)) return false
  const isOfOther = thingsOf(said).some(
    topic => !order.topics.has(topic) && !(OF_RECORD.has(topic) && order.topics.has('refuel')),
  )
  if (asksIfSaved.test(said.text) || (isNext && asksIfDone.test(said.text))) return !isOfOther
  if (!isNext || said.unknown.length || ![...said.topics].every(topic => OF_RECORD.has(topic)))
    return false
  const isQuestion = said.act === 'question' || (isAsked(said) && isTag.test(said.said))
  const isOfIt = [inThePast, pointsBack, JUST_NOW].some(one => one.test(said.text))
  return isQuestion && (isOfIt || (!said.namesVehicle && (leansOn(said) || !asksOf(said, today))))
}

/** "So how do I fix it?" once it is saved. */
const mends = phrase(
  '\\b(?:fix|change|correct|edit|undo|delete|remove) (?:it|that|this)\\b|\\b(?:sửa|đổi|chỉnh|xoá|xóa)(?: \\S+)? (?:sao|thế nào|ở đâu|được không|kiểu gì)\\b|(?:直|変え|変更|修正|消|訂正)(?:せ|し|す|でき|る)',
)

/** "Nhầm xe rồi" */
const wrongVehicle = phrase(
  '\\b(?:nhầm|sai|lộn) (?:xe|con|chiếc)\\b|\\bwrong (?:car|vehicle|bike|motorbike|one)\\b|(?:車|バイク)(?:を|が)(?:間違|違)',
)

const ofKind = phrase(
  '\\b(?:xe máy|mô tô|moto|ô tô|oto|xe hơi|xe điện|(?:the|my) (?:\\w+ )?(?:car|one)|motorbike|motorcycle|scooter|bike|ev)\\b|バイク|車',
)
/** "Không phải xe máy, là ô tô": nothing but which vehicle it was. */
export const saysOnlyWhich = ({text, topics, unknown, namesVehicle}: Sentence): boolean =>
  (namesVehicle || ofKind.test(text)) &&
  !unknown.length &&
  [...topics].every(topic => topic === 'vehicle' || topic === 'filler')

/** What is said of the last order; undefined where it is of something else. `earlier` was said right before. */
export function ofOrdered(
  said: Sentence,
  ordered: Ordered,
  earlier: Sentence | undefined,
  today: string,
): Sentence | undefined {
  const isNext = ['order', 'change', 'late', 'misplaced'].includes(earlier?.act ?? '')
  const state = stateOf(ordered.order, ordered.outcomes)
  const isSaved = isNext && state === 'saved'
  const saysMore =
    said.act === 'question' || thingsOf(said).length || Object.keys(said.amounts).length
  // "Save it for the Rebel"
  const isOfOther =
    said.namesVehicle && !saysMore && (said.topics.has('record') || TAKES_BACK.test(said.text))
  const isOfKind = said.act !== 'question' && saysOnlyWhich(said)
  if (isSaved && (isOfOther || isOfKind || wrongVehicle.test(said.text)))
    return {...said, act: 'misplaced', ordered}
  // "Never mind" comes too late.
  if (said.act === 'refusal') return state === 'saved' ? {...said, act: 'late', ordered} : undefined
  const isOfIt = thingsOf(said).every(topic => MENDING.has(topic))
  if (isSaved && isAsked(said) && isOfIt && mends.test(said.text))
    return {...said, act: 'change', ordered}
  const isWhy =
    isNext && state === 'closed' && (asksWhyNot.test(said.text) || asksWhereElse.test(said.text))
  // Which refuel was the one before, no tool knows.
  const isOfBefore = isNext && ONE_BEFORE.test(said.text) && !said.days.length
  if (isOfBefore && isAsked(said) && thingsOf(said).every(topic => OF_RECORD.has(topic)))
    return {...notKnown(said), ordered}
  return isWhy || isAskedOf(said, ordered, isNext, today)
    ? {...said, act: 'recall', ordered}
    : undefined
}

const DAY = text('Ngày', 'Day', '日付')
const ODOMETER = text('Công-tơ-mét', 'Odometer', '走行距離')
/** One that was worked out from the others has more digits than anybody says. */
const isPriceSaid = ({shown, data}: Outcome): boolean => !!shown || Number.isInteger(data.gia_lit)
const PRICE: Row = [text('Đơn giá', 'Unit price', '単価'), 'data.gia_lit', 'money']
const OF_REFUEL: readonly Row[] = [
  [text('Chi phí', 'Cost', '費用'), 'data.tong_tien', 'money'],
  [text('Số lít', 'Volume', '給油量'), 'data.so_lit', 'volume'],
  PRICE,
  [text('Loại', 'Fuel', '燃料'), 'data.fuel_type', 'number'],
  [ODOMETER, 'data.odometer', 'distance'],
  [text('Cây xăng', 'Station', 'スタンド'), 'data.cay_xang', 'number'],
  [DAY, 'data.ngay', 'day'],
]
const ofRefuel: Tell = (outcome, language) => {
  const {data} = outcome
  const rows = OF_REFUEL.filter(([, path]) => path !== 'data.gia_lit' || isPriceSaid(outcome))
  const fuel_type = data.fuel_type && fuelName(data.fuel_type, language)
  return figures(...rows)({...outcome, data: {...data, fuel_type}}, language)
}
const ofReading = figures([ODOMETER, 'data.odometer', 'distance'], [DAY, 'data.ngay', 'day'])
const FULL = text('Đổ đầy bình.', 'Full tank.', '満タン。')
const PARTIAL = text(
  'Đổ lửng, chưa đầy bình.',
  'Partial fill, not a full tank.',
  '満タンではなく一部のみ。',
)

/** "How much per litre was that?" */
function priceOf({topics}: Sentence, outcome: Outcome, language: Language): string | null {
  const {gia_lit} = outcome.data ?? {}
  if (!topics.has('eachLitre') || !gia_lit) return null
  const data = {...outcome.data, gia_lit: Math.trunc(gia_lit)}
  return figures(PRICE)({...outcome, data}, language)
}

const recordSaved: Tell = (outcome, language) => {
  const {is_full_tank: isFull} = outcome.data ?? {}
  return isFull === undefined
    ? ofReading(outcome, language)
    : sentences(ofRefuel(outcome, language) ?? undefined, (isFull ? FULL : PARTIAL)[language])
}

const SAVED = text('Đã lưu.', "It's saved.", '保存済みです。')
const DECLINED = text(
  'Chưa được lưu, vì bạn không duyệt.',
  "It isn't saved, since you declined it.",
  '承認されなかったため、保存していません。',
)
const NOT_SAVED = text('Chưa được lưu.', "It isn't saved.", '保存していません。')

/** The vehicle for which it was saved, where there are several. */
export const vehicleOfOrdered = ({outcomes}: Ordered): string | undefined =>
  (outcomes('fuel.create') ?? outcomes('odometer.create'))?.vehicle_name

/** What became of it, with all that its record tells. */
export function toldOfOrdered(
  {order, outcomes}: Ordered,
  said: Sentence,
  language: Language,
): {words: string; vehicle?: string} {
  const state = order.act === 'order' ? stateOf(order, outcomes) : 'closed'
  if (state === 'saved') {
    const outcome = outcomes('fuel.create') ?? outcomes('odometer.create')
    const price = priceOf(said, outcome, language)
    if (price) return {words: price, vehicle: outcome.vehicle_name}
    const words = sentences(SAVED[language], recordSaved(outcome, language) ?? undefined)
    return {words, vehicle: outcome.vehicle_name}
  }
  if (state === 'declined') return {words: DECLINED[language]}
  const next = order.act === 'order' && nextForOrder(order, {language}, outcomes)
  const why = next
    ? 'say' in next
      ? next.say
      : undefined
    : UNSAVED[order.act as keyof typeof UNSAVED][language]
  // Nobody knows whether it was, where no answer came.
  const isOpen = outcomes('fuel.create')?.reason !== 'save_failed'
  return {words: sentences(isOpen ? NOT_SAVED[language] : undefined, why)}
}
