import {hasFourBytes} from './replyParsers'
import {extractAllPayloads} from './replyText'

const COMMON_MONITORS = ['misfire', 'fuelSystem', 'components'] as const

/** By bit; null is reserved. */
const IGNITION_MONITORS = {
  spark: [
    'catalyst',
    'heatedCatalyst',
    'evapSystem',
    'secondaryAirSystem',
    null,
    'o2Sensor',
    'o2SensorHeater',
    'egrSystem',
  ],
  compression: [
    'nmhcCatalyst',
    'noxScr',
    null,
    'boostPressure',
    null,
    'exhaustGasSensor',
    'pmFilter',
    'egrVvtSystem',
  ],
} as const

type IgnitionType = keyof typeof IGNITION_MONITORS
type ReadinessMonitorKey =
  (typeof COMMON_MONITORS)[number] | NonNullable<(typeof IGNITION_MONITORS)[IgnitionType][number]>

export type ReadinessMonitor = {key: ReadinessMonitorKey; supported: boolean; ready: boolean}

export type ReadinessStatus = {
  milOn: boolean
  /** Confirmed codes that the vehicle reports. */
  dtcCount: number
  ignitionType: IgnitionType
  monitors: ReadinessMonitor[]
}

const hasBit = (byte: number, bit: number): boolean => (byte & (1 << bit)) !== 0

/** Reads the answer to "0101": lamp and count, common monitors, then one byte each for supported and incomplete. */
export function parseReadinessStatus(reply: string): ReadinessStatus | null {
  const [lampAndCount, common, supported, incomplete] =
    extractAllPayloads(reply, '01', '01').find(hasFourBytes) ?? []
  if (
    lampAndCount === undefined ||
    common === undefined ||
    supported === undefined ||
    incomplete === undefined
  ) {
    return null
  }
  const ignitionType = hasBit(common, 3) ? 'compression' : 'spark'
  const monitors: ReadinessMonitor[] = COMMON_MONITORS.map((key, bit) => ({
    key,
    supported: hasBit(common, bit),
    ready: !hasBit(common, bit + 4),
  }))
  IGNITION_MONITORS[ignitionType].forEach((key, bit) => {
    if (key === null) return
    monitors.push({key, supported: hasBit(supported, bit), ready: !hasBit(incomplete, bit)})
  })
  return {
    milOn: hasBit(lampAndCount, 7),
    dtcCount: lampAndCount & 0x7f,
    ignitionType,
    monitors,
  }
}
