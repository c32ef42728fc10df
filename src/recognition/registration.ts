import {normalizeSearch} from '@/data/search'
import {isFrameNumber, type PaperLabel, paperFields} from './paperFields'

/** What a car's registration certificate says. Whatever couldn't be read is an empty text. */
export type CavetFields = {
  /** The number plate. */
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
/** Its name may say that it deals in motorbikes. */
const COMPANY = /(?:cong ty|doanh nghiep|cua hang|hop tac xa).*/g
/** In cm³. Electric cars have none. */
const MOTORBIKE_ENGINES = {from: 40, to: 500}
const PLATE = /\b(\d{2}[A-ZĐ]{1,2}\d?)[-–\s](\d{3}\.\d{2}|\d{4,5})\b/
/** "59X3", and "29MĐ1" of an electric one. A car's series has letters only. */
const MOTORBIKE_SERIES = /[A-ZĐ]\d$/

/** `rejected` tells a motorbike's certificate, whose fields mean something else. */
export function extractCavet(text: string): {
  fields: CavetFields
  rejected: boolean
  fieldsFound: number
  /** Each of them that the paper names was read. */
  isWhole: boolean
} {
  const plain = normalizeSearch(text).replace(COMPANY, '')
  const [, series = '', serial] = PLATE.exec(text) ?? []
  const read = paperFields(text, fits)
  const {make = '', model = '', mau = '', engine_no = '', capacity, plate} = read
  const vin = read.vin?.replace(/[ *-]/g, '') ?? ''
  const bien_so = series ? `${series}-${serial}` : ''
  const fields = {bien_so, make, model, mau, engine_no, vin}
  const named = [read.make, read.model, read.mau, read.engine_no, read.vin, plate && bien_so]
  return {
    fields,
    rejected:
      MOTORBIKE_WORDS.some(words => plain.includes(words)) ||
      MOTORBIKE_SERIES.test(series) ||
      isSmall(capacity),
    fieldsFound: Object.values(fields).filter(value => value !== '').length,
    isWhole: !named.includes(''),
  }
}

function isSmall(capacity = ''): boolean {
  const [written = ''] = /^\d{1,3}(?:[.,]\d{1,2})?(?![.,]?\d)/.exec(capacity) ?? []
  const size = Number(written.replace(',', '.'))
  return size >= MOTORBIKE_ENGINES.from && size < MOTORBIKE_ENGINES.to
}

/** Some makes only build electric ones. VinFast's first cars ran on petrol. */
export const isElectricMake = ({make, model}: Pick<CavetFields, 'make' | 'model'>): boolean =>
  /^(?:tesla|aion|wuling)$/i.test(make) ||
  (/^vinfast$/i.test(make) && !!model && !/fadil|lux|president/i.test(model))

const ASCII = /^[ -~]+$/
const PAINT =
  /^(?:trang|den|do|xanh|vang|bac|xam|ghi|nau|cam|tim|hong|be|kem|nhieu|son|luc|lam|white|black|red|blue|silver|gr[ae]y|brown|green|yellow)(?![a-z])/

/** Digits and no accents, and no plate, date or address. */
const isCode = (value: string): boolean =>
  /^[A-Z\d *-]{5,}$/i.test(value) &&
  /\d{4}|\d.*[A-Z].*\d/i.test(value) &&
  /[A-Z]|\d{10}/i.test(value) &&
  value.split(' ').every(part => /\d/.test(part)) &&
  !PLATE.test(value)

function fits(label: PaperLabel, value: string): boolean {
  switch (label) {
    case 'make':
      return ASCII.test(value) && !/\d{3}/.test(value)
    case 'model':
      return ASCII.test(value)
    case 'mau':
      return PAINT.test(normalizeSearch(value)) && !/\d/.test(value)
    case 'engine_no':
      return isCode(value) && !isFrameNumber(value)
    case 'vin':
      return isFrameNumber(value)
    case 'capacity':
      return /^\d[\d.,]*(?: ?c\S*)?$/.test(value)
    default:
      return value !== ''
  }
}
