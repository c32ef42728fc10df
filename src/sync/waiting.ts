import {pendingGpsCount} from './GpsTripSyncQueue'
import {countObdRecords} from './obdQueues'
import {countOlderTrips} from './olderObdTrips'

/** What this phone has recorded and the server doesn't have yet, as a driver would count it. */
export async function countWaiting() {
  const [gpsTrips, olderTrips, obd] = await Promise.all([
    pendingGpsCount(),
    countOlderTrips(),
    countObdRecords(),
  ])
  return {trips: gpsTrips + olderTrips, ...obd}
}
