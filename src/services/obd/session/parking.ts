import {MINUTE_MS} from '@/data/durations'
import type {LiveSnapshot} from '../elm327'
import {createSafeListeners} from '../listeners'
import {isSilent} from './polls'
import type {Session} from './session'

const DRIVE_ENDS_AFTER_MS = 10 * MINUTE_MS

type Surroundings = {
  isUnderWay(drive: Session): boolean
  endDrive(drive: Session): void
  /** The car has been started for the first time since it was linked. */
  beginHere(drive: Session, at: number): void
  beginNext(before: Session): Session
}

/**
 * Ends the drive of a car that is parked for long. The next one begins when it is started again. All moments are by the
 * stopwatch.
 */
export function createParking({isUnderWay, endDrive, beginHere, beginNext}: Surroundings) {
  const listeners = createSafeListeners<[forMs: number]>()
  let since: number | null = null
  let lastReadAt = 0

  return {
    /** Told at each regular reading of a parked car. */
    onParked: listeners.add,

    /** Another car, or another link. */
    forget(): void {
      since = null
    },

    isParked: (): boolean => since !== null,

    /** When the car was parked or, if it never was, last heard of: the drive has lasted until then. */
    drivenUntil: (): number => since ?? lastReadAt,

    /** The drive to which a regular reading belongs. Null once the link has ended. */
    driveOf(running: Session, snapshot: LiveSnapshot, at: number): Session | null {
      if (!isUnderWay(running)) return null
      lastReadAt = at
      const forMs = since === null ? 0 : at - since
      const isLong = forMs >= DRIVE_ENDS_AFTER_MS
      if (isLong) endDrive(running)
      if (isParked(running, snapshot)) {
        since ??= at
        // Whoever hears it may end the link.
        listeners.tell(forMs)
        return isUnderWay(running) ? running : null
      }
      const isStart = since !== null && running.purpose === 'trip'
      since = null
      if (isStart && !hasRun(running)) beginHere(running, at)
      else if (isStart && isLong) return beginNext(running)
      return running
    },
  }
}

/** Whether anybody has driven, or at least started the engine. Some hybrids drive without it. */
export const hasRun = ({statistics, distance}: Session): boolean =>
  statistics.engineRunSeconds > 0 || distance.totals().distanceKm > 0 || statistics.hidesMotion

/** Engine off and no speed. An electric car tells no revs, and a car on a tow rope only its speed. */
function isParked({statistics}: Session, snapshot: LiveSnapshot): boolean {
  const {rpm, speedKmh} = snapshot
  if (rpm === null && speedKmh === null && statistics.hidesMotion) return isSilent(snapshot)
  return !(Number(rpm) > 0 || Number(speedKmh) > 0)
}
