import {createLogger} from '@/platform/log'
import type {Adapter} from '../adapter'
import {askCar} from './askCar'
import {parseCalibrationId, parseCvn, parseVin} from './replyParsers'
import {isDamaged} from './replyText'
import type {ElmState} from './state'

const TIMEOUT_MS = 4000

const log = createLogger('elm')

/** What a car says of itself. Each is asked once a connection, also when the car has no answer. */
export function createVehicleInformation(adapter: Adapter, state: ElmState) {
  const vin = createReader('0902', parseVin, 'VIN')
  const calibrationId = createReader('0904', parseCalibrationId, 'Calibration ID')
  const cvn = createReader('0906', parseCvn, 'CVN')

  function createReader(request: string, parse: (reply: string) => string | null, name: string) {
    /** Undefined until the car has answered. */
    let known: string | null | undefined
    return {
      getKnown: () => known ?? null,
      forget: () => {
        known = undefined
      },
      async read(): Promise<string | null> {
        if (known !== undefined) {
          log.debug(`${name} session cache hit, skip ${request}`)
          return known
        }
        const reply = await askCar(adapter, state, request, TIMEOUT_MS)
        if (reply === null) return null
        const value = parse(reply)
        if (value !== null || !isDamaged(reply)) known = value
        log.info(`${name} read (${request})`, value)
        return value
      },
    }
  }

  function invalidateVinCache(): void {
    for (const reader of [vin, calibrationId, cvn]) reader.forget()
  }

  adapter.addDisconnectListener(invalidateVinCache)

  return {
    readCurrentVin: vin.read,
    /** The VIN if it was read in this connection; asks nothing. */
    getSessionVin: vin.getKnown,
    readCalibrationId: calibrationId.read,
    readCvn: cvn.read,
    invalidateVinCache,
  }
}

export type VehicleInformation = ReturnType<typeof createVehicleInformation>
