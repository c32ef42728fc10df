import {invalidate} from '@/api/queryClient'
import type {FlushResult, SyncQueue} from './syncQueue'

/** Flushes a queue; what the server worked out of the new records is fetched again. */
export async function flushAndRefresh<Item>(
  queue: SyncQueue<Item>,
  ...families: string[]
): Promise<FlushResult> {
  const result = await queue.flush()
  // Nobody waits for the screens that load again.
  if (result.synced) invalidate(...families)
  return result
}
