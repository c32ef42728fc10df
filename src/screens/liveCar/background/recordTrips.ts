import {explainFailure, orTell} from '@/screens/trips/live/recording'
import {requestPermissionsAndStart} from '@/services/gps/recorder'

/** Or says what keeps the phone from it: nothing else would show that here. */
export const recordTrips = (...asked: Parameters<typeof requestPermissionsAndStart>) =>
  orTell(async () => {
    const result = await requestPermissionsAndStart(...asked)
    if (!result.ok) await explainFailure(result)
  })
