import {vehicleName, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle, VehicleFields} from '@/api/vehicles'
import {prefilled, ratedEconomy, tankSize} from '@/components/form/field'
import {countryPayload, type RegionProfile} from '@/region'
import {descriptionOf, emptyDraft, figuresOf, type VehicleDraft} from './vehicleDraft'
import {extraFromVehicle, extraToPayload} from './vehicleExtra'

export type EditDraft = VehicleDraft & {
  /** The user took the stored photo away. */
  photoRemoved: boolean
}

export const draftOfVehicle = (vehicle: Vehicle, region: RegionProfile): EditDraft => ({
  ...emptyDraft,
  name: vehicleName(vehicle),
  plate: vehiclePlate(vehicle),
  make: vehicle.make ?? '',
  model: vehicle.model ?? '',
  year: vehicle.nam ? String(vehicle.nam) : '',
  fuelType: vehicle.fuel_type || emptyDraft.fuelType,
  tank: prefilled(vehicle.tank_capacity_l, tankSize, region),
  economy: prefilled(vehicle.consumption_official, ratedEconomy, region),
  isDefault: vehicle.is_default ?? false,
  extra: extraFromVehicle(vehicle, region),
  photoRemoved: false,
})

export const savedCountry = ({country_code, market}: Vehicle): string =>
  (country_code || market?.code || 'VN').toUpperCase()

type Given = {
  /** The record from which the form was filled. */
  vehicle: Vehicle
  /** The region in which the form was filled. */
  vehicleRegion: RegionProfile
  /** The region of the country that is chosen now. */
  region: RegionProfile
  country: string
  countryShown: boolean
}

/** What the form saves of a vehicle that nobody changes. */
export const storedFields = (vehicle: Vehicle, region: RegionProfile): VehicleFields =>
  updatedFields(draftOfVehicle(vehicle, region), {
    vehicle,
    vehicleRegion: region,
    region,
    country: savedCountry(vehicle),
    countryShown: false,
  })

/** The fields to save. Null clears a field; one that nobody edited keeps its exact value. */
export function updatedFields(draft: EditDraft, given: Given): VehicleFields {
  const {vehicle, vehicleRegion, region, country, countryShown} = given
  const extra = extraToPayload(draft.extra)
  const priceIsUntouched = draft.extra.gia_mua === extraFromVehicle(vehicle, vehicleRegion).gia_mua
  return {
    ...countryPayload(countryShown && country !== savedCountry(vehicle), country),
    ten: draft.name.trim(),
    fuel_type: draft.fuelType,
    is_default: draft.isDefault,
    ...descriptionOf(draft),
    ...figuresOf(draft, region),
    ...extra,
    gia_mua: priceIsUntouched ? (vehicle.gia_mua ?? null) : extra.gia_mua,
    ...(draft.photoRemoved && !draft.photo ? {anh_xoa: true} : undefined),
  }
}
