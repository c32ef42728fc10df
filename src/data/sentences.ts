/** Some of our texts stand alone as well, and have no full stop. */
export const sentence = (text: string): string => (/[.!?。]$/.test(text) ? text : `${text}.`)

/** One after the other; a single one stays as it is. */
export function sentences(...said: (string | undefined)[]): string {
  const [first = '', ...more] = said.filter(text => text !== undefined)
  return more.length ? [first, ...more].map(sentence).join(' ').replaceAll('。 ', '。') : first
}
