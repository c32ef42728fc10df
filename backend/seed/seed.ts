import type {Store} from '../store/store'
import {seedVehicles} from './vehicles'

/** Fills an empty store with the demo accounts, counted back from today. */
export function seed(store: Store, now: Date) {
  store.transaction(() => {
    const created_at = new Date(now.getTime() - 550 * 86_400_000).toISOString()
    const demo = store.insert('accounts', {
      email: 'demo@example.com',
      name: 'Minh Anh',
      phone: '0901234567',
      quoc_gia: 'Vietnam',
      has_google: true,
      can_export_obd_log: true,
      created_at,
    })
    store.insert('accounts', {
      email: 'second@example.com',
      name: 'Quốc Bảo',
      quoc_gia: 'Vietnam',
      has_google: true,
      has_apple: true,
      created_at,
    })
    seedVehicles(store, demo, now)
  })
}
