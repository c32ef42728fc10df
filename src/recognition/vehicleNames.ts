import {stripDiacritics} from '@/data/search'
import {namesInLatin, otherVehicleIn} from './carNames'
import {phrase} from './phrases'

/*
 * Which of somebody's vehicles a sentence names: "con Rebel", "xe VF6", "the Honda", "プリウス". People say
 * a part of the name, and leave out accents and blanks.
 */

type Named = {
  /** What its owner calls it. */
  ten?: string | null
  make?: string | null
  model?: string | null
  /** The number plate. */
  bien_so?: string | null
}

export type Mentioned<Vehicle> = {
  /** More than one where the words fit several, or name several. */
  vehicles: Vehicle[]
  /** A vehicle is named that is none of them. */
  isOther: boolean
  /** The sentence without any of these names. */
  rest: string
}

type Word = {text: string; from: number; to: number}

/** "VF6" are two words, and so are "Rebelの". */
const WORDS = /\p{Script=Latin}+|\d+|[\p{Script=Katakana}ー]+|\p{L}/gu

const wordsOf = (text: string): Word[] =>
  [...text.matchAll(WORDS)].map(({0: word, index}) => ({
    text: word.toLowerCase(),
    from: index,
    to: index + word.length,
  }))

/** All else stays in its place. */
const withoutOthers = (text: string): string =>
  text.replace(NO_NAMES, other => ' '.repeat(other.length))

/** In many names, and about any vehicle. */
const COMMON = new Set(
  'xe con chiec cua toi minh em anh nha cu moi di lam o to may hoi the my our old new car bike'.split(
    ' ',
  ),
)
const isCommon = ({text}: Word): boolean => COMMON.has(stripDiacritics(text))

/** Names of cars that mean something else here, such as a dealer. */
const NO_NAMES = phrase(
  [
    '\\b(?:this|the|good|yesterday|tomorrow) morning\\b|\\bair (?:filter|quality|con)',
    "\\p{L}+(?:['’]s)? (?:dealer(?:ship)?s?|showroom|service cent(?:er|re)|workshop|garage)\\b",
    '\\b(?:hãng|đại lý|head|showroom|(?:gara|garage|xưởng|tiệm|trung tâm)(?: xe)?) \\p{L}+',
    '\\b(?:at|ở|tại) (?:the )?\\p{L}+(?=\\s*(?:$|[,.;]))',
    '\\p{L}+ *の? *(?:ディーラー|販売店)',
  ].join('|'),
  'gi',
)

/** A word with accents is meant as it is spelt. Short ones are too alike without them: "đỏ", "đổ". */
const isSame = (said: string, name: string): boolean =>
  said === name || (said.length > 2 && said === stripDiacritics(name))

/** Part of a name that says enough by itself: "Rebel", and also "SH", which is no other word. */
const tells = ({text}: Word): boolean =>
  /^[^\d]{4}|^[^\daeiouy]{2,}$/.test(stripDiacritics(text)) && !/^(?:km|vs)$/.test(text)

/** Where the sentence names it, or has words of its name. */
function mentionsOf(said: readonly Word[], {ten, make, model, bien_so}: Named): Span[] {
  const names = [ten, make, model, bien_so].map(name =>
    wordsOf(namesInLatin((name ?? '').normalize('NFC'))),
  )
  return names.flatMap(name =>
    said.flatMap((_, start) => name.flatMap((_, from) => partAt(said, start, name, from) ?? [])),
  )
}

type Span = {start: number; end: number}

function partAt(
  said: readonly Word[],
  start: number,
  name: readonly Word[],
  from: number,
): Span | undefined {
  let length = 0
  while (
    name[from + length] &&
    isSame(said[start + length]?.text ?? '', name[from + length]?.text ?? '')
  )
    length++
  const part = name.slice(from, from + length)
  // A VF 6 is no VF 8, but "Rebel 8 lít" is the Rebel 500.
  const isCounted = COUNTED.test(said[start + length + 1]?.text ?? '')
  if (!isCounted && [name[from + length], said[start + length]].every(isNumber)) return undefined
  const others = [...name.slice(0, from), ...name.slice(from + length)]
  const isWhole = others.every(isCommon) && part.some(word => !/^\d|^.$/u.test(word.text))
  const isOwn = part.some(word => !isCommon(word) && (isWhole || tells(word)))
  const isPhrase = isWhole && !others.length && length > 1
  return isOwn || isPhrase || hasCode(part) ? {start, end: start + length} : undefined
}

const COUNTED =
  /^(?:l|lít|lit(?:er|re)?s?|gal(?:lon)?s?|k|km|kms|mi|miles?|cây|đ|đồng|đô|dollars?|bucks|tr|trăm|ngàn|nghìn|triệu|リットル|ガロン|ドル|ドン|キロ|マイル|万)$/
