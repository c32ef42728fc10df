import type {Off} from '@/platform/types'
import type {useObdConnection} from '@/services/obd/connection/useObdConnection'
import type {ExtendedSnapshot} from '@/services/obd/elm327'
import type {CarSource} from './liveNumbers'

/** The car on the screen. No view can tell a linked one from the demo drive. */
export type LiveCar = Pick<
  ReturnType<typeof useObdConnection>,
  | 'connectionState'
  | 'isConnected'
  | 'warning'
  | 'capability'
  | 'vinMismatch'
  | 'suggestedVehicleSwitch'
  | 'fuelEconomyLatched'
> & {
  /**
   * What it says, many times a second, so that nothing draws all of it: a figure selects its own with
   * `useStore`, gauges take `metricOf(values, def)`, charts `liveHistoryOf(values)`.
   */
  values: CarSource
  /** Null while it can't be asked for any. */
  details: CarDetails | null
}

/** What only a closer look asks of it. */
export type CarDetails = {
  /** Goes on until the answer is called. */
  follow(listeners: {
    onExtended(values: ExtendedSnapshot): void
    onVoltage(volts: number): void
  }): Off
  /** Null where it doesn't say. */
  readIdentity(): Promise<CarIdentity>
}

export type CarIdentity = {vin: string | null; calibrationId: string | null; cvn: string | null}
