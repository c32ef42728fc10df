import {foreignNumbersInDigits} from '@/recognition/foreignNumerals'
import {NUMBER_WORDS} from '@/recognition/numerals'
import {inOneCase, phrase} from '@/recognition/phrases'
import {withMarkedNumbers, withThousandsJoined} from '@/recognition/spokenForm'
import {DOLLARS} from './units'

/** Stand before a sum, also where they are typed without marks. */
const LABELS = ['giá', 'hết', 'trả', 'tổng', 'tổng cộng', 'giảm', 'thối', 'thối lại', 'số lít']
const NUMBER_BEFORE = `(?<=\\d|\\b(?:k|đồng|đ|${NUMBER_WORDS.join('|')}) ?)`

/** Amounts are read in Vietnamese, as the forms hear them. So their other names are put into it. */
const IN_VIETNAMESE: readonly (readonly [RegExp, string])[] = (
  [
    ['(?<=\\d) ?(?:cành|ka)\\b', ' nghìn'],
    ['(?<=\\d) ?m\\b', ' triệu'],
    ['[$£€¥] ?(\\d+(?:\\.\\d+)?)', '$1 đồng'],
    [
      `(?<=\\d ?|[a-z] )(?:円|ドン|ドル|yen\\b|dollars?\\b|usd\\b|${DOLLARS}\\b|euros?\\b|dong\\b|vnd\\b|bucks\\b)`,
      ' đồng ',
    ],
    ['\\b(?:lit(?:er|re)s?|galông|ga lông|gallons?|gal)\\b|リットル|ガロン|リッター', ' lít '],
    ['(?<=\\d) ?l\\b|(?<=/ ?)l\\b', ' lít'],
    ['(?:\\bper|\\ba|\\beach) +lít', ' mỗilít '],
    [
      '(?<!\\d)1 *lít *(?:あたり|につき|当たり)? *(?=\\d+ *đồng)|(?<!\\d *)lít *(?=\\d+ *đồng)',
      ' giá ',
    ],
    [
      `${NUMBER_BEFORE} *(?:đồng\\b|đ\\b)? *(?:/ *(?:1 )?|(?<!\\d)(?:một|1|mỗi) +)lít\\b`,
      ' mỗilít ',
    ],
    ['(?<=\\d) *(?:đồng )? *each\\b', ' mỗilít '],
    ['(?<=\\d) ?(?:miles?|mi|dặm)\\b|(?<=\\d)マイル', ' km '],
    [
      `${NUMBER_BEFORE} ?(?:キロ|km(?=[ぁ-龠])|kms\\b|cây(?: số)?\\b(?! (?:xăng|dầu))|ki\\b)`,
      ' km ',
    ],
    [
      '(?:\\b(?:odo(?:meter)?|ô đô|mileage|công tơ mét|công tơ|số km|km hiện tại|đồng hồ)\\b|走行距離|オドメーター|メーター|オド)[^\\d,;.、]*?(?=\\d)',
      ' odo ',
    ],
    // "Odo giờ là bốn mươi chín nghìn hai"
    [
      `\\b(?:odo|ô đô|công tơ mét|công tơ|số km)(?: (?:bây giờ|giờ|hiện tại|hiện|đang|là|ở|tới|lên|được|mới))+ (?=(?:${NUMBER_WORDS.join('|')})\\b)`,
      ' odo ',
    ],
    ['(?:\\bat|@|\\bprice|単価|価格)[ :はが]*(?=\\d)', ' giá '],
    ['(?:\\bfor|\\bpaid|\\bcost|\\btotal|合計|全部で)[ :はが]*(?=\\d)', ' hết '],
    ...LABELS.map(label => [`\\b${label}(?= (?:\\d|${NUMBER_WORDS.join('|')}))`, label] as const),
    // "Không" is also a zero.
    ['\\bkhông phải(?: là)?\\b(?! *[,;])', ' not '],
    ['(?:got|get|gave)(?: me)? (\\d\\S*)(?: \\w+)? (?:back|change)\\b', ' thối $1 '],
    // Parts what was written apart.
    [',(?!\\d)|[;、。]', ' ; '],
  ] as const
).map(([said, meant]) => [phrase(said, 'g'), meant] as const)

/** "30リットル" is parted from the word before it. */
const parted = (text: string) =>
  text
    .replace(/(?<=\p{L})-(?=\p{L})/gu, ' ')
    .replace(
      /(?<=[\u3040-\u9fff])(?=[a-z]?\d)|(?<=[a-z]\d+)(?=[\u3040-\u9fff])|(?<=\d ?[klv])(?=[\u3040-\u9fff])/g,
      ' ',
    )

/** "49 350 km" and "odo 49 350" are one reading, written apart. */
const PARTED_THOUSANDS = phrase(
  '(?<=(?<!\\d|\\d[.,])\\d{1,3}) (?=\\d{3} ?(?:kms?\\b|キロ|miles?\\b|mi\\b|マイル|cây số\\b))|(?<=(?:\\b(?:odo(?:meter)?|số km|at)|メーター|走行距離)[ :はが]*\\d{1,3}) (?=\\d{3}(?![\\d.,]|k\\b| ?(?:nghìn|ngàn)))',
  'g',
)

/** An order in the words in which the forms hear one. */
export const inVietnamese = (text: string): string =>
  IN_VIETNAMESE.reduce(
    (said, [pattern, meant]) => said.replace(pattern, meant),
    withThousandsJoined(
      parted(
        withMarkedNumbers(foreignNumbersInDigits(inOneCase(text).replace(PARTED_THOUSANDS, ''))),
      ),
    ),
  ).replace(/\s+/g, ' ')
