import {useEffect, useState} from 'react'
import {createStore, type StoreApi} from 'zustand'
import {DEMO_ROUTES} from '@/data/demoRoutes'
import {checkSpeedLimit, stopFeedingSpeedLimit} from '@/services/gps/limits/speedLimitCheck'
import {isTrackingActive} from '@/services/gps/tracking'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import type {CarValues} from '../car/liveNumbers'
import {createDemoDrive, DEMO_ROUTE, type DemoDriveFrame} from './demoDrive'
import type {RoutePoint} from './route'

/** What a linked car tells, and besides it what the phone and the technical page would ask for. */
export type DemoValues = CarValues & Pick<DemoDriveFrame, 'position' | 'extended'>
export type DemoSource = StoreApi<DemoValues>

const TICK_MS = 500
const TICKS_PER_READING = 6
const ACCURACY_M = 8

/** The demo drive, from its start, as long as it is enabled. */
export function useDemoDrive(enabled: boolean, routeKey = 'noi-do'): DemoSource | null {
  const [source, setSource] = useState<DemoSource | null>(null)
  useEffect(() => {
    if (!enabled) return
    const drive = startDemoDrive(DEMO_ROUTES.find(({key}) => key === routeKey)?.points)
    setSource(drive.source)
    return () => {
      drive.stop()
      setSource(null)
    }
  }, [enabled, routeKey])
  return source
}

/** The car tells its speed at each tick and the rest less often, as a real one does. */
export function startDemoDrive(route: readonly RoutePoint[] = DEMO_ROUTE) {
  const drive = createDemoDrive(route)
  const source: DemoSource = createStore(() => ({
    fuelEconomy: null,
    findings: null,
    ...allOf(drive.step(0)),
  }))
  let ticks = 0
  let last: LivePosition | undefined
  let isOver = false

  async function checkLimit(position: LivePosition, before?: LivePosition): Promise<void> {
    // A running recorder checks the limit itself, where the phone really is.
    if ((await isTrackingActive()) || isOver) return
    await checkSpeedLimit({
      lat: position.lat,
      lng: position.lng,
      prevLat: before?.lat ?? null,
      prevLng: before?.lng ?? null,
      accuracyM: ACCURACY_M,
      gpsSpeedKmh: position.speedKmh,
      timestampMs: Date.now(),
      isSimulated: true,
    })
  }

  const timer = setInterval(() => {
    const frame = drive.step(TICK_MS / 1000)
    const {position, fast} = frame
    source.setState(++ticks % TICKS_PER_READING ? {position, fast} : allOf(frame))
    checkLimit(position, last).catch(() => {})
    last = position
  }, TICK_MS)

  return {
    source,
    stop(): void {
      isOver = true
      clearInterval(timer)
      stopFeedingSpeedLimit()
    },
  }
}

const allOf = ({position, fast, snapshot, extended}: DemoDriveFrame) => ({
  position,
  fast,
  regular: snapshot,
  smoothed: snapshot,
  extended,
})
