import {NUMBER_WORDS} from './numerals'
import {inOneCase, phrase} from './phrases'

const NUMBER = `(?:\\d|(?:${NUMBER_WORDS.join('|')})\\b)`
const NUMBER_AFTER = `(?=[ ,]+(?:(?:là|chỉ|hết|tổng|giá|đổ|trả) )*${NUMBER})`
/** "Hai trăm chứ không phải ba trăm" */
const DENIED = phrase('[ ,]*\\b(?:chứ|mà) không phải\\b.*$')
/** Letters written as codes are found with their marks only: "hông" is a car's side, "một lon" a can. */
const NOT = '(?:không|h\\u1ed5ng)'
const CORRECTIONS = [
  '(?:(?:à|ủa|ơ|ờ|ấy|ý) )?(?:nhầm|l\\u1ed9n)(?: rồi)?',
  `(?:à|ủa|ơ|ờ|ấy|ý|dạ) ${NOT}(?: phải)?`,
  `${NOT} phải\\b(?:.*\\bmà(?: là)?|(?:[^,]|,(?=\\d))*,(?!\\d) ?)`,
  // Elsewhere it is a zero: "hai triệu không trăm năm mươi".
  `(?<=[.;!?] *)không(?=,)${NUMBER_AFTER}`,
  `(?<=(?:^|\\.\\d{3}|\\b(?:nghìn|ngàn|k|đồng|lít|km))[ ,.]*)không(?=,| \\d\\d)${NUMBER_AFTER}`,
  `(?<=\\btriệu[ ,.]*)không(?=,| \\d+ triệu)${NUMBER_AFTER}`,
  `(?:${NOT} đúng|sai(?: rồi|(?=,))|(?:đúng|thực|thật) ra(?: là)?|khoan đã|chờ chút)${NUMBER_AFTER}`,
  // "Lốp trái 800, phải là 900"
  `(?<!\\b(?:bên|trái)\\b.*)phải là${NUMBER_AFTER}`,
  // "À quên, 50 nghìn tiền công" adds something.
  `(?:(?:à|ý|ủa) quên|quên(?=,))(?!.*\\b(?:tiền|nữa|thêm)\\b)${NUMBER_AFTER}`,
  'xin lỗi|ý là|sửa lại(?: là)?|nói lại(?: là)?',
  `(?:à|ủa|ý)(?=[ ,]+${NUMBER})`,
]
export const CORRECTION = phrase(`[ ,.;]*\\b(?:${CORRECTIONS.join('|')})\\b[ ,]*`)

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
    const isWhole = fields.every(field => replaces(correction[field], held[field], said))
    if (!fields.length || !fields.every(field => held[field]) || !isWhole) return {}
    held = {...held, ...correction}
  }
  return held
}

const isAnything = (figures: object): boolean => Object.keys(figures).length > 0
const FORGOTTEN = phrase('\\bquên\\b')

/** "500.000, nhầm, 50.000" leaves no piece of the first; "hai triệu, à quên, năm trăm" may go on with it. */
function replaces(later = '', held = '', said: string): boolean {
  const [digits = '', before = ''] = [later, held].map(figure => figure.split('.')[0])
  if (digits.length >= before.length) return true
  return digits.length >= 5 && !Number(before.slice(-digits.length)) && !FORGOTTEN.test(said)
}
