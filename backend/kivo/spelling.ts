import {phrase} from '@/recognition/phrases'
import {withMarkedNumbers} from '@/recognition/spokenForm'
import {isEnglish} from './lexicon'

/** How people shorten what they type often. */
const SHORT: readonly (readonly [RegExp, string])[] = (
  [
    ['(?<!\\d ?)\\b(?:ko|k|kg|hok|hem|hông|hong|hổng|khum|khong)\\b', 'không'],
    ['\\b(?:bn|bnh|bnhiu|bao nhiu|bao nhju)\\b', 'bao nhiêu'],
    ['\\b(?:nhiu|nhju)\\b', 'nhiêu'],
    ['\\b(?:đc|dc|đuoc)\\b', 'được'],
    ['\\b(?:j|ji)\\b', 'gì'],
    ['\\bntn\\b', 'thế nào'],
    // "Rebel is at 7,455 miles", once the name is gone.
    ["^(?:(?:the|my) )?(?:car|bike)?(?:'s| ?(?:is|was))? ?at (?=\\d)", 'odo '],
    // Each of its words means something else without its marks.
    ['\\bdang kiem\\b', 'đăng kiểm'],
    ['\\btrc\\b', 'trước'],
    ['\\bk\\u00ec\\b', 'kỳ'],
    // It asks how long ago, not about last month.
    [
      '\\b(?:được )?(?:mấy|bao nhiêu|nhiêu) (?:tháng|tuần|ngày|năm|bữa|hôm) (?:rồi|trước)\\b',
      'lần cuối khi nào',
    ],
    // "Tháng 11 vừa rồi" is no last time.
    ['(?<=\\btháng \\S+(?: \\S+)?) vừa (?:rồi|qua)\\b', ''],
    ['\\bthg\\b', 'tháng'],
    ['\\b(?:s\\u0103ng|xag|x\\u00e2ng)\\b', 'xăng'],
    ['\\b(?:r|rùi|roài)\\b', 'rồi'],
  ] as const
).map(([short, long]) => [phrase(short, 'g'), long] as const)

/** "Thág", "khôg": no Vietnamese word ends in a "g" without its "n". */
const withWholeEnds = (text: string): string =>
  /[^ -~]/.test(text) ? text.replace(/(?<=\p{L}[^\Wn]|[à-ỹ])(?<!\blo)g(?!\p{L})/gu, 'ng') : text

/** "Tốc độ", "trước đó", "bé đỏ" end in the same letters. */
const OTHER_DO = '(?:nhiet|toc|muc|trinh|che|trong|luc|hom|mau|be|cai|o)'
const A_REFUEL =
  '(?:xang|xag|dau|day|binh|lung|them|nua (?:trieu|triệu|lit|lít|binh)|tam|khoang|het|duoc|roi|ron|e5|e10|gan nhat|gan day|cuoi|\\d|một|hai|ba|bốn|năm|sáu|bảy|tám|chín|mười)'
/** Typed without marks, "do" is a refuel before what is filled, and "đô" after a sum. */
const withMarks = (text: string): string =>
  /[^ -~]/.test(text) || isEnglish(text)
    ? text
    : withMarkedNumbers(text)
        .replace(new RegExp(`(?<!\\b${OTHER_DO} )\\bdo\\b(?= ?${A_REFUEL})`, 'g'), 'đổ')
        .replace(/(?<=\d )do\b(?! ?\d)/g, 'đô')

/** As the words are written in full, so that one pattern finds them. The text is in one case. */
export const spelledOut = (text: string): string =>
  SHORT.reduce((said, [short, long]) => said.replace(short, long), withMarks(withWholeEnds(text)))
