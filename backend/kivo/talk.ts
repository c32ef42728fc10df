import {leadsOn} from '@/recognition/leadsOn'
import {asksIfOpen} from '@/recognition/openCodes'
import {inOneCase, phrase} from '@/recognition/phrases'
import {oneBefore} from '@/recognition/spokenDays'
import {TAKES_BACK} from '@/recognition/takesBack'
import {insists, isName} from './acts'
import {asksIfSafe, staysAlarmed} from './alarms'
import {saysFull} from './fullTank'
import {
  ASIDE,
  ASPECTS,
  FRAGMENT,
  inThePast,
  isAsked,
  leansOn,
  lengthOf,
  notKnown,
  ONE_BEFORE,
  OPEN,
  ofOthers,
  ofThen,
  pointsBack,
  SHORT,
  thingsOf,
  topicSet,
} from './leaning'
import {asExample, fitsWords} from './likeness'
import {lastOrdered, ofOrdered, saysOnlyWhich} from './ordered'
import {asksOf, isOfEntry, NAMED} from './questions'
import type {Outcomes} from './quoted'
import {codesIn, isTripAsked, type Reader, read, type Sentence, type Topic} from './sentence'
import {isOfPast, saysAll} from './whole'
import {type OrderState, recordOf, stateOf} from './writes'

/*
 * What a sentence leaves to those before it: "còn tháng trước?", "14 lít", "ghi đi".
 */

type Block = {
  type: string
  text?: string
  id?: string
  name?: string
  input?: object
  tool_use_id?: string
  content?: string
}
export type Message = {role: 'user' | 'assistant'; content: string | Block[]}

/** Tool results come in the user's name too, but as blocks. */
const lastQuestion = (messages: readonly Message[]): number =>
  messages.findLastIndex(({role, content}) => role === 'user' && typeof content === 'string')

/** What the tools have said since the user did. */
export function outcomesSince(messages: readonly Message[]): Outcomes {
  const blocks = messages
    .slice(lastQuestion(messages) + 1)
    .flatMap(({content}) => (Array.isArray(content) ? content : []))
  return (tool, input) => {
    const isSame = (one: Block) =>
      !input || JSON.stringify(one.input ?? {}) === JSON.stringify(input)
    const call = blocks.findLast(one => one.name === tool && isSame(one))
    const result = blocks.find(({tool_use_id}) => call && tool_use_id === call.id)
    return result?.content && JSON.parse(result.content)
  }
}

/** Of so many questions, more than anybody refers to, a long chat is read anew for each answer. */
const REMEMBERED = 12

/**
 * What the user said last, with what it leaves to the sentences before it. Two questions in one sentence are
 * parted.
 */
export function meant(messages: readonly Message[], reader: Reader): readonly Sentence[] {
  const questions = messages.flatMap(({role, content}, index) =>
    role === 'user' && typeof content === 'string' ? index : [],
  )
  return meantIn(messages.slice(questions.at(-REMEMBERED) ?? 0), reader)
}

function meantIn(messages: readonly Message[], reader: Reader): readonly Sentence[] {
  const index = lastQuestion(messages)
  const content = messages[index]?.content
  const said = typeof content === 'string' ? content : ''
  const before = messages.slice(0, index)
  const spoken = lastQuestion(before) < 0 ? [] : meantIn(before, reader)
  const ordered = lastOrdered(spoken, outcomesSince(before))
  const last = spoken.at(-1)
  // Whoever asks of an order still speaks of it.
  const earlier = last?.act === 'recall' ? ordered?.order : last
  const state =
    ordered && earlier?.act === 'order' ? stateOf(ordered.order, ordered.outcomes) : 'saved'
  const own = ifStillOpen(ofToldCode(read(said, reader), earlier, before.at(-1)), earlier)
  if (own.act === 'alarm') return [{...own, ordered}]
  const alarm = last && staysAlarmed(last, own)
  if (alarm) return [{...own, act: 'alarm', alarm, ordered}]
  // What it costs to mend, nobody knows before it was looked at.
  const isItsCost =
    last?.act === 'alarm' &&
    own.topics.has('money') &&
    thingsOf(own).every(topic => ['service', 'repair'].includes(topic))
  if (isItsCost && !own.days.length) return [{...notKnown(own), alarm: undefined, ordered}]
  const ofOrder = (one: Sentence) => ordered && ofOrdered(one, ordered, earlier, reader.today)
  // A whole sentence needs nothing of those before it.
  const alone = [own, likeExample(own)].find(one => one && saysAll(one, reader.today))
  const mayBeOfOrder = own.act !== 'refusal' && (!alone || own.topics.has('record'))
  const asked = mayBeOfOrder ? ofOrder(own) : undefined
  if (asked) return [asked]
  const alike = lengthOf(own) > SHORT && !leadsOn.test(own.text) ? likeExample(own) : undefined
  const whole = alone ?? alike ?? inTalk(own, earlier, state, reader.today)
  const parted = partedQuestions(whole, earlier, reader)
  if (parted) return parted.map(one => ({...one, ordered}))
  // What it has said of a code may be asked about again.
  const isLost = earlier && isAsked(whole) && !asksOf(whole, reader.today)
  const isOfCodes = earlier?.code || earlier?.topics.has('codes') || earlier?.topics.has('symptom')
  const kept = isLost ? {...whole, previous: isOfCodes ? earlier : earlier.previous} : whole
  const likely = (lengthOf(whole) > FRAGMENT && likeExample(whole)) || kept
  const found =
    !isAsked(likely) || likely.code || isTripAsked(own.topics) || fitsWords(own, likely)
      ? likely
      : notKnown(likely)
  const clauses =
    isAsked(own) && !isKnown(found, reader.today) && understoodClauses(own, reader, !earlier)
  if (clauses) return clauses.map(one => ({...one, ordered}))
  return [(found.act === 'refusal' && ofOrder(found)) || {...found, ordered}]

  function likeExample(sentence: Sentence): Sentence | undefined {
    const isOpen = isAsked(sentence) && !asksOf(sentence, reader.today)
    // "How much should I set aside?" after an oil change is asked of that.
    const isOfWork = WORKS.some(topic => earlier?.topics.has(topic))
    const isItsCost = isOfWork && sentence.topics.has('money') && !sentence.days.length
    const isOfBefore =
      earlier && !thingsOf(sentence).length && (isItsCost || ofOthers.test(sentence.text))
    return isOpen && !isOfBefore ? asExample(sentence, reader.today) : undefined
  }
}

