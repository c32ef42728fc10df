import type {Store} from '../store/store'

type Kind = 'gps' | 'obd'
type Lock = {
  device_id: string
  device_name: string | null
  held_since: string
  renewed_at: string
}

/** Seconds after which a claim that nobody renews is void. */
const lifetimes = {gps: 600, obd: 200}

/** The device that records trips (gps) or reads the car (obd) now, if any. */
export function holderOf(store: Store, kind: Kind, vehicle: number, now: Date): Lock | undefined {
  const lock = store.one<Lock>(
    `select device_id, device_name, held_since, renewed_at from locks
     where kind = ? and vehicle_id = ?`,
    kind,
    vehicle,
  )
  if (!lock) return undefined
  const age = (now.getTime() - Date.parse(lock.renewed_at)) / 1000
  return age < lifetimes[kind] ? lock : undefined
}

/** Locks the vehicle for a device or renews its lock, unless another device holds it: then gives that one. */
export function claim(
  store: Store,
  kind: Kind,
  vehicle: number,
  device: Pick<Lock, 'device_id' | 'device_name'>,
  now: Date,
): Lock | undefined {
  return store.transaction(() => {
    const holder = holderOf(store, kind, vehicle, now)
    if (holder && holder.device_id !== device.device_id) return holder
    release(store, kind, vehicle)
    store.insert('locks', {
      kind,
      vehicle_id: vehicle,
      ...device,
      held_since: holder?.held_since ?? now.toISOString(),
      renewed_at: now.toISOString(),
    })
  })
}

/** Ends the lock; with a `device` only if that one holds it. */
export function release(store: Store, kind: Kind, vehicle: number, device?: string) {
  store.run(
    'delete from locks where kind = ? and vehicle_id = ? and device_id = coalesce(?, device_id)',
    kind,
    vehicle,
    device,
  )
}
