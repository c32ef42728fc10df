import {flushPendingGpsTrips} from './GpsTripSyncQueue'
import {flushObdQueuesAndRefreshCount} from './obdQueues'

/** The server can be reached: whatever waits has a chance. Nobody waits for the end of it. */
export function flushAllQueues(): void {
  flushObdQueuesAndRefreshCount()
  flushPendingGpsTrips()
}
