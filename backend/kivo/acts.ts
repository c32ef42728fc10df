import {phrase} from '@/recognition/phrases'
import {saysFull, withoutPartTank} from './fullTank'
import {isErrand} from './requests'
import type {Pieces, Topic} from './sentence'
import {type Concept, VOCABULARY} from './vocabulary'

/**
 * `errand`: something to be done that Kivo can't do. `refusal`: nothing is to be saved. `change`: something saved
 * is to go or to be another. `recall`: it is asked of what was last to be saved. `late`: a refusal of what is saved
 * by then. `misplaced`: that was meant for another vehicle. `tale`: it may be no refuel of now, but what others did,
 * what nearly happened or what is usual. `alarm`: the vehicle may hurt somebody. `remark`: it neither asks nor orders, such as "tháng trước", which depends
 * on what was said before.
 */
export type Act =
  | 'order'
  | 'errand'
  | 'plan'
  | 'tale'
  | 'question'
  | 'refusal'
  | 'change'
  | 'recall'
  | 'late'
  | 'misplaced'
  | 'alarm'
  | 'greeting'
  | 'thanks'
  | 'remark'

export const RECORD =
  '(?:ghi|lưu(?! ý)|nhập|(?<!\\b(?:chạy|đi|lái|học|làm) )th\\u00eam|them (?:lần|chi|odo|đổ)|cập nhật|note|log|record|save|add|update|enter|set|put down)'
export const JAPANESE_RECORD = '(?:変更|記録|入力|保存|追加|更新|登録|メモ)'
const records = phrase(`\\b${RECORD}\\b|${JAPANESE_RECORD}`)
const asksToRecord = phrase(
  [
    `^(?:kivo|hey|ok|nhờ|giúp|please|hãy|bạn|em)?[ ,]*${RECORD}\\b`,
    `${JAPANESE_RECORD}(?:して(?!あ[るり]|い[るなま]|な[いか])|お願い|を?頼|を?(?:した|つけた|残した)い|しとき|しておき|(?:し|するの(?:を)?)?忘れ(?!てい?な))`,
    // "I need to log some fuel", "can I add a fill-up?"
    `(?<!\\b(?:do|did|should|must|when|if) )\\b(?:i|we|i'd|we'd)(?:'d| would| just| really| also)* (?:want|wanna|need|have|gotta|got|like|love)(?: to)? ${RECORD}\\b|\\b(?:let me|lemme|wanna|gotta) ${RECORD}\\b|^(?:hey |kivo,? )*(?:can|could|may) (?:i|we) ${RECORD}\\b`,
    '(?<!có )\\b(?:muốn|cần|xin|cho (?:tui|tôi|mình|em|anh|chị)) (?:ghi|lưu(?! ý)|nhập|cập nhật|th\\u00eam (?:lần|cữ|bữa))\\b',
  ].join('|'),
)

/** After something that Kivo can't do. */
export const asksWhyNot = phrase(
  "^(?:(?:ủa|vậy|thế|mà|tại|vì|but|and|so) )*(?:sao (?:lại )?không(?: (?:(?:\\S+ )?được|thể))?(?: vậy| thế)?|why (?:can't|cant|not|won't|couldn't)(?: (?:you|it|we))?)\\W*$|^(?:なんで|なぜ|どうして|何で)(?:無理|だめ|ダメ|できない)",
)

/** "Thôi ghi lại giùm đi" refuses nothing. */
export const insists = phrase(
  [
    '(?<!(?:đừng|không|khỏi|chưa|cần) )\\b(?:ghi|lưu|nhập) (?:(?:lại|luôn|nó|vào) )*(?:giùm|giúp|dùm|hộ|đi|luôn|nha|nhé)\\b',
    '^(?:(?:ok|okay|yes|no|actually|then|please|well|just|do|go ahead and)[ ,]+)*(?:save|log|record|add) (?:it|that|this)(?: (?:then|anyway|after all|please|now|again))*\\W*$',
    `${JAPANESE_RECORD}して(?:おいて|ください|くれ)?\\W*$`,
  ].join('|'),
)
/** "Change yesterday's refuel to 200k", as opposed to the odometer, which is read anew. */
const changesRefuel = phrase(
  '^(?:please |can you |could you )*(?:change|correct|edit|fix|amend|make) .*\\b(?:refuel\\w*|fill(?: ?-?up)?s?|entry|record)\\b|\\b(?:update|set) .*\\b(?:refuel\\w*|fill(?: ?-?up)?s?)\\b.* to \\d|給油.*(?:変更|直)して|^\\W*の給油.*(?:じゃなく|ではなく)',
)