const ONE_OF_CODES = [
  ['first', 'đầu|đầu tiên|thứ nhất', '最初の|[一1]つ目'],
  ['second', 'thứ hai|thứ 2', '[二2]つ目|2番目'],
  ['third', 'thứ ba|thứ 3', '[三3]つ目|3番目'],
].map(([en, vi, ja]) => phrase(`\\b${en} (?:one|code)\\b|\\b(?:cái|mã|lỗi) (?:${vi})\\b|${ja}`))

const OF_FAULTS: readonly Topic[] = ['codes', 'trouble', 'danger', 'health', 'symptom', 'how']
const OF_REPAIR = topicSet('service repair codes trouble')
/** "Is it expensive to fix?" */
const asksForRepair = (said: Sentence): boolean =>
  isAsked(said) &&
  !said.days.length &&
  (['money', 'price', 'cheaper'] as const).some(topic => said.topics.has(topic)) &&
  !(['ever', 'last', 'total', 'monthly'] as const).some(topic => said.topics.has(topic)) &&
  thingsOf(said).every(topic => OF_REPAIR.has(topic))

/** "What does the second one mean?", once Kivo has told the codes of the car. */
function ofToldCode(said: Sentence, earlier?: Sentence, answer?: Message): Sentence {
  const isOfFaults = !earlier?.code && OF_FAULTS.some(topic => earlier?.topics.has(topic))
  const told = isOfFaults ? JSON.stringify(answer?.content ?? '') : ''
  const codes = [...new Set(codesIn(inOneCase(told)))]
  if (!said.code && asksForRepair(said) && codes.length) return {...said, code: codes[0], codes}
  const code = codes.find((_, index) => ONE_OF_CODES[index]?.test(said.text))
  return code && !said.code ? {...said, code, codes: [code]} : said
}

/** "Is it fixed?" once a code was spoken of, and "P0420?" once it was asked whether another is gone. */
function ifStillOpen(said: Sentence, earlier?: Sentence): Sentence {
  if (!earlier?.code || !isAsked(said)) return said
  const isOfPrice = said.topics.has('money') || said.topics.has('much')
  const isOfIt = thingsOf(said).every(topic => OF_TOLD_CODE.has(topic)) && !isOfPrice
  if (!said.code && isOfIt && !said.unknown.length && asksIfOpen.test(said.text))
    return {...earlier, act: 'question', text: said.text}
  if (!said.code && !thingsOf(said).length && !said.unknown.length && asksMeaning.test(said.text))
    return {...earlier, act: 'question', text: said.text}
  const isShort = !!said.code && lengthOf(said) <= SHORT && thingsOf(said).length === 1
  return isShort && asksIfOpen.test(earlier.text) ? {...said, text: earlier.text} : said
}
const asksMeaning = phrase('\\bmeans?\\b|\\bnghĩa là\\b|\\blà (?:gì|sao)\\b|意味|何のこと')
const OF_TOLD_CODE = topicSet('codes service repair trouble')

function inTalk(
  sentence: Sentence,
  earlier: Sentence | undefined,
  state: OrderState,
  today: string,
): Sentence {
  // The sheet was for another one.
  const isOtherVehicle = sentence.act !== 'question' && saysOnlyWhich(sentence)
  if (earlier?.act === 'order' && state === 'declined' && isOtherVehicle)
    return completed(earlier, sentence)
  const mayGoOn = ['question', 'remark', 'order', 'tale', 'thanks'].includes(sentence.act)
  if (!mayGoOn || !earlier) return sentence
  if (sentence.act === 'thanks' && earlier.act !== 'tale') return sentence
  // "Ah, make it the 20th" is still nothing that Kivo can do.
  const amends = TAKES_BACK.test(sentence.text) || sentence.days.length > 0
  const isOfNothing = thingsOf(sentence).every(topic => topic === 'drive')
  if (earlier.act === 'errand' && sentence.act === 'remark' && isOfNothing && amends)
    return {...sentence, act: 'errand'}
  if (earlier.act === 'change') return afterSaved(sentence)
  if (earlier.act === 'order')
    return ofWorkTold(earlier, sentence, today) ?? afterOrder(earlier, sentence, state)
  if (earlier.act === 'tale' && agrees(sentence)) {
    const topics = new Set<Topic>([...earlier.topics, 'refuel'])
    return completed({...earlier, topics, act: 'order'}, sentence)
  }
  return ['order', 'tale'].includes(sentence.act) ? sentence : followed(earlier, sentence, today)
}

/** "When is the next one?" after "thay nhớt rồi, hết 450k", which Kivo doesn't save. */
function ofWorkTold(order: Sentence, said: Sentence, today: string): Sentence | undefined {
  const works = WORKS.filter(topic => order.topics.has(topic))
  if (!works.length || said.act !== 'question' || said.unknown.length || said.days.length)
    return undefined
  if (thingsOf(said).some(topic => topic !== 'change')) return undefined
  const work = {...order, days: [], amounts: {}, topics: new Set<Topic>(works)}
  const asked = withTopicsOf(work, said)
  return asksOf(asked, today) ? asked : undefined
}

const BETWEEN_QUESTIONS = phrase(
  '[?.!;:,]+(?!\\d)|[、。]+|\\b(?:và|với|rồi|còn|and|then|also|plus)\\b|(?<=[\\u4e00-\\u9fff\\u30a0-\\u30ff])と',
)

