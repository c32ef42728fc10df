import {type Changed, changed} from '@/api/changes'
import type {FlushResult, SyncQueue} from './syncQueue'

/** Flushes a queue; what the server worked out of the new records is fetched again. */
export async function flushAndRefresh<Item>(
  queue: SyncQueue<Item>,
  record: Changed,
): Promise<FlushResult> {
  const result = await queue.flush()
  if (result.synced) changed(record)
  return result
}
