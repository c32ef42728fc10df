import {type QueryKey, useQuery} from '@tanstack/react-query'
import {unwrap} from '../client/client'
import {useVehicles} from '../vehicles'

/**
 * A record for the form that changes it: the stored one, since a remembered one would be saved over it.
 * It is asked for once. A load that fails later on must not close a form that somebody is filling in.
 * It waits for the vehicles, which tell in which units it is shown, unless their list can't be had.
 */
export function useStoredRecord<Stored>(
  queryKey: QueryKey,
  get: () => Promise<{data: {data: Stored}}>,
) {
  // It stays so while a list that failed is tried again, which the form does.
  const {isFetched: hasAskedForVehicles} = useVehicles()
  const {data, error, isError, isFetchedAfterMount} = useQuery({
    queryKey,
    queryFn: async () => unwrap<Stored>((await get()).data),
    refetchOnMount: 'always',
    refetchOnReconnect: false,
  })
  return {
    record: isFetchedAfterMount && hasAskedForVehicles ? data : undefined,
    isMissing: isError,
    error,
  }
}
