import {NUMBER_WORDS} from './numerals'
import {inOneCase, phrase} from './phrases'

const NUMBER_AFTER = `(?= (?:\\d|(?:${NUMBER_WORDS.join('|')})\\b))`
/** "Hai trăm chứ không phải ba trăm" */
const DENIED = phrase('[ ,]*\\b(?:chứ|mà) không phải\\b.*$')
/** "Một lon" is a can, not "lộn" typed without marks. */
export const CORRECTION = phrase(
  `[ ,]*\\b(?:(?:(?:à|ủa|ơ|ờ|ấy|ý) )?(?:nhầm|l\\u1ed9n)(?: rồi)?|(?:à|ủa|ơ|ờ) không(?: phải)?|không phải\\b(?:.*\\bmà(?: là)?|(?:[^,]|,(?=\\d))*,(?!\\d) ?)|xin lỗi|ý là|sửa lại(?: là)?|nói lại(?: là)?|(?:à|ủa)${NUMBER_AFTER})\\b[ ,]*`,
)

const OPENING = new RegExp(
  `^(?:${phrase('không\\b(?! (?:phẩy|chấm|trăm))').source}|${CORRECTION.source})`,
  'u',
)

/** "Nhầm, hai chục lít" takes the place of what was said before. */
export const isCorrection = (said: string): boolean => OPENING.test(inOneCase(said).trim())

/**
 * Reads each part of what was said, where somebody corrects himself: "bốn trăm, à không, năm trăm". What
 * was said last holds. Nothing does where the correction may only be a piece of the figure, as in "bốn chín hai
 * trăm, à không, ba trăm", or where it never came.
 */
export function lastSaid<Field extends string>(
  said: string,
  read: (part: string) => Partial<Record<Field, string>>,
): Partial<Record<Field, string>> {
  const parts = inOneCase(said).replace(DENIED, '').split(CORRECTION).map(read)
  const [first, ...corrections] = parts.slice(parts.findIndex(isAnything))
  let held: Partial<Record<Field, string>> = first ?? {}
  for (const correction of corrections) {
    const fields = Object.keys(correction) as Field[]
    const isWhole = fields.every(field => lengthOf(correction[field]) >= lengthOf(held[field]))
    if (!fields.length || !fields.every(field => held[field]) || !isWhole) return {}
    held = {...held, ...correction}
  }
  return held
}

const isAnything = (figures: object): boolean => Object.keys(figures).length > 0
/** Of its whole digits. */
const lengthOf = (figure = ''): number => figure.split('.')[0]?.length ?? 0
