import {type FuelTypeMeta, fuelTypeMeta} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'
import {useLinkedVehicle} from '@/services/obd/connection/useObdConnection'

export type ShownVehicle = {
  /** 0: none of the account's. */
  id: number
  name: string
  fuelKey: FuelTypeMeta['key']
  /** Litres on 100 km by its maker. */
  officialL100: number | null
}

/** The vehicle that the linked adapter is in; of the demo, and without a link, the one that was asked for. */
export function useShownVehicle(
  asked: {vehicleId?: number; vehicleName?: string},
  isDemo: boolean,
): ShownVehicle {
  const linked = useLinkedVehicle(asked)
  const {vehicleId: id = 0, vehicleName: name = ''} = isDemo ? asked : linked
  const record = useListedVehicle(id)
  const official = Number(record?.consumption_official)
  return {
    id,
    name,
    fuelKey: fuelTypeMeta(record).key,
    officialL100: official > 0 ? official : null,
  }
}
