/*
 * English and Japanese number words in digits: "a million fifty thousand" is 1050000, "四十二万" 420000.
 * Vietnamese ones are read in `spokenNumbers.ts`.
 */

const SMALL =
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen'.split(
    ' ',
  )
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety'.split(' ')
const SCALES: Readonly<Record<string, number>> = {thousand: 1e3, grand: 1e3, million: 1e6, mil: 1e6}

const SCALE_WORDS = ['hundred', ...Object.keys(SCALES)]
const ENGLISH_WORD = `(?:half(?= an? (?:${SCALE_WORDS.join('|')}))|(?:a )?quarter(?= million)|an?(?= (?:${SCALE_WORDS.join('|')}))|\\d+(?:\\.\\d+)?|${[...SMALL, ...TENS, ...SCALE_WORDS].join('|')})`
/** "A million two hours ago": the two are hours. */
const COUNT_OF_ELSE = `(?<=(?:${Object.keys(SCALES).join('|')})[ -])(?:(?:${[...SMALL, ...TENS].join('|')}|\\d{1,2}(?:\\.\\d+)?)[ -]|\\d{1,2}\\.\\d+)+(?!(?:${[...SMALL, ...TENS, ...SCALE_WORDS].join('|')}|dong|vnd|dollars?|yen|km|kilomet\\w+|miles?)(?!\\p{L}))\\p{L}`
const IN_ENGLISH = new RegExp(
  `(?<![\\p{L}\\d.]|\\b(?:couple|few|several) (?:of )?(?:hundred )?)${ENGLISH_WORD}(?:(?:[ -]| and )(?!${COUNT_OF_ELSE})${ENGLISH_WORD})*(?![\\p{L}\\d])`,
  'gu',
)

/** Undefined for words that make no number together, such as "twenty fifty". */
function englishNumber(words: readonly string[]): number | undefined {
  let total = 0
  let group = 0
  /** What comes next has to count less. */
  let room = Number.POSITIVE_INFINITY
  let lastScale = Number.POSITIVE_INFINITY
  for (const word of words) {
    const scale = SCALES[word]
    if (scale) {
      if (scale >= lastScale) return undefined
      total += (group || 1) * scale
      group = 0
      lastScale = scale
      room = scale
    } else if (word === 'hundred') {
      group = (group || 1) * 100
      room = 100
    } else {
      const value = sizeOf(word)
      if (value >= room) return undefined
      group += value
      room = TENS.includes(word) ? 10 : 0
    }
  }
  return total + group
}

function sizeOf(word: string): number {
  if (word === 'half') return 0.5
  if (word === 'quarter') return 0.25
  if (TENS.includes(word)) return 10 * (TENS.indexOf(word) + 2)
  return SMALL.includes(word) ? SMALL.indexOf(word) : Number(word)
}

const COUNTED_IN_ENGLISH =
  /^ ?(?:lit(?:er|re)s?|gallons?|gal|miles?|km|kilomet\w+|dollars?|bucks)\b/

const fromEnglish = (text: string): string =>
  text.replace(IN_ENGLISH, (said, place: number) => {
    const words = said.split(/[ -]/).filter(word => !/^(?:an?|and)$/.test(word))
    // "Log this one" counts nothing.
    const isPronoun = said === 'one' && !COUNTED_IN_ENGLISH.test(text.slice(place + said.length))
    const isWritten = words.every(word => /\d/.test(word))
    return isPronoun || isWritten ? said : (englishNumber(words)?.toString() ?? said)
  })

const KANJI = '一二三四五六七八九'
const PLACES: Readonly<Record<string, number>> = {十: 10, 百: 100, 千: 1e3}
/** "二十" may begin another word, "20万" doesn't. */
const IN_JAPANESE =
  /(?<![数何\d.一二三四五六七八九十百千万])(?:[\d.一二三四五六七八九十百千]+万[\d.一二三四五六七八九十百千]*|[\d.一二三四五六七八九十百千万]*[一二三四五六七八九十百千万][\d.一二三四五六七八九十百千万]*(?= ?(?:月|日(?<=月[一二三四五六七八九十]+日)|リットル|リッター|l(?![a-z])|ガロン|円|ドン|ドル|キロ|km|マイル|kwh|$|[\s、。,]|で|だ|じゃ|くらい|ぐらい|ほど|分)))/g

function japaneseNumber(said: string): number {
  const [below = '', ...above] = said.split('万').reverse()
  return (
    (above.length ? (belowTenThousand(above[0] ?? '') || 1) * 1e4 : 0) + belowTenThousand(below)
  )
}

const belowTenThousand = (said: string): number =>
  [...said.matchAll(/(\d+(?:\.\d+)?|[一二三四五六七八九])?([十百千])?/g)].reduce(
    (sum, [all, count, place = '']) => {
      const value = count ? KANJI.indexOf(count) + 1 || Number(count) : 1
      return all ? sum + value * (PLACES[place] ?? 1) : sum
    },
    0,
  )

const fromJapanese = (text: string): string =>
  text.replace(IN_JAPANESE, said => String(Math.round(japaneseNumber(said) * 1000) / 1000))

const DOLLARS = 'đô(?: la)?|dollars?|bucks?|usd|euros?|ドル|ユーロ'
const HALF_IN_ENGLISH = new RegExp(
  `(?<![\\p{L}\\d.])(\\d+|${SMALL.join('|')}) and a half(?!\\p{L})`,
  'gu',
)
const HALF_IN_JAPANESE = /(?<![\d.])(\d+)(リットル|ガロン|ドル)半(?!分)/g
/** "7 đô rưỡi", "bảy đô rưỡi" */
const HALF_A_DOLLAR = new RegExp(` ?(${DOLLARS}) (?:rưỡi|rưởi|ruoi)(?!\\p{L})`, 'gu')
const CENTS = new RegExp(
  `(?<![\\d.,])(\\d+) ?(${DOLLARS}) ?(?:(?:and|lẻ|với) )?(?:(\\d\\d?) ?(?:cents?|xu|セント)(?!\\p{Script=Latin})|(\\d\\d)(?= *(?:$|[,;.、。](?!\\d))))`,
  'gu',
)
/** "7 đô rưỡi", "7 dollars and 50 cents" and "2ガロン半" are one number each. */
const withParts = (text: string): string =>
  text
    .replace(HALF_IN_ENGLISH, (_, count: string) => `${sizeOf(count)}.5`)
    .replace(HALF_IN_JAPANESE, '$1.5$2')
    .replace(HALF_A_DOLLAR, ' rưỡi $1')
    .replace(/(?<![\d.,])(\d{1,2}) rưỡi (?=đô|usd|euro)/g, '$1.5 ')
    .replace(
      CENTS,
      (_, whole: string, unit: string, cents: string, bare: string) =>
        `${whole}.${(cents ?? bare).padStart(2, '0')} ${unit}`,
    )

/** The text is in one case. */
export const foreignNumbersInDigits = (text: string): string =>
  fromEnglish(withParts(fromJapanese(text)))
