import {createStore} from 'zustand/vanilla'
import {createListeners} from '../../listeners'
import type {Drive} from '../drive'
import {CARS, type Car, type CarName} from './cars'
import {type Clock, createElm327, realClock} from './elm327'
import {createFaults} from './faults'
import {type Running, TROUBLES, type TroubleName} from './troubles'
import {createVehicle} from './vehicle'

export {CARS, type Car, type CarName} from './cars'
export {FAULTS, type FaultName} from './faults'
export {TROUBLES, type TroubleName} from './troubles'

/** How long a radio goes on before it believes that the other side has gone. */
const MISSED_AFTER_MS = 4000

type Parts = {drive: Pick<Drive, 'state'>; clock?: Clock; answerMs?: number}

type Settings = {name: CarName; ignitionOn: boolean; trouble: TroubleName}

/** A car with an adapter in its socket, which the phone reaches over Bluetooth LE or Classic. */
export function createCar({drive, clock = realClock, answerMs}: Parts) {
  const faults = createFaults()
  const settings = createStore<Settings>(() => ({
    name: 'petrol',
    ignitionOn: true,
    trouble: 'none',
  }))
  const isIgnitionOn = () => settings.getState().ignitionOn
  let troubledSince = 0
  function trouble(car: Running): Partial<Running> {
    // Begins anew with the drive.
    troubledSince = Math.min(troubledSince, car.seconds)
    return TROUBLES[settings.getState().trouble].change(car, car.seconds - troubledSince)
  }
  const plugInto = (car: Car) =>
    createVehicle(car, {drive: drive.state, trouble, faults, isIgnitionOn})
  let vehicle = plugInto(CARS.petrol)
  const adapter = createElm327({vehicle: () => vehicle, faults, clock, answerMs})
  const lost = createListeners<string | null>()

  return {
    faults,
    settings,
    adapter,
    /** Tells the links that they are lost; the reason may be missing. */
    onLost: lost.add,

    choose(name: CarName): void {
      vehicle = plugInto(CARS[name])
      settings.setState({name})
    },
    /** A car that isn't on the list. */
    chooseOther(car: Car): void {
      vehicle = plugInto(car)
    },

    /** Begins now and lasts until there is another, or none. */
    setTrouble(trouble: TroubleName): void {
      troubledSince = drive.state().seconds
      settings.setState({trouble})
    },

    setIgnition: (ignitionOn: boolean) => settings.setState({ignitionOn}),
    /** The starter takes so much that the adapter begins anew. */
    crank(): void {
      settings.setState({ignitionOn: true})
      adapter.restart()
    },

    drop: (reason: string | null = null) => lost.tell(reason),

    /** Cutting the power is noticed only after a while. */
    setPower(on: boolean): void {
      adapter.setPower(on)
      if (on) return
      clock.after(MISSED_AFTER_MS, () => {
        if (!adapter.isPowered()) lost.tell('Connection timeout')
      })
    },
  }
}

export type SimulatedCar = ReturnType<typeof createCar>
