import {useSyncExternalStore} from 'react'
import {DAY_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {getObdOdometer, type ObdOdometerReading, subscribeObdOdometer} from './odometer'

/** What the car last said of itself, unless that is more than a day ago. */
export function useObdOdometerSuggestion(
  vehicleId: number | null | undefined,
): ObdOdometerReading | null {
  const reading = useSyncExternalStore(subscribeObdOdometer, () =>
    getObdOdometer(vehicleId ?? null),
  )
  return reading && msSince(reading.timestamp) <= DAY_MS ? reading : null
}
