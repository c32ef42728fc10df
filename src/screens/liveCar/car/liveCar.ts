import type {Off} from '@/platform/types'
import type {useObdConnection} from '@/services/obd/connection/useObdConnection'
import type {ExtendedSnapshot} from '@/services/obd/elm327'
import type {CarSource} from './liveNumbers'

/** The car on the screen. No view can tell a linked one from the demo drive. */
export type LiveCar = Pick<
  ReturnType<typeof useObdConnection>,
  'connectionState' | 'isConnected' | 'warning' | 'capability' | 'unclaimed' | 'fuelEconomyLatched'
> & {
  /**
   * The car's readings, many times a second, so that nothing draws all of them: a figure selects its own with
   * `useStore`, gauges take `metricOf(values, def)`, charts `liveHistoryOf(values)`.
   */
  values: CarSource
  /** Null while the car can't be asked for them. */
  details: CarDetails | null
}

/** What only the sensors view asks of the car. */
export type CarDetails = {
  /** Reads again and again until the returned function is called. */
  follow(listeners: {
    onExtended(values: ExtendedSnapshot): void
    onVoltage(volts: number): void
  }): Off
  /** Each field is null where the car doesn't tell it. */
  readIdentity(): Promise<CarIdentity>
}

export type CarIdentity = {vin: string | null; calibrationId: string | null; cvn: string | null}
