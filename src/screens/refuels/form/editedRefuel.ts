import type {FuelType} from '@/api/fuelTypes'
import type {FuelPrice, Refuel, RefuelFields} from '@/api/refuels'
import {distance, money, prefilled, pricePerVolume, volume} from '@/components/form/field'
import type {RegionProfile} from '@/region'
import type {PriceZone} from '../amounts'
import {
  dayPrice,
  emptyDraft,
  listPrice,
  ownPrice,
  type RefuelDraft,
  savedFields,
  typedOnly,
} from './refuelDraft'

export type EditedRefuel = RefuelDraft & {
  /** The form fills in the price of the day. It begins to when a fuel type or a zone is tapped. */
  followsPrice: boolean
}

type Changed = Partial<EditedRefuel>

export const draftOfRefuel = (refuel: Refuel, region: RegionProfile): EditedRefuel => ({
  ...emptyDraft,
  followsPrice: false,
  total: prefilled(refuel.tong_tien, money, region),
  volume: prefilled(refuel.so_lit, volume, region),
  price: prefilled(pricePaid(refuel, region), pricePerVolume, region),
  odometer: prefilled(refuel.odometer, distance, region),
  day: refuel.ngay.slice(0, 10),
  station: refuel.cay_xang ?? '',
  note: refuel.ghi_chu ?? '',
  isFullTank: refuel.is_full_tank ?? true,
})

/** For gallons it is worked out anew: the stored price of a litre may be rounded, and be off by some cents. */
const pricePaid = ({tong_tien, so_lit, gia_lit}: Refuel, region: RegionProfile) =>
  region.volume !== 'L' && tong_tien && so_lit ? tong_tien / so_lit : gia_lit

/** The type that the refuel was saved under. */
export const storedType = (
  {fuel_type_id, fuel_type}: Refuel,
  types: readonly FuelType[],
): FuelType | undefined =>
  types.find(({id}) => id === fuel_type_id) ?? types.find(({ten}) => ten === fuel_type)

/** Those on sale, after the refuel's own where it no longer is. */
export function typesToOffer(refuel: Refuel, sold: readonly FuelType[]): readonly FuelType[] {
  const {fuel_type_id, fuel_type: ten} = refuel
  if (!ten || !sold.length || storedType(refuel, sold)) return sold
  return [{id: fuel_type_id ?? 0, ten, kich_hoat: false}, ...sold]
}

export const chooseFuelType = (
  draft: EditedRefuel,
  type: FuelType,
  region: RegionProfile,
): Changed => ({
  followsPrice: true,
  fuelTypeId: type.id,
  priceOfDay: undefined,
  ...takePrice(draft, listPrice(draft.zone, type), region),
})

export const chooseZone = (
  draft: EditedRefuel,
  zone: PriceZone,
  region: RegionProfile,
): Changed => ({
  followsPrice: true,
  zone,
  ...takePrice(draft, dayPrice(zone, draft.priceOfDay), region),
})

export const takePriceOfDay = (
  draft: EditedRefuel,
  priceOfDay: FuelPrice,
  region: RegionProfile,
): Changed => ({
  priceOfDay,
  ...(draft.followsPrice && takePrice(draft, dayPrice(draft.zone, priceOfDay), region)),
})

/** With another price, the stored amounts go: they belong to the price that was paid. */
function takePrice(draft: EditedRefuel, perLiter: number | null, region: RegionProfile): Changed {
  const price = ownPrice(draft, perLiter, region)
  return price ? {price, total: typedOnly(draft.total), volume: typedOnly(draft.volume)} : {}
}

/** Until the user picks a type, the refuel keeps its own, whether it is still sold or not. */
export const updatedFields = (
  draft: EditedRefuel,
  refuel: Refuel,
  type: FuelType | undefined,
  region: RegionProfile,
): Omit<RefuelFields, 'vehicle_id'> => ({
  fuel_type_id: (type?.id ?? refuel.fuel_type_id) || null,
  fuel_type: type?.ten ?? refuel.fuel_type ?? null,
  ...savedFields(draft, region),
})
