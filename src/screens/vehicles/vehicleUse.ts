import {useFocusEffect} from '@react-navigation/native'
import {useCallback} from 'react'
import {useLatestGpsTrip} from '@/api/gpsTrips'
import {useStateFor} from '@/components/useStateFor'
import {daysSinceEpochMs, daysSinceLastActivity, daysSinceLastTrip} from '@/services/gps/recency'
import {getPairingForVehicle, hasAnyPairing, type Pairing} from '@/services/obd/pairings'

/** From so many days on, a vehicle counts as parked. */
const PARKED_DAYS = 3

type Adapters = {
  /** The vehicle's own adapter. */
  pairing: Pairing | null
  /** The phone knows an adapter of any vehicle. */
  any: boolean
}

const NONE: Adapters = {pairing: null, any: false}

/** Read anew whenever the screen comes to the front, since an adapter may have been set up meanwhile. */
export function useAdapters(vehicleId: number): Adapters {
  const [adapters, setAdapters] = useStateFor(vehicleId, () => NONE)

  useFocusEffect(
    useCallback(() => {
      let wanted = true
      Promise.all([getPairingForVehicle(vehicleId), hasAnyPairing()]).then(([pairing, any]) => {
        if (wanted) setAdapters({pairing, any})
      })
      return () => {
        wanted = false
      }
    }, [vehicleId, setAdapters]),
  )
  return adapters
}

/** For how many days nothing tells of a drive; null while that is too short to mention. */
export function useParkedDays(
  vehicleId: number,
  pairing: Pairing | null,
  obdLastConnected: string | null | undefined,
): number | null {
  const {data: trip} = useLatestGpsTrip(vehicleId)
  const days = daysSinceLastActivity(
    daysSinceLastTrip(trip ? [trip] : null),
    daysSinceEpochMs(pairing?.lastConnectedAt),
    daysSinceEpochMs(obdLastConnected ? Date.parse(obdLastConnected) : null),
  )
  return days !== null && days >= PARKED_DAYS ? days : null
}
