import {create} from 'zustand'
import type {DtcCode, FreezeFrame, LiveSnapshot} from '../elm327'
import {createSafeListeners} from '../listeners'
import type {Finding} from './diagnosticRules'
import type {FuelEconomySnapshot} from './fuelEconomy'

/** A value is null where the car doesn't say. Times in epoch ms. */
export type FastSnapshot = Pick<LiveSnapshot, 'rpm' | 'speedKmh' | 'throttlePct' | 'timestamp'>
export type SlowSnapshot = Pick<LiveSnapshot, 'fuelLevelPct' | 'oilTempC' | 'timestamp'> & {
  ambientAirTempC: number | null
  fuelRateLPerHour: number | null
}
/** The manufacturer's own values, by the id of their definition. */
type CustomPidSnapshot = {values: Record<string, number | null>; timestamp: number}

type Published = {
  /** Every half second. */
  fast: FastSnapshot
  /** Every three seconds. */
  regular: LiveSnapshot
  smoothed: LiveSnapshot
  /** Every 45 seconds. */
  slow: SlowSnapshot
  custom: CustomPidSnapshot
  fuelEconomy: FuelEconomySnapshot | null
  findings: readonly Finding[]
}

/** The car's codes as far as it has told them. */
export type SessionCodes = {
  /** Whose they are; 0 for a car of nobody, null before any was read. */
  vehicleId: number | null
  confirmed: readonly DtcCode[]
  pending: readonly DtcCode[]
  permanent: readonly DtcCode[]
  /** When it last told its confirmed codes. Null: not yet, so that an empty list means nothing. */
  readAt: number | null
  /** It has told the pending ones too. */
  hasToldPending: boolean
}

type LiveValues = {[Name in keyof Published]: Published[Name] | null} & {codes: SessionCodes}

const noValues = {
  fast: null,
  regular: null,
  smoothed: null,
  slow: null,
  custom: null,
  fuelEconomy: null,
  findings: null,
} satisfies Partial<LiveValues>
export const noCodes: SessionCodes = {
  vehicleId: null,
  confirmed: [],
  pending: [],
  permanent: [],
  readAt: null,
  hasToldPending: false,
}

/**
 * The latest of all that the car says. A figure selects its own text, and draws only when that changes:
 * `useLiveValues(({fast}) => speedText(fast?.speedKmh))`
 */
export const useLiveValues = create<LiveValues>(() => ({...noValues, codes: noCodes}))

/** For those who must hear of each reading. */
export function createLivePublication() {
  const values: {[Name in keyof Published]: Listeners<[Published[Name]]>} = {
    fast: createSafeListeners(),
    regular: createSafeListeners(),
    smoothed: createSafeListeners(),
    slow: createSafeListeners(),
    custom: createSafeListeners(),
    fuelEconomy: createSafeListeners(),
    findings: createSafeListeners(),
  }
  const codes = {
    confirmed: createSafeListeners<[readonly DtcCode[]]>(),
    pending: createSafeListeners<[readonly DtcCode[]]>(),
    permanent: createSafeListeners<[readonly DtcCode[]]>(),
  }
  const freezeFrame = createSafeListeners<[code: string, frame: FreezeFrame]>()
  const unresponsive = createSafeListeners<[]>()
  let hasEconomy = false

  function publish<Name extends keyof Published>(name: Name, value: Published[Name]): void {
    useLiveValues.setState({[name]: value})
    values[name].tell(value)
  }

  return {
    publish,
    /** That there is none is said once. */
    publishFuelEconomy(economy: FuelEconomySnapshot | null): void {
      if (economy || hasEconomy) publish('fuelEconomy', economy)
      hasEconomy = economy !== null
    },
    tellCodes: (kind: keyof typeof codes, list: readonly DtcCode[]) => codes[kind].tell(list),
    tellFreezeFrame: freezeFrame.tell,
    tellUnresponsive: unresponsive.tell,
    /** What was live no longer is; the codes stay known. */
    clear: (): void => useLiveValues.setState(noValues),

    subscriptions: {
      onSnapshot: values.regular.add,
      onSmoothedSnapshot: values.smoothed.add,
      onFastSnapshot: values.fast.add,
      onSlowSnapshot: values.slow.add,
      onCustomPidSnapshot: values.custom.add,
      onFuelEconomy: values.fuelEconomy.add,
      onFindings: values.findings.add,
      /** Three regular readings in a row brought nothing. */
      onVehicleUnresponsive: unresponsive.add,
      /** Codes were found, or all were cleared. */
      onDtcFound: codes.confirmed.add,
      onPendingDtcFound: codes.pending.add,
      onPermanentDtcFound: codes.permanent.add,
      onFreezeFrameCaptured: freezeFrame.add,
    },
  }
}

type Listeners<Values extends unknown[]> = ReturnType<typeof createSafeListeners<Values>>
export type LivePublication = ReturnType<typeof createLivePublication>
