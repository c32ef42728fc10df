import {folded} from '@/data/search'
import {EXAMPLES, UNKNOWN} from './examples'
import {isJapanese, readWords} from './lexicon'
import {asksOf, NAMED} from './questions'
import type {Pieces, Sentence, Topic} from './sentence'
import {PARTICLES} from './vocabulary'

/*
 * Where the rules find no question, the examples that are most alike tell what is asked. Two sentences are alike by
 * their words, by pieces of these, and by what they speak of, each weighted by how rare it is among the examples.
 */

const NAMES = NAMED.split('|') as readonly Topic[]

/** What a sentence is compared by, with its weight. */
type Traits = ReadonlyMap<string, number>

const TOPIC = 3
const PAIR = 0.7
const PIECE = 0.4
const JAPANESE = 0.6

const piecesOf = (text: string, length: number): string[] =>
  Array.from({length: Math.max(0, text.length - length + 1)}, (_, at) =>
    text.slice(at, at + length),
  )

function traitsOf(text: string): Traits {
  const topics = readWords(text).heard.flatMap(({concepts}) => concepts)
  const traits = new Map<string, number>(
    topics.filter(topic => topic !== 'filler').map(topic => [`#${topic}`, TOPIC]),
  )
  const plain = folded(text)
  if (isJapanese(text)) {
    const letters = plain.replace(/[^\p{L}\d]/gu, '')
    const pieces = [1, 2, 3].flatMap(length => piecesOf(letters, length))
    for (const piece of pieces) traits.set(piece, JAPANESE)
    return traits
  }
  const words = plain.match(/[\p{L}\d]+/gu) ?? []
  for (const [at, word] of words.entries()) {
    traits.set(word, 1)
    if (at) traits.set(`${words[at - 1]} ${word}`, PAIR)
    for (const piece of piecesOf(` ${word} `, 4)) traits.set(`~${piece}`, PIECE)
  }
  return traits
}

const particles = new Set(PARTICLES.flatMap(list => folded(list).split(/,?\s+/)))
/** The words beside what a sentence speaks of, as far as they mean anything. */
const besideIn = (heard: Pieces['heard']): string[] =>
  heard
    .filter(({concepts}) => concepts.every(concept => concept === 'filler'))
    .map(({text}) => folded(text))
    .filter(words => !words.split(' ').every(word => particles.has(word)))
    .filter(words => !/^[\u3040-\u309fー]+$/.test(words))

/** The topics of a kind, where "named" stands for what a sentence names. */
const topicsOf = (kind: string, names: readonly Topic[]): Topic[] =>
  kind.split(' ').flatMap(one => (one === 'named' ? names : (one as Topic)))

class Examples {
  private readonly counts = new Map<string, number>()
  private readonly kinds: readonly string[]
  /** In which sentences each trait is, with its weight there. */
  private readonly places = new Map<string, {index: number; weight: number}[]>()
  /** What is said in questions that have an answer. */
  private readonly familiar: string
  /** What is asked with each of their words. */
  private readonly uses = new Map<string, Set<Topic>>()

  constructor(kinds: Readonly<Record<string, readonly string[]>>) {
    const sentences = Object.entries(kinds).flatMap(([kind, lists]) =>
      lists.flatMap(list => list.split(/;\s+/)).map(text => ({kind, traits: traitsOf(text)})),
    )
    const {[UNKNOWN]: _, ...answered} = kinds
    this.familiar = ` ${folded(Object.values(answered).flat().join(' ')).replace(/[;\s]+/g, ' ')} `
    for (const [kind, lists] of Object.entries(answered)) {
      const words = lists.flatMap(list => besideIn(readWords(list.replace(/\s+/g, ' ')).heard))
      for (const word of words) {
        this.uses.set(word, new Set([...(this.uses.get(word) ?? []), ...topicsOf(kind, NAMES)]))
      }
    }
    for (const trait of sentences.flatMap(({traits}) => [...traits.keys()])) {
      this.counts.set(trait, (this.counts.get(trait) ?? 0) + 1)
    }
    this.kinds = sentences.map(({kind}) => kind)
    for (const [index, {traits}] of sentences.entries()) {
      for (const [trait, weight] of this.weighted(traits)) {
        const places = this.places.get(trait)
        if (places) places.push({index, weight})
        else this.places.set(trait, [{index, weight}])
      }
    }
  }

  /** Of length one, so that long sentences are no more alike than short ones. */
  private weighted(traits: Traits): Traits {
    const total = this.kinds.length
    const weights = [...traits].map(
      ([trait, weight]) =>
        [trait, weight * Math.log((total + 1) / (this.counts.get(trait) ?? 1))] as const,
    )
    const length = Math.hypot(...weights.map(([, weight]) => weight)) || 1
    return new Map(weights.map(([trait, weight]) => [trait, weight / length]))
  }

