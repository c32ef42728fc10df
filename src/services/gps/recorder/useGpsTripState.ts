import {useCallback, useEffect, useState} from 'react'
import type {GpsRoutePoint, GpsTrip} from '@/api/trips'
import {onReturnToApp} from '@/services/returnToApp'
import {flushPendingGpsTrips} from '@/sync/GpsTripSyncQueue'
import {isTrackingActive} from '../tracking'
import {
  checkInterruptedTrip,
  type GpsTripState,
  getReadiness,
  getRoutePoints,
  getTripState,
  hasRecordableTrip,
  type InterruptedTripInfo,
  leaveOutDrive,
  maybeAutoShutdownStale,
  pauseTracking,
  type Readiness,
  renewTrackingLock,
  requestPermissionsAndStart,
  resumeInterruptedTrip,
  resumeTracking,
  stopTracking,
} from '.'

const EVERY_MS = 4000

type Shown = {
  tripState: GpsTripState | null
  tracking: boolean
  permission: Readiness
  routePoints: readonly GpsRoutePoint[]
  interruptedInfo: InterruptedTripInfo | null
}

const nothingYet: Shown = {
  tripState: null,
  tracking: false,
  permission: {foreground: false, background: false, locationEnabled: true, batteryOptimized: true},
  routePoints: [],
  interruptedInfo: null,
}

/** What can't be read now stays as it was shown. */
const quietly = (look: () => Promise<void>) => () => void look().catch(() => {})

/**
 * The recorder as a screen shows it, and what the user can do about it. Behind another screen nobody sees a trip
 * grow, so it isn't followed there.
 */
export function useGpsTripState(isSeen = true) {
  const [shown, setShown] = useState(nothingYet)
  const show = useCallback((news: Partial<Shown>) => setShown(before => ({...before, ...news})), [])

  const refresh = useCallback(async () => {
    const [tripState, tracking, routePoints] = await Promise.all([
      getTripState(),
      isTrackingActive(),
      getRoutePoints(),
    ])
    show({tripState, tracking, routePoints})
    // An adapter that has connected meanwhile has resumed the interrupted trip.
    if (tracking) show({interruptedInfo: null})
  }, [show])

  const refreshReadiness = useCallback(async () => show({permission: await getReadiness()}), [show])

  const lookAgain = useCallback(async () => {
    await maybeAutoShutdownStale()
    flushPendingGpsTrips()
    await refresh()
    await refreshReadiness()
    const {vehicleId} = await getTripState()
    if (vehicleId && (await isTrackingActive())) renewTrackingLock(vehicleId)
    const info = await checkInterruptedTrip()
    show({interruptedInfo: info.hasInterrupted ? info : null})
  }, [refresh, refreshReadiness, show])

  useEffect(() => {
    quietly(lookAgain)()
    return onReturnToApp(quietly(lookAgain))
  }, [lookAgain])

  useEffect(() => {
    if (!isSeen) return
    quietly(refresh)()
    const timer = setInterval(quietly(refresh), EVERY_MS)
    return () => clearInterval(timer)
  }, [isSeen, refresh])

  async function shownAnew<Result>(result: Result, settlesInterrupted = false): Promise<Result> {
    if (settlesInterrupted) show({interruptedInfo: null})
    await refresh()
    return result
  }

  async function stop(save = true): Promise<GpsTrip | null> {
    const trip = await stopTracking(save)
    if (save) await flushPendingGpsTrips()
    return shownAnew(trip, true)
  }

  /** An adapter that has connected since it was shown goes on with the trip: that drive isn't over. */
  async function endInterrupted(save: boolean): Promise<GpsTrip | null> {
    const {hasInterrupted} = await checkInterruptedTrip()
    return hasInterrupted ? stop(save) : shownAnew(null, true)
  }

  return {
    ...shown,
    refreshReadiness,
    startTracking: async (vehicleId: number) =>
      shownAnew(await requestPermissionsAndStart(vehicleId), true),
    stop(save = true) {
      leaveOutDrive()
      return stop(save)
    },
    pause: async () => shownAnew(await pauseTracking()),
    resume: async () => shownAnew(await resumeTracking()),
    async resumeInterrupted() {
      const result = await resumeInterruptedTrip()
      return shownAnew(result, result.ok)
    },
    saveInterrupted: () => endInterrupted(true),
    discardInterrupted: () => endInterrupted(false),
    checkRecordable: hasRecordableTrip,
  }
}
