import {type GpsTrip, gpsTripsApi} from '@/api/trips'
import {createLogger} from '@/platform/log'
import {flushAndRefresh} from './flushAndRefresh'
import {createSyncQueue} from './syncQueue'

const log = createLogger('sync')

const trips = createSyncQueue<GpsTrip>({
  key: 'gps_pending_trips',
  cap: 60,
  send: gpsTripsApi.saveTrip,
  onDrop: ({vehicleId, startedAt, distanceKm}) =>
    log.warn('gps trip dropped (queue full)', vehicleId, startedAt, distanceKm),
})

export const enqueueTrip = trips.enqueue
export const areTripsWritten = trips.isWritten
export const pendingGpsCount = trips.count

export const flushPendingGpsTrips = () => flushAndRefresh(trips.flush, 'trip')
