import {LARGE_UNITS, NUMBER_WORDS} from './numerals'
import {inOneCase, phrase} from './phrases'

const DIGITS_IN_ORDER = ['một', 'hai', 'ba', 'bốn', 'năm', 'sáu', 'bảy', 'tám', 'chín']
const NEIGHBOURS = DIGITS_IN_ORDER.slice(1).map(
  (word, index) => `(?:${DIGITS_IN_ORDER[index]}|${index + 1}),? +(?:${word}|${index + 2})`,
)
const NUMBER = `(?:\\d|\\b(?:${NUMBER_WORDS.join('|')}))`

const GUESSES = [
  // "Hai ba trăm" is two or three hundred. In "một năm sáu trăm", "năm" is a year.
  `\\b(?<!(?:một|1) )(?:${NEIGHBOURS.join('|')}) (?:chục|trăm|triệu|củ)\\b`,
  // "Trăm hai trăm ba"
  `\\btrăm (?:${[...DIGITS_IN_ORDER, 'tư', 'rưỡi'].join('|')}|\\d) trăm\\b`,
  '\\b[1-9]00 [1-9]00\\b',
  `\\d ?[-–] ?\\d+ ?(?:${LARGE_UNITS.join('|')})\\b`,
  `${NUMBER} (?:mấy|hơn|gì (?:đó|đấy))\\b`,
].map(source => phrase(source))
const DOLLARS = phrase(`${NUMBER} ?(?:đô|đôla|usd|dollars?)\\b`)

/** Whether somebody only says about how much it was, or means money other than the field's. */
export const isNoExactAmount = (said: string, currency: string): boolean =>
  GUESSES.some(guess => guess.test(inOneCase(said))) ||
  (currency !== 'USD' && DOLLARS.test(inOneCase(said)))
