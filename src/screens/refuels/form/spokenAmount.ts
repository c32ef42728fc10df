import {parseNumberFromSpeech} from '@/components/voice/spokenNumbers'

/*
 * Speech is heard in Vietnamese, whatever the language of the app.
 */

const MONEY_WORDS = ['đồng', 'tiền', 'tổng', 'trả', 'chi phí', 'nghìn', 'ngàn', 'triệu', 'tỷ']

/** What stands before the litres, the litres' own word, and what follows. */
const LITRES = /^(.*?)(?<![^\s\d.,!?])(l[ií]t(?![^\s\d.,!?])(?: rưỡi)?)(.*)$/
/** A number ends as money: no tank holds thousands of litres. */
const UP_TO_MONEY = /^.*(?:nghìn|ngàn|triệu|tỷ|tỉ|đồng|\.\d{3}(?!\d))/

/** More litres than that fit into no tank, and nothing costs so little. */
const MOST_LITRES = 200

type Amounts = {total?: string; liters?: string}

/** Which fields the speech fills. "Hai mươi lít, năm trăm nghìn" names both, in either order. */
export function spokenAmounts(number: string, transcript: string): Amounts {
  const said = transcript.toLowerCase()
  const parts = LITRES.exec(said)
  if (parts) {
    const [, before = '', word = '', after = ''] = parts
    const paidBefore = UP_TO_MONEY.exec(before)?.[0] ?? ''
    const liters = parseNumberFromSpeech(before.slice(paidBefore.length) + word)
    const total = parseNumberFromSpeech(paidBefore || (UP_TO_MONEY.exec(after)?.[0] ?? ''))
    if (!liters) return {liters: number}
    return total ? {total, liters} : {liters}
  }
  if (MONEY_WORDS.some(word => said.includes(word))) return {total: number}
  const value = Number(number)
  const isVolume = number.includes('.') || (value >= 1 && value <= MOST_LITRES)
  return isVolume ? {liters: number} : {total: number}
}
