/** A Vietnamese number plate: province, series and number. */
type PlateParts = {tinh: string; series: string; so: string; formatted: string}

// A series may end in a digit, but a number of five digits comes first: "29A15678" is 29A-156.78.
const PLATE = /^(\d{2})([A-ZĐ]{1,2}\d??)(\d{3}\.\d{2}|\d{4,5})$/

export function format(plate: string): PlateParts | null {
  const match = PLATE.exec(plate.toUpperCase().replace(/[-\s]/g, ''))
  if (!match) return null
  const [, tinh = '', series = '', number = ''] = match
  const so = number.replace('.', '')
  const written = so.length === 5 ? `${so.slice(0, 3)}.${so.slice(3)}` : so
  return {tinh, series, so, formatted: `${tinh}${series}-${written}`}
}

/** Plates of other countries and forms stay as they were typed; null when there is none. */
export function formatOrKeepOriginal(text: string | null | undefined): string | null {
  const plate = text?.trim()
  return plate ? (format(plate)?.formatted ?? plate) : null
}
