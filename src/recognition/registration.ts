import {normalizeSearch, stripDiacritics} from '@/data/search'

/** What a car's registration certificate says. Whatever couldn't be read is an empty text. */
export type CavetFields = {
  bien_so: string
  make: string
  model: string
  /** Colour of the paint. */
  mau: string
  engine_no: string
  vin: string
}

export const EMPTY_CAVET_FIELDS: CavetFields = {
  bien_so: '',
  make: '',
  model: '',
  mau: '',
  engine_no: '',
  vin: '',
}

const MOTORBIKE_WORDS = ['mo to', 'xe may', 'xe gan may', 'hoat dong trong pham vi']
const PLATE = /\b(\d{2}[A-Z]{1,2}\d?)[-\s](\d{3}\.\d{2}|\d{4,5})\b/
const NEXT_LABEL = /^(?:nhãn\s*hiệu|số\s*loại|số\s*máy|số\s*khung|màu\s*sơn|loại\s*xe|biển\s*số)/i

/** `rejected` tells a motorbike's certificate, whose fields mean something else. */
export function extractCavet(text: string): {
  fields: CavetFields
  rejected: boolean
  fieldsFound: number
} {
  const plain = normalizeSearch(text)
  const [, series, serial] = PLATE.exec(text) ?? []
  const fields = {
    bien_so: series ? `${series}-${serial}` : '',
    make: extractField(text, 'nhãn hiệu'),
    model: extractField(text, 'số loại'),
    mau: extractField(text, 'màu sơn'),
    engine_no: extractField(text, 'số máy'),
    vin: extractField(text, 'số khung'),
  }
  return {
    fields,
    rejected: MOTORBIKE_WORDS.some(words => plain.includes(words)),
    fieldsFound: Object.values(fields).filter(value => value !== '').length,
  }
}

/** The value after "label (English gloss):", on the same line or on the next. */
export function extractField(text: string, label: string): string {
  const labelPattern = new RegExp(`${fold(label).replace(/\s+/g, '\\s*')}[^:\\n]*:\\s*`)
  const found = labelPattern.exec(fold(text))
  if (!found) return ''
  // Two labels may share a line; a wide gap ends the first one's value.
  const [written = ''] =
    /^[^\n]+?(?=\s{2}|\n|$)/.exec(text.slice(found.index + found[0].length)) ?? []
  const value = written.trim().replace(/[:.\s]+$/, '')
  return NEXT_LABEL.test(value) ? '' : value
}

/** Keeps every character's place, which lower-casing "İ" would break by making two of it. */
const fold = (text: string): string => stripDiacritics(text.replaceAll('İ', 'I').toLowerCase())
