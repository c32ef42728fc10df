import {MINUTE_MS} from '@/data/durations'
import {flushPendingGpsTrips} from './GpsTripSyncQueue'
import {flushObdQueuesAndRefreshCount} from './obdQueues'

const LONGEST_REST_MS = 30 * MINUTE_MS

let running = false
let restMs = 0
let restsSince = 0

/** Whatever waits has a chance: there is a new session, a network, or somebody looks at the app. */
export async function flushAllQueues(): Promise<void> {
  if (running) return
  running = true
  const results = await Promise.all([flushObdQueuesAndRefreshCount(), flushPendingGpsTrips()])
  running = false
  const somethingFailed = results.some(({failed}) => failed > 0)
  restMs = somethingFailed ? Math.min(Math.max(2 * restMs, MINUTE_MS / 2), LONGEST_REST_MS) : 0
  restsSince = Date.now()
}

/** The server can be reached. If it took something amiss the last time, it is left alone, each time longer. */
export function flushAfterAnswer(): void {
  const rested = Date.now() - restsSince
  // The clock may have been set back.
  if (rested < 0 || rested >= restMs) flushAllQueues()
}
