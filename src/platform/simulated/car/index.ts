import {createStore} from 'zustand/vanilla'
import {createListeners} from '../../listeners'
import type {Drive} from '../drive'
import {CARS, type Car, type CarName} from './cars'
import {type Clock, createElm327, realClock} from './elm327'
import {createFaults} from './faults'
import {type Running, TROUBLES, type TroubleName} from './troubles'
import {createVehicle, type Vehicle} from './vehicle'

export {CARS, type Car, type CarName} from './cars'
export {FAULTS, type FaultName} from './faults'
export {TROUBLES, type TroubleName} from './troubles'

/** How long a radio goes on before it believes that the other side has gone. */
const MISSED_AFTER_MS = 4000

type Parts = {drive: Pick<Drive, 'state'>; clock?: Clock; answerMs?: number}

export const KEY_POSITIONS = {
  off: 'Off',
  on: 'On, engine off',
  running: 'Engine runs',
} as const
type KeyPosition = keyof typeof KEY_POSITIONS

/** All that is fed by the engine rests, and the battery is on its own. */
const ENGINE_OFF = {rpm: 0, speedKmh: 0, engineLoadPct: 0, throttlePct: 0, voltage: 12.3}

type Settings = {name: CarName; key: KeyPosition; trouble: TroubleName}

/** A car with an adapter in its socket, which the phone reaches over Bluetooth LE or Classic. */
export function createCar({drive, clock = realClock, answerMs}: Parts) {
  const faults = createFaults()
  const settings = createStore<Settings>(() => ({
    name: 'petrol',
    key: 'running',
    trouble: 'none',
  }))
  const isIgnitionOn = () => settings.getState().key !== 'off'
  let troubledSince = 0
  function trouble(car: Running): Partial<Running> {
    // Begins anew with the drive.
    troubledSince = Math.min(troubledSince, car.seconds)
    const {key, trouble} = settings.getState()
    const troubled = TROUBLES[trouble].change(car, car.seconds - troubledSince)
    return key === 'running' ? troubled : {...troubled, ...ENGINE_OFF}
  }
  let plugged: Car
  let vehicle: Vehicle
  function plugInto(car: Car): void {
    plugged = car
    vehicle = createVehicle(car, {drive: drive.state, trouble, faults, isIgnitionOn})
  }
  plugInto(CARS.petrol)
  const adapter = createElm327({vehicle: () => vehicle, faults, clock, answerMs})
  const lost = createListeners<string | null>()

  return {
    faults,
    settings,
    adapter,
    /** Tells the links that they are lost; the reason may be missing. */
    onLost: lost.add,

    choose(name: CarName): void {
      plugInto(CARS[name])
      settings.setState({name})
    },
    /** A car that isn't on the list. */
    chooseOther: plugInto,

    /** What its control unit has found out by now, in place of what it knew. */
    setCodes(...stored: string[]): void {
      plugInto({...plugged, codes: {stored, pending: [], permanent: []}})
    },

    /** Begins now and lasts until there is another, or none. */
    setTrouble(trouble: TroubleName): void {
      troubledSince = drive.state().seconds
      settings.setState({trouble})
    },

    turnKey: (key: KeyPosition) => settings.setState({key}),
    /** With the engine, or without both. */
    setIgnition: (on: boolean) => settings.setState({key: on ? 'running' : 'off'}),
    /** The starter takes so much that the adapter begins anew. */
    crank(): void {
      settings.setState({key: 'running'})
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
