import type {BleService} from '../bleService'
import type {VehicleCapability} from '../elm327'
import type {ElmLayer} from '../elm327/layer'

type Asked = {
  vehicleId: number
  /** The car answers. */
  dataAvailable: boolean
}

/** What the car can tell: as remembered for this vehicle, unless it has another car by now. */
export async function findCapability(
  elm: ElmLayer,
  link: BleService,
  {vehicleId, dataAvailable}: Asked,
): Promise<VehicleCapability | null> {
  // Stored under id 0, this car's list would be taken for that of the next car without a vehicle.
  if (!vehicleId) return null
  const known = await elm.getCachedCapability(vehicleId).catch(() => null)
  if (!dataAvailable) return known
  const read = known?.vin ? await elm.readCurrentVin(link) : null
  const isOther = !!read?.ok && !!read.value && read.value !== known?.vin
  if (known && !isOther) return known
  if (known) await elm.clearCapability(vehicleId).catch(() => {})
  return elm.discoverCapability(link, vehicleId).catch(() => null)
}
