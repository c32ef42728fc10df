import {type CarStatus, judgeCar} from '@/data/carVerdict'
import type {Finding} from '@/data/findings'
import type {DtcInfo} from '@/data/troubleCodes/records'
import type {LiveSnapshot} from '../elm327'
import {type Condition, SOUND} from './carCondition'
import {classifyForCard} from './ranges'

const SYSTEMS = ['engine', 'cooling', 'electrical', 'fuel'] as const
export type SystemKey = (typeof SYSTEMS)[number]

/** What the cards show, and the standard's number of each value. */
export const READINGS = [
  {system: 'engine', key: 'rpm', from: 'rpm', unit: '', pid: '0C'},
  {system: 'engine', key: 'load', from: 'engineLoadPct', unit: '%', pid: '04'},
  {system: 'engine', key: 'throttle', from: 'throttlePct', unit: '%', pid: '11'},
  {system: 'cooling', key: 'coolant', from: 'coolantTempC', unit: '°C', pid: '05'},
  {system: 'electrical', key: 'voltage', from: 'controlModuleVoltage', unit: 'V', pid: '42'},
  {system: 'fuel', key: 'fuel', from: 'fuelLevelPct', unit: '%', pid: '2F'},
] as const satisfies {system: SystemKey; from: keyof LiveSnapshot; [field: string]: string}[]

type Row = (typeof READINGS)[number]
export type SystemReading = Pick<Row, 'key' | 'unit'> & {value: number}

export type SystemHealthEntry = {
  key: SystemKey
  status: CarStatus
  readings: SystemReading[]
  findings: Finding[]
  /** Also those that a clear has removed, where they decide how it stands. */
  codes: string[]
  isCleared: boolean
  /** Until then it may have any, whatever its readings say. */
  hasToldCodes: boolean
}

/** Findings of all other rules, also of those that the server adds, are the engine's. */
const SYSTEM_OF_RULE: Partial<Record<string, SystemKey>> = {
  'charging-voltage-low': 'electrical',
  'charging-voltage-critical-low': 'electrical',
  'charging-voltage-high': 'electrical',
  'engine-overheat': 'cooling',
  'thermostat-stuck-open-suspect': 'cooling',
}

/** What the car says of a system. The lamp, and all codes that begin with P, are the engine's. */
function conditionOf(key: SystemKey, car: Condition): Condition {
  const isOfSystem = ({code, system}: DtcInfo) =>
    key === 'engine' ? code.startsWith('P') : system === key
  return {
    ...(key === 'engine' ? car : SOUND),
    // The level in the tank says nothing of how the engine gets its fuel: only the car's own tests do.
    tests: key === 'engine' || key === 'fuel' ? car.tests : null,
    codes: car.codes.filter(isOfSystem),
    permanent: car.permanent.filter(isOfSystem),
    cleared: car.cleared?.filter(isOfSystem),
  }
}

/**
 * How it stands with each system. A reading alone never makes one worse than "ok". One of which the car can
 * tell nothing is left out, such as an electric car's engine.
 */
export const buildSystemHealth = (
  car: Condition,
  values: Partial<LiveSnapshot>,
  supportedPids?: readonly string[],
): SystemHealthEntry[] =>
  SYSTEMS.flatMap(key => {
    const findings = car.findings.filter(({ruleId}) => (SYSTEM_OF_RULE[ruleId] ?? 'engine') === key)
    const readings = READINGS.filter(({system}) => system === key).flatMap(
      ({key: name, from, unit}) => {
        const value = values[from] ?? null
        return value === null ? [] : [{key: name, value, unit}]
      },
    )
    const condition = conditionOf(key, car)
    const {status, by} = judgeCar({...condition, findings})
    const isCleared = by === 'cleared'
    const {cleared = [], codes, permanent} = condition
    const named = [...(isCleared ? cleared : []), ...codes, ...permanent].map(({code}) => code)
    const isSilent = status === 'ok' && !readings.length
    const entry = {
      key,
      status: isSilent ? 'na' : status,
      readings,
      findings,
      codes: [...new Set(named)],
      isCleared,
      hasToldCodes: car.hasToldCodes,
    }
    const canTell = READINGS.some(({system, pid}) => system === key && supportedPids?.includes(pid))
    return entry.status === 'na' && supportedPids && !canTell ? [] : [entry]
  })

const SYSTEM_OF_PART: Partial<Record<string, SystemKey>> = {
  battery: 'electrical',
  cooling: 'cooling',
}

/**
 * Whether a system may be called well. A reading that isn't, a fault of an earlier drive and codes not told yet make its
 * status no worse, but belie the word. `doubted`: the parts that such readings and faults are of.
 */
export function isSurelyWell(
  {key, status, readings, hasToldCodes}: SystemHealthEntry,
  snapshot: LiveSnapshot | null,
  doubted: readonly (string | undefined)[],
): boolean {
  const isDoubted = doubted.some(part => part && (SYSTEM_OF_PART[part] ?? 'engine') === key)
  // A cold engine shows nothing of its cooling.
  const isUnjudged = readings.every(one => classifyForCard(one, snapshot)?.level === 'info')
  return status === 'ok' && hasToldCodes && !isDoubted && !isUnjudged
}
