import {distanceUnitOn, extractOdo, type TextBlock} from '@/recognition/odometerPhoto'
import {extractReceiptData, isInDong} from '@/recognition/receipt'
import {type CavetFields, EMPTY_CAVET_FIELDS, extractCavet} from '@/recognition/registration'
import type {RegionProfile} from '@/region'
import {distanceToKm, kmToDistance} from '@/region/units'
import {distance, volume} from '../form/field'

/** A garage's bill has a total, a fuel receipt litres too. */
export type OcrMode = 'odo' | 'receipt' | 'bill' | 'cavet'

/** What the sheet holds for the form, in its region's units: read from a picture, then corrected by the user. */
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
  /** The vehicle's last reading in km: one that can't follow it was misread. */
  lastOdometer?: number | null
  /** What a litre costs at the pump. */
  litrePrice?: number | null
}

/** The odometer in the region's unit, which also counts where the dashboard names none. */
export function odometerOn(
  blocks: readonly TextBlock[],
  last: number | null | undefined,
  region: RegionProfile,
): string {
  const unit = distanceUnitOn(blocks) ?? region.distance
  const digits = extractOdo(blocks, last && Math.round(kmToDistance(last, unit)))
  return digits && distance.write(distanceToKm(Number(digits), unit), region)
}

/** An odometer that stands below its last reading was misread, then or now. */
export function odometerRead(
  value: string,
  last: number | null | undefined,
  region: RegionProfile,
): Reading {
  const isBelow = Number(value) < Number(distance.write(last, region))
  return {...NOTHING_READ, value, status: !value ? 'manual' : isBelow ? 'unsure' : 'found'}
}

/** Null for a motorbike's registration, which can't be read. */
export function readBlocks(
  mode: OcrMode,
  blocks: readonly TextBlock[],
  {lastOdometer, litrePrice}: Known,
  region: RegionProfile,
): Reading | null {
  // Money can't be converted.
  const isPayable = region.currency === 'VND' || !isInDong(blocks)
  switch (mode) {
    case 'odo':
      return odometerRead(odometerOn(blocks, lastOdometer, region), lastOdometer, region)
    case 'receipt': {
      const read = extractReceiptData(blocks, isPayable ? litrePrice : null)
      const value = isPayable ? read.tongTien : ''
      const liters = read.soLit && volume.write(Number(read.soLit), region)
      const both = read.isConfirmed ? 'found' : 'unsure'
      const status = value && liters ? both : value || liters ? 'partial' : 'manual'
      return {...NOTHING_READ, value, liters, date: read.ngayHd, status}
    }
    case 'bill': {
      const {tongTien, ngayHd, isBorneOut} = extractReceiptData(blocks)
      const value = isPayable ? tongTien : ''
      const status = !value ? 'manual' : isBorneOut ? 'found' : 'unsure'
      return {...NOTHING_READ, value, date: ngayHd, status}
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