const refuses = phrase(
  [
    `\\b(?:không|đừng|khỏi|chớ|chưa)(?: (?:cần|phải|muốn|có))*(?: (?:${RECORD}|\\u0111\\u1ed5|đổ xăng))\\b`,
    `\\b(?:don'?t|do not|never|not|no need to|didn'?t|haven'?t)(?: \\w+){0,2} (?:${RECORD}|saving|logging|refuel\\w*|fill\\w*)\\b`,
    `(?:${JAPANESE_RECORD}|給油)(?:は|を)?(?:し(?:ない(?!と)|たくない|なくて|ていない|てない|ません|ていません)|不要|いらない)`,
    '^(?:(?:à|ờ|ơ|ê|oh|ah|actually|well|hmm|nah|no)[ ,]*)?(?:nah|thôi|huỷ|hủy|bỏ qua|khỏi|không|nhầm|cancel|never ?mind|nvm|stop|forget it|no|nope)\\b(?! \\S+ \\S+ \\S+ \\S+ \\S+ \\S+)(?!.*\\d)',
    '\\b(?:bỏ|quên|kệ|khỏi) đi\\W*$',
    'やっぱり?いい|いいや$|やめて|やめとく|やめる|やめます|もういい|結構です|キャンセル|^(?:いいえ|いや|不要)(?!.*\\d)',
    `\\bđã ${RECORD}(?: \\S+){0,4} rồi\\b|\\balready (?:logged|saved|recorded|added)`,
  ].join('|'),
)
/** "I didn't get any gas today" names a day, but corrects none. */
const wasNotFilled = phrase(
  "\\b(?:didn'?t|haven'?t|did not|have not)(?: \\w+)? (?:get|got|gotten|buy|bought|put|pump|pumped)(?: \\w+)? (?:gas|fuel|petrol|diesel)\\b|(?:ガソリン|燃料|軽油)(?:は|を|も)?(?:まだ)?(?:入れ|買っ)(?:てい?ない|てい?ません|なかった|ませんでした)|給油(?:は|を)?(?:しなかった|しませんでした)",
)
/** "Đừng ghi gì hết" asks nothing. */
const forbids = phrase(
  `\\b(?:đừng|khỏi|khoan)(?: \\S+)? ${RECORD}\\b|\\b(?:không|chẳng|chả)(?: (?:cần|phải))? ${RECORD} (?:đâu|gì)\\b|^(?:(?:thế|vậy|à|ờ|ừ|thôi) )*không cần (?:nữa|đâu)|\\b(?:don't|dont|do not|could you not|please not)(?: \\w+)? ${RECORD}\\b|${JAPANESE_RECORD}(?:しないで|はいりません|はいらない)|^(?:scratch|cancel|strike) that\\b(?! \\w)|^(?:never ?mind|forget|ignore|skip) (?:the|that|my|about)`,
)
const ASKS =
  'bình quân|trung bình|(?:hết|tốn|mất) mấy|bao nhiêu|nhiêu|mấy(?! (?:trăm|chục))|mấy (?:trăm|chục)(?: (?:ngàn|nghìn|k|triệu))?(?=(?: (?:vậy|thế|ta|nhỉ|rồi|á|hả))*\\W*$)|gì|nào|(?:ở|tại|chỗ|đi|từ) đâu|(?<!(?:không|chưa|chẳng|chả) .*)đâu|sao|h\\u1ea3|nhỉ|khi nào|bao giờ|bao lâu|bao xa|phải không|có không|nên (?:đổ|thay|mua|đi)'
