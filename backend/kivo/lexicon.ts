import {stripDiacritics} from '@/data/search'
import {NUMBER_WORDS, UNITS} from '@/recognition/numerals'
import {inOneCase, phrase} from '@/recognition/phrases'
import type {Language} from '../http/language'
import {itemNames} from '../maintenance/items'
import {CHORES, type Concept, VOCABULARY} from './vocabulary'

/*
 * Finds in a sentence what it speaks of. Each word is first taken for one that the vocabulary knows, also where
 * it is typed without marks or with a slip. Then the longest phrases are looked for, from left to right.
 */

/** A part or a paper that comes round again is known by the names of the maintenance items. */
export type Spoken = Concept | 'part' | 'chore'

type Phrase = {
  words: readonly string[]
  concepts: Spoken[]
  needsMarks: boolean
  /** The key of the maintenance item that it names. */
  item?: string
}
/** What one phrase of a sentence says. */
export type Heard = Pick<Phrase, 'item'> & {concepts: readonly Spoken[]; text: string; at: number}
export type Reading = {
  heard: readonly Heard[]
  /** The words that no phrase has. */
  unknown: readonly {text: string; at: number}[]
}

/** Words and numbers; of Japanese, which parts no words, each character. */
const TOKENS =
  /\d+(?:[.,]\d+)*\p{Script=Latin}*\d*|\p{Script=Latin}[\p{Script=Latin}\d']*|[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー]/gu
export const isJapanese = (text: string) => /[\u3040-\u30ff\u4e00-\u9fff]/.test(text)
const hasMarks = (text: string) => /[^ -~]/.test(text)
const isNumber = (word: string) => /^\d/.test(word)

/** "がそりん" is "ガソリン". */
const inHiragana = (text: string) =>
  text.replace(/[ァ-ヶ]/g, letter => String.fromCharCode(letter.charCodeAt(0) - 0x60))
const tokensOf = (text: string) =>
  [...text.matchAll(TOKENS)].map(({0: word, index}) => ({word, index}))
const wordsOf = (text: string) => tokensOf(inHiragana(text)).map(({word}) => word)

/** "Mấy củ", "rưỡi". */
const NUMERALS = new Set([...NUMBER_WORDS, ...UNITS.keys()])

/** What stands around the name of a part in that of its work: "Thay nhớt", "Oil change", "オイル交換". */
const WORK =
  /^(?:thay|kiểm tra|cân chỉnh) (?=.)| (?:change|replacement|check)$|(?:交換|点検|調整)$/g
const PARTS = itemNames.flatMap(([name, {key}]) => {
  const known = inOneCase(name.replace('!', ''))
  // "Dầu!" alone is rather fuel, but "thay dầu" isn't.
  return [known, known.replace(WORK, ''), `thay ${known}`].map(one => [one, key] as const)
})

const phrasesIn = (list: string): string[] => list.split(/\s*,\s+/)

/** All that the same chore is called, in every language. */
export const namesOfChore = (name: string): readonly string[] =>
  CHORES.map(lists => lists.flatMap(phrasesIn).map(one => one.replace('!', ''))).find(names =>
    names.includes(name),
  ) ?? [name]

class Lexicon {
  /** By their first word, the longest first. */
  private readonly phrases = new Map<string, Phrase[]>()
  private readonly words = new Set<string>()
  /** The words that look the same without marks. */
  private readonly alike = new Map<string, string[]>()
  /** The words of this language alone: parts are called by their names in each. */
  private readonly own: ReadonlySet<string>

  constructor(
    private readonly language: Language,
    /** Whose words are used here too: "check engine". */
    private readonly foreign?: Lexicon,
  ) {
    const place = {vi: 0, en: 1, ja: 2}[language]
    const rows = [...Object.entries(VOCABULARY), ...CHORES.map(row => ['chore', row] as const)]
    for (const [concept, lists] of rows) {
      for (const phrase of phrasesIn(lists[place] ?? '')) this.add(phrase, concept as Spoken)
    }
    this.own = new Set([...this.words, ...this.alike.keys()])
    for (const [name, item] of PARTS) {
      const isOurs = language === 'ja' ? isJapanese(name) : !isJapanese(name)
      // "Dầu" and "bình" alone are rather fuel and the tank.
      if (isOurs && !this.find(wordsOf(name))) this.add(name, 'part', item)
    }
    for (const phrases of this.phrases.values()) {
      phrases.sort((one, other) => other.words.length - one.words.length)
    }
  }

  private find(words: readonly string[]): Phrase | undefined {
    return this.phrases.get(words[0] ?? '')?.find(one => one.words.join(' ') === words.join(' '))
  }

  private add(phrase: string, concept: Spoken, item?: string): void {
    const words = wordsOf(phrase)
    const [first] = words
    if (!first) return
    const known = this.find(words)
    if (known) {
      if (!known.concepts.includes(concept)) known.concepts.push(concept)
      return
    }
    const added = {words, concepts: [concept], needsMarks: phrase.includes('!'), item}
    this.phrases.set(first, [...(this.phrases.get(first) ?? []), added])
    for (const word of words) {
      if (this.words.has(word)) continue
      this.words.add(word)
      const plain = stripDiacritics(word)
      this.alike.set(plain, [...(this.alike.get(plain) ?? []), word])
    }
  }

  /** The words of the vocabulary that a typed one may be. */
  private meantBy(typed: string, isMarked: boolean): readonly string[] {
    const isKnown = this.words.has(typed)
    if (this.language === 'en')
      return isKnown ? [typed, ...this.stemsOf(typed)] : this.stemsOf(typed)
    if (isKnown && (isMarked || hasMarks(typed))) return [typed]
    const alike = (this.alike.get(stripDiacritics(typed)) ?? []).filter(
      word => !hasMarks(typed) || phrase(`^${word}$`).test(typed),
    )
    if (alike.length) return isKnown ? [typed, ...alike] : alike
    return this.foreign?.meantBy(typed, isMarked) ?? []
  }

  /** "Costs" and "charging" are "cost" and "charge". */
  private stemsOf(typed: string): readonly string[] {
    const stems = [/'s$/, /s$/, /es$/, /d$/, /ed$/, /ing$/, /(?<=(.))\1(?:ed|ing)$/]
      .filter(ending => ending.test(typed))
      .flatMap(ending => [typed.replace(ending, ''), `${typed.replace(ending, '')}e`])
    return stems.filter(stem => stem.length > 2 && this.words.has(stem))
  }

  /** "Spnet on repiars": words that nobody knows, as those that they are slips of. */
  withoutSlips(text: string): string {
    return text.replace(/(?<!\p{L})\p{Script=Latin}+(?![\p{L}'\d])/gu, typed => {
      if (this.words.has(typed) || OFTEN_SAID.has(typed) || this.stemsOf(typed).length) return typed
      const [ending] = /s$/.exec(typed) ?? ['']
      const stem = typed.slice(0, typed.length - ending.length)
      const isShort = (word: string) => word.length < 5 || stem.length < 5
      const known = [...OFTEN_SAID, ...this.words]
      const meant = (said: string) =>
        known.find(word =>
          isShort(word)
            ? OFTEN_SAID.has(word) && isSlipOfShort(said, word)
            : said.length > 4 && isSlipOf(said, word),
        )
      const found = meant(typed)
      const foundStem = !found && ending && meant(stem)
      return found ?? (foundStem ? foundStem + ending : typed)
    })
  }

  /** How many of its words are of another language. */
  strangeIn(text: string): number {
    const isStrange = ({word}: {word: string}) => !isNumber(word) && !this.own.has(word)
    return tokensOf(text).filter(isStrange).length
  }

  /** `isMarked` unless all was typed without marks. */
  read(text: string, isMarked: boolean): Reading {
    const tokens = tokensOf(text)
    const meant = tokens.map(({word}) => this.meantBy(inHiragana(word), isMarked))
    const heard: Heard[] = []
    const unknown: {text: string; at: number}[] = []
    for (let at = 0; at < tokens.length; ) {
      const found = this.phraseAt(tokens, meant, at, isMarked)
      const {word, index} = tokens[at] as {word: string; index: number}
      if (found) {
        const last = tokens[at + found.words.length - 1] as {word: string; index: number}
        const said = text.slice(index, last.index + last.word.length)
        const spelled = isJapanese(said) ? said : found.words.join(' ')
        heard.push({concepts: found.concepts, item: found.item, text: spelled, at})
      } else if (!isNumber(word) && !NUMERALS.has(word) && !/^[\u3040-\u309fー]$/.test(word)) {
        unknown.push({text: word, at})
      }
      at += found?.words.length ?? 1
    }
    return {heard, unknown}
  }

  private phraseAt(
    tokens: readonly {word: string; index: number}[],
    meant: readonly (readonly string[])[],
    at: number,
    isMarked: boolean,
  ): Phrase | undefined {
    const isTyped = (word: string, index: number) =>
      inHiragana(tokens[at + index]?.word ?? '') === word
    const fitting = (meant[at] ?? [])
      .flatMap(first => [
        ...(this.phrases.get(first) ?? []),
        ...(this.foreign?.phrases.get(first) ?? []),
      ])
      .filter(
        ({words}) => this.language !== 'ja' || areTogether(tokens.slice(at, at + words.length)),
      )
      .filter(({words, needsMarks}) =>
        words.every((word, index) =>
          needsMarks ? isMarked && isTyped(word, index) : meant[at + index]?.includes(word),
        ),
      )
    const longest = Math.max(...fitting.map(({words}) => words.length))
    const best = fitting.filter(({words}) => words.length === longest)
    return best.find(({words}) => words.every(isTyped)) ?? best[0]
  }
}

/** In "聞かれたんだけど、先月の車" nobody says "どの車". */
const areTogether = (tokens: readonly {word: string; index: number}[]): boolean =>
  tokens.every(({index}, at) => {
    const before = tokens[at - 1]
    return !before || index - before.index - before.word.length <= 1
  })

const isVowel = (letter = ''): boolean => /[aeiouy]/.test(letter)

/** Also days and numbers, which are read apart. */
const OFTEN_SAID = new Set(
  `the this that last next what when much many how did does with was month months week weeks year years day days spent
   spend cost price fuel gas my car have yesterday today tomorrow tonight morning night ago before january february
   march april june july august september october november december monday tuesday wednesday thursday friday saturday
   sunday christmas one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen
   seventeen eighteen nineteen twenty thirty forty fifty sixty seventy eighty ninety hundred thousand million dollars
   dollar dong litres liters gallons kilometres miles`.split(/\s+/),
)

/** Of short words only a vowel is left out, or two letters have changed places: a "cat" is no "car". */
const isSlipOfShort = (typed: string, word: string): boolean =>
  typed.length > 2 &&
  typed !== word &&
  (typed === word.replace(/(?<=.)[aeiou]/g, '') ||
    [...typed].some((_, at) => at > 0 && swapped(typed, at) === word))

const swapped = (text: string, at: number): string =>
  text.slice(0, at) + (text[at + 1] ?? '') + text[at] + text.slice(at + 2)

/** One letter is missing, added or has changed places, or a vowel is another: the "world" is no "would". */
function isSlipOf(typed: string, word: string): boolean {
  if (typed[0] !== word[0] || Math.abs(typed.length - word.length) > 1) return false
  let from = 0
  while (typed[from] === word[from] && from < typed.length) from++
  const rest = (text: string, skipped: number) => text.slice(from + skipped)
  const isSwapped =
    typed[from] === word[from + 1] &&
    typed[from + 1] === word[from] &&
    rest(typed, 2) === rest(word, 2)
  return (
    isSwapped ||
    (rest(typed, 1) === rest(word, 1) && isVowel(typed[from]) && isVowel(word[from])) ||
    rest(typed, 1) === rest(word, 0) ||
    rest(typed, 0) === rest(word, 1)
  )
}

const english = new Lexicon('en')
const vietnamese = new Lexicon('vi', english)
const japanese = new Lexicon('ja', english)

/** Most of its words are English: "on khong" is Vietnamese, "on time" isn't. */
export const isEnglish = (text: string): boolean =>
  !/[^ -~]/.test(text) && english.strangeIn(text) < vietnamese.strangeIn(text)

/** Only English is mended: Vietnamese words differ by less than a slip. */
export const withoutSlips = (text: string): string =>
  isEnglish(text) ? english.withoutSlips(text) : text

/** The text is in one case. Its short forms are written out, maybe with marks that nobody typed. */
export function readWords(text: string, typed = text): Reading & {language: Language} {
  const language = isJapanese(text) ? 'ja' : isEnglish(text) ? 'en' : 'vi'
  return {
    ...{vi: vietnamese, en: english, ja: japanese}[language].read(text, hasMarks(typed)),
    language,
  }
}
