import {useVehicles} from '@/api/vehicles'
import {pickActiveVehicle} from '@/region'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {useStateFor} from '../useStateFor'

/**
 * The vehicle of a form or a list: the one last tapped there or asked for, else the likeliest one.
 * Ids that were remembered or handed over count only while they are in the account's list.
 * With `followsHome`, the one that Home shows is likelier than the default one.
 */
export function useVehicleChoice(askedFor?: number, {followsHome = true} = {}) {
  const {data: vehicles, isPending, isError, refetch} = useVehicles()
  const selected = useSelectedVehicleStore(state => state.selectedVehicleId)
  const [chosen, choose] = useStateFor(askedFor, () => askedFor)

  return {
    vehicles: vehicles ?? [],
    vehicle: pickActiveVehicle(vehicles, [chosen, askedFor, followsHome ? selected : null]),
    choose,
    isPending,
    /** There is no list at all, which is not the same as an empty one. */
    isMissing: isError && !vehicles,
    refetch,
  }
}