const asks = phrase(
  [
    '\\btell me (?:what|how|when|where|which|who)\\b',
    // "50 litres would cost what?"
    '\\bwhat\\W*$',
    '^(?:would|could|will) \\d|\\bdid (?:i|we)\\b',
    // "Is 95 better than E5?"
    '^(?:is|are|was|were|does) (?:\\d|e5|e10)|\\bwhich (?:is|one|are)\\b',
    // "Litres of 95 for 100k", "number of times I bought petrol"
    '^(?:lit(?:er|re)s|number) of\\b',
    `\\b(?:${ASKS})\\b`,
    '\\b(?:không|chưa|à)(?: (?:vậy|ta|ha|hả|bạn|em|kivo))?[ ?!.]*$',
    '^(?:hey |ok |so |and |but |(?:hm+|oh|um+|uh),? |kivo,? )*(?:how|what|when|where|which|who|why|is|are|was|were|do|does|did|can|could|will|would|should|has|have|am|any)\\b(?! (?:xang|day|dau|binh|\\d))',
    '^cho (?:\\S+ )?(?:xin|hỏi|biết) (?:giá|số|ngày|hạn)\\b',
    "\\b(?:what|when|how|where)(?:'s| is| are| much| many| far| long| will| would| did| does| do)\\b",
    '何|いつ|いくら|どこ|どう(?!も)|どの|どれ|誰|(?:ます|です|した|てる|った|の)(?:か|\\?)|かな|っけ|(?:は|ある|いる)\\?',
  ].join('|'),
)
/** Asked out of politeness: "ghi giúp mình được không?" */
const isPolite = phrase(
  '(?:được|(?:giúp|giùm|dùm|hộ)(?: \\S+){0,2}) không[ ?!.]*$|^(?:hey |kivo,? )*(?:can|could|would|will) you\\b|\\bplease\\b|くれ|もらえ|ください|お願い',
)
const isReport = phrase(
  `\\b(?:đã|did|have|has|was|is)\\b.*\\b${RECORD}|\\b(?:chưa|(?:đúng|phải) không)(?: (?:vậy|ta|ha|hả|nhỉ))?[ ?!.]*$|もう|(?:記録|登録|入力|保存)済`,
)
const isDone = phrase(
  '^(?:đổ xăng|đổ dầu|refuel|給油)\\W*$|\\b(?:vừa|mới|đã|xong|filled|(?:re)?fuel(?:l)?ed|got|bought)\\b|(?:し|入れ)(?:た|ました)',
)
/** What fuel costs by now, what is left of it, what the tank holds, or who got the money. */
const tellsOfFuel = phrase(
  [
    '\\b(?:lên|xuống|tăng|giảm|còn|(?<!\\d ?)giờ|trả .*cho (?:bạn|em|anh|chị))\\b',
    '\\b(?:is|are|now|left|remain(?:s|ing)?|(?:went|gone|goes|going) (?:up|down))\\b',
    '(?<!đầy )\\b(?:bình|tank)(?: (?:xăng|chứa|được|is|holds|takes|of))* \\d+ ?(?:l|lít|lit(?:er|re)s?|gallons?)\\b',
    '残|タンク|になっ|[上下]が',
  ].join('|'),
)
/** How far it has come since, or where the odometer stood on the day of purchase. */
const tellsOfWay = phrase(
  '\\b(?:by|thêm|tăng|more) \\d|\\btrip\\b|(?<!(?:mới|vừa|just) )\\b(?:mua|bought|purchased)\\b|トリップ|増え|買っ|購入',
)
const tonight = phrase('\\b(?:tối|đêm|khuya) nay\\b|\\btonight\\b|今夜|今晩')
/** What people call one thing of the vocabulary, as a pattern. */
const wordsFor = (topic: Concept): string =>
  VOCABULARY[topic]
    .join(', ')
    .split(/\s*,\s+/)
    .join('|')
