import type {FuelType} from '@/api/fuelTypes'
import type {FuelPrice, Refuel, RefuelFields} from '@/api/refuels'
import {
  distance,
  type Field,
  money,
  prefilled,
  pricePerVolume,
  volume,
} from '@/components/form/field'
import {round} from '@/data/figures'
import {moneyDecimals, type RegionProfile} from '@/region'
import {recalcSoLitFromTongTien, recalcTongTienFromSoLit} from '../amounts'
import {fillEmptied} from './amountsToSave'
import {proposePriceOfDay} from './enterAmounts'
import {emptyDraft, type RefuelDraft, savedFields} from './refuelDraft'

export type EditedRefuel = RefuelDraft & {
  /** The form fills in the price of the day. It begins to when a fuel type or a zone is tapped. */
  followsPrice: boolean
}

type Changed = Partial<EditedRefuel>

/**
 * What the form had worked out follows a correction, and what was typed stays. The price counts as the user's
 * own until it turns out to be a published one.
 */
export function draftOfRefuel(refuel: Refuel, region: RegionProfile): EditedRefuel {
  const price: Field = {
    ...prefilled(pricePaid(refuel, region), pricePerVolume, region),
    from: 'computed',
  }
  const total: Field = {...prefilled(refuel.tong_tien, money, region), from: 'typed'}
  const liters: Field = {...prefilled(refuel.so_lit, volume, region), from: 'typed'}
  const isPaid = refuel.gia_lit === Number(refuel.tong_tien) / Number(refuel.so_lit)
  return {
    ...emptyDraft,
    followsPrice: false,
    total,
    volume: !isPaid && isBought(liters, total, price) ? {...liters, from: 'computed'} : liters,
    price,
    proposed: price,
    odometer: prefilled(refuel.odometer, distance, region),
    day: refuel.ngay.slice(0, 10),
    station: refuel.cay_xang ?? '',
    note: refuel.ghi_chu ?? '',
    isFullTank: refuel.is_full_tank ?? true,
  }
}

/** The volume is what the total buys. */
const isBought = (volume: Field, total: Field, price: Field): boolean =>
  Number(recalcSoLitFromTongTien(total.text, price.text)) === Number(volume.text)

/**
 * The total is what the volume costs, and nobody would have asked for such a sum. Where a hundredth of a litre
 * costs next to nothing, as in dollars or yen, any sum buys some volume, which says nothing.
 */
function isCharged(total: Field, volume: Field, price: Field, region: RegionProfile): boolean {
  const isTelling = Number(price.text) * 10 ** moneyDecimals(region) >= 1000
  const isRound = /^\d{1,2}0*$/.test(total.text)
  const charged = recalcTongTienFromSoLit(volume.text, price.text, region)
  return isTelling && !isRound && charged === total.text
}

/** For gallons it is worked out anew where a litre's was rounded to cents, which may add up to some. */
function pricePaid({tong_tien, so_lit, gia_lit}: Refuel, region: RegionProfile) {
  const isExact = region.volume === 'L' || (gia_lit && round(gia_lit, 2) !== gia_lit)
  return !isExact && tong_tien && so_lit ? tong_tien / so_lit : gia_lit
}

/** The type that the refuel was saved under. */
export const storedType = (
  {fuel_type_id, fuel_type}: Refuel,
  types: readonly FuelType[],
): FuelType | undefined =>
  types.find(({id}) => id === fuel_type_id) ?? types.find(({ten}) => ten === fuel_type)

/** The fuels on sale, after the refuel's own where that no longer is. */
export function typesToOffer(refuel: Refuel, sold: readonly FuelType[]): readonly FuelType[] {
  const {fuel_type_id, fuel_type: ten} = refuel
  if (!ten || !sold.length || storedType(refuel, sold)) return sold
  return [{id: fuel_type_id ?? 0, ten, kich_hoat: false}, ...sold]
}

/**
 * The first answer tells whether the refuel was saved at the published price, which makes one of the others follow
 * from it. Then that of another type or zone takes its place.
 */
export function takePriceOfDay(
  draft: EditedRefuel,
  priceOfDay: FuelPrice,
  region: RegionProfile,
): Changed {
  if (draft.followsPrice) return proposePriceOfDay(draft, priceOfDay, region)
  const {total, volume, price, proposed} = draft
  const isPublished =
    !draft.priceOfDay &&
    !!proposed.stored &&
    [priceOfDay.gia, priceOfDay.gia_vung2].includes(proposed.stored)
  if (!isPublished) return {priceOfDay}
  const published: Field = {...proposed, from: 'prefilled'}
  if (price !== proposed) return {priceOfDay, proposed: published}
  const follows = isCharged(total, volume, price, region)
    ? {total: {...total, from: 'computed' as const}, volume: {...volume, from: 'typed' as const}}
    : isBought(volume, total, price) && {volume: {...volume, from: 'computed' as const}}
  return {priceOfDay, proposed: published, price: published, ...follows}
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

/** Each group follows from what was typed in one of its fields. */
export const JOINED_FIELDS = [
  ['tong_tien', 'so_lit', 'gia_lit'],
  ['fuel_type_id', 'fuel_type'],
  ['odometer', 'is_odometer_filled_in'],
] as const satisfies (keyof RefuelFields)[][]

/** What the form saves of a refuel that nobody changes. */
export function storedFields(
  refuel: Refuel,
  sold: readonly FuelType[] | undefined,
  region: RegionProfile,
): ReturnType<typeof updatedFields> {
  const draft = draftOfRefuel(refuel, region)
  const type = sold && storedType(refuel, typesToOffer(refuel, sold))
  return updatedFields({...draft, ...fillEmptied(draft, region)}, refuel, type, region)
}
