import {
  type Figure,
  formatCostPerDistance,
  formatEconomy,
  formatKm,
  formatLiters,
  formatNumber,
  formatPricePerLiter,
  formatShort,
  formatVND,
  formatVNDShort,
  formatWayTo,
} from './format'
import type {RegionProfile} from './profile'

const inRegion = (region: RegionProfile) => ({
  formatNumber: (value: number, decimals: number) => formatNumber(value, decimals, region),
  formatShort: (value: number, decimals: number) => formatShort(value, decimals, region),
  formatVND: (amount: Figure) => formatVND(amount, region),
  formatCostPerDistance: (perKm: Figure) => formatCostPerDistance(perKm, region),
  formatVNDShort: (amount: Figure) => formatVNDShort(amount, region),
  formatKm: (km: Figure) => formatKm(km, region),
  formatWayTo: (reading: number, km: number) => formatWayTo(reading, km, region),
  formatLiters: (liters: Figure) => formatLiters(liters, region),
  formatEconomy: (l100: Figure) => formatEconomy(l100, region),
  formatPricePerLiter: (price: Figure) => formatPricePerLiter(price, region),
})

type Formatters = ReturnType<typeof inRegion>

const made = new WeakMap<RegionProfile, Formatters>()

/** The formatters with their region filled in; the same object for the same region. */
export function formattersFor(region: RegionProfile): Formatters {
  const known = made.get(region) ?? inRegion(region)
  made.set(region, known)
  return known
}
