import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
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

const pairings = stored(
  'obd_paired_devices',
  json<Pairing[]>(list => list.every(({bleDeviceId}) => bleDeviceId)),
)
pairings.onChange(syncAutoWakeDevices)

/** In the order saved. What can't be read counts as none. */
export const getAllPairedDevices = (): Promise<Pairing[]> => pairings.getOr([])

export const hasAnyPairing = async (): Promise<boolean> => (await getAllPairedDevices()).length > 0

export const getPairingForVehicle = (vehicleId: number): Promise<Pairing | null> =>
  find(pairing => pairing.vehicleId === vehicleId)

export const getPairingForDevice = (bleDeviceId: string): Promise<Pairing | null> =>
  find(pairing => pairing.bleDeviceId === bleDeviceId)

export const getMostRecentPairing = async (): Promise<Pairing | null> =>
  newest(await getAllPairedDevices())

/** The vehicle's own, else the newest of any vehicle, among those that may connect by themselves. */
export async function getAutoConnectPairing(
  vehicleId?: number,
  isOwned: (vehicleId: number) => boolean = () => true,
): Promise<Pairing | null> {
  const candidates = (await getAllPairedDevices()).filter(
    pairing => pairing.autoConnect !== false && isOwned(pairing.vehicleId),
  )
  return candidates.find(pairing => pairing.vehicleId === vehicleId) ?? newest(candidates)
}

/** An adapter that moves to another vehicle takes over what was chosen for that vehicle. */
export const savePairing = (pairing: NewPairing): Promise<void> =>
  change(list => {
    const previous = list.find(({vehicleId}) => vehicleId === pairing.vehicleId)
    const others = list.filter(
      ({bleDeviceId, vehicleId}) =>
        bleDeviceId !== pairing.bleDeviceId && vehicleId !== pairing.vehicleId,
    )
    const autoConnect = pairing.autoConnect ?? previous?.autoConnect ?? true
    const lastConnectedAt = pairing.lastConnectedAt ?? Date.now()
    return [...others, {...pairing, autoConnect, lastConnectedAt}]
  })

export const removePairingForVehicle = (vehicleId: number): Promise<void> =>
  change(list => list.filter(pairing => pairing.vehicleId !== vehicleId))

export const setAutoConnect = (vehicleId: number, autoConnect: boolean): Promise<void> =>
  change(list =>
    list.map(pairing => (pairing.vehicleId === vehicleId ? {...pairing, autoConnect} : pairing)),
  )

const change = (edit: (list: Pairing[]) => Pairing[]): Promise<void> =>
  pairings.change(list => edit(list ?? []))

const find = async (matches: (pairing: Pairing) => boolean): Promise<Pairing | null> =>
  (await getAllPairedDevices()).find(matches) ?? null

const newest = (list: Pairing[]): Pairing | null =>
  list.reduce<Pairing | null>(
    (latest, pairing) =>
      latest && (latest.lastConnectedAt ?? 0) >= (pairing.lastConnectedAt ?? 0) ? latest : pairing,
    null,
  )
