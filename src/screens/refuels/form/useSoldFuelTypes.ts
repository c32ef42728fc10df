import {useMemo} from 'react'
import {useFuelTypes} from '@/api/fuelTypes'
import {fuelTypeMeta} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'

/** The types on sale that the vehicle may take; undefined while they load, none when they couldn't be loaded. */
export function useSoldFuelTypes(vehicleId: number | undefined, enabled = true) {
  const {data, isError, refetch} = useFuelTypes(vehicleId, enabled)
  const vehicle = useListedVehicle(vehicleId)
  // Hardly any motorbike burns diesel, and the owner of one has said so.
  const takesDiesel = !vehicle?.is_motorbike || fuelTypeMeta(vehicle).key === 'dau'
  const sold = useMemo(
    () => data?.filter(({kich_hoat, nhom}) => kich_hoat && (takesDiesel || nhom !== 'dau')),
    [data, takesDiesel],
  )
  return {sold: sold ?? (isError ? [] : undefined), reload: refetch}
}
