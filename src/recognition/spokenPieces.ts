import {DIGITS, NUMBER_WORDS, PIECES, UNITS} from './numerals'
import {anyOf, SPOKEN_NUMBER} from './spokenForm'
import type {Figure} from './spokenNumbers'

/*
 * How many were bought, and what one costs: "hai lốp, tám trăm một cái".
 */

const PIECE = `${anyOf(PIECES)}(?!\\p{L})`
const COUNT = `(?:\\d{1,2}|mười(?: ${anyOf(DIGITS.keys())})?|${anyOf(DIGITS.keys())})`
const EACH_AFTERWARDS = new RegExp(
  `(?<=\\d|(?<!\\p{L})${anyOf([...NUMBER_WORDS, 'đồng'])}) ?(?:mỗi|/) ?(?=${PIECE}(?! ?${SPOKEN_NUMBER}))`,
  'gu',
)
const COUNT_AFTERWARDS = new RegExp(`(?:,|(?<=mỗi .*)) (?=${COUNT} ${PIECE})`, 'gu')

/** "800 mỗi cái" as "800 một cái", and "mỗi lốp một triệu, bốn lốp" as two numbers. */
export const piecesApart = (said: string): string =>
  said.replace(EACH_AFTERWARDS, ' một ').replace(COUNT_AFTERWARDS, ' ; ')

/** "Hai chai" are two bottles, or two millions: nobody knows. */
export const isCount = ({value, words, after}: Figure): boolean =>
  value < 100 && PIECES.has(after) && !words.includes('chục')

/** "Năm trăm hai cái" are 520,000đ, or 500,000đ for two. */
function mayEndInCount({words, after}: Figure): boolean {
  const [unit = '', last = ''] = words.slice(-2)
  return (
    PIECES.has(after) && (DIGITS.has(last) || /^\d$/.test(last)) && Number(UNITS.get(unit)) >= 100
  )
}

/** How often an amount was paid: once unless it is the price of each. Not a number where nobody knows. */
export function timesPaid(price: Figure, figures: readonly Figure[]): number {
  if (mayEndInCount(price)) return Number.NaN
  const place = figures.indexOf(price)
  const [before, next] = [figures[place - 1], figures[place + 1]]
  // "Hai tờ năm trăm" are banknotes.
  if (before && price.before === 'tờ') return before.value
  const [, piece] = /mỗi (\S+)/.exec(price.before) ?? []
  const isOfOne = next?.value === 1 && !next.before && isCount(next)
  const named = figures.filter(({after}) => after === piece)
  // The litres of a refuel are read apart.
  const isEach = isOfOne || (piece && (piece !== 'lít' || named.length))
  if (!isEach) return 1
  const counts = figures.filter(figure => isCount(figure) && !(isOfOne && figure === next))
  const [count, ...others] = named.length ? named : counts
  if (others.length) return Number.NaN
  return count?.value ?? (isOfOne ? 1 : Number.NaN)
}
