import {
  type QueryKey,
  type UseQueryOptions,
  type UseQueryResult,
  useQueries,
  useQueryClient,
} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {eachOnce} from '@/api/cache/listPages'
import {useStateFor} from '../useStateFor'

/** The journal holds several types, of which two rows may have the same id. */
type Row = {id: number; type?: string}
type Page = {data: readonly Row[]; hasMore?: boolean}
type RowOf<Body extends Page> = Body['data'][number]

type Logs<Body extends Page, Key extends QueryKey> = {
  vehicleIds: readonly (number | undefined)[]
  /** One page of a vehicle's log. With other queries the list starts with one page again. */
  pageQuery(vehicleId: number | undefined, page: number): UseQueryOptions<Body, Error, Body, Key>
  /** The key of all that a refresh loads anew. */
  family: QueryKey
}

/** How it stands with the pages that a list's rows come from. */
export type Pages = {
  isLoading: boolean
  isMissing: boolean
  hasMore: boolean
  isRefreshing: boolean
  more(): void
  retry(): void
  refresh(): void
}

/**
 * The log of one vehicle or of several, which grows page by page. All pages stay observed, so that a
 * record changed or deleted elsewhere is never shown as it was.
 */
export function usePages<Body extends Page, Key extends QueryKey>({
  vehicleIds,
  pageQuery,
  family,
}: Logs<Body, Key>) {
  const upTo = (count: number) =>
    vehicleIds.flatMap(id => Array.from({length: count}, (_, index) => pageQuery(id, index + 1)))
  const queryClient = useQueryClient()
  const scope = JSON.stringify(upTo(1).map(({queryKey}) => queryKey))
  const [count, setCount] = useStateFor(scope, () => 1)
  const [isRefreshing, setRefreshing] = useState(false)
  const log = useQueries({queries: upTo(count), combine: combined<Body>})

  /** From the first page, as after a pull on the list. */
  async function refresh() {
    setCount(1)
    setRefreshing(true)
    await queryClient.invalidateQueries({queryKey: family, refetchType: 'none'})
    await Promise.all(
      upTo(1).map(({queryKey}) => queryClient.refetchQueries({queryKey, exact: true})),
    )
    setRefreshing(false)
  }

  return {
    ...log,
    hasMore: vehicleIds.some((_, index) => log.bodies[(index + 1) * count - 1]?.hasMore),
    /**
     * With the page before it, where that is old. If it has changed, so may have all others: a row deleted meanwhile has
     * moved those behind it.
     */
    async more() {
      setCount(count + 1)
      const last = vehicleIds.map(id => pageQuery(id, count).queryKey)
      const rows = () => last.map(key => queryClient.getQueryData<Body>(key)?.data)
      const known = rows()
      const renew = (queries: {queryKey: QueryKey; exact?: boolean}) =>
        queryClient.refetchQueries(
          {...queries, type: 'active', stale: true},
          {cancelRefetch: false},
        )
      await Promise.all(last.map(queryKey => renew({queryKey, exact: true})))
      const isChanged = rows().some((page, index) => page !== known[index])
      if (isChanged) renew({queryKey: family})
    },
    retry: () =>
      queryClient.refetchQueries({
        queryKey: family,
        type: 'active',
        predicate: ({state}) => state.status === 'error',
      }),
    isRefreshing,
    refresh,
  }
}

/** Loads on by itself while a list has too little to show: a page may bring few rows for it, or none. */
export function useLoadingOn<Log extends Pages>(log: Log, isShort: boolean): Log {
  const {hasMore, isMissing, isLoading, more} = log
  const loadsOn = isShort && hasMore && !isMissing
  useEffect(() => {
    if (loadsOn && !isLoading) more()
  })
  return {...log, isLoading: isLoading || loadsOn}
}

type Steps = {
  /** How many items the list makes of its rows. */
  shown: number
  /** So many more are wanted each time. */
  step: number
  /** With another one the list starts anew. */
  scope: unknown
}

/** For a list that shows only some rows, or whole days. */
export function useSteps(log: Pages, {shown, step, scope}: Steps): Pages {
  const [wanted, want] = useStateFor(scope, () => step)
  return {
    ...useLoadingOn(log, shown < wanted),
    more: () => want(shown + step),
    refresh() {
      want(step)
      log.refresh()
    },
  }
}

/** Nothing but data, so that an answer without a change draws nothing. */
function combined<Body extends Page>(results: UseQueryResult<Body>[]) {
  const bodies = results.map(({data}) => data)
  const unanswered = results.filter(({data}) => data === undefined)
  return {
    bodies,
    rows: eachOnce(
      bodies.flatMap((body): readonly RowOf<Body>[] => body?.data ?? []),
      ({type, id}) => `${type}-${id}`,
    ),
    /** Also when it was empty before: it may hold by now what was just added. */
    isLoading: results.some(({data, isFetching}) => isFetching && !data?.data.length),
    /** Some page has never come. */
    isMissing: unanswered.some(({isError, isFetching}) => isError && !isFetching),
  }
}