/** "Tháng này tốn bao nhiêu xăng và chạy mấy cây?" Undefined unless each part is understood. */
function partedQuestions(
  whole: Sentence,
  before: Sentence | undefined,
  reader: Reader,
): Sentence[] | undefined {
  if (whole.act === 'order') return orderAndQuestion(whole, reader)
  // "Đừng ghi, cho hỏi giá dầu"
  const [first, ...later] = partsOf(whole).map(part => read(part, reader))
  if (whole.act === 'refusal' || first?.act === 'refusal') {
    const asked = later.filter(one => isAsked(one) && asksOf(one, reader.today))
    if (asked.length || whole.act === 'refusal') return asked.length ? asked : undefined
  }
  if (!isAsked(whole)) return undefined
  const parts = partsOf(whole)
  if (parts.length < 2) return undefined
  const isKnown = !!asksOf(whole, reader.today)
  let earlier = before
  const sentences = parts.map((part, index) => {
    const own = read(part, reader)
    // "Rửa xe mấy lần, hết bao nhiêu?"
    const more = index && !thingsOf(own).length && inTalk(own, earlier, 'open', reader.today)
    if (more && more !== own && asksOf(more, reader.today)) {
      earlier = more
      return more
    }
    // "This month" is said once for both.
    const shared = own.days.length ? own : withDays(own, whole.days)
    const sentence = [shared, own].find(one => asksOf(one, reader.today)) ?? own
    earlier = inTalk(sentence, earlier, 'open', reader.today)
    return earlier
  })
  // "Khi nào thay lốp, má phanh?" is one question.
  const isEach = sentences.every(
    one => (isKnown ? one.act === 'question' : isAsked(one)) && asksOf(one, reader.today),
  )
  // "How much is gas, and is it getting cheaper?" has half an answer.
  const isHalf =
    !isKnown &&
    sentences.every(({act}) => act === 'question') &&
    sentences.some(one => asksOf(one, reader.today))
  return isEach || isHalf ? sentences : undefined
}

const isKnown = (sentence: Sentence, today: string): boolean => {
  const asks = asksOf(sentence, today)
  return !!asks && !('vi' in asks)
}

const BETWEEN_CLAUSES = phrase(
  '[?.!;:,~]+(?!\\d)|[、。…]+|(?:けど|けれど|ので(?!す|しょ)|のに)|\\s-+\\s|\\b(?:nhưng(?: mà)?|tại vì|bởi vì|because|cause|cuz|but)\\b',
)
const hasOwnTime = ({topics}: Sentence): boolean =>
  ['ever', 'last', 'next', 'monthly', 'odometer'].some(topic => topics.has(topic as Topic))
/** "Going to Đà Lạt tomorrow, is the car OK?" */
const OF_PLANS: readonly Topic[] = ['trip', 'later', 'due']
/** Beside these a question may be of something else: "xe vợ mình, thay nhớt khi nào?" */
const CHANGES_ALL: readonly Topic[] = ['person', 'except', 'if', 'fleet']

/**
 * "Sorry to bother, when is my oil due? Got a trip coming up": what needs nothing of the rest is understood
 * whatever the rest says.
 */
function understoodClauses(
  {said, days}: Sentence,
  reader: Reader,
  isFirst: boolean,
): Sentence[] | undefined {
  const parts = said
    .normalize('NFKC')
    .split(BETWEEN_CLAUSES)
    .filter(part => part.trim())
  const clauses = parts.map(part => read(part, reader))
  const asks = ({act, topics}: Sentence) =>
    act === 'question' || ['how', 'what', 'when', 'where'].some(one => topics.has(one as Topic))
  const isAnyAsked = clauses.some(asks)
  const isWhole = (one: Sentence) =>
    (asks(one) || !isAnyAsked) &&
    (saysAll(one, reader.today) ||
      (isFirst && one.act === 'question' && isKnown(one, reader.today))) &&
    fitsWords(one, one)
  // "December was dear, what did I spend?" is asked of then.
  const isOfThose = (own: Sentence) =>
    days.length > 0 && !own.days.length && isOfPast(own, reader.today) && !hasOwnTime(own)
  const found = clauses.map(own => (isOfThose(own) ? withDays(own, days) : own))
  const first = found.find(isWhole)
  const known = found.map(one => isWhole(one) && (isAnyAsked || one === first) && one)
  const rest = clauses.filter((_, index) => !known[index])
  const mayChange = (one: Sentence) =>
    // "Sorry to bother" takes nothing back.
    (TAKES_BACK.test(one.text) && (thingsOf(one).length > 0 || one.days.length > 0)) ||
    ['order', 'refusal', 'change'].includes(one.act) ||
    CHANGES_ALL.some(topic => one.topics.has(topic))
  if (parts.length < 2 || !known.some(Boolean) || rest.some(mayChange)) return undefined
  // "20 km a day, what does petrol cost me a month?" isn't asked of the last month.
  const isOfWay = rest.some(({topics}) => topics.has('way'))
  if (isOfWay && known.some(one => (one ? one.topics.has('fuel') : false))) return undefined
  // "The price of petrol, same everywhere?" is asked with its last clause.
  if (/[?？]\s*$/.test(said) && !known.at(-1) && clauses.at(-1)?.act === 'remark') return undefined
  // "The pedal feels odd, is the car OK?" isn't asked of its codes.
  const isStrange = rest.some(
    one =>
      one.unknown.some(({text}) => !isName(text, one.said)) &&
      !one.days.some(({ago}) => ago < 0) &&
      !OF_PLANS.some(topic => one.topics.has(topic)),
  )
  const ofSafety = isStrange && known.find(one => one && asksIfSafe(one))
  if (ofSafety) return [{...ofSafety, act: 'alarm', alarm: 'check'}]
  // Another question has no answer, which Kivo says.
  return clauses.flatMap(
    (own, index) => known[index] || (own.act === 'question' ? notKnown(own) : []),
  )
}

const partsOf = ({said}: Sentence): string[] =>
  said.split(BETWEEN_QUESTIONS).filter(part => part.trim())

/** "Ghi 300k xăng rồi cho biết tháng này tốn bao nhiêu" */
function orderAndQuestion(whole: Sentence, reader: Reader): Sentence[] | undefined {
  const parts = partsOf(whole)
  const questions = parts
    .map(part => read(part, reader))
    // "…, odo 49249 được không?" is part of the order.
    .filter(one => one.act === 'question' && !saysFigures(one) && asksOf(one, reader.today))
  const rest = parts.filter(part => !questions.some(({said}) => said === part.trim())).join(', ')
  const order = read(rest, reader)
  return questions.length && order.act === 'order' ? [order, ...questions] : undefined
}

