import type {GpsTrip} from '@/api/trips'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {formatNumber} from '@/region'
import {useNetworkStatusStore} from '@/stores/network'
import {waitsForRoom} from './trip'

/** Asks whether to save the running trip, drop it or go on. For trips that are worth keeping. */
export const askWhatBecomesOfTrip = (end: (save: boolean) => Promise<GpsTrip | null>): void =>
  ask({
    title: translate('gps_trips.end_trip_title'),
    message: translate('gps_trips.end_trip_body'),
    buttons: [
      {text: translate('gps_trips.keep_recording'), style: 'cancel'},
      {
        text: translate('gps_trips.discard_no_save'),
        style: 'destructive',
        onPress: () => end(false),
      },
      {
        text: translate('common.save'),
        onPress: async () => {
          const trip = await end(true)
          if (trip) tellSaved(trip.distanceKm)
          else if (await waitsForRoom()) tellUnsaved()
        },
      },
    ],
  })

const tellUnsaved = (): void =>
  ask({title: translate('common.save_failed'), message: translate('gps_trips.no_room')})

function tellSaved(km: number): void {
  const {isOnline} = useNetworkStatusStore.getState()
  ask({
    title: translate('gps_trips.saved_title'),
    message: translate(isOnline ? 'gps_trips.saved_body' : 'gps_trips.saved_body_offline', {
      km: formatNumber(km, 1),
    }),
  })
}
