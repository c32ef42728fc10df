import {type QueryKey, useQuery} from '@tanstack/react-query'
import {unwrap} from './client'

/**
 * A record for the form that changes it: the stored one, since a remembered one would be saved over it.
 * It is asked for once. A load that fails later on must not close a form that somebody is filling in.
 */
export function useStoredRecord<Stored>(
  queryKey: QueryKey,
  get: () => Promise<{data: {data: Stored}}>,
) {
  const {data, error, isError, isFetchedAfterMount} = useQuery({
    queryKey,
    queryFn: async () => unwrap<Stored>((await get()).data),
    refetchOnMount: 'always',
    refetchOnReconnect: false,
  })
  return {record: isFetchedAfterMount ? data : undefined, isMissing: isError, error}
}
