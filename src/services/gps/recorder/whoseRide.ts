import {useObdSessionStore} from '@/stores/obdSession'
import {runSerialized} from './chain'
import {releaseLock} from './lock'
import {isOnTheMove} from './measure'
import {readState, writeState} from './storage'
import {beginAnew, endTrip, handOver} from './trip'
import {type GpsTripState, isInTrip, type RecordedCar} from './tripState'
import {stopGpsLocationTask} from './updates'

/*
 * The link tells which car it reads; here is decided whose the phone's ride is.
 */

const isAsleep = () => useObdSessionStore.getState().isAsleep

/** The recorder can't be started behind a dark screen, so it runs already while the car is parked. */
export const awaitStart = (): Promise<void> =>
  runSerialized(async () => {
    const state = await readState()
    if (isAsleep() && state.status === 'idle') await writeState({...state, awaitsStart: true})
  })

/**
 * The next trip is that of the car that has just connected or been started. A trip that stands is over; one that moves
 * has been that car's since its last long stand. A parked car takes over nothing: it may only have been passed.
 */
export const goOverTo = (
  car: RecordedCar,
  vehicleGuessed: boolean,
  mayEnd: boolean,
): Promise<void> =>
  runSerialized(async () => {
    const state = await readState()
    const isSameVehicle = state.vehicleId === car.vehicleId
    const awaitsStart = isAsleep()
    if (state.ended || (awaitsStart && state.vehicleId)) return
    if (isSameVehicle && state.unclaimed === car.unclaimed) {
      if (state.awaitsStart) await writeState({...state, awaitsStart})
      return
    }
    if (!isInTrip(state))
      await writeState({...state, ...car, vehicleGuessed, awaitsStart, lastLockRenewTs: null})
    else if (mayEnd && (!isOnTheMove(state) || (state.sinceStand && !isSameVehicle)))
      await endTrip(state, {...car, vehicleGuessed, hasHadTripSinceArm: true})
    else if (isSameVehicle) await writeState({...state, ...car, awaitsStart})
    else if (mayEnd)
      await handOver(state, {...car, vehicleGuessed, awaitsStart, lastLockRenewTs: null})
    else return
    if (state.vehicleId && !isSameVehicle) releaseLock(state.vehicleId)
  })

/**
 * What seemed to be the trip of `from` is that of another car, and so are the next ones. With vehicle 0 it is none of
 * the account's, and dropped. Where `from` has a VIN, only trips of that car are meant.
 */
export const moveTrip = (from: RecordedCar, to: RecordedCar): Promise<void> =>
  runSerialized(async () => {
    const isMeant = ({vehicleId, unclaimed}: RecordedCar) =>
      vehicleId === from.vehicleId && (!from.unclaimed || unclaimed === from.unclaimed)
    const state = await readState()
    const {ended, vehicleId} = state
    if (ended) {
      // The ended trip may be on its way to the server, unless it waits for the user's word.
      const trip = state.unclaimed && isMeant(state) ? {...state, ...to} : state
      await writeState({...trip, ended: {...ended, next: isMeant(ended.next) ? to : ended.next}})
      return
    }
    if (!isMeant(state)) return
    if (to.vehicleId) await writeState({...state, ...to, lastLockRenewTs: null})
    else {
      await stopGpsLocationTask()
      await beginAnew()
    }
    if (vehicleId && vehicleId !== to.vehicleId) releaseLock(vehicleId)
  })

/** After so many kilometres away from the adapter, its link would be known to be lost. */
const BESIDE_IT_KM = 1

/**
 * If the adapter is still linked after that way, its car is the one being driven, also if it never said that it
 * started.
 */
export function withItsCar(state: GpsTripState): GpsTripState {
  const isBeside = state.distanceKm < BESIDE_IT_KM || !useObdSessionStore.getState().connected
  return state.awaitsStart && !isBeside ? {...state, awaitsStart: false} : state
}

/** The car of the next trip: the same one, unless it was only a guess. */
export const carAfter = (state: GpsTripState): RecordedCar =>
  isVehicleClaimConfirmed(state)
    ? {vehicleId: state.vehicleId, unclaimed: state.unclaimed}
    : {vehicleId: null, unclaimed: null}

/** A guess counts once the vehicle's own adapter agrees; a car of which only its VIN is known, while it is linked. */
function isVehicleClaimConfirmed(state: GpsTripState): boolean {
  const {vehicleGuessed, unclaimed} = state
  const session = useObdSessionStore.getState()
  const linkedAs = unclaimed ? null : state.vehicleId
  return !(vehicleGuessed || unclaimed) || (session.connected && session.vehicleId === linkedAs)
}
