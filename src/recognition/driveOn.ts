import {inOneCase, phrase} from './phrases'

const DRIVES =
  'drive|driving|ride|riding|travel|go|keep (?:going|driving|riding)|continue|take (?:it|her|this|my|the)|use (?:it|my|the car)|make (?:it|the trip)|get (?:home|there|to)|reach'
const VEHICLE = '(?:i|we|it|she|this|(?:my|the|this) (?:car|bike|motorbike|scooter))'
const FIT =
  'safe|safely|ok|okay|fine|alright|all right|wise|dangerous|risky|smart|sensible|good idea|bad idea'
const MOVES = '(?:đi|chạy|lái|về)'
const NO = '(?:không|ko|k|hông|hong|chưa|hay|chứ|hả)'

const asks = phrase(
  [
    `\\b(?:${FIT})(?: \\w+)? (?:to|for|if|when|and)(?: \\w+){0,3} (?:${DRIVES})\\b`,
    `\\b(?:can|may|could|should|shall) ${VEHICLE}(?: (?:still|safely|even|really|just|now|please))* (?:${DRIVES})\\b`,
    `\\b(?:driv|rid)(?:e|ing)\\b.* (?:${FIT})\\W*$`,
    `\\b${MOVES}\\b(?! (?:hết|tốn|mất)\\b).* (?:được|nổi|ổn|an toàn|sao|nguy hiểm) ${NO}\\b`,
    `\\b(?:an toàn|ổn|nguy hiểm|có nên|có dám|có thể)\\b(?: \\S+){0,2} ${MOVES}\\b.*\\b${NO}\\b`,
    '(?:走|乗|運転|行|帰|遠出|ドライブ).{0,10}(?:いい|良い|大丈夫|平気|問題|危な|危険|安全)',
    '(?:走れ|乗れ|行け|帰れ|運転でき)(?:る|ます|そう)(?:の|か|かな|でしょうか|ですか)*\\W*$',
  ].join('|'),
)
/** "How far can I go?" is asked of the tank. */
const asksHowMuch = phrase(
  '\\b(?:how (?:far|much|many|long)|bao (?:nhiêu|xa|lâu)|nhiêu|mấy (?:km|cây|ki|lít|tiền|lần|tiếng))\\b|何|どのくらい|どれくらい|どこまで|あと|いくら',
)

/** Whether one may drive, wherever to: "is it safe to drive to work?" */
export function asksToDrive(said: string): boolean {
  const text = inOneCase(said)
  return asks.test(text) && !asksHowMuch.test(text)
}
