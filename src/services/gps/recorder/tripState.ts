import {DAY_MS, HOUR_MS, MINUTE_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'

/** Why a trip ended before the drive did. */
export type CutShort = 'stale' | 'interrupted'

/**
 * What the recorder knows; also all that a killed one goes on with. Times in epoch ms, by the clock of the
 * positions: that of the satellites, and the phone's may differ from it.
 */
export type GpsTripState = {
  status: 'idle' | 'waiting_start' | 'active' | 'waiting_stop'
  /** Kept from trip to trip while the recorder is armed. */
  vehicleId: number | null
  /** The VIN of a linked car that isn't this vehicle's: its trip waits until the user has said whose it is. */
  unclaimed: string | null
  /** ISO time at which the running trip began to move. */
  startedAt: string | null
  distanceKm: number
  maxSpeedKmh: number
  speedSum: number
  speedCount: number
  drivingMs: number
  idleMs: number
  /** The last position that belongs to the trip. Should it drive no further, the trip ends there. */
  drivenUntilTs: number | null
  /**
   * While it stands, and while its phone is carried away: all that belongs to the trip as soon as the car drives
   * on. Null while it drives.
   */
  sinceStand: Figures | null
  /** The last stand that was long enough to change vehicles: the trip when the car came there, and when it drove on. */
  lastStand: {until: Figures; from: Figures; drivesOnAt: number} | null
  lastLat: number | null
  lastLng: number | null
  lastTs: number | null
  /** When that position arrived, by the phone's clock. */
  heardAt: number | null
  /**
   * From where the next step is measured: the last position that was exact enough, or one before it if the car
   * hasn't certainly moved since.
   */
  lastGoodLat: number | null
  lastGoodLng: number | null
  /** Metres. */
  lastGoodAccuracy: number | null
  /** When the car came to that place. */
  lastGoodSinceTs: number | null
  /** When the car was last seen at that place. */
  lastGoodTs: number | null
  /** Since when the car has been moving without a trip. */
  speedStartTs: number | null
  /** Since when it has been standing during a trip. */
  idleStartTs: number | null
  /** Metres. */
  lastAccuracy: number | null
  lastSpeedKmh: number
  /** The phone didn't know that speed: it was worked out from places. */
  isSpeedWorkedOut: boolean
  /** Thinned ones included. */
  pointCount: number
  /** Since when it has been standing without a trip. */
  idleSinceTs: number | null
  /** A part of the way was bridged, not measured. */
  hadGap: boolean
  paused: boolean
  lastLockRenewTs: number | null
  /** Nobody said which vehicle this is. */
  vehicleGuessed: boolean
  hasHadTripSinceArm: boolean
  /** The linked car hasn't run yet. Until it does, the phone may be under way without it, and that is no trip of it. */
  awaitsStart: boolean
  /** The trip has ended, and only waits until the phone has queued it. Then the recorder waits for `next`. */
  ended: {reason?: CutShort; next: RecordedCar} | null
}

/** Whose trips are recorded. */
export type RecordedCar = Pick<GpsTripState, 'vehicleId' | 'unclaimed'>

/** How far a trip has come, and where. */
export type Figures = Pick<
  GpsTripState,
  Exclude<keyof typeof noFigures, 'sinceStand' | 'lastStand' | 'pointCount'> | keyof typeof nowhere
>

/** The figures of a trip that hasn't begun. */
export const noFigures = {
  distanceKm: 0,
  maxSpeedKmh: 0,
  speedSum: 0,
  speedCount: 0,
  drivingMs: 0,
  idleMs: 0,
  drivenUntilTs: null,
  sinceStand: null,
  lastStand: null,
  pointCount: 0,
  hadGap: false,
}

/** Without a position to measure from. */
export const nowhere = {
  lastGoodLat: null,
  lastGoodLng: null,
  lastGoodAccuracy: null,
  lastGoodSinceTs: null,
  lastGoodTs: null,
}

export const defaultTripState: GpsTripState = {
  status: 'idle',
  vehicleId: null,
  unclaimed: null,
  startedAt: null,
  ...noFigures,
  ...nowhere,
  lastLat: null,
  lastLng: null,
  lastTs: null,
  heardAt: null,
  speedStartTs: null,
  idleStartTs: null,
  lastAccuracy: null,
  lastSpeedKmh: 0,
  isSpeedWorkedOut: false,
  idleSinceTs: null,
  paused: false,
  lastLockRenewTs: null,
  vehicleGuessed: false,
  hasHadTripSinceArm: false,
  awaitsStart: false,
  ended: null,
}

export const SHORTEST_TRIP_KM = 0.3

export const isInTrip = ({status}: GpsTripState): boolean =>
  status === 'active' || status === 'waiting_stop'

/** What cuts short a trip that ends now: once its recorder was killed, the drive may have gone on without it. */
export const cutShortBy = (state: GpsTripState, isRunning: boolean): CutShort | undefined =>
  isInTrip(state) && !isRunning ? 'interrupted' : undefined

/** How long an armed recorder waits for a drive: shorter if none has come since it was armed. */
export const idleLimitMs = ({hasHadTripSinceArm}: GpsTripState): number =>
  (hasHadTripSinceArm ? 20 : 4) * MINUTE_MS

/** So long without positions ends a trip: what follows is another drive. */
export const SILENCE_MS = 15 * MINUTE_MS

/** Since when no position has come; infinite when there never was one. */
export const silenceMs = ({lastTs, heardAt}: GpsTripState): number =>
  lastTs === null ? Number.POSITIVE_INFINITY : msSince(heardAt ?? lastTs)

/** The present by the clock of the positions; the phone's own before the first one. */
export const presentOf = (state: GpsTripState): number =>
  state.lastTs === null ? Date.now() : state.lastTs + silenceMs(state)

/** Nobody drives on after so long: a head unit begins in 1970, and learns the time only on the way. */
const UNSET_MS = 365 * DAY_MS

/** How far the clock was set back between two positions; less than 0 where it was set for the first time. */
export const setBackMs = (from: number, to: number): number =>
  from > to || to - from >= UNSET_MS ? from - to : 0

/** Whether a trip was over before that time of a position, or the present. */
export function isSilent(state: GpsTripState, at = presentOf(state)): boolean {
  const {lastTs} = state
  return lastTs !== null && at - lastTs >= SILENCE_MS && !setBackMs(lastTs, at)
}

/** The longest that a position may be late. One further back shows that the clock was set back. */
const LONGEST_DELAY_MS = MINUTE_MS

/**
 * A position that arrives after a newer one; counted, it would lead back and forth. Before a drive, the newer
 * one may only have the time of a phone that is ahead of the satellites.
 */
export const isOvertaken = ({status, lastTs}: GpsTripState, at: number): boolean =>
  status !== 'idle' && lastTs !== null && at < lastTs && lastTs - at <= LONGEST_DELAY_MS

export const LONGEST_TRIP_MS = 6 * HOUR_MS
