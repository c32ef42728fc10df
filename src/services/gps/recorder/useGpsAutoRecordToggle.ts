import {useEffect, useState} from 'react'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {disableAutoArm, enableAutoArm, hasRecordableTrip, isAutoArmDisabled, stopTracking} from '.'
import {onAutoArmChange} from './readiness'

/** The switch for recording whenever the adapter connects. */
export function useGpsAutoRecordToggle() {
  const [enabled, setEnabled] = useState(true)

  useEffect(() => {
    // A start by hand switches it on as well.
    const look = async () => setEnabled(!(await isAutoArmDisabled()))
    look()
    return onAutoArmChange(look)
  }, [])

  return {enabled, toggle: (on: boolean): Promise<void> => (on ? enableAutoArm() : turnOff())}
}

async function turnOff(): Promise<void> {
  if (await hasRecordableTrip().catch(() => false)) askWhatBecomesOfTrip()
  else await end(true)
}

async function end(save: boolean) {
  await disableAutoArm()
  return stopTracking(save).catch(() => null)
}

const askWhatBecomesOfTrip = () =>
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
        },
      },
    ],
  })

const tellSaved = (km: number) =>
  ask({
    title: translate('gps_trips.saved_title'),
    message: translate('gps_trips.saved_body', {km: km.toFixed(1)}),
  })