  /** Words that neither the rules nor the questions with an answer have. */
  strangersIn({unknown, language}: Sentence): string[] {
    // Of Japanese each character was looked up alone.
    const words: string[] = []
    for (const [index, {text, at}] of unknown.entries()) {
      const isNext = language === 'ja' && unknown[index - 1]?.at === at - 1
      words.push(isNext ? words.pop() + text : text)
    }
    return words.filter(word => {
      if (/^[一二三四五六七八九十百千万]+$/.test(word)) return false
      const plain = folded(word)
      return !this.familiar.includes(language === 'ja' ? plain : ` ${plain} `)
    })
  }

  /** Whether each word is one with which such things are asked. */
  haveWordsOf(heard: Pieces['heard'], topics: ReadonlySet<Topic>): boolean {
    return besideIn(heard).every(word =>
      [...(this.uses.get(word) ?? [])].some(one => topics.has(one)),
    )
  }

  /** How much a sentence is like the nearest two examples of each kind, the most alike first. */
  kindsLike(text: string): readonly {kind: string; likeness: number}[] {
    const alike = this.kinds.map(() => 0)
    for (const [trait, asked] of this.weighted(traitsOf(text))) {
      for (const {index, weight} of this.places.get(trait) ?? [])
        alike[index] = (alike[index] ?? 0) + asked * weight
    }
    const found = new Map<string, number[]>()
    for (const [index, kind] of this.kinds.entries()) {
      const likeness = alike[index] ?? 0
      const ofKind = found.get(kind)
      if (ofKind) ofKind.push(likeness)
      else found.set(kind, [likeness])
    }
    return [...found]
      .map(([kind, all]) => {
        const [first = 0, second = 0] = all.sort((one, other) => other - one)
        return {kind, likeness: (first + second) / 2}
      })
      .sort((one, other) => other.likeness - one.likeness)
  }
}

let examples: Examples | undefined

/** Below these a nearest kind is a guess. */
const NEAR = 0.35
const NEARER = 1.5

/** Rules know that nobody knows these, or that something else than a question is meant. */
const BESIDE: readonly Topic[] = ['beyond', 'person', 'fleet', 'except', 'if', 'undo', 'kivo']
/** "The month that cost least" is much like the one that cost most. */
const OPPOSITES: readonly (readonly [Topic, Topic])[] = [
  ['most', 'least'],
  ['last', 'next'],
]
/** These are had by vehicles only. */
const OF_VEHICLES =
  `vehicle fuel refuel charge tank station charger consumption drive odometer trip service codes revs part coolant
   insurance licence`.split(/\s+/) as readonly Topic[]
/** Of the sentence itself, whatever it is like. */
const OWN: readonly Topic[] = ['days', 'sum', 'volume', 'way']

/** The other words of a sentence may make another question of it than what it speaks of: "can I get that back?" */
export function fitsWords(said: Sentence, meant: Sentence): boolean {
  examples ??= new Examples(EXAMPLES)
  return examples.haveWordsOf(said.heard, new Set([...said.topics, ...meant.topics]))
}

/** The sentence as one that the rules know. */
export function asExample(sentence: Sentence, today: string): Sentence | undefined {
  const {text, topics} = sentence
  if (BESIDE.some(topic => topics.has(topic))) return undefined
  const names = NAMES.filter(topic => topics.has(topic))
  const isOpposite = (asked: string[], one: Topic, other: Topic) =>
    asked.includes(one) && topics.has(other) && !topics.has(one)
  // A kind asks either for what is named or for something else; a battery may be both.
  const fits = (kind: string) => {
    const asked = kind.split(' ')
    const isOfNames = asked.includes('named') === names.length > 0
    return (
      kind === UNKNOWN ||
      ((isOfNames || names.some(name => asked.includes(name))) &&
        !OPPOSITES.some(
          ([one, other]) => isOpposite(asked, one, other) || isOpposite(asked, other, one),
        ))
    )
  }
  examples ??= new Examples(EXAMPLES)
  const [first, second] = examples.kindsLike(text).filter(({kind}) => fits(kind))
  if (!first || first.kind === UNKNOWN || first.likeness < NEAR) return undefined
  if (second && first.likeness < NEARER * second.likeness) return undefined
  // "How much did I spend on shoes?" is like a question about the car.
  const isOfVehicle = OF_VEHICLES.some(topic => topics.has(topic))
  // "Write to the dealer that the battery is weak" isn't asked of the battery.
  const isQuestion = sentence.act === 'question'
  const strange = examples.strangersIn(sentence)
  if (!(isOfVehicle && isQuestion) && strange.length) return undefined
  // "生命保険" is no insurance of a car.
  const isOther = sentence.unknown.some(({at}) =>
    sentence.heard.some(
      one =>
        [one.at - 1, one.at + one.text.length].includes(at) &&
        one.concepts.some(topic => OF_VEHICLES.includes(topic)),
    ),
  )
  if (sentence.language === 'ja' && isOther) return undefined
  const meant = topicsOf(first.kind, names)
  const own = OWN.filter(topic => topics.has(topic))
  const known = {
    ...sentence,
    act: 'question' as const,
    unknown: [],
    strange,
    topics: new Set([...meant, ...own]),
  }
  const asks = asksOf(known, today)
  return asks && !('vi' in asks) ? known : undefined
}
