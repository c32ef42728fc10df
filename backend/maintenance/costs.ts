import {median, round} from '../figures'
import type {ServiceRow} from '../services/queries'
import type {Store} from '../store/store'
import {itemsDone} from './items'
import type {Cost} from './milestone'

/** From fewer vehicles one could guess what a single owner paid. */
const FEWEST_VEHICLES = 5

/** What each item usually costs in a country, from what its drivers logged. */
export function usualCosts(store: Store, country: string, decimals: number): Map<string, Cost> {
  const logged = store.all<Pick<ServiceRow, 'vehicle_id' | 'hang_muc'> & {cost: number}>(
    `select vehicle_id, hang_muc, chi_phi as cost from services join vehicles on vehicles.id = vehicle_id
     where country_code = ? and chi_phi > 0`,
    country,
  )
  const byItem = new Map<string, typeof logged>()
  for (const service of logged) {
    const [item, ...more] = itemsDone(service)
    // Nobody knows what each part of a common bill cost.
    if (!item || more.length) continue
    byItem.set(item.key, [...(byItem.get(item.key) ?? []), service])
  }
  const costs = new Map<string, Cost>()
  for (const [key, services] of byItem) {
    const middle = median(services.map(({cost}) => cost))
    const vehicles = new Set(services.map(({vehicle_id}) => vehicle_id)).size
    if (middle !== null && vehicles >= FEWEST_VEHICLES) {
      costs.set(key, {median: round(middle, decimals), count: services.length})
    }
  }
  return costs
}