const without = ({topics}: Sentence, ...some: Topic[]): ReadonlySet<Topic> =>
  new Set([...topics].filter(topic => !some.includes(topic)))
const withDays = (sentence: Sentence, days: Sentence['days']): Sentence =>
  days.length ? {...sentence, days, topics: new Set([...sentence.topics, 'days'])} : sentence

const isYes = phrase(
  '^(?:(?:ừ|ờ|vâng|dạ|đúng|phải|có|ok|okay|yes|yeah|yep|sure)\\b(?! \\S+ \\S+ \\S+)|はい|うん|そう|お願い)',
)
/** "Ừ", "ghi đi" */
const agrees = (sentence: Sentence): boolean =>
  !saysFigures(sentence) && (sentence.act === 'order' || isYes.test(sentence.text))

const saysFigures = ({amounts, isUnclear}: Sentence): boolean =>
  isUnclear || Object.keys(amounts).length > 0

const ADDS = phrase('^(?:và|cả|thêm|kèm|với|and|plus|also|with)\\b')

/** What may be said of a refuel or a reading. Any other word makes another thing of it: "rửa xe 60k". */
const OF_RECORD = topicSet(
  `fuel fuelType refuel fullTank station tank odometer price eachLitre litres money total sum volume distance way
   much record vehicle filler days hello thanks occasion left`,
)
const isOfRecord = ({act, topics, unknown}: Sentence): boolean =>
  act !== 'question' &&
  unknown.every(({text}) => TAKES_BACK.test(text)) &&
  [...topics].every(topic => OF_RECORD.has(topic))

/** "Yes, full", "30 lít", "hôm qua ở Petrolimex": says of which it is something, but not what. */
function isBare(sentence: Sentence): boolean {
  const {topics, amounts, days, text, place} = sentence
  const isFull = saysFull(text) !== undefined
  const isOfOwn = ['refuel', 'fuel', 'odometer', 'price'].some(topic => topics.has(topic as Topic))
  if (isOfOwn) return isFull && !saysFigures(sentence)
  return !amounts.odometer && (saysFigures(sentence) || isFull || days.length > 0 || !!place)
}

/** What follows an order goes on with it only as far as it speaks of nothing else. */
function afterOrder(order: Sentence, more: Sentence, state: OrderState): Sentence {
  if (state === 'saved') return afterSaved(more)
  // "Ghi lại giùm đi"
  const isAnyway = !saysFigures(more) && insists.test(more.text)
  if (state === 'declined' && isAnyway && thingsOf(more).every(topic => topic === 'drive'))
    return completed(order, more)
  if (!isOfRecord(more)) return more
  // "The odometer was 48300" is no reading of now.
  const isOfThen = !!more.amounts.odometer && inThePast.test(more.text)
  const corrects = (isOfThen || TAKES_BACK.test(more.text)) && saysFigures(more)
  // "Rửa xe 50k", "à nhầm, 60k" is still no refuel.
  if (state === 'closed')
    return TAKES_BACK.test(more.text) && isBare(more) ? completed(order, more) : more
  if (state === 'declined') return corrects || isBare(more) ? completed(order, more) : more
  const isOfOther =
    recordOf(order) === 'odometer.create' &&
    (more.topics.has('fuel') || more.topics.has('refuel') || more.topics.has('volume'))
  // "Hôm qua đổ xăng", and then "đổ 350k".
  const {tong_tien, so_lit} = more.amounts
  // Where its figures weren't understood, one of another day is a refuel of its own.
  const isOther = order.isUnclear && more.days.length > 0
  const isAnswer = !isOther && !Object.keys(order.amounts).length && (tong_tien || so_lit)
  const goesOn = isAnswer || isBare(more) || ADDS.test(more.text) || agrees(more)
  return !isOfOther && (corrects || goesOn) ? completed(order, more) : more
}

/** "14 lít" and "à, đổ đầy bình đấy" would have what was saved to be another; "và 250k hôm 30" is one more. */
function afterSaved(more: Sentence): Sentence {
  const {text, days, amounts, topics} = more
  // "And yesterday?"
  if (/[?？]\s*$/.test(more.said)) return more
  const takesBack = TAKES_BACK.test(text)
  const says = saysFigures(more) || days.length > 0 || saysFull(text) !== undefined
  if (!isOfRecord(more) || !says || !(takesBack || isBare(more))) return more
  // "Log 150k for the Rebel"
  const isWhole =
    ADDS.test(text) ||
    days.length > 0 ||
    Object.keys(amounts).length > 1 ||
    more.namesVehicle ||
    topics.has('record')
  return !takesBack && saysFigures(more) && isWhole
    ? {...more, act: 'order', topics: new Set<Topic>([...topics, 'refuel'])}
    : {...more, act: 'change'}
}

const saysThousands = phrase('\\d ?k\\b|\\b(?:nghìn|ngàn|đ|đồng|dong|thousand|grand)\\b|千|ドン|円')

/** "Odo 49300" and then "no, 49350"; beside a sum, a bare figure is another for the one that it is nearer to. */
function correctsReading({odometer, tong_tien}: Sentence['amounts'], more: Sentence): boolean {
  const {reading, text} = more
  if (!odometer || reading < 1000) return false
  if (!tong_tien) return true
  const isMoney = reading % 1000 === 0 && saysThousands.test(text)
  const farFrom = (one: number) => Math.abs(Math.log(reading / one))
  return !isMoney && farFrom(odometer) < farFrom(tong_tien)
}

