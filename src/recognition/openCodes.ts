import {phrase} from './phrases'

const NOT = '(?:không|ko|k|hông|hok|hong)'
/** "Is P0171 gone?" asks whether the car still has that trouble code, not what it means. */
export const asksIfOpen = phrase(
  [
    `\\bcòn (?!(?:\\S+ )*(?:chạy|đi|lái|sao|nguy|nặng|bao|mấy)\\b)(?:\\S+ ){0,3}(?:${NOT}|hay|hả|à|chứ)\\b`,
    `\\b(?:hết|khỏi|mất|tắt|sửa|xoá|xóa|xử lý|sạch)(?: (?:xong|được|hẳn|rồi|đi|lỗi|nó))* (?:chưa|hay chưa|hả)\\b|\\b(?:hết|khỏi|sạch|mất) (?:(?:mã|lỗi|cái) )*[pbcu]\\d{4} (?:chưa|hay chưa|hả)\\b|\\b(?:giờ|đi) đâu rồi\\b`,
    '\\bstill (?:have|got|has|there|active|open|showing|on|present|an?)\\b|\\b(?:is|was|has|did|been|get|got)\\b.*\\b(?:gone|fixed|cleared|resolved|solved|mended|repaired|sorted|go away|come back)\\b',
    '今(?:は|も|でも)|まだ(?:出|ある|あり|残|つい|消え)|(?:直|治|消え|なくな|解消|解決)(?:っ|し|り|さ)?(?:れ)?(?:た|てる|ました|てい)',
  ].join('|'),
)
