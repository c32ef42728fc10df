import {extractOdo, type TextBlock} from '@/recognition/odometerPhoto'
import {extractReceiptData} from '@/recognition/receipt'
import {type CavetFields, EMPTY_CAVET_FIELDS, extractCavet} from '@/recognition/registration'

/** A garage's bill has a total, a fuel receipt litres too. */
export type OcrMode = 'odo' | 'receipt' | 'bill' | 'cavet'

/** What the sheet holds for the form: read from a picture, then corrected by the user. */
export type Reading = {
  status: 'found' | 'unsure' | 'partial' | 'manual'
  /** The odometer, or the total of a receipt. */
  value: string
  liters: string
  /** The receipt's date, handed on as it was read. */
  date: string
  /** What a registration certificate says. */
  cavet: CavetFields
}

export const NOTHING_READ: Reading = {
  status: 'manual',
  value: '',
  liters: '',
  date: '',
  cavet: EMPTY_CAVET_FIELDS,
}

/** What the form knows already, against which a figure is held. */
export type Known = {
  /** The vehicle's last reading: one that can't follow it was misread. */
  lastOdometer?: number | null
  /** What a litre costs at the pump. */
  litrePrice?: number | null
}

/** An odometer that stands below its last reading was misread, then or now. */
export function odometerRead(value: string, last?: number | null): Reading {
  const status = !value ? 'manual' : Number(value) < (last ?? 0) ? 'unsure' : 'found'
  return {...NOTHING_READ, value, status}
}

/** Null for a motorbike's registration, which can't be read. */
export function readBlocks(
  mode: OcrMode,
  blocks: readonly TextBlock[],
  {lastOdometer, litrePrice}: Known,
): Reading | null {
  switch (mode) {
    case 'odo':
      return odometerRead(extractOdo(blocks, lastOdometer), lastOdometer)
    case 'receipt': {
      const {tongTien, soLit, ngayHd, isConfirmed} = extractReceiptData(blocks, litrePrice)
      const both = isConfirmed ? 'found' : 'unsure'
      const status = tongTien && soLit ? both : tongTien || soLit ? 'partial' : 'manual'
      return {...NOTHING_READ, value: tongTien, liters: soLit, date: ngayHd, status}
    }
    case 'bill': {
      const {tongTien, ngayHd, isBorneOut} = extractReceiptData(blocks)
      const status = !tongTien ? 'manual' : isBorneOut ? 'found' : 'unsure'
      return {...NOTHING_READ, value: tongTien, date: ngayHd, status}
    }
    case 'cavet': {
      const text = blocks.map(({text}) => text).join('\n')
      const {fields, rejected, fieldsFound, isWhole} = extractCavet(text)
      if (rejected) return null
      const status = fieldsFound >= 4 && isWhole ? 'found' : fieldsFound > 0 ? 'partial' : 'manual'
      return {...NOTHING_READ, cavet: fields, status}
    }
  }
}
