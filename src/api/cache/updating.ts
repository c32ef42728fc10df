import {useMutation} from '@tanstack/react-query'
import {unwrap} from '../client/client'
import {type Changed, changed, type Family} from './changes'
import {idOf, type Row, replaceListed} from './listedRows'

/**
 * What the server has made of a change. The record's lists show it at once: users who still see the old
 * figures would take the change for lost.
 */
export async function updated<Answer>(
  record: Changed,
  lists: Family,
  request: Promise<{data: Answer}>,
): Promise<Answer> {
  const {data: answer} = await request
  const stored = unwrap(answer as {data?: Row | null}) as Row | null
  const id = idOf(stored)
  if (id) replaceListed(record, lists, id, row => [{...row, ...stored}])
  return answer
}

/** Changes a record. */
export const useUpdating = <Change, Answer>(
  record: Changed,
  lists: Family,
  send: (change: Change) => Promise<{data: Answer}>,
) =>
  useMutation({
    mutationFn: (change: Change) => updated(record, lists, send(change)),
    onSettled: () => changed(record),
  })
