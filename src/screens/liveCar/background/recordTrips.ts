import {explainFailure, orTell} from '@/screens/trips/live/recording'
import {requestPermissionsAndStart} from '@/services/gps/recorder'

/** Starts recording trips, or tells why that fails: nothing else in the cockpit would say so. */
export const recordTrips = (...asked: Parameters<typeof requestPermissionsAndStart>) =>
  orTell(async () => {
    const result = await requestPermissionsAndStart(...asked)
    if (!result.ok) await explainFailure(result)
  })
