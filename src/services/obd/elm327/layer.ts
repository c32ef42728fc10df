import type {Adapter} from '../adapter'
import {readVoltage} from './askCar'
import {createCapability} from './capability'
import {createCarAgain} from './carAgain'
import {createCustomPidPass} from './customPidPass'
import {createHeaderProbe} from './headerProbe'
import {createSetup} from './setup'
import {createElmState} from './state'
import {createTroubleCodeReaders} from './troubleCodes'
import {createValueReaders} from './values'
import {createVehicleInformation} from './vehicleInformation'

type Surroundings = {
  adapter: Adapter
  /** Fetches what the server knows of a vehicle's own values. */
  loadCustomPids(make: string, model: string): Promise<void>
}

/** Everything that is asked of a car through its adapter. */
export function createElmLayer({adapter, loadCustomPids}: Surroundings) {
  const state = createElmState()
  adapter.addHangListener(state.hangs.hung)
  const information = createVehicleInformation(state)
  const capability = createCapability(state, information)
  const values = createValueReaders(state, capability.addSupportedPid)
  const setup = createSetup(adapter, state, values, information)

  return {
    ...information,
    ...capability,
    ...values,
    ...createTroubleCodeReaders(state),
    ...createCustomPidPass(adapter, state, setup, values),
    ...createCarAgain(adapter, state, setup, information),
    ...createHeaderProbe(adapter, state, setup, values),
    initializeElm327: setup.initializeElm327,
    reinitializeElm327AfterReconnect: setup.reinitializeElm327AfterReconnect,
    readBatteryVoltageDirect: readVoltage,

    getActiveObdProtocol: () => state.protocol,
    isPhysicalAddressingActive: () => state.addressing.usual === 'engine',
    getActiveVehicleMakeModel: () => ({make: state.make, model: state.model}),

    /** The only values to ask for; null lifts the limit. */
    setActivePidWhitelist(pids: readonly string[] | null): void {
      state.whitelist = pids && {
        pids: new Set(pids.map(pid => pid.toUpperCase())),
        tries: new Map(),
        nextCandidate: 0,
      }
    },

    setActiveVehicleId(vehicleId: number | null): void {
      state.vehicleId = vehicleId
    },

    setActiveVehicleMakeModel(make: string | null, model: string | null): void {
      if (make !== state.make || model !== state.model) {
        state.customPidFailures = new Map()
        state.answersFrom = new Map()
      }
      state.make = make
      state.model = model
      if (make && model) loadCustomPids(make, model).catch(() => {})
    },
  }
}

export type ElmLayer = ReturnType<typeof createElmLayer>
