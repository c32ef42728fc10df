import {phrase} from '@/recognition/phrases'

/** "Đầy" has all its marks or its tank: "day" is English, and "đây" is here. */
const FULL =
  '\\u0111\\u1ea7y|đầy (?:bình|xăng|tràn|ắp)|(?:đổ|xăng)(?: \\S+)? day|full|to the (?:brim|top)|brimmed|fill(?:ed)? (?:\\w+ )?(?:up|tank)'
const isFull = phrase(`\\b(?:${FULL})\\b|満タン`)

/** With its marks it is no "đây". */
const VIETNAMESE_FULL = '(?:\\u0111\\u1ea7y|day(?= binh))'
const NOT_FULL = [
  `\\b(?:lửng|một phần|(?:hơn |gần )?nửa bình|\\d/\\d|(?:gần|chưa|không|suýt|sắp|hơi)(?: \\S+){0,2} ${VIETNAMESE_FULL}(?: bình)?)\\b`,
  "\\b(?:partial\\w*|half(?: a| the)? tank|(?:(?:a|1|one|3|three) )?quarters?(?: (?:full|of a tank))?|(?:almost|nearly|not|never|without|(?:did|was|is|could)n['’]?t)(?: \\w+){0,2} (?:full|fill(?:ed|ing)?|top(?:ped|ping)?)(?: (?:it|her|the tank))?(?: up| off| tank)?)\\b",
  '(?:ほぼ|ほとんど)満タン|満タン(?:近く|に(?:は)?(?:でき|なら)(?:な|ません)|(?:まで|に)?(?:は|じゃ|では)?(?:な|し(?:な|てい?な)|いか|入れ(?:な|てい?な)))|少しだけ|半分|一部(?:だけ|のみ)?',
].join('|')
const isPart = phrase(NOT_FULL)
const parts = phrase(NOT_FULL, 'g')

/** Whether somebody has filled up; undefined where they don't say. The text is in one case. */
export function saysFull(text: string): boolean | undefined {
  if (isPart.test(text)) return false
  return isFull.test(text) || undefined
}

/** "30 liters, didn't fill it up" denies no refuel. */
export const withoutPartTank = (text: string): string => text.replace(parts, ' ')
