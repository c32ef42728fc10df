import type {FuelType} from '@/api/fuelTypes'
import type {TextKey} from '@/i18n'
import {formatPricePerVolume, type RegionProfile} from '@/region'
import {listPrice, type RefuelDraft} from './refuelDraft'

export type PriceNote = {key: TextKey; params?: Record<string, string>; warning?: boolean}

/** What the driver should know about the price that the form proposes. */
export function priceNote(
  {priceOfDay, zone}: RefuelDraft,
  type: FuelType | undefined,
  region: RegionProfile,
): PriceNote | null {
  if (priceOfDay) {
    const {ngung_ban, uoc_luong, gia, hieu_luc} = priceOfDay
    if (ngung_ban) return {key: 'add_refuel.fuel_discontinued', warning: true}
    if (!uoc_luong || !gia) return null
    return hieu_luc
      ? {key: 'add_refuel.reference_price_date', params: {date: hieu_luc}}
      : {key: 'add_refuel.reference_price'}
  }
  const price = type && listPrice(zone, type)
  if (price == null) return null
  return {
    key: 'add_refuel.market_price',
    params: {price: formatPricePerVolume(price, undefined, region)},
  }
}
