/** Speech is heard in Vietnamese, whatever the language of the app. */
const LITRE_WORDS = ['lít', 'lit']
const MONEY_WORDS = ['đồng', 'tiền', 'tổng', 'trả', 'chi phí', 'nghìn', 'ngàn', 'triệu', 'tỷ']

/** More litres than that fit into no tank, and nothing costs so little. */
const MOST_LITRES = 200

/** Which field a spoken number belongs to. */
export function spokenAmount(number: string, transcript: string): 'total' | 'liters' {
  const said = transcript.toLowerCase()
  if (said.split(/[\s\d.,!?]+/).some(word => LITRE_WORDS.includes(word))) return 'liters'
  if (MONEY_WORDS.some(word => said.includes(word))) return 'total'
  const value = Number(number)
  return number.includes('.') || (value >= 1 && value <= MOST_LITRES) ? 'liters' : 'total'
}
