import dayjs from 'dayjs'
import {isElectric} from '@/api/vehicleFacts'
import {
  distance,
  emptyField,
  type Field,
  figureOf,
  inRegion,
  ratedEconomy,
  tankSize,
  typed,
} from '@/components/form/field'
import {exchange, type SetAside} from '@/components/form/otherCurrency'
import type {Photo} from '@/components/form/pickPhoto'
import type {TextKey} from '@/i18n'
import type {RegionProfile} from '@/region'
import {EMPTY_VEHICLE_EXTRA, textOrNull, type VehicleExtra} from './vehicleExtra'

/** What the add and the edit form both hold. */
export type VehicleDraft = {
  name: string
  plate: string
  make: string
  model: string
  year: string
  /** Stored as it is: one of `FUEL_TYPES`, or an older text. */
  fuelType: string
  tank: Field
  economy: Field
  /** Asked for a new vehicle alone. */
  odometer?: Field
  isDefault: boolean
  /** Picked in this form. */
  photo: Photo | null
  extra: VehicleExtra
  setAside?: readonly SetAside<{price: Field}>[]
  extraOpen: boolean
}

export const FUEL_TYPES: readonly {value: string; labelKey: TextKey}[] = [
  {value: 'Xăng', labelKey: 'vehicles.fuel_petrol'},
  {value: 'Dầu', labelKey: 'vehicles.fuel_diesel'},
  {value: 'Điện', labelKey: 'vehicles.fuel_electric'},
  {value: 'Hybrid', labelKey: 'vehicles.fuel_hybrid'},
  {value: 'Khác', labelKey: 'vehicles.fuel_other'},
]

/** The catalogue knows what its motorbikes run on, and hardly any takes anything else. */
export const fuelTypesFor = (ofMotorbike: string | undefined) =>
  ofMotorbike === undefined
    ? FUEL_TYPES
    : FUEL_TYPES.filter(({value}) => ['Xăng', 'Khác', ofMotorbike].includes(value))

export const emptyDraft: VehicleDraft = {
  name: '',
  plate: '',
  make: '',
  model: '',
  year: '',
  fuelType: 'Xăng',
  tank: emptyField,
  economy: emptyField,
  isDefault: false,
  photo: null,
  extra: EMPTY_VEHICLE_EXTRA,
  extraOpen: false,
}

/** Tank and economy wait in the form until it is saved, since "electric" may be a slip. */
export const chooseFuel = (fuelType: string): Partial<VehicleDraft> => ({fuelType})

const FIRST_YEAR = 1980
export const lastYear = (): number => dayjs().year()

const yearOf = (text: string): number => Number.parseInt(text, 10)

/** No year is fine; a number that can't be one isn't. */
export function isYearAccepted(text: string): boolean {
  const year = /^\s*\d+[.,]\d/.test(text) ? Number.NaN : yearOf(text)
  return text.trim() === '' || (year >= FIRST_YEAR && year <= lastYear())
}

/** The record's fields that both forms save; null where there is nothing to save. */
export const descriptionOf = ({plate, make, model, year}: VehicleDraft) => ({
  bien_so: textOrNull(plate),
  make: textOrNull(make),
  model: textOrNull(model),
  nam: yearOf(year) || null,
})

/**
 * Another country may measure in other units; what was filled in stays as much as it was. Only what a new vehicle
 * cost can't be converted. A stored one keeps its figures, and its form asks first.
 */
export function draftInRegion(
  {tank, economy, odometer, extra, setAside}: VehicleDraft,
  before: RegionProfile,
  region: RegionProfile,
): Partial<VehicleDraft> {
  const inUnits = {
    tank: inRegion(tank, tankSize, before, region),
    economy: inRegion(economy, ratedEconomy, before, region),
  }
  if (!odometer) return inUnits
  const price = typed(emptyField, extra.gia_mua)
  const exchanged = exchange({price}, setAside, before, region)
  const gia_mua = exchanged.amounts.price.text
  return {
    ...inUnits,
    odometer: inRegion(odometer, distance, before, region),
    extra: gia_mua === extra.gia_mua ? extra : {...extra, gia_mua},
    setAside: exchanged.setAside,
  }
}

/** An electric vehicle has neither a tank nor a fuel economy. */
export const figuresOf = ({fuelType, tank, economy}: VehicleDraft, region: RegionProfile) =>
  isElectric({fuel_type: fuelType})
    ? {tank_capacity_l: null, consumption_official: null}
    : {
        tank_capacity_l: figureOf(tank, tankSize, region),
        consumption_official: figureOf(economy, ratedEconomy, region),
      }
