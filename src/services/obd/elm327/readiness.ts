import {hasFourBytes, mergeBits} from './replyParsers'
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

/**
 * Reads the answers to "0101": lamp and count, common monitors, then one byte each for supported
 * and incomplete. The lamp is on if any control unit says so, and their codes add up.
 */
export function parseReadinessStatus(reply: string): ReadinessStatus | null {
  const answers = extractAllPayloads(reply, '01', '01').filter(hasFourBytes)
  if (answers.length === 0) return null
  const [lamp = 0, common = 0, supported = 0, incomplete = 0] = mergeBits(answers)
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
    milOn: hasBit(lamp, 7),
    dtcCount: answers.reduce((count, [own = 0]) => count + (own & 0x7f), 0),
    ignitionType,
    monitors,
  }
}
