import {type SpeedCamera, speedCameraApi} from '@/api/speedCameras'
import {MINUTE_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'
import {useSpeedCameraStore} from '@/stores/speedWarnings'
import {haversineKm, type Place} from '../geometry'
import {isDueAgain, speakSpeedCameraWarning} from '../voiceWarnings'
import {warningSwitch} from '../warningSwitch'

const REFETCH_M = 1500
const REFETCH_MS = 3 * MINUTE_MS
const SHOWN_M = 800
const SPOKEN_M = 600
const BETWEEN_WARNINGS_MS = 15_000

const metresBetween = (from: Place, to: Place) => haversineKm(from, to) * 1000
const keyOf = ({lat, lng}: SpeedCamera) => `${lat.toFixed(5)},${lng.toFixed(5)}`

/** Shows how far the nearest speed camera is, and speaks of each one once on the way past it. */
export function createSpeedCameraCheck() {
  let cameras: readonly SpeedCamera[] = []
  let fetched: (Place & {at: number}) | null = null
  let fetching = false
  let lastWarning: number | null = null
  /**
   * The cameras that were spoken of, each until it is out of sight: between two, the nearest one
   * changes to and fro.
   */
  const announced = new Map<string, SpeedCamera>()

  const {isEnabled, setEnabled} = warningSwitch('speed_camera_warning_enabled', () => {
    announced.clear()
    show(null)
  })

  function fetchAround({lat, lng}: Place): void {
    const isFresh =
      fetched &&
      metresBetween(fetched, {lat, lng}) <= REFETCH_M &&
      msSince(fetched.at) <= REFETCH_MS
    if (fetching || isFresh) return
    fetching = true
    fetched = {lat, lng, at: Date.now()}
    speedCameraApi
      .nearby(lat, lng)
      .then(answer => {
        cameras = answer
      })
      // The cameras fetched before still hold.
      .catch(() => {})
      .finally(() => {
        fetching = false
      })
  }

  async function checkSpeedCamera(fix: Place & {timestampMs: number}): Promise<void> {
    if (!(await isEnabled())) return show(null)
    fetchAround(fix)
    for (const [key, camera] of announced)
      if (metresBetween(fix, camera) > SHOWN_M) announced.delete(key)

    const [nearest] = cameras
      .map(camera => ({camera, metres: metresBetween(fix, camera)}))
      .filter(({metres}) => metres <= SHOWN_M)
      .sort((one, other) => one.metres - other.metres)
    show(nearest ? Math.round(nearest.metres) : null)
    if (!nearest || nearest.metres > SPOKEN_M || announced.has(keyOf(nearest.camera))) return

    const {timestampMs} = fix
    const isDue = isDueAgain(lastWarning, timestampMs, BETWEEN_WARNINGS_MS)
    if (!isDue || !(await speakSpeedCameraWarning(nearest.metres))) return
    announced.set(keyOf(nearest.camera), nearest.camera)
    lastWarning = timestampMs
  }

  return {checkSpeedCamera, isEnabled, setEnabled}
}

function show(distanceM: number | null): void {
  const store = useSpeedCameraStore.getState()
  if (distanceM !== store.distanceM) store.set(distanceM)
}

export const {checkSpeedCamera, isEnabled, setEnabled} = createSpeedCameraCheck()
