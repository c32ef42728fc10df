/** A Vietnamese number plate. */
type PlateParts = {
  /** The number of the province. */
  tinh: string
  series: string
  /** The number, in digits alone. */
  so: string
  formatted: string
}

const NUMBER = '(\\d{3}\\.\\d{2}|\\d{4,5})$'

/** With the number set apart, as on motorbikes: "59-X3 1234". */
const APART = new RegExp(`^(\\d{2})([A-ZĐ]{1,2}\\d?)-${NUMBER}`)

/** A series may end in a digit, but a number of five digits comes first: "29A15678" is 29A-156.78. */
const JOINED = new RegExp(`^(\\d{2})([A-ZĐ]{1,2}\\d??)${NUMBER}`)

/** Plates of embassies and foreign organisations are written in groups of their own. */
const DIPLOMATIC = /NG|QT|CV|NN/

export function format(plate: string): PlateParts | null {
  const parts = plate
    .toUpperCase()
    .trim()
    // Points may also set the series apart: "59.X1.234.56".
    .replace(/^(\d{2})[-–\s.]*([A-ZĐ]{1,2}\d?)\./, '$1$2-')
    .split(/[-–—_/·•\s]+/)
  const number = parts.pop() ?? ''
  const before = parts.join('')
  const match = APART.exec(`${before}-${number}`) ?? JOINED.exec(before + number)
  if (!match) return null
  const [, tinh = '', series = '', digits = ''] = match
  if (DIPLOMATIC.test(series)) return null
  const so = digits.replace('.', '')
  const written = so.length === 5 ? `${so.slice(0, 3)}.${so.slice(3)}` : so
  return {tinh, series, so, formatted: `${tinh}${series}-${written}`}
}

/** Plates of other countries and forms stay as they were typed; null when there is none. */
export function formatOrKeepOriginal(text: string | null | undefined): string | null {
  const plate = text?.trim()
  return plate ? (format(plate)?.formatted ?? plate) : null
}