const isNumber = (word: Word | undefined): boolean => /^\d/.test(word?.text ?? '')
/** "C200", or the number plate. */
const hasCode = (part: readonly Word[]): boolean =>
  part.some(
    ({text}, index) =>
      /^\d{3}/.test(text) && part.slice(0, index).some(before => /^[a-z]/.test(before.text)),
  )

const holds = (one: Span, other: Span): boolean =>
  one.start <= other.start && one.end >= other.end && one.end - one.start > other.end - other.start

/** So short a name has too many neighbours, and so long a one hardly any. */
const LEAST_LETTERS = 5
const MANY_LETTERS = 7

/** A letter twice, one too many, two of them swapped, or one lost of many: "rebell", "reble", "vinfst". */
function isSlipOf(said: string, name: string): boolean {
  if (name.length < LEAST_LETTERS || said === name || said[0] !== name[0]) return false
  const without = (text: string, at: number) => text.slice(0, at) + text.slice(at + 1)
  const letters = [...(said.length > name.length ? said : name)].keys()
  if (said.length === name.length)
    return [...letters].some(
      at => `${name.slice(0, at)}${name[at + 1]}${name[at]}${name.slice(at + 2)}` === said,
    )
  if (said.at(-1) !== name.at(-1)) return false
  return said.length > name.length
    ? [...letters].some(at => without(said, at) === name)
    : name.length >= MANY_LETTERS && [...letters].some(at => without(name, at) === said)
}

/** "Con ribel" may be the Rebel, or another's: the user is asked. */
function unsureNameIn(
  text: string,
  vehicles: readonly Named[],
): {from: number; to: number} | undefined {
  const names = longNamesOf(vehicles)
  const found = [...text.matchAll(AFTER_ITS_KIND)].find(([said]) =>
    names.some(
      name =>
        name.length === said.length &&
        name[0] === said[0]?.toLowerCase() &&
        [...name].filter((letter, at) => letter !== said[at]?.toLowerCase()).length === 1,
    ),
  )
  return found && {from: found.index, to: found.index + found[0].length}
}
const AFTER_ITS_KIND = /(?<=\b(?:con|xe|chiếc|the|my) )(?!clock)[a-z]{5,}(?!\p{L})/giu

const longNamesOf = (vehicles: readonly Named[]): string[] =>
  vehicles
    .flatMap(({ten, make, model}) => wordsOf([ten, make, model].join(' ')))
    .flatMap(({text}) => (/^[a-z]{5,}$/.test(text) ? text : []))

/** "Đổ con reble 8 lít" names the Rebel, never the vehicle in use. "Vin fast" is one word too. */
function withoutSlips(text: string, vehicles: readonly Named[]): string {
  const names = longNamesOf(vehicles)
  const joined = names
    .filter(({length}) => length >= MANY_LETTERS)
    .reduce(
      (said, name) => said.replace(new RegExp(`\\b${[...name].join(' ?')}\\b`, 'gi'), name),
      text,
    )
  return joined.replace(/(?<!\p{L})[a-z]{5,}(?!\p{L})/giu, word => {
    const said = word.toLowerCase()
    return names.includes(said) ? word : (names.find(name => isSlipOf(said, name)) ?? word)
  })
}

export function vehiclesNamed<Vehicle extends Named>(
  sentence: string,
  vehicles: readonly Vehicle[],
): Mentioned<Vehicle> {
  const text = withoutSlips(namesInLatin(sentence.normalize('NFC')), vehicles)
  const said = wordsOf(withoutOthers(text))
  const all = vehicles.map(vehicle => ({vehicle, spans: mentionsOf(said, vehicle)}))
  // "Honda City" isn't the Honda Rebel too.
  const isMeant = (span: Span) => !all.some(({spans}) => spans.some(other => holds(other, span)))
  const meant = all.filter(({spans}) => spans.some(isMeant))
  const rest = meant
    .flatMap(({spans}) => spans.filter(isMeant))
    .reduce((left, span) => {
      // Without its name, "con Rebel 7 lít" would be "còn 7 lít".
      const start = said[span.start - 1]?.text === 'con' ? span.start - 1 : span.start
      const [from, to] = [said[start]?.from ?? 0, said[span.end - 1]?.to ?? 0]
      return left.slice(0, from) + ' '.repeat(to - from) + left.slice(to)
    }, text)
  const other =
    otherVehicleIn(withoutOthers(rest)) ?? (meant.length ? undefined : unsureNameIn(rest, vehicles))
  const left = other ? rest.slice(0, other.from) + rest.slice(other.to) : rest
  return {
    vehicles: meant.map(({vehicle}) => vehicle),
    isOther: other !== undefined,
    rest: left.replace(/\s+/g, ' ').trim(),
  }
}