function completed(order: Sentence, more: Sentence): Sentence {
  // Figures that nobody could place are said anew, and so is money in another currency.
  const {currency: _, ...units} = order.units
  const isAnew = order.isUnclear && saysFigures(more)
  const isReading = !more.units.currency && correctsReading(order.amounts, more)
  const said = isReading ? {odometer: more.reading} : more.amounts
  return {
    ...order,
    text: `${order.text}, ${more.text}`,
    said: `${order.said}, ${more.said}`,
    days: more.days.length ? more.days : order.days,
    place: more.place ?? order.place,
    amounts: isAnew ? said : {...order.amounts, ...said},
    units: {...(more.amounts.tong_tien ? units : order.units), ...more.units},
    isUnclear: isAnew ? more.isUnclear : order.isUnclear || more.isUnclear,
    reading: more.reading || order.reading,
  }
}

const ofNow = phrase(
  '^(?:(?:thế|vậy|còn|ok|okay|and|what about|how about|so) )*(?:bây giờ|giờ|hiện tại|hiện giờ|lúc này|now|right now|today)\\b(?: thì sao)?\\W*$|^(?:じゃあ?|では)?、?(?:今|現在)は?\\W*$',
)

const isNearby = phrase('\\b(?:gần|quanh|near\\w*|close\\w*|around|find)\\b|近|最寄|周辺')

/** What more is asked about a trouble code: "nặng không?", "sửa hết bao nhiêu?" */
const OF_CODE = topicSet('danger money price much service cheaper why change')
const BESIDE_CODE = topicSet(
  `much what need drive codes trouble change total filler vehicle person later repair upkeep charge monthly days left
   beyond record distance if how`,
)

const ofDriving = phrase('\\b(?:chạy|đi|lái|driv(?:e|ing)|rid(?:e|ing)|trip)\\b|走|乗|運転')

const saysBoth = phrase(
  '\\b(?:both|all (?:of them|three|together)|cả (?:hai|2|ba|3)|cộng lại|gộp lại)\\b|両方|合わせて',
)
const asksWhich = phrase('\\bwhich\\b|どっち|どちら|\\b(?:con|cái|chiếc) nào\\b')
const WAY = topicSet('distance drive odometer')
/** What an entry in the log tells. */
const OF_ENTRY = topicSet('when where money price much litres eachLitre occasion station total')
const WORKS = NAMED.split('|') as Topic[]

/** The entry of which Kivo has told, or the last of the works that it has said are due. */
function entryOf(earlier: Sentence, today: string): Sentence | undefined {
  if (isOfEntry(earlier, today)) return earlier
  const works = WORKS.filter(topic => earlier.topics.has(topic))
  const last = {...earlier, days: [], topics: new Set<Topic>([...works, 'last', 'occasion'])}
  return works.length && isOfEntry(last, today) ? last : undefined
}

/** "How many km have I done on them?" */
const onThem = phrase('\\bon (?:them|those|these|that|it)\\W*$')

/** "And what did they do?" */
const wasDone = phrase(
  '\\bwhat (?:did|was|were|have|has)\\b|\\blàm (?:gì|những gì|cái gì|mấy cái gì)\\b|何(?:を)?(?:し|やっ)(?:た|て)',
)

/** "Hết bao nhiêu?", "lúc đó odo mấy?", "how far since?" after "lần cuối đổ xăng là khi nào?" */
function ofEntry(earlier: Sentence, said: Sentence, today: string): Sentence | undefined {
  const {topics, text, days} = said
  if (earlier.isOfThen && ofNow.test(text))
    return {...said, act: 'question', topics: new Set<Topic>(['odometer'])}
  const isThen = ofThen.test(text)
  const isSinceThen = topics.has('sinceThen') || (topics.has('distance') && onThem.test(text))
  const isOfWay = [...WAY].some(topic => topics.has(topic as Topic))
  // "What did the car cost?" is asked of all of it.
  const isOfCar = topics.has('vehicle') && topics.has('money')
  if (days.length || isOfCar || isNearby.test(text) || said.namesVehicle) return undefined
  const entry = WORKS.some(topic => topics.has(topic)) ? undefined : entryOf(earlier, today)
  if (!entry) {
    if (isSinceThen) return notKnown(said)
    if (!isThen || !isOfWay) return undefined
    return earlier.days.length ? withDays({...said, isOfThen: true}, earlier.days) : notKnown(said)
  }
  // Kivo knows the last one only.
  if (entry === earlier && ONE_BEFORE.test(text)) return notKnown(said)
  if (isSinceThen) return {...entry, act: 'question', isSinceThen}
  const isOfIt = [...topics].every(
    topic =>
      OF_ENTRY.has(topic) ||
      ASIDE.has(topic) ||
      ['what', 'how', 'yet'].includes(topic) ||
      // "How much in total?"
      (topic === 'ever' && topics.has('total')) ||
      (entry.topics.has(topic) && topic !== 'last') ||
      // "How much is gas?" is asked of now.
      (isThen && topic === 'fuel') ||
      ((isThen || inThePast.test(text)) && WAY.has(topic)),
  )
  const isAsked =
    isThen ||
    isOfWay ||
    (topics.has('what') && wasDone.test(text)) ||
    [...topics].some(topic => OF_ENTRY.has(topic))
  if (!isOfIt || !isAsked || (entry !== earlier && !isThen && !inThePast.test(text)))
    return undefined
  const of = (...some: Topic[]) => some.filter(topic => topics.has(topic))
  const more = {...entry, topics: new Set([...entry.topics, ...of('price', 'eachLitre')])}
  const asked = asksOf(more, today) ? more : entry
  return {...asked, act: 'question', isOfThen: isOfWay, isSinceThen: false}
}

const judges = phrase(
  [
    "^(?:(?:and|so|but|ok|hmm?|oh)[ ,]+)*(?:is|isn't|was|are|were) (?:that|it|this|those)\\b.*\\b(?:normal|usual|a lot|much|high|low|good|bad|ok|okay|fine|expensive|cheap|reasonable|average|urgent|serious)\\b",
    '(?:bình thường|gấp|nhiều|ít|cao|thấp|đắt|mắc|rẻ|hao|ổn|tốt|tệ) (?:không|chưa|hay|chứ|hả|vậy|nhỉ)\\b',
    '\\bcompared (?:to|with) what\\b|so với (?:gì|cái gì|ai)\\b|何と比べ',
    '急(?:いだ|ぐ)',
    '(?<!ど(?:っち|ちら)(?:の(?:ほう|方))?が?)(?:普通|多い|少ない|高い|安い|悪い|良い|いい)(?:ほう|方|の|です|か|な|かな)*\\?',
  ].join('|'),
)
const OF_JUDGEMENT = topicSet(
  'trouble danger compare average cheaper much how filler what beyond left money fuel vehicle',
)
const BESIDE_MEASURE = topicSet('much total how what yet ever compare average cheaper monthly')
const OF_MEASURE = topicSet(
  'money fuel refuel charge service repair upkeep distance drive days litres',
)

