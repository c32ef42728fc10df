import type {YearRecap} from '@/api/yearReport'
import type {Translate} from '@/i18n'
import {type Figure, formatKm, formatLiters, formatVND, type RegionProfile} from '@/region'

/** Whether there were any refuels, or services: an electric car has no refuels to boast of. */
export const hadAny = (cost: Figure, count: Figure): boolean =>
  cost != null && Number(count ?? 1) > 0

type Context = {year: number | undefined; region: RegionProfile; t: Translate}

/** The year in the few lines that somebody would send. */
export function recapText(recap: YearRecap, {year, region, t}: Context): string {
  const {km, fuel_cost, liters, fill_count, service_cost, service_count, top_station} = recap
  const count = (figure: Figure) => ({count: Number(figure ?? 0)})
  const lines = [
    t('year_review.share_header', {year: year ?? ''}),
    km != null && t('year_review.share_km', {km: formatKm(km, region)}),
    hadAny(fuel_cost, fill_count) &&
      t('year_review.share_fuel', {
        cost: formatVND(fuel_cost, region),
        liters: formatLiters(liters, region),
        ...count(fill_count),
      }),
    hadAny(service_cost, service_count) &&
      t('year_review.share_service', {
        cost: formatVND(service_cost, region),
        ...count(service_count),
      }),
    !!top_station && t('year_review.share_station', {station: top_station}),
    t('year_review.footer'),
  ]
  return lines.filter(Boolean).join('\n')
}
