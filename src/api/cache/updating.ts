import {useMutation} from '@tanstack/react-query'
import {unwrap} from '../client/client'
import {type Changed, changed, type Family} from './changes'
import {idOf, type Row, replaceListed} from './listedRows'

/**
 * Changes a record. Its lists show at once what the server has made of it: users who still see the old
 * figures would take the change for lost.
 */
export const useUpdating = <Change, Answer>(
  record: Changed,
  lists: Family,
  send: (change: Change) => Promise<{data: Answer}>,
) =>
  useMutation({
    async mutationFn(change: Change) {
      const {data: answer} = await send(change)
      const stored = unwrap(answer as {data?: Row | null}) as Row | null
      const id = idOf(stored)
      if (id) replaceListed(record, lists, id, row => [{...row, ...stored}])
      return answer
    },
    onSettled: () => changed(record),
  })
