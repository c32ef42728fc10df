import {stripDiacritics} from '@/data/search'

/** All that a registration paper names. Each of them ends the value before it. */
const LABELS = {
  owner: 'ten chu xe',
  address: 'dia chi',
  make: 'nhan hieu',
  model: 'so loai',
  type: 'loai xe',
  mau: 'mau son',
  engine_no: 'so (?:may|dong co)',
  vin: 'so khung',
  capacity: 'dung tich',
  power: 'cong suat',
  year: 'nam san xuat',
  weight: '(?:tu|tai) trong|khoi luong',
  seats: 'so (?:cho|nguoi)',
  plate: 'bien so',
  since: 'dang ky lan dau',
  until: 'co gia tri den',
  origin: 'nguon goc',
}
export type PaperLabel = keyof typeof LABELS

const NAMES = Object.keys(LABELS) as PaperLabel[]
const LABEL = new RegExp(
  `(?<![a-z])(?:${Object.values(LABELS)
    // Readers take the "ố" of a label for a digit.
    .map(words => `(${words.replace(/^so /, 's[o06] ').replaceAll(' ', '\\s*')})`)
    .join('|')})(?![a-z])`,
  'g',
)

/** The labels whose values look like no others. */
const TELLING: PaperLabel[] = ['make', 'engine_no', 'vin', 'mau', 'capacity']

/** Keeps every character's place, which lower-casing "İ" would break by making two of it. */
const fold = (text: string): string => stripDiacritics(text.replaceAll('İ', 'I').toLowerCase())

type Fits = (label: PaperLabel, value: string) => boolean

/** Makes of cars and trucks on Vietnamese roads. */
const MAKE = new RegExp(
  `^(${[
    'toyota|lexus|honda|acura|nissan|infiniti|mazda|mitsubishi|subaru|suzuki|daihatsu|isuzu|hino|fuso',
    'hyundai|genesis|kia|daewoo|ssangyong|samsung|vinfast|thaco|veam|ford|chevrolet|cadillac|jeep|ram|tesla',
    'mercedes[ -]benz|mercedes|bmw|audi|volkswagen|porsche|mini|opel|skoda|volvo|peugeot|citroen|renault|fiat',
    'land ?rover|jaguar|bentley|rolls[ -]royce|aston martin|ferrari|lamborghini|maserati|mclaren|mg|uaz|gaz',
    'byd|haval|gwm|wuling|chery|omoda|jaecoo|geely|lynk ?& ?co|gac|aion|hongqi|baic|dongfeng|faw|foton|jac|howo',
  ].join('|')})(?: (.+))?$`,
  'i',
)

/** "KIA MORNING" stands below two labels. */
const makeApart = (value: string): string[] => MAKE.exec(value)?.slice(1).filter(Boolean) ?? [value]

/** 17 characters, without the letters that look like digits. */
const FRAME_NUMBER = /(?<![A-Z\d])([A-HJ-NPR-Z\d]{17})(?![A-Z\d])/i
export const isFrameNumber = (value: string): boolean =>
  FRAME_NUMBER.test(value.replace(/[ *-]/g, '')) && /[A-Z]/i.test(value)

/**
 * The value of each label: behind it, below it, or in a column of values that follows a column of
 * labels. Values belong to their labels in order, and count only if each of them fits. A label without a value
 * that fits has an empty text.
 */
export function paperFields(text: string, fits: Fits): Partial<Record<PaperLabel, string>> {
  const fields: Partial<Record<PaperLabel, string>> = {}
  let waiting: PaperLabel[] = []
  let column: string[] = []
  /** The label whose value ended the line before. */
  let last: {label: PaperLabel; value: string} | undefined

  const take = (label: PaperLabel, value = '') => {
    if (value && fits(label, value)) fields[label] ||= value
  }
  /** Whatever moved the others, makes, codes and colours are told apart still. */
  function byLooks(label: PaperLabel, values: readonly string[]): string | undefined {
    const own = TELLING.includes(label) ? values.filter(value => fitsInColumn(label, value)) : []
    return own.length === 1 ? own[0] : undefined
  }
  /** Any line may be an address, but for the makes that are known. */
  const fitsInColumn = (label: PaperLabel, value: string) =>
    fits(label, value) && (label !== 'make' || MAKE.test(value))
  /** A long name goes on in the next line, and a frame number is cut anywhere. */
  function goOn({label, value}: {label: PaperLabel; value: string}, next: string) {
    const isName = ['make', 'model'].includes(label) && /^[A-Z][A-Z-]*$/.test(next)
    const isPaint = label === 'mau' && fits(label, next)
    const whole = label === 'vin' ? value + next : `${value} ${next}`
    const isFirst = !fields[label] || fields[label] === value
    if (isFirst && (isName || isPaint || label === 'vin') && fits(label, whole)) {
      fields[label] = whole
    }
  }

  function closeColumn() {
    // A frame number may be cut there too.
    const [only, ...others] = waiting
    if (only === 'vin' && !others.length) column.push(column.join(''))
    const values = waiting.includes('model') ? column.flatMap(makeApart) : column
    const isAlone = waiting.length === 1 && values.length === 1
    // Lines too many are a long address before the others, or something else below them.
    const orders = [values, values.slice(-waiting.length)].filter(
      rows => isAlone || waiting.every((label, row) => fitsInColumn(label, rows[row] ?? '')),
    )
    for (const [row, label] of waiting.entries()) {
      const [value, ...others] = new Set(orders.map(rows => rows[row]))
      take(label, others.length ? undefined : (value ?? byLooks(label, values)))
    }
    waiting = []
    column = []
  }

  for (const line of text.normalize('NFC').split('\n')) {
    const labels = [...fold(line).matchAll(LABEL)]
    if (!labels.length) {
      if (last) goOn(last, clean(line))
      // An English gloss may slip onto a line of its own.
      else if (waiting.length && /^\s*[^\s(]/.test(line)) {
        column.push(...line.split(FRAME_NUMBER).map(clean).filter(Boolean))
      }
      last = undefined
      continue
    }
    last = undefined
    if (column.length) closeColumn()
    for (const [index, found] of labels.entries()) {
      const label = NAMES[found.slice(1).findIndex(Boolean)] as PaperLabel
      fields[label] ??= ''
      const behind = line.slice(found.index + found[0].length, labels[index + 1]?.index)
      const value = clean(behind.replace(/^[^:]*:|^\s*\([^)]*\)/, ''))
      if (!value) waiting.push(label)
      else {
        closeColumn()
        take(label, value)
        last = {label, value}
      }
    }
  }
  closeColumn()
  return fields
}

/** A wide gap ends a value. */
const clean = (written: string): string =>
  (written.trim().split(/\s{2}/)[0] ?? '').replace(/[:.,;\s]+$/, '')