/** "Is that normal?" is asked of what was just told: a consumption has its measure, costs and ways a usual month. */
function judged(earlier: Sentence, said: Sentence, today: string): Sentence | undefined {
  const {topics, text, days, namesVehicle} = said
  // "Is that normal for a City?" is asked of the same.
  const isOfIt = !days.length && (!namesVehicle || pointsBack.test(text))
  if (
    !isOfIt ||
    lengthOf(said) > 2 * SHORT ||
    !judges.test(text) ||
    ![...topics].every(topic => OF_JUDGEMENT.has(topic))
  )
    return undefined
  if (['consumption', 'heat'].some(topic => earlier.topics.has(topic as Topic)))
    return {...earlier, act: 'question'}
  // "Is it urgent?" is asked of the work that is due.
  const works = WORKS.filter(topic => earlier.topics.has(topic))
  if (works.length && topics.has('danger'))
    return {...earlier, act: 'question', topics: new Set<Topic>([...works, 'due'])}
  // Of these it is asked anew: "is it serious?"
  const isOfCar = ['codes', 'trouble', 'danger', 'health', 'symptom', 'heat', 'battery', 'coolant']
  if (earlier.code || isOfCar.some(topic => earlier.topics.has(topic as Topic))) return undefined
  const measured = [...earlier.topics].filter(topic => OF_MEASURE.has(topic))
  const usual = {
    ...earlier,
    topics: new Set<Topic>([...measured, 'average', 'compare']),
  }
  const isMeasure = [...earlier.topics].every(
    topic => OF_MEASURE.has(topic) || ASIDE.has(topic) || BESIDE_MEASURE.has(topic),
  )
  const isOfMonths = earlier.days.every(({unit}) => unit === 'month')
  return isMeasure && isOfMonths && asksOf(usual, today)
    ? {...usual, act: 'question'}
    : notKnown(said)
}

const includes = phrase(
  '\\b(?:tính|cộng|kể|gồm) (?:cả|luôn|thêm)\\b|\\bincluding\\b|\\b(?:include|with|add|plus|count) .*\\b(?:too|as well|included)\\b|(?<!不)含め|込み|も?入れ(?:ると|たら)',
)
const AT_THE_PUMP = topicSet('fuel fuelType refuel station sum volume')
/** Once prices were spoken of: "and for 500k?", "what about diesel?", "how far does that take me?" */
function ofPrices(earlier: Sentence, said: Sentence): Sentence | undefined {
  const has = (sentence: Sentence, ...some: Topic[]) =>
    some.some(topic => sentence.topics.has(topic))
  const asksForPrice =
    has(earlier, 'price', 'eachLitre') ||
    (has(earlier, 'much') && !has(earlier, 'money', 'ever', 'last', 'days'))
  const isOfPrices =
    (asksForPrice || has(earlier, 'sum', 'volume')) &&
    thingsOf(earlier).every(topic => AT_THE_PUMP.has(topic))
  if (!isOfPrices || said.days.length) return undefined
  if (has(earlier, 'sum') && has(said, 'distance'))
    return {...earlier, act: 'question', topics: new Set<Topic>(['sum', 'distance'])}
  if (!thingsOf(said).every(topic => AT_THE_PUMP.has(topic))) return undefined
  if (has(said, 'sum')) return {...said, act: 'question', topics: new Set<Topic>(['sum', 'litres'])}
  if (!has(said, 'fuelType')) return undefined
  if (has(earlier, 'sum', 'volume')) return {...earlier, text: said.text}
  return {...said, act: 'question', topics: new Set<Topic>(['fuel', 'fuelType', 'price'])}
}

const sumsUp = phrase('\\b(?:cộng|gộp) lại\\b|\\b(?:al)?together\\b|合わせて|合計')
/** Said alone: "and in total on everything?" */
const asksForAll = phrase(
  [
    '^(?:(?:and|so|ok|but|what about|how about|how much|what|was|is|it|that|did i|i|spend|spent|pay|paid|in total|total|for|on|with)[ ,]+)*(?:everything|all in|all costs|all expenses|the whole lot|all told)(?: (?:in total|together|combined|included|all in))*\\W*$',
    '^(?:(?:còn|thế|vậy|và|rồi|tính|cộng|gộp|hết|tổng cộng|tổng|chi phí|cho)[ ,]+)*(?:tất cả(?: (?:mọi thứ|chi phí|các khoản|các chi phí))?|mọi thứ|mọi khoản|mọi chi phí)(?: (?:thì sao|là bao nhiêu|bao nhiêu|hết bao nhiêu|hết nhiêu|nhiêu|thì|vậy|luôn))*\\W*$',
    '^(?:じゃあ|では|で)?、?(?:全部|すべて|全て|全費用|何もかも)(?:込み|合わせ|ひっくるめ)?(?:だと|では|で|て|の)?(?:は)?(?:いくら)?(?:ですか|だった|でした)?(?:か)?\\W*$',
  ].join('|'),
)
const asksForTotal = phrase(
  '^(?:(?:and|so|ok|how much|what|was|is|it|that)[ ,]+)*(?:in total|overall|total)\\W*$|^(?:(?:còn|thế|vậy|và) )*tổng cộng(?: (?:là|thì|sao|hết|bao nhiêu|nhiêu))*\\W*$|^トータル(?:で|だと)?(?:は|いくら)*\\W*$',
)
/** "Including repairs?" after the fuel of a month is asked of all that it cost. */
function included(earlier: Sentence, said: Sentence, today: string): Sentence | undefined {
  const isCost = ['money', 'fuel', 'service'].some(topic => earlier.topics.has(topic as Topic))
  const isOfOneTime = earlier.topics.has('money') && !earlier.daysBefore?.length
  const isOfAll = asksForAll.test(said.text) || (isOfOneTime && asksForTotal.test(said.text))
  if (isCost && isOfAll) return allOf(earlier, {...said, unknown: []}, today)
  const isMore = ['fuel', 'service'].some(topic => said.topics.has(topic as Topic))
  const isSum = sumsUp.test(said.text) && !thingsOf(said).length && !earlier.daysBefore?.length
  if (isCost && isSum && !said.topics.has('ever')) return allOf(earlier, said, today)
  if (!isCost || said.topics.has('except') || !includes.test(said.text)) return undefined
  // "Is insurance in it?"
  if (!isMore && !said.topics.has('total'))
    return WORKS.some(topic => said.topics.has(topic)) ? notKnown(said) : undefined
  return allOf(earlier, said, today)
}