const POLITE = `(?:${wordsFor('hello')}|${wordsFor('thanks')})(?:[ ,]*(?:kivo|bạn|em|anh|chị|there))*`
/** Stands before what is meant: "Hey Kivo, …", "OK, …" */
const opening = phrase(
  `^(?:${POLITE}[ ,.!、。]+|(?:good|fine|alright|all right|right|got it|i see|sure|well|hm+)[,.!]+ *|(?:now )?back to (?:the |my )?, *|(?:quay lại|trở lại|về) (?:(?:con|xe|chiếc) )*, *|(?:に|へ)?戻(?:って|る(?:けど|と))?、 *)+(?=\\S)`,
)

/** Without what only leads to it: "Hey Kivo, …" */
export const withoutOpening = (text: string): string => text.replace(opening, '')

/** "Xe đang 49.222 km", not "xe đi 30 km". */
const isReading = (km: number, text: string) =>
  km >= 1000 && !/\b(?:drove|driven|travell?ed)\b|走っ|走り/.test(text)

/** Whoever has just refuelled or read the odometer speaks of these. Anything else may make something else of it. */
const OF_RECORD = new Set(
  `fuel fuelType refuel fullTank station tank charge odometer price eachLitre litres money total sum volume
   distance drive trip way record vehicle filler days hello thanks occasion service left where
   part battery coolant insurance licence chore change later need`.split(/\s+/),
)

/** Whether a sentence tells only of a refuel or a reading of one's own. Names in it are those of stations. */
const isPlain = ({topics, unknown, said}: Pieces): boolean =>
  [...topics].every(topic => OF_RECORD.has(topic)) && unknown.every(({text}) => isName(text, said))

export const isName = (word: string, said: string): boolean =>
  (said.slice(1).includes((word[0] ?? '').toUpperCase() + word.slice(1)) &&
    /^\p{Ll}/u.test(word)) ||
  /^\p{Script=Katakana}/u.test(word) ||
  // "Comecoで25万ドン"
  (/[\u3040-\u30ff]/.test(said) && /^\p{Script=Latin}/u.test(word))

const WORKS = ['part', 'battery', 'coolant', 'insurance', 'licence', 'chore', 'service'] as const

const speaksOf = (topics: ReadonlySet<Topic>, ...some: Topic[]): boolean =>
  some.some(topic => topics.has(topic))

/** "Thanks, is it OK?" isn't only thanks. */
export const asksAnything = (text: string): boolean => asks.test(text) || /[?？]/.test(text)

const POLITE_TOPICS = new Set<Topic>(['filler', 'thanks', 'bye', 'hello', 'person'])

