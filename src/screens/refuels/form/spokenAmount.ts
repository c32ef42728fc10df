import {parseNumberFromSpeech} from '@/recognition/spokenNumbers'

/*
 * Speech is heard in Vietnamese, whatever the language of the app.
 */

const MONEY_WORDS = ['đồng', 'tiền', 'tổng', 'trả', 'chi phí', 'nghìn', 'ngàn', 'triệu', 'tỷ']

/** "Xăng 95" and "E5" are no amounts, unless they are counted: "xăng 95 nghìn". */
const FUEL_NAME =
  /(?<!\S)(?:(?:xăng|ron|a)\s*(?:9[257]|chín (?:mươi )?(?:hai|lăm|năm))|e\s*(?:5|10|năm|mười))(?![.,]?\d|\p{L}|\s*(?:mươi|trăm|nghìn|ngàn|k(?!\p{L})|triệu|lít))/gu

/** What stands before the litres, the litres' own word, and what follows. */
const LITRES = /^(.*?)(?<![^\s\d.,!?])(l[ií]t(?![^\s\d.,!?])(?: rưỡi)?)(.*)$/
/**
 * A number ends as money, for no tank holds thousands of litres. "Rưỡi" may follow, or a digit that
 * the litres after it leave over: "một triệu hai, hai mươi lít".
 */
const UP_TO_MONEY =
  /^.*(?:nghìn|ngàn|triệu|củ|tỷ|tỉ|đồng|\d\s*(?:k|tr)(?!\p{L})|\.\d{3}(?!\d))(?: rưỡi|,? ?[^\s,]+(?=,? (?:\d|mười|\S+ (?:mươi|chục))))?/u

/** More litres than that fit into no tank, and nothing costs so little. */
const MOST_LITRES = 200

type Amounts = {total?: string; liters?: string}

/** Which fields the speech fills. "Hai mươi lít, năm trăm nghìn" names both, in either order. */
export function spokenAmounts(transcript: string): Amounts {
  const said = transcript.toLowerCase().replace(FUEL_NAME, ' xăng ')
  const number = parseNumberFromSpeech(said)
  if (!number) return {}
  const parts = LITRES.exec(said)
  if (parts) {
    const [, before = '', word = '', after = ''] = parts
    const paidBefore = UP_TO_MONEY.exec(before)?.[0] ?? ''
    const liters = parseNumberFromSpeech(before.slice(paidBefore.length) + word)
    const total = parseNumberFromSpeech(paidBefore || (UP_TO_MONEY.test(after) ? after : ''))
    if (!liters) return {liters: number}
    return total ? {total, liters} : {liters}
  }
  if (MONEY_WORDS.some(word => said.includes(word))) return {total: number}
  const value = Number(number)
  const isVolume = number.includes('.') || (value >= 1 && value <= MOST_LITRES)
  return isVolume ? {liters: number} : {total: number}
}
