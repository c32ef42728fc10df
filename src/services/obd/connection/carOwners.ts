import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import type {UnclaimedCar} from '@/stores/obdSession'
import {createStoredRecords} from '../storedRecords'
import {findVehicleByVin, normalizeVin} from './accountVehicles'
import type {ConnectedVehicle} from './connection'

/** A car whose vehicle the phone knows. */
type KnownCar = {
  /** 0: none of the account's. */
  vehicleId: number
  /** The vehicle for which it was linked then. */
  linkedFor: number
  /** By the user's word; otherwise it was only the first car that was read for that vehicle. */
  isSaid: boolean
}

export type RecognisedCar = {
  vehicle: ConnectedVehicle
  /** Only the user can say whose it is; until then it is nobody's. */
  unclaimed: UnclaimedCar | null
  /** By the vehicle's record, by an earlier link, or by the user's word. */
  isCertain: boolean
}

/**
 * Tells by a car's VIN whose it is. That in a vehicle's record counts; without one there, the phone remembers the
 * VIN of the first car, and leaves the record alone.
 */
export function createCarOwners() {
  const cars = createStoredRecords<KnownCar>('obd_known_cars')

  /** What another account has said of its cars on this phone doesn't count. */
  async function knownCar(vin: string, ownIds: readonly number[]): Promise<KnownCar | null> {
    const car = await cars.get(vin)
    return car && ownIds.includes(car.vehicleId || car.linkedFor) ? car : null
  }

  /** If the phone can't store it, the user is asked again. */
  const remember = (vin: string, car: KnownCar): Promise<unknown> =>
    cars.replace(vin, () => car).catch(() => {})

  return {
    /** The user has said whose car it is. */
    take: (vin: string, vehicleId: number, linkedFor: number) =>
      remember(vin, {vehicleId, linkedFor, isSaid: true}),

    /** For a car that was linked for this vehicle. One that tells no VIN counts as that vehicle's. */
    async recognise(
      vin: string | null,
      linkedFor: ConnectedVehicle,
      all: readonly Vehicle[],
    ): Promise<RecognisedCar> {
      const itsOwn = {vehicle: linkedFor, unclaimed: null, isCertain: false}
      if (!vin) return itsOwn
      const recorded = normalizeVin(all.find(({id}) => id === linkedFor.id)?.vin)
      if (recorded === vin) return {...itsOwn, isCertain: true}
      const other = findVehicleByVin(all, vin, linkedFor.id)
      const car = await knownCar(vin, [linkedFor.id, ...all.map(({id}) => id)])
      const known = car && (car.isSaid || !other) ? car.vehicleId : null
      if (known === linkedFor.id) return {...itsOwn, isCertain: true}

      const owner = all.find(({id}) => id === known) ?? (linkedFor.id ? null : other)
      if (owner) {
        const vehicle = {id: owner.id, name: vehicleName(owner)}
        return {vehicle, unclaimed: null, isCertain: true}
      }
      const nobody = {vehicle: {id: 0, name: ''}, unclaimed: null, isCertain: true}
      if (known === 0 || !linkedFor.id) return nobody

      const hasCar = !!recorded || (await cars.some(({vehicleId}) => vehicleId === linkedFor.id))
      if (hasCar || other) return {...nobody, unclaimed: {vin, vehicleId: linkedFor.id}}
      await remember(vin, {vehicleId: linkedFor.id, linkedFor: linkedFor.id, isSaid: false})
      return itsOwn
    },
  }
}

export type CarOwners = ReturnType<typeof createCarOwners>