/** All costs of the time that was spoken of. */
function allOf(earlier: Sentence, said: Sentence, today: string): Sentence | undefined {
  const topics = new Set<Topic>(['money', ...(earlier.topics.has('ever') ? ['ever' as const] : [])])
  const all = withDays({...said, topics}, said.days.length ? said.days : earlier.days)
  return asksOf(all, today) ? {...all, act: 'question'} : undefined
}

/** "Còn tháng trước?", "còn lốp?", "sửa hết bao nhiêu?" leave out what was asked about before. */
function followed(earlier: Sentence, said: Sentence, today: string): Sentence {
  const more = said.unknown.length || said.code ? undefined : ofEntry(earlier, said, today)
  if (more) return more
  const isOfAll = asksForAll.test(said.text)
  if ((said.unknown.length && !isOfAll) || said.code || said.topics.has('kivo')) return said
  if (!asksOf(earlier, today)) {
    // "Xe máy thì sao?" is still asked of what Kivo doesn't know.
    const isOfVehicle = said.topics.has('vehicle') && !thingsOf(said).length && !said.days.length
    if (isAsked(earlier) && isOfVehicle && leadsOn.test(said.text)) return notKnown(said)
    if (earlier.previous) return followed(earlier.previous, said, today)
    // "Yesterday, then?"
    const isOfDays = isAsked(earlier) && said.days.length > 0 && !thingsOf(said).length
    const isOpen = isOfDays && !said.topics.has('money') && !said.topics.has('vehicle')
    return isOpen || leansOn(said) ? notKnown(said) : said
  }
  // "And both together?" after two vehicles
  if (
    earlier.namesVehicle &&
    !earlier.daysBefore?.length &&
    !said.days.length &&
    saysBoth.test(said.text)
  )
    return {...earlier, act: 'question', topics: new Set<Topic>([...earlier.topics, 'fleet'])}
  const whole =
    judged(earlier, said, today) ?? included(earlier, said, today) ?? ofPrices(earlier, said)
  if (whole) return whole
  const topics = [...said.topics]
  // "What would that cost?" depends on what is wrong.
  const isOfFaults =
    !earlier.code && ['trouble', 'danger', 'health'].some(one => earlier.topics.has(one as Topic))
  const isOfRepair = thingsOf(said).every(topic => ['service', 'repair'].includes(topic))
  const isOpenCost =
    isOfRepair && !earlier.previous && !said.days.length && !topics.includes('ever')
  if (isOfFaults && topics.includes('money') && (isOpenCost || leansOn(said)))
    return {...said, act: 'question', topics: new Set<Topic>(['codes', 'money'])}
  // "How many days until the car's runs out?", once insurance was spoken of, isn't asked of the tank.
  const isOfWork = WORKS.some(topic => earlier.topics.has(topic))
  const isOfTank = ['fuel', 'refuel', 'tank'].some(topic => said.topics.has(topic as Topic))
  if (said.topics.has('runOut') && isOfWork && !isOfTank) {
    const due = new Set<Topic>([...without(said, 'runOut', 'vehicle'), 'due'])
    return withTopicsOf(earlier, {...said, topics: due})
  }
  const {daysBefore = []} = earlier
  // "Which of them was more?", "both together?"
  const compares = ['compare', 'cheaper', 'most', 'whichMonth', 'total'].some(topic =>
    said.topics.has(topic as Topic),
  )
  // "Which bill was the biggest?" after all vehicles is asked of the one in use.
  const ofBills = ['what', 'most', 'money'].every(topic => said.topics.has(topic as Topic))
  if (earlier.topics.has('fleet') && ofBills) return withDays(said, earlier.days)
  // "Which one uses more?" after two vehicles.
  const comparesVehicles = ['compare', 'cheaper', 'most', 'least'].some(topic =>
    said.topics.has(topic as Topic),
  )
  if (earlier.namesVehicle && comparesVehicles && asksWhich.test(said.text))
    return {...earlier, act: 'question', topics: new Set<Topic>([...earlier.topics, 'fleet'])}
  if (compares && daysBefore.length && !said.days.length) {
    const asked = {...earlier, topics: without(earlier, 'count', 'litres')}
    const both = withDays(asked, [...daysBefore, ...earlier.days])
    return {...both, act: 'question', topics: new Set<Topic>([...both.topics, 'compare'])}
  }
  // "How much has it run?", "how much a month?"
  const isOfMeasure = ['distance', 'left', 'monthly', 'average', 'upkeep', 'score'].some(topic =>
    said.topics.has(topic as Topic),
  )
  const isOfCode =
    !isOfMeasure &&
    topics.some(topic => OF_CODE.has(topic)) &&
    topics.every(topic => OF_CODE.has(topic) || BESIDE_CODE.has(topic))
  const isNow = said.days.every(({unit, ago}) => unit === 'day' && ago <= 0)
  // "Is the car OK?" and "chạy tiếp được không?" are asked of all that it has: another code may forbid it.
  const isOfCar =
    (said.topics.has('vehicle') && !said.topics.has('service')) ||
    (said.topics.has('danger') && ofDriving.test(said.text))
  const ofCodes = [earlier, earlier.previous].find(
    one => one?.code || one?.topics.has('codes') || one?.topics.has('symptom'),
  )
  if (isOfCode && isNow && ofCodes) {
    if (isOfCar) return {...said, previous: ofCodes}
    const isOfPrice = ['money', 'price', 'much', 'cheaper'].some(one =>
      said.topics.has(one as Topic),
    )
    // "Should I have it fixed right away?" isn't asked of the price.
    const asked = isOfPrice ? said : {...said, topics: new Set<Topic>(['danger'])}
    return {...withTopicsOf(ofCodes, asked), text: said.text}
  }
  if (earlier.code) return said

  const [last] = earlier.days
  const before = last && ONE_BEFORE.test(said.text) && oneBefore(today, last)
  // "More than the month before?" is asked of both.
  const both = before && said.topics.has('compare') ? [last, before] : before ? [before] : []
  // "More than in November?" after December is asked of both.
  const isOfBoth =
    !before &&
    said.topics.has('compare') &&
    said.days.length === 1 &&
    earlier.days.length === 1 &&
    said.days[0]?.unit === earlier.days[0]?.unit
  const sentence = before
    ? withDays({...said, topics: without(said, 'beyond')}, both)
    : isOfBoth
      ? withDays(said, [...earlier.days, ...said.days])
      : said
  const named = thingsOf(said)
  const hasTime = sentence.days.length > 0 || said.topics.has('ever')
  const asks = topics.some(topic => ASPECTS.has(topic))
  // "Tires?", "修理は？"
  const isCorrection = hasTime ? TAKES_BACK.test(said.text) : said.topics.has('except')
  // "バイクのは？"
  const isOfVehicle =
    said.topics.has('vehicle') && topics.every(topic => ASIDE.has(topic) || OPEN.has(topic))
  const goesOn =
    leadsOn.test(said.text) || isCorrection || isOfVehicle || (!asks && lengthOf(said) <= FRAGMENT)
  const isCounted =
    ['money', 'count', 'litres'].some(topic => said.topics.has(topic as Topic)) ||
    (said.topics.has('what') && said.topics.has('service'))
  // "Đổ mấy lần?" is short for the same days.
  const isShort = isCounted && !hasTime && lengthOf(said) <= SHORT
  const isLeaning = !named.length && (said.namesVehicle || !said.topics.has('vehicle'))
  const isWhole = !!asksOf(sentence, today)
  // It is read now, whatever days were spoken of.
  if (isWhole && (named.includes('odometer') || named.includes('consumption'))) return sentence
  // "How was last month?" and "more than last week?" leave open what is asked.
  const isOpen = (topic: Topic) => topic === 'how' || (topic === 'compare' && said.days.length < 2)
  const asksMore = topics.some(topic => ASPECTS.has(topic) && !isOpen(topic))
  if (!goesOn && !isShort && (!isLeaning || (isWhole && hasTime && asksMore))) return sentence
  const readings = [
    ...(named.length ? [] : [withTopicsOf(earlier, sentence)]),
    merged(earlier, sentence, named, today),
  ]
  const found = readings.find(one => asksOf(one, today)) ?? sentence
  // "I mean 2026" leaves nothing of the year before it.
  const isOther = (said.days.length > 0 || before) && !TAKES_BACK.test(inOneCase(said.said))
  return isOther ? {...found, daysBefore: earlier.days} : found
}

