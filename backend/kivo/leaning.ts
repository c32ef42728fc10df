import {phrase} from '@/recognition/phrases'
import type {Sentence, Topic} from './sentence'

/*
 * How much a sentence says by itself, and how much it leaves to those before it.
 */

export const topicSet = (topics: string): ReadonlySet<string> => new Set(topics.split(/\s+/))

export const isAsked = ({act}: Sentence): boolean => act === 'question' || act === 'remark'

export const inThePast = phrase('\\b(?:was|were|had)\\b|\\bat what\\b|だった|でした')
/** What is asked, as opposed to what it is asked of. */
export const ASPECTS = topicSet(
  `money price much count litres eachLitre when where next last ever total left yet need change danger compare what
   how average occasion most least cheaper monthly whichMonth except sinceThen due`,
)
/** As words that only lead on: "còn con Rebel thì sao?" */
export const OPEN = topicSet('left how')
/** Neither. */
export const ASIDE = topicSet('filler person record days vehicle later kivo hello thanks')

const asksForAny = phrase(
  '\\b(?:gì|(?:món|việc|cái|thứ|vụ) nào|what|which|any|anything|everything)\\b|ある|何|どれ',
)

/** What a sentence speaks of by its name. "What's overdue?" is of everything, "quá hạn chưa?" of one thing. */
export const thingsOf = ({topics, text}: Sentence): Topic[] =>
  [...topics].filter(topic =>
    topic === 'due' ? asksForAny.test(text) : !ASPECTS.has(topic) && !ASIDE.has(topic),
  )

/** In words; Japanese has none, but half as many as it has letters. */
export const lengthOf = ({text, language}: Sentence): number =>
  language === 'ja' ? text.length / 2 : text.split(' ').length
export const SHORT = 5
export const FRAGMENT = 2.5

export const pointsBack = phrase('\\b(?:that|it|those|\\u0111ó|ấy)\\b|[そあ]の|それ')
/** "How long will they last?" is asked of what was spoken of before, "the light that is on" isn't. */
export const ofOthers = phrase(
  "^(?:so |and )*that(?:'s)?\\b|\\b(?:is|was|does|did|do|would|will|can|of|on|with|for|about|like|than|before|after|from|fix|get|at|to|in|by|the|this) that\\b|\\bthat\\W*$|\\b(?:that|the|this|last|next|other|first|second) one\\b|\\b(?:those|these|them|chúng|they|then|\\u0111ó|ấy(?! nhỉ)|đấy)\\b|[そあ]の|それ|あれ",
)
/** "How much was that?" after something that Kivo hasn't understood isn't asked of all costs. */
export const leansOn = (said: Sentence): boolean =>
  isAsked(said) &&
  !thingsOf(said).some(topic => topic !== 'money') &&
  !said.days.length &&
  !said.topics.has('vehicle') &&
  !said.topics.has('ever') &&
  (lengthOf(said) <= SHORT || pointsBack.test(said.text))

export const ONE_BEFORE = phrase(
  '\\b(?:(?:tháng|tuần|hôm|ngày|năm )?trước (?:đó|nữa)|(?:month|week|day|year|one|time) before|before that)\\b|その前|前の(?:月|週|日|年)',
)

/** "Lúc đó odo bao nhiêu?" */
export const ofThen = phrase(
  '\\b(?:lúc|khi|hồi|hôm|bữa|ngày|thời điểm|đợt|lần) (?:đó|ấy|đấy)\\b|\\bthen\\b|\\bat (?:(?:that|the) (?:time|point)|that moment)\\b|\\bthat day\\b|[そあ]の(?:時|とき|日|頃|ころ)|当時',
)

export const notKnown = (said: Sentence): Sentence => ({
  ...said,
  topics: new Set<Topic>([...said.topics, 'beyond']),
})
