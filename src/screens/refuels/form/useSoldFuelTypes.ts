import {useMemo} from 'react'
import {useFuelTypes} from '@/api/fuelTypes'

/** The types on sale; undefined while they load, none when they couldn't be loaded. */
export function useSoldFuelTypes(vehicleId: number | undefined, enabled = true) {
  const {data, isError, refetch} = useFuelTypes(vehicleId, enabled)
  const sold = useMemo(() => data?.filter(({kich_hoat}) => kich_hoat), [data])
  return {sold: sold ?? (isError ? [] : undefined), reload: refetch}
}
