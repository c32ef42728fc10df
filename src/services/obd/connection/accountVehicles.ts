import {vehicleName} from '@/api/vehicleFacts'
import {loadedVehicles, readOfflineVehicles, type Vehicle, vehiclesApi} from '@/api/vehicles'
import {pickActiveVehicle} from '@/region'
import type {Pairing} from '../pairings'

type Known = Pick<Vehicle, 'id' | 'vin'>

/** The account's vehicles without asking the server: the car may stand in a garage. */
export async function knownVehicles(): Promise<Vehicle[]> {
  const loaded = loadedVehicles()
  return loaded.length ? loaded : readOfflineVehicles()
}

/** The same, from the server where the phone knows of none. Rejects when nobody can tell. */
export async function accountVehicles(): Promise<Vehicle[]> {
  const known = await knownVehicles()
  return known.length ? known : ((await vehiclesApi.list()).data.data ?? [])
}

/** The vehicle that the user means without naming one. Rejects when nobody can tell whether there is any. */
export const resolveDefaultVehicle = async (): Promise<Vehicle | null> =>
  pickActiveVehicle(await accountVehicles()) ?? null

/** What the vehicle of an adapter is called by now; empty once it has left the account. */
export async function currentNameOf(pairing: Pairing): Promise<string> {
  const vehicles = await knownVehicles()
  if (!vehicles.length) return pairing.vehicleName
  return vehicleName(vehicles.find(({id}) => id === pairing.vehicleId))
}

export const normalizeVin = (vin: string | null | undefined): string =>
  vin?.trim().toUpperCase() ?? ''

/** Another vehicle of the account with this VIN; null when several have it. */
export function findVehicleByVin<Vehicle extends Known>(
  vehicles: readonly Vehicle[],
  vin: string | null | undefined,
  currentVehicleId: number,
): Vehicle | null {
  const wanted = normalizeVin(vin)
  if (!wanted) return null
  const [found, ...more] = vehicles.filter(
    vehicle => vehicle.id !== currentVehicleId && normalizeVin(vehicle.vin) === wanted,
  )
  return found && !more.length ? found : null
}
