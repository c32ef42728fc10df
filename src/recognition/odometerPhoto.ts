/** A stretch of text that the recogniser found in a photo: one or more lines. */
export type TextBlock = {text: string}

/** The reading on a dashboard photo, 5 or 6 digits, else an empty text. */
export function extractOdo(blocks: readonly TextBlock[]): string {
  const text = blocks.map(block => joinDigits(block.text)).join('\n')
  // Displays often make a zero look like an "o".
  return largestReading(text) || largestReading(text.replace(/o/gi, '0'))
}

/** Digit wheels stand apart, so "23 456" is one number; the next line never is. */
const joinDigits = (text: string): string => text.replace(/(\d)[ \t]+(?=\d)/g, '$1')

function largestReading(text: string): string {
  const readings = (text.match(/\d+/g) ?? []).filter(({length}) => length === 5 || length === 6)
  return readings.reduce(
    (best, next) => (Number(next) > Number(best) ? next : best),
    readings[0] ?? '',
  )
}
