import {readClock} from '@/platform/clock'
import {type Fix, location} from '@/platform/location'
import {pause} from '@/platform/pause'
import {type GpsTripState, presentOf} from './tripState'

const FIX_WITHIN_MS = 10_000

/**
 * Where the car is now, if the phone finds it soon: under a roof it may never answer. A position found without
 * satellites has the phone's own time, so it gets that of the recorder's other ones. Undefined for a state that
 * has a newer position.
 */
export async function findPresentPlace(): Promise<(state: GpsTripState) => Fix | undefined> {
  const asked = readClock()
  const fix = await Promise.race([location.current().catch(() => undefined), pause(FIX_WITHIN_MS)])
  return state =>
    fix && (state.heardAt ?? 0) <= asked ? {...fix, timestamp: presentOf(state)} : undefined
}
