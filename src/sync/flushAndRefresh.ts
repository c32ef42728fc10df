import {type Changed, changed} from '@/api/cache/changes'
import type {FlushResult} from './syncQueue'

/** Flushes a queue; what the server worked out of the new records is fetched again. */
export async function flushAndRefresh(
  flush: () => Promise<FlushResult>,
  record: Changed,
): Promise<FlushResult> {
  const result = await flush()
  if (result.synced) changed(record)
  return result
}
