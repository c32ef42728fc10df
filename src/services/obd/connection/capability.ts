import type {BleService} from '../bleService'
import type {VehicleCapability} from '../elm327'
import type {ElmLayer} from '../elm327/layer'

export type VinMismatch = {expected: string; actual: string}
type Found = {
  capability: VehicleCapability | null
  /** The linked car's VIN, if it has told it. */
  vin: string | null
  vinMismatch: VinMismatch | null
}

type Asked = {
  vehicleId: number
  /** The car answers. */
  dataAvailable: boolean
}

/** What the car can tell: as remembered for this vehicle, unless another car is at the other end. */
export async function findCapability(
  elm: ElmLayer,
  link: BleService,
  {vehicleId, dataAvailable}: Asked,
): Promise<Found> {
  const discover = () => elm.discoverCapability(link, vehicleId).catch(() => null)
  const found = (capability: VehicleCapability | null, vin = capability?.vin ?? null): Found => ({
    capability,
    vin,
    vinMismatch: null,
  })

  // Stored under id 0, this car's list would be taken for that of the next car without a vehicle.
  if (!vehicleId) return found(null, elm.getSessionVin())

  const known = await elm.getCachedCapability(vehicleId).catch(() => null)
  if (known?.vin && dataAvailable) {
    const read = await elm.readCurrentVin(link)
    const actual = read.ok ? read.value : null
    if (actual && actual !== known.vin) {
      await elm.clearCapability(vehicleId).catch(() => {})
      return {
        capability: await discover(),
        vin: actual,
        vinMismatch: {expected: known.vin, actual},
      }
    }
  }
  return found(known ?? (dataAvailable ? await discover() : null))
}
