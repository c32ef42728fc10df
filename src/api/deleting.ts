import {useMutation} from '@tanstack/react-query'
import {type Changed, changed, type Family} from './changes'
import {deleted} from './client'
import {queryClient} from './queryClient'

type Row = {id?: number; reminder?: {id: number}}

/** Deletes a record. It leaves its lists at once, since whoever still sees it deletes it again. */
export const useDeleting = (
  record: Changed,
  lists: Family,
  send: (id: number) => Promise<unknown>,
) =>
  useMutation({
    async mutationFn(id: number) {
      await deleted(send(id))
      queryClient.setQueriesData(
        // Under a name, such as "catalog", stand things with ids of their own.
        {queryKey: [lists], predicate: ({queryKey}) => typeof queryKey[1] !== 'string'},
        (body: unknown) => without(id, body),
      )
    },
    onSettled: () => changed(record),
  })

/** The same answer with one row less, whether it is one page or several. */
function without(id: number, body: unknown): unknown {
  if (Array.isArray(body)) return body.filter((row: Row) => (row.reminder ?? row).id !== id)
  const {data, pages} = (body ?? {}) as {data?: unknown; pages?: unknown[]}
  if (pages) return {...(body as object), pages: pages.map(page => without(id, page))}
  return Array.isArray(data) ? {...(body as object), data: without(id, data)} : body
}
