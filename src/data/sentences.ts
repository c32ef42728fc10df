/** Some of our texts stand alone as well, and have no full stop. */
export function sentence(text: string): string {
  if (/[.!?。]$/.test(text)) return text
  return `${text}${/[ぁ-ヿ一-鿿]$/.test(text) ? '。' : '.'}`
}

/** One after the other; a single one stays as it is. */
export function sentences(...said: (string | undefined)[]): string {
  const [first = '', ...more] = said.filter(text => text !== undefined)
  return more.length ? [first, ...more].map(sentence).join(' ').replaceAll('。 ', '。') : first
}