/** What a sentence wants. */
export function actOf(pieces: Pieces): Act {
  const {text, topics, days, amounts, unknown} = pieces
  const speaksOnlyOf = (...some: Topic[]) =>
    !unknown.length && [...topics].every(topic => topic === 'filler' || some.includes(topic))
  // "Chào em, khoẻ không" asks after Kivo, "xe khoẻ không" doesn't.
  const isHello = topics.has('hello') && !pieces.namesVehicle
  // "What's my wife's name?" isn't asked of Kivo.
  const isOfKivo = topics.has('kivo') && !topics.has('person') && !topics.has('station')
  // It says what it can do.
  if (asksWhyNot.test(text)) return 'greeting'
  if (isOfKivo || (isHello && speaksOnlyOf('hello', 'health', 'trouble', 'how'))) return 'greeting'
  const isRequest = isPolite.test(text) && records.test(text)
  const isAsked = asks.test(text) && !isRequest
  const wantsRecord = records.test(text) && !(isAsked && !asksToRecord.test(text))
  // Codes are nothing that was saved.
  const isChange = topics.has('undo') && !topics.has('codes')
  if (isChange || changesRefuel.test(text)) return 'change'
  // "Không, hôm kia" goes on.
  const isCorrection = days.length > 0 && !unknown.length && !speaksOf(topics, 'record', 'refuel')
  const isQuestion = asks.test(text) && !isPolite.test(text)
  if (isErrand(text, isQuestion) || topics.has('undo')) return 'errand'
  if (forbids.test(text)) return 'refusal'
  // "No helmet fine?"
  const mayRefuse = !asks.test(text) && !insists.test(text) && !text.includes('?')
  if (mayRefuse && wasNotFilled.test(text)) return 'refusal'
  if (mayRefuse && !isCorrection && refuses.test(withoutPartTank(text))) return 'refusal'
  // "Is my Rebel ok?" thanks nobody.
  const hasFigures = Object.keys(amounts).length > 0 || pieces.isUnclear
  const isThanks =
    speaksOf(topics, 'thanks', 'bye') && !pieces.namesVehicle && !isAsked && !text.includes('?')
  const isWell = speaksOnlyOf(
    ...(['thanks', 'bye', 'hello', 'person', 'trouble', 'health', 'later', 'yet'] as const),
  )
  // "Thanks a bunch"
  const isOnlyThanks =
    !hasFigures && unknown.length < 3 && [...topics].every(one => POLITE_TOPICS.has(one))
  if (isThanks && (isWell || isOnlyThanks)) return 'thanks'
  const isOwn = isPlain(pieces) || asksToRecord.test(text)
  // "Tối nay đổ 300k" is said before it, "tối nay mới đổ 300k" after it.
  const isTonight = tonight.test(pieces.said.toLowerCase()) && !isDone.test(text)
  const isToCome = speaksOf(topics, 'later', 'need') || isTonight || days.some(({ago}) => ago < 0)
  // "Lát đổ 500k rồi ghi nhé" is still to be done.
  const isNow = !isToCome || asksToRecord.test(text)
  // "Ghi 500k": for what?
  const isOfNothing =
    topics.has('sum') && !speaksOf(topics, 'refuel', 'fuel', 'volume', ...WORKS, 'charge')
  // "Add 120k for an air freshener" is no refuel, "log 300k Comeco" may be one.
  const isOfElse = topics.has('beyond') || unknown.some(one => !isName(one.text, pieces.said))
  if (wantsRecord && isOfNothing && !isAsked) return isOfElse ? 'order' : 'tale'
  // "Xăng 300k" is a refuel without a word of filling, "xăng lên 25k" isn't.
  const isStated =
    hasFigures &&
    !isAsked &&
    !asksToRecord.test(text) &&
    !speaksOf(topics, 'refuel', 'charge', ...WORKS)
  const isOfFuel = speaksOf(topics, 'fuel', 'volume', 'fullTank', 'sum')
  if (isStated && isOfFuel && (topics.has('drive') || tellsOfFuel.test(text))) return 'tale'
  if (isStated && !isOfFuel && tellsOfWay.test(text)) return 'remark'
  if (wantsRecord && isOwn && isNow && !isReport.test(text)) return 'order'
  const isOfWork = speaksOf(topics, ...WORKS)
  const isOfRecord =
    speaksOf(topics, 'refuel', 'fuel', 'charge') ||
    amounts.so_lit ||
    saysFull(text) !== undefined ||
    (amounts.odometer &&
      (topics.has('odometer') || (isPlain(pieces) && isReading(amounts.odometer, text))))
  const isTold = !isAsked && !text.includes('?')
  // "Vừa đổ xăng xong" has its figures asked for.
  const asksForSum = speaksOf(topics, 'money', 'litres', 'count', 'ever', 'where')
  const isBareRefuel = topics.has('refuel') && !hasFigures && isPlain(pieces) && !asksForSum
  if (isTold && isBareRefuel && isToCome) return 'plan'
  if (isTold && isBareRefuel && isDone.test(text)) return 'order'
  if (isTold && hasFigures && (isOfRecord || isOfWork)) {
    if (isToCome) return 'plan'
    // It isn't saved anyway.
    const isOther = isOfWork || topics.has('charge')
    if (isOther && !speaksOf(topics, 'fuel', 'refuel')) return 'order'
    return isOwn ? 'order' : 'tale'
  }
  // "300k": for what?
  if (isTold && topics.has('sum') && speaksOnlyOf('sum', 'days')) return 'tale'
  return isAsked ? 'question' : 'remark'
}
