import {HOUR_MS} from '@/data/durations'
import {addDays} from '../days'
import type {Store, Values} from '../store/store'

/** Writes the rows of the demo accounts; all days are counted back from today. */
export function recordsOf(store: Store, today: string, now: Date) {
  const daysAgo = (days: number) => addDays(today, -days)
  const noon = (days: number) => (days ? `${daysAgo(days)}T05:00:00.000Z` : now.toISOString())
  /** Readings of today are an hour old: a drive that starts now comes after them. */
  const beforeDriving = new Date(now.getTime() - HOUR_MS).toISOString()

  const entry = (days: number) => ({
    ngay: daysAgo(days),
    entered_at: days ? noon(days) : beforeDriving,
  })

  function reading(vehicle_id: number, days: number, odometer: number, more: Values = {}) {
    const values = {...entry(days), odometer: Math.round(odometer)}
    return store.insert('readings', {vehicle_id, source: 'typed', ...values, ...more})
  }

  return {
    daysAgo,
    noon,
    reading,

    account: (email: string | null, name: string, more: Values = {}) =>
      store.insert('accounts', {email, name, quoc_gia: 'Vietnam', created_at: noon(600), ...more}),

    /** A vehicle that was added so many days ago, at that odometer. */
    vehicle(account_id: number, days: number, odometer: number, more: Values) {
      const columns = {account_id, country_code: 'VN', created_at: noon(days), ...more}
      const id = store.insert('vehicles', columns)
      reading(id, days, odometer, {source: 'first'})
      return id
    },

    refuel(vehicle_id: number, days: number, odometer: number | null, more: Values) {
      const refuel_id = store.insert('refuels', {vehicle_id, ...entry(days), ...more})
      if (odometer !== null) reading(vehicle_id, days, odometer, {source: 'refuel', refuel_id})
    },

    service(vehicle_id: number, days: number, odometer: number | null, more: Values) {
      const service_id = store.insert('services', {vehicle_id, ...entry(days), ...more})
      if (odometer !== null) reading(vehicle_id, days, odometer, {source: 'service', service_id})
    },

    drive: (vehicle_id: number, days: number, summary: object) =>
      store.insert('obd_sessions', {
        vehicle_id,
        idempotency_key: daysAgo(days),
        connected_at: noon(days),
        duration_seconds: 1800,
        summary: JSON.stringify(summary),
        purpose: 'trip',
      }),

    /** A trouble code, open unless it was mended so many days ago. */
    code: (vehicle_id: number, code: string, detected: number, resolved?: number) =>
      store.insert('trouble_codes', {
        vehicle_id,
        code,
        detected_at: noon(detected),
        resolved_at: resolved && noon(resolved),
      }),

    request: (from: number, to: number, vin: string, days: number, answer?: string) =>
      store.insert('transfer_requests', {
        requester_vehicle_id: from,
        holder_vehicle_id: to,
        vin,
        answer,
        answered_at: answer && noon(days - 1),
        requested_at: noon(days),
      }),

    reminder: (vehicle_id: number, item: string, more: Values) =>
      store.insert('reminders', {
        vehicle_id,
        hang_muc: item,
        loai: 'bao_duong',
        che_do: 'chu_ky',
        created_at: noon(360),
        typed_at: noon(360),
        ...more,
      }),
  }
}

export type Records = ReturnType<typeof recordsOf>