/** "Hết bao nhiêu?" after "bao giờ đổ xăng?" asks more of the same. */
function withTopicsOf(earlier: Sentence, said: Sentence): Sentence {
  const {topics, namesVehicle} = said
  // "What did I spend the most on?" no longer asks for a month, nor "the next one?" for the last.
  const asksAnew = topics.has('what') && topics.has('money')
  const isToCome = topics.has('left') && topics.has('when')
  const asksForNext = topics.has('next') || topics.has('due') || isToCome
  const asksForLast = topics.has('last') && topics.has('occasion')
  const known = without(
    earlier,
    ...(asksAnew ? (['whichMonth', 'when'] as const) : []),
    ...(topics.has('average') || topics.has('monthly') ? (['most', 'what'] as const) : []),
    ...(topics.has('most') ? (['average', 'compare'] as const) : []),
    ...(asksForLast ? (['next', 'due', 'left', 'need', 'trouble'] as const) : []),
    ...(asksForNext ? (['last', 'occasion', 'yet', 'ever', 'money'] as const) : []),
  )
  // "Còn con Rebel?" doesn't ask what is left.
  const asked = [...topics].some(topic => ASPECTS.has(topic) && !OPEN.has(topic))
  const more = asked ? topics : without(said, 'left', 'how')
  return withDays(
    {
      ...earlier,
      namesVehicle,
      isSinceThen: false,
      act: said.act,
      topics: new Set([...known, ...more]),
    },
    said.days,
  )
}

/** The earlier sentence, with what the new one names in place of its own. */
function merged(
  earlier: Sentence,
  said: Sentence,
  named: readonly Topic[],
  today: string,
): Sentence {
  // "What did the tyres cost?" isn't asked of yesterday, how far one drove then.
  const isOfWork = named.some(topic => WORKS.includes(topic))
  const isKept =
    isOfPast(earlier, today) && !(isOfWork && earlier.days.every(({unit}) => unit === 'day'))
  // The last time may have been on another day than those.
  const days = said.days.length || said.topics.has('last') || !isKept ? said.days : earlier.days
  const asked = [...said.topics].filter(topic => ASPECTS.has(topic) && !OPEN.has(topic))
  const things = named.length ? said : earlier
  const aspects = asked.length ? said : earlier
  const topics = new Set<Topic>([
    ...[...things.topics].filter(topic => !ASPECTS.has(topic)),
    ...[...aspects.topics].filter(topic => ASPECTS.has(topic)),
  ])
  topics.delete('days')
  // "And how much of that was repairs?"
  if (earlier.topics.has('ever') && !said.days.length) topics.add('ever')
  const {heard, code, codes, text} = things
  return withDays({...said, heard, code, codes, text, topics}, days)
}
