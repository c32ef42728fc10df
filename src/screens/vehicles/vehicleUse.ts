import {useFocusEffect} from '@react-navigation/native'
import {useQuery} from '@tanstack/react-query'
import {useCallback} from 'react'
import {listIn} from '@/api/client/client'
import {type OdometerReading, odometerPage} from '@/api/odometer'
import {type Refuel, refuelPage} from '@/api/refuels'
import {useLatestGpsTrip} from '@/api/trips'
import {useStateFor} from '@/components/useStateFor'
import {daysBetween, todayStr} from '@/region/day'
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

async function readAdapters(vehicleId: number): Promise<Adapters> {
  const [pairing, any] = await Promise.all([getPairingForVehicle(vehicleId), hasAnyPairing()])
  return {pairing, any}
}

export const useAdapters = (vehicleId: number): Adapters =>
  useKnownToPhone(vehicleId, readAdapters, NONE)[0]

/**
 * What the phone has noted about a vehicle, and a way to change what is shown of it. Read anew whenever
 * the screen comes to the front, since a drive or another screen may have changed it meanwhile.
 */
export function useKnownToPhone<Value>(
  vehicleId: number,
  read: (vehicleId: number) => Promise<Value>,
  unread: Value,
) {
  const known = useStateFor(vehicleId, () => unread)
  const [, know] = known

  useFocusEffect(
    useCallback(() => {
      let wanted = true
      read(vehicleId).then(
        value => wanted && know(value),
        () => {},
      )
      return () => {
        wanted = false
      }
    }, [vehicleId, read, know]),
  )
  return known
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
  const isParked = days !== null && days >= PARKED_DAYS
  // Phone and adapter may have stayed at home, while the log shows that it was driven.
  const asked = isParked ? vehicleId : undefined
  const {data: readings} = useQuery(odometerPage(asked))
  const {data: refuels} = useQuery(refuelPage(asked))
  if (!isParked || !readings || !refuels) return null
  const driven = listIn<OdometerReading>(readings).find(
    ({km_since_last}) => Number(km_since_last) > 0,
  )
  // It came to the pump, whatever its odometer says.
  const [refuelled] = listIn<Refuel>(refuels)
  const logged = [driven, refuelled].flatMap(one => (one ? daysBetween(one.ngay, todayStr()) : []))
  const since = Math.min(days, ...logged)
  return since >= PARKED_DAYS ? since : null
}
