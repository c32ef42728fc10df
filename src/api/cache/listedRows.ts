import type {Changed, Family} from './changes'
import {queryClient} from './queryClient'
import type {LogEntry} from './vehicleLog'

type Dated = Partial<Pick<LogEntry, 'ngay'>> & {
  /** What older records call the day. */
  date?: string
}
export type Row = Dated & {id?: number; type?: string; reminder?: {id: number}}
type Entry = Dated & {id: number; vehicle_id?: number}
type LogPage = {data: Entry[]; hasMore?: boolean}

/** In lists of reminders, each one stands in its row as `reminder`, beside its due state. */
export const idOf = (row: Row | null) => (row?.reminder ?? row)?.id

const dayOf = ({ngay = '', date = ngay}: Dated) => date.slice(0, 10)
const newestFirst = (one: Dated, other: Dated) => dayOf(other).localeCompare(dayOf(one))

/** Shows a new entry at its place on the first page of its vehicle's log, and of its month. */
export function addToLog(log: Family, added: Entry): void {
  const day = dayOf(added)
  queryClient.setQueriesData<LogPage>(
    {
      queryKey: [log, added.vehicle_id, 1],
      // In a key that was restored after a restart, null stands in place of undefined.
      predicate: ({queryKey: [, , , from, to]}) => `${from ?? day}` <= day && day <= `${to ?? day}`,
    },
    page => {
      if (!page?.data || page.data.some(({id}) => id === added.id)) return page
      const later = page.data.filter(entry => dayOf(entry) > day)
      // An entry older than the whole page belongs to a later one.
      if (page.hasMore && later.length === page.data.length) return page
      return {...page, data: [...later, added, ...page.data.slice(later.length)]}
    },
  )
}

/** Replaces a record by others, or by none, in all cached lists. */
export function replaceListed(
  record: Changed,
  lists: Family,
  id: number,
  replace: (row: Row) => Row[],
): void {
  queryClient.setQueriesData(
    // Keys such as ['services', 'catalog'] hold other things, whose ids may be the same.
    {queryKey: [lists], predicate: ({queryKey}) => typeof queryKey[1] !== 'string'},
    body => replaced(body, row => (idOf(row) === id ? replace(row) : [row])),
  )
  // The journal lists no others. It stays untouched for those, since setting a query marks it as fresh.
  if (record !== 'refuel' && record !== 'service') return
  queryClient.setQueriesData({queryKey: ['timeline']}, body =>
    replaced(body, row => (idOf(row) === id && row.type === record ? replace(row) : [row])),
  )
}

/** The same answer with other rows, whether it is a list or a single record. */
function replaced(body: unknown, replace: (row: Row) => Row[]): unknown {
  if (Array.isArray(body)) return body.flatMap(replace)
  const {data} = (body ?? {}) as {data?: Row | Row[]}
  if (!data) return body
  const rows = [data].flat().flatMap(replace).sort(newestFirst)
  return {...(body as object), data: Array.isArray(data) ? rows : (rows[0] ?? data)}
}
