import {asksToDrive} from '@/recognition/driveOn'
import {inOneCase, phrase} from '@/recognition/phrases'
import {readWords} from './lexicon'

/*
 * Where somebody refuelled: "ở Petrolimex Võ Văn Kiệt". What stands there is a name, whatever its words mean.
 */

const BRAND = '(?:petrolimex|pvoil|saigon petro|mipec|comeco)(?!\\p{L})'
const before = phrase(
  `\\b(?:(?:ở(?! tô\\b)|tại|ghé|at)\\s+(?:the\\s+)?(?:(?:cây|trạm)(?:\\s+xăng)?\\s+)?|cây xăng\\s+|(?=${BRAND}))`,
  'gi',
)
const isBrand = new RegExp(`^${BRAND}`, 'iu')

/** Hours may have capitals too. */
const WORD = '(?!(?:Noon|Midnight|Night|Lunch|Home|Work)(?!\\p{L}))\\p{Lu}[\\p{L}\\d]*'
const inCapitals = new RegExp(
  `^${WORD}(?:\\s+(?:${WORD}|lộ \\d+|on(?= \\p{Lu})|\\d+(?=\\s*(?:$|[,.;]\\s|\\s\\p{Lu}))))*`,
  'u',
)
/** Typed in small letters, a name ends where the sentence goes on. */
const GOES_ON =
  'hôm|ngày|bữa|sáng|trưa|chiều|tối|đêm|lúc|hồi|vừa|mới|thứ|tuần|tháng|hết|giá|tổng|khoảng|được|odo|số|công tơ|đầy|lửng|chưa|không|full|xăng|dầu|đổ|cho|với|và|rồi|ghi|giúp|giùm|luôn|nha|nhé|nhe|ạ|yesterday|today|this|last|on|for|with|and|odometer'
const inSmallLetters = phrase(
  `^(?!(?:${GOES_ON})\\b)\\p{Ll}+(?:\\s+(?!(?:${GOES_ON})\\b)\\p{L}+(?!\\d))*`,
)
const inJapanese =
  /(?<!\p{Script=Latin})(?!E\d)\p{Lu}[\p{Script=Latin}\d]*(?:\s+\p{Script=Latin}+)*(?=で)/u

/** "Ở đây", "ở gần nhà" */
function isNoName(place: string): boolean {
  const {heard, unknown} = readWords(inOneCase(place))
  const isAnywhere = heard.every(({concepts}) =>
    concepts.some(one => ['filler', 'where', 'vehicle'].includes(one)),
  )
  return !unknown.length && isAnywhere
}

function placeIn(said: string): {place: string; at: number} | undefined {
  for (const {0: words, index} of said.matchAll(before)) {
    const at = index + words.length
    const rest = said.slice(at)
    const mayBeSmall = !/^at/i.test(words) || isBrand.test(rest)
    const found = inCapitals.exec(rest) ?? (mayBeSmall ? inSmallLetters.exec(rest) : null)
    const place = found?.[0]
    if (place && !isNoName(place)) return {place, at}
  }
  const found = inJapanese.exec(said)
  return found ? {place: found[0], at: found.index} : undefined
}

/** The place that a sentence names, and all else that it says. */
export function placeApart(said: string): {place?: string; rest: string} {
  const {place, at = 0} = placeIn(said) ?? {}
  return place
    ? {place, rest: `${said.slice(0, at)} ; ${said.slice(at + place.length)}`}
    : {rest: said}
}

const destination = phrase(
  [
    "(?<=\\b(?:driv(?:e|ing)|rid(?:e|ing)|go|travel|take|make it|get|trip|car|bike|can|could)\\b.*) (?:(?:take|make) (?:it|her) |get )?(?:to|into|towards) (?!(?:drive|ride|go|take|make|use|get|keep)\\b)[\\w' ]+?(?=\\W*$|[^\\w' ]| (?:with|like|without|now|on|in|or|and|if|while)\\b)",
    '(?<=\\b(?:đi|chạy|lái|về)(?: (?:xe|tiếp|một mạch))*) (?!(?:được|tiếp|xe)\\b)[\\p{L} ]+?(?= (?:được|nổi|(?:có )?(?:ổn|sao|an toàn|nguy hiểm))\\b)',
    '[\\p{Script=Katakana}\\p{Script=Han}ー]+(?:まで|へ|に)(?=走|乗|運転|行|帰)',
  ].join('|'),
)

/** "Is it safe to drive to Da Nang?" is asked of the vehicle, whatever the place is called. */
export function withoutDestination(text: string): string {
  const [place] = (asksToDrive(text) && destination.exec(text)) || []
  if (!place) return text
  // "Can I make it to a petrol station?" may be asked of the tank, "should I go to the garage?" of what is due.
  const isOfVehicle = readWords(place).heard.some(({concepts}) =>
    concepts.some(one => ['station', 'charger', 'service'].includes(one)),
  )
  return isOfVehicle ? text : text.replace(place, '')
}
