import {oneByOne} from '@/platform/oneByOne'
import {kv} from '@/platform/stores'
import {syncAutoWakeDevices} from './autoWake'
import type {Transport} from './link/serialLine'

/** Which adapter belongs to which vehicle; each has at most one of the other. */
export type Pairing = {
  /** The Bluetooth LE device's id, or the Classic adapter's address. */
  bleDeviceId: string
  vehicleId: number
  vehicleName: string
  transport: Transport
  autoConnect: boolean
  lastConnectedAt: number
}

type NewPairing = Omit<Pairing, 'autoConnect' | 'lastConnectedAt'> & Partial<Pairing>

const KEY = 'obd_paired_devices'

/** Each change reads and rewrites the whole list. */
const next = oneByOne()

/** In the order saved. What can't be read counts as none. */
export const getAllPairedDevices = (): Promise<Pairing[]> => readAll().catch(() => [])

export const hasAnyPairing = async (): Promise<boolean> => (await getAllPairedDevices()).length > 0

export const getPairingForVehicle = (vehicleId: number): Promise<Pairing | null> =>
  find(pairing => pairing.vehicleId === vehicleId)

export const getPairingForDevice = (bleDeviceId: string): Promise<Pairing | null> =>
  find(pairing => pairing.bleDeviceId === bleDeviceId)

export const getMostRecentPairing = async (): Promise<Pairing | null> =>
  newest(await getAllPairedDevices())

/** The vehicle's own, else the newest of any vehicle, among those that may connect by themselves. */
export async function getAutoConnectPairing(vehicleId?: number): Promise<Pairing | null> {
  const candidates = (await getAllPairedDevices()).filter(({autoConnect}) => autoConnect !== false)
  return candidates.find(pairing => pairing.vehicleId === vehicleId) ?? newest(candidates)
}

/** An adapter that moves to another vehicle takes over what was chosen for that vehicle. */
export const savePairing = (pairing: NewPairing): Promise<void> =>
  change(pairings => {
    const previous = pairings.find(({vehicleId}) => vehicleId === pairing.vehicleId)
    const others = pairings.filter(
      ({bleDeviceId, vehicleId}) =>
        bleDeviceId !== pairing.bleDeviceId && vehicleId !== pairing.vehicleId,
    )
    const autoConnect = pairing.autoConnect ?? previous?.autoConnect ?? true
    const lastConnectedAt = pairing.lastConnectedAt ?? Date.now()
    return [...others, {...pairing, autoConnect, lastConnectedAt}]
  })

export const removePairingForVehicle = (vehicleId: number): Promise<void> =>
  change(pairings => pairings.filter(pairing => pairing.vehicleId !== vehicleId))

export const setAutoConnect = (vehicleId: number, autoConnect: boolean): Promise<void> =>
  change(pairings =>
    pairings.some(pairing => pairing.vehicleId === vehicleId)
      ? pairings.map(pairing =>
          pairing.vehicleId === vehicleId ? {...pairing, autoConnect} : pairing,
        )
      : null,
  )

export const clearPairings = (): Promise<void> =>
  next(async () => {
    await kv.remove(KEY)
    void syncAutoWakeDevices()
  })

/** Rejects when the store does; a text that holds no pairings counts as none. */
async function readAll(): Promise<Pairing[]> {
  const text = await kv.get(KEY)
  try {
    const pairings: unknown = JSON.parse(text ?? '[]')
    return Array.isArray(pairings) ? pairings : []
  } catch {
    return []
  }
}

/** Null changes nothing. A store that can't be read must not be overwritten with less. */
const change = (edit: (pairings: Pairing[]) => Pairing[] | null): Promise<void> =>
  next(async () => {
    const changed = edit(await readAll())
    if (!changed) return
    await kv.set(KEY, JSON.stringify(changed))
    void syncAutoWakeDevices()
  })

const find = async (matches: (pairing: Pairing) => boolean): Promise<Pairing | null> =>
  (await getAllPairedDevices()).find(matches) ?? null

const newest = (pairings: Pairing[]): Pairing | null =>
  pairings.reduce<Pairing | null>(
    (latest, pairing) =>
      latest && (latest.lastConnectedAt ?? 0) >= (pairing.lastConnectedAt ?? 0) ? latest : pairing,
    null,
  )
