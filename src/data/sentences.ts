/** Codes, units and names of other scripts may stand in it. */
function isJapanese(text: string): boolean {
  const own = text.match(/[ぁ-ヿ一-鿿]/g) ?? []
  const foreign = text.replace(/\(.*?\)/g, '').match(/[a-zà-ỹ]/g) ?? []
  return own.length > foreign.length
}

/** What belongs together, such as a part and its fault. */
export const together = (first: string, ...more: string[]): string =>
  [first, ...more].join(isJapanese(first) ? '、' : ', ')

/** Some of our texts stand alone as well, and have no full stop. */
export function sentence(text: string): string {
  if (/[.!?。]$/.test(text)) return text
  return `${text}${isJapanese(text) ? '。' : '.'}`
}

/** One after the other; a single one stays as it is. */
export function sentences(...said: (string | undefined)[]): string {
  const [first = '', ...more] = said.filter(text => text !== undefined)
  return more.length ? [first, ...more].map(sentence).join(' ').replaceAll('。 ', '。') : first
}
