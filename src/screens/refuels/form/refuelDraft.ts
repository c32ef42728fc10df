import type {FuelType} from '@/api/fuelTypes'
import type {FuelPrice, RefuelFields} from '@/api/refuels'
import {
  distance,
  emptyField,
  type Field,
  figureOf,
  inRegion,
  type Measure,
  money,
  pricePerVolume,
  volume,
} from '@/components/form/field'
import type {SetAside} from '@/components/form/otherCurrency'
import type {TextKey} from '@/i18n'
import type {RegionProfile} from '@/region'
import {type PriceZone, priceForVung} from '../amounts'

/** What the entry and the edit form both hold. */
export type RefuelDraft = {
  fuelTypeId: number | null
  zone: PriceZone
  total: Field
  volume: Field
  price: Field
  /** The price that the form fills in as long as none was typed or paid. */
  proposed: Field
  odometer: Field
  /** "YYYY-MM-DD" */
  day: string
  station: string
  note: string
  isFullTank: boolean
  /** The newest price of the chosen type on that day. */
  priceOfDay?: FuelPrice
  setAside?: readonly SetAside<{total: Field; price: Field; volume: Field}>[]
}

export const emptyDraft: RefuelDraft = {
  fuelTypeId: null,
  zone: 1,
  total: emptyField,
  volume: emptyField,
  price: emptyField,
  proposed: emptyField,
  odometer: emptyField,
  day: '',
  station: '',
  note: '',
  isFullTank: true,
}

/** A field that the user filled in. One that was emptied again may be filled by the form. */
export const isTyped = ({from, text}: Field): boolean => from === 'typed' && text !== ''

export const typedOnly = (field: Field): Field => (isTyped(field) ? field : emptyField)

/** The same refuel in the units of another region. */
export function refuelInRegion(
  draft: RefuelDraft,
  before: RegionProfile,
  region: RegionProfile,
): Partial<RefuelDraft> {
  const written = (field: Field, measure: Measure) => inRegion(field, measure, before, region)
  const proposed = written(draft.proposed, pricePerVolume)
  return {
    total: written(draft.total, money),
    volume: written(draft.volume, volume),
    price: draft.price === draft.proposed ? proposed : written(draft.price, pricePerVolume),
    proposed,
    odometer: written(draft.odometer, distance),
  }
}

type Listed = Pick<FuelType, 'gia_hien_tai' | 'gia_vung2'>

export const listPrice = (zone: PriceZone, {gia_hien_tai, gia_vung2}: Listed): number | null =>
  priceForVung(zone, gia_hien_tai, gia_vung2)

export const dayPrice = (zone: PriceZone, answer: FuelPrice | undefined): number | null =>
  priceForVung(zone, answer?.gia, answer?.gia_vung2)

/** What to tell when neither total nor volume hold any text, even 0. Of any text the server says what is missing. */
export function missingAmount({total, volume, price}: RefuelDraft): TextKey | undefined {
  if (total.text || volume.text) return undefined
  return price.text ? 'refuels.error_amount_or_liters' : 'refuels.error_two_amounts'
}

/** The record's fields that both forms save; null where there is nothing to save. */
export function savedFields(
  draft: RefuelDraft,
  region: RegionProfile,
): Omit<RefuelFields, 'vehicle_id' | 'fuel_type_id' | 'fuel_type'> {
  const liters = figureOf(draft.volume, volume, region)
  return {
    tong_tien: figureOf(draft.total, money, region),
    so_lit: liters && liters > 0 ? liters : null,
    gia_lit: figureOf(draft.price, pricePerVolume, region),
    odometer: figureOf(draft.odometer, distance, region),
    is_odometer_filled_in: draft.odometer.from === 'prefilled',
    ngay: draft.day,
    cay_xang: draft.station || null,
    ghi_chu: draft.note || null,
    is_full_tank: draft.isFullTank,
  }
}
