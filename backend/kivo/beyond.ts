import {phrase} from '@/recognition/phrases'
import type {Topic} from './sentence'

/*
 * Questions that no log answers, whatever they name: where something may be had, and what follows if it isn't done.
 */

const asksForPlace = phrase(
  [
    '\\b(?:nearby|near (?:me|here|us|by)|nearest|closest|close by|around here)\\b',
    '\\bwhere (?:can|(?:could|should|do|would) (?:i|we|you|one))\\b',
    '\\b(?:quanh đây|xung quanh|gần (?:nhà|chỗ này|mình|tôi|tui|em))\\b',
    '(?<!\\blần (?:\\S+ )*)\\b(?:gần đây|ở đây|gần nhất) (?:có(?! (?:sửa|thay|làm|đi|chạy|đổ|bị|tốn|rửa))|chỗ|ở đâu)\\b|\\b(?:có|chỗ|tiệm|bãi|gara|garage) .*(?<!lần .*)\\bgần (?:đây|nhất)\\b',
    '近く|この辺|このへん|最寄り|付近|周辺|どこで.*(?:でき|られ|ればいい|たらいい)',
  ].join('|'),
)
/** Of these the phone knows the places, and of the weather what it is like there. */
const HAS_PLACES: readonly Topic[] = [
  'station',
  'charger',
  'fuel',
  'refuel',
  'charge',
  'weather',
  'record',
]

const asksWhatFollows = phrase(
  [
    '\\bwhat (?:happens|would happen|will happen|could happen)\\b|\\bwhat if\\b',
    '^(?:(?:nếu|lỡ|mà|rồi|vậy|thế) )*(?:không|chưa|trễ|quên|bỏ|(?:để )?(?:quá|hết|trễ) hạn)\\b.* (?:thì sao|thì bị gì|có sao|bị (?:gì|sao)|sao không)\\b',
    '(?:ら|と|ば|まま)、?どうな(?:る|り)',
  ].join('|'),
)
/** What is wrong with the car tells what may follow, and prices what a sum buys. */
const HAS_OUTCOME: readonly Topic[] = ['codes', 'code', 'danger', 'symptom', 'sum', 'volume', 'way']

/** "How much is a new battery?" isn't asked of those in the log. */
const asksInGeneral = phrase(
  '\\bhow much (?:is|are|do|does|would|will|for) (?:an?|new|some) |\\bwhat (?:do|does|would) (?:an?|new) .*\\bcosts?\\b|\\b(?:do|does|can|should) (?:an?|new) .*\\blast\\b|\\bhow much (?:is|are|does) .*\\bhere\\W*$',
)
/** "Which oil does it take?" */
const asksForKind = phrase(
  '\\b(?:which|what) (?:\\w+ )?(?:tyres?|tires?|battery|oil|spark plugs|coolant|brake fluid) (?:do|does|is|are|should) (?:i|we|my|it|the|in|on)\\b(?!.*\\b(?:due|need|next|last)\\b)',
)
/** Of two kinds of petrol. */
const asksForDifference = phrase('\\bdifference between\\b')
/** "Can I park here?", "tự thay được không?" */
const asksIfPossible = phrase(
  '^(?:(?:and|so|but) )*(?:can|may|could) (?:i|we|you|one)\\b|\\btại nhà (?:được|đc) không\\b|\\btự (?:thay|làm|sửa|rửa|bơm|vá)\\b|自分で',
)
/** What was paid for parking the log tells, but not where the car stands. */
const parks = phrase(
  '\\b(?:park(?:ed|ing)?|\\u0111\\u1eadu|dau(?= (?:xe|o dau))|\\u0111\\u1ed7(?! (?:xăng|dầu|đầy))|dựng)\\b|\\b(?:để|gửi|cất) (?:(?:xe|con|chiếc|nó) )?(?:ở )?(?:đâu|chỗ nào)\\b|駐車|[停止と]め',
)
const COSTS: readonly Topic[] = ['money', 'price', 'much', 'sum']
const WORKS: readonly Topic[] = [
  'part',
  'chore',
  'service',
  'change',
  'insurance',
  'papers',
  'licence',
]
const ASKS_OF_LOG: readonly Topic[] = [
  ...(['last', 'next', 'when', 'due', 'money', 'much', 'record'] as const),
  ...(['danger', 'drive', 'trouble', 'fuel', 'refuel'] as const),
]

/** "What is 10W-40 oil?", "Which of the times was that?" */
const asksWhatItIs = phrase(
  '\\blà (?:gì|cái gì)\\W*$|(?:って|とは)、?(?:何|なに|なん)(?:ですか|なの|だっけ|のこと)*\\W*$',
)
const asksWhichTime = phrase(
  '\\blần nào\\W*$|\\b(?:bao lâu|(?:bao nhiêu|nhiêu|mấy) (?:km|cây|tháng))\\b.* (?:1|một) lần\\b',
)
/** "Which tyre is quiet?" */
const asksWhichKind = phrase(
  '\\b(?:lốp|vỏ xe|nhớt|ắc quy|bugi|má phanh|bố thắng) nào\\b(?! (?:sắp|tới|đến|quá|cần|phải|hết|trễ|vừa|mới|đã|mòn|bị))',
)
const PARTS: readonly Topic[] = ['part', 'battery', 'coolant']
/** "Đổi bằng lái cần gì?" */
const asksWhatToBring = phrase('\\b(?:cần|phải) (?:(?:mang|có|chuẩn bị|những|đem) )*gì\\W*$')
const OFFICIAL: readonly Topic[] = ['licence', 'insurance', 'papers', 'part']

export function isBeyondLog(text: string, topics: ReadonlySet<Topic>): boolean {
  const has = (some: readonly Topic[]) => some.some(topic => topics.has(topic))
  return (
    (topics.has('where') && parks.test(text) && !has(COSTS)) ||
    (asksIfPossible.test(text) && has(WORKS) && !has(ASKS_OF_LOG)) ||
    asksWhichTime.test(text) ||
    asksWhichKind.test(text) ||
    (asksWhatToBring.test(text) && has(OFFICIAL)) ||
    (asksWhatItIs.test(text) && has(PARTS) && !has(ASKS_OF_LOG)) ||
    (asksInGeneral.test(text) && has([...WORKS, 'battery'])) ||
    asksForKind.test(text) ||
    (asksForDifference.test(text) && topics.has('fuelType') && !has(['price', 'money'])) ||
    (asksForPlace.test(text) && !has(HAS_PLACES)) ||
    (asksWhatFollows.test(text) && !has(HAS_OUTCOME))
  )
}
