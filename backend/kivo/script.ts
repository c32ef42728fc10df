import {sentences} from '@/data/sentences'
import type {Danger} from '@/recognition/danger'
import {type Language, text} from '../http/language'
import {ALARMS, NATIONAL_NUMBERS, POLICE_NUMBERS, RESCUE_NUMBERS} from './alarms'
import {CAN_DO, GOODBYE, reasonText, WELCOME} from './answers'
import {toldOfOrdered, vehicleOfOrdered} from './ordered'
import {type Ask, asksOf, asksOfDays, DONT_KNOW, NOT_THE_REST} from './questions'
import {NO_DATA, type Outcomes} from './quoted'
import type {Reader, Sentence} from './sentence'
import {type Message, meant, outcomesSince} from './talk'
import {
  CANNOT_CHANGE,
  KEPT,
  MISPLACED,
  NOTHING_SAVED,
  nextForOrder,
  ONLY_THESE,
  UNSAVED,
} from './writes'

type Call = {call: string; input: Record<string, unknown>}
export type Step = Call | {say: string}
type Asked = Reader & {language: Language; country: string}

/** What Kivo says to all that neither asks nor orders anything. */
const REPLIES = {
  greeting: CAN_DO,
  thanks: WELCOME,
  refusal: NOTHING_SAVED,
  change: CANNOT_CHANGE,
  late: KEPT,
  misplaced: MISPLACED,
  ...UNSAVED,
}

/** "When did I last rotate the tyres?" is answered, but not as if it had asked for new ones. */
const withoutWords = (words: readonly string[]) => {
  const [vi, ja] = [
    words.map(one => `“${one}”`).join(', '),
    words.map(one => `「${one}」`).join(''),
  ]
  return text(
    `Mình không hiểu ${vi}, còn lại thì:`,
    `I don't know what you mean by ${vi}. As for the rest:`,
    `${ja}はわかりませんが、ほかについてお答えします。`,
  )
}

/** What a tool told, and of which vehicle. */
type Told = {words: string; vehicle?: string; isKnown: boolean}

/** Plays the language model: it picks an offered tool, and its answer quotes what the tool said. */
export function nextStep(
  messages: readonly Message[],
  offered: readonly string[],
  asked: Asked,
): Step {
  const {language} = asked
  const outcomes = outcomesSince(messages)
  const spoken = meant(messages, asked)
  const said: string[] = []
  let vehicle: string | undefined
  const [unknown, rest] = [DONT_KNOW[language], NOT_THE_REST[language]]
  for (const sentence of spoken) {
    const {strange = []} = sentence
    let preface = strange.length ? `${withoutWords(strange)[language]} ` : ''
    for (const step of stepsFor(sentence, asked, outcomes)) {
      if ('call' in step) return offered.includes(step.call) ? step : {say: unknown}
      const {words} = step
      if (said.some(one => one.endsWith(words))) continue
      if (words === unknown) {
        said.push(unknown)
        continue
      }
      // Once is enough to say whose figures they are.
      const isOfOther = step.vehicle && step.vehicle !== vehicle
      said.push(preface + (isOfOther ? `${step.vehicle} - ${words}` : words))
      preface = ''
      vehicle = step.vehicle ?? vehicle
    }
  }
  const known = said.filter(words => words !== unknown)
  const all = known.length && known.length < said.length ? [...known, rest] : said
  return {say: all.join(' ').replaceAll('。 ', '。')}
}

/** Whoever also asks whom to call is told where the numbers stand. */
const withRescue = (words: string, {topics}: Sentence, language: Language): string =>
  sentences(words, topics.has('rescue') ? RESCUE_NUMBERS[language] : undefined)

/** Whom to call at once. */
const CALLED: Partial<Record<Danger, typeof NATIONAL_NUMBERS>> = {
  crash: NATIONAL_NUMBERS,
  locked: NATIONAL_NUMBERS,
  followed: POLICE_NUMBERS,
}

function adviceOn(alarm: Danger, {language, country}: Asked): string {
  const numbers = CALLED[alarm]?.[country]
  return sentences(ALARMS[alarm][language], numbers?.[language])
}

function stepsFor(sentence: Sentence, asked: Asked, outcomes: Outcomes): (Call | Told)[] {
  const {act} = sentence
  const {language, today} = asked
  const says = (words: string) => [{words, isKnown: true}]
  if (act === 'order') {
    const step = nextForOrder(sentence, asked, outcomes)
    return 'call' in step ? [step] : says(step.say)
  }
  if (sentence.alarm) return says(withRescue(adviceOn(sentence.alarm, asked), sentence, language))
  if (act === 'recall')
    return sentence.ordered
      ? [{...toldOfOrdered(sentence.ordered, sentence, language), isKnown: true}]
      : []
  if (act === 'thanks' && sentence.topics.has('bye')) return says(GOODBYE[language])
  if (act !== 'question' && act !== 'remark' && act !== 'alarm') {
    const isOfSaved = act === 'late' || act === 'misplaced'
    const vehicle = isOfSaved && sentence.ordered ? vehicleOfOrdered(sentence.ordered) : undefined
    return [{words: withRescue(REPLIES[act][language], sentence, language), vehicle, isKnown: true}]
  }
  // "Cà phê 30k"
  const isPaid = act === 'remark' && sentence.topics.has('sum')
  const asks =
    asksOf(sentence, today) ?? asksOfDays(sentence, today) ?? (isPaid ? ONLY_THESE : DONT_KNOW)
  return 'vi' in asks ? says(asks[language]) : asks.map(ask => askedOf(ask, language, outcomes))
}

function askedOf(ask: Ask, language: Language, outcomes: Outcomes): Call | Told {
  const {tool, input = {}, tell, otherwise} = ask
  const outcome = outcomes(tool, input)
  if (!outcome) return {call: tool, input}
  const vehicle = outcome.vehicle_name
  const words = outcome.status === 'ok' ? tell(outcome, language) : null
  // Nothing to add to what was said.
  if (words !== null) return {words, vehicle, isKnown: true}
  const reason = {words: reasonText(outcome, language), vehicle, isKnown: false}
  const other = otherwise && askedOf(otherwise, language, outcomes)
  if (!other || 'call' in other) return other ?? reason
  if (!other.isKnown) return reason
  const isPlain = outcome.status === 'ok' || reason.words === NO_DATA[language]
  return isPlain ? other : {...other, words: `${reason.words} ${other.words}`}
}
