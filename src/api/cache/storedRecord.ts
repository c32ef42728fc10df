import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {statusOf} from '../client/client'
import {useVehicles} from '../vehicles'
import {type Changed, type Family, newestOf} from './changes'

/**
 * A record for its edit form, as the server has it now: a copy from the cache may be old, and would be
 * saved over newer changes. What came first stays, since a later load, as after a change of language, must
 * not close a form that somebody is filling in. It comes after the list of vehicles, which tells its units, or without them
 * when that list can't be loaded.
 */
export function useStoredRecord<Stored>(
  queryKey: [record: Changed & Family, id: number],
  get: () => Promise<{data: {data: Stored}}>,
) {
  const [record, id] = queryKey
  const load = () => newestOf(record, get)
  // Stays true while a list that failed is loaded again, which the form itself causes.
  const {isFetched: hasAskedForVehicles} = useVehicles()
  const {data, error, isError, isFetching, isFetchedAfterMount, refetch} = useQuery({
    queryKey,
    queryFn: load,
    refetchOnMount: 'always',
    refetchOnReconnect: false,
  })
  const [held, hold] = useState<{id: number; record: Stored}>()
  const first = held?.id === id ? held : undefined
  if (!first && data !== undefined && isFetchedAfterMount && !isError && hasAskedForVehicles) {
    hold({id, record: data})
  }
  return {
    record: first?.record,
    newest: load,
    /** For `RecordNotLoaded`, as long as there is no record. */
    query: {
      error,
      isGone: statusOf(error) === 404 || first?.record === null,
      isError: isError && !isFetching,
      refetch,
    },
  }
}
