import {type CarStatus, judgeCar} from '@/data/carVerdict'
import type {DtcInfo} from '@/data/troubleCodes/records'
import type {LiveSnapshot} from '../elm327'
import type {Finding} from '../session/diagnosticRules'
import {type Condition, SOUND} from './carVerdict'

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
}

/** Findings of all other rules, also of those that the server adds, are the engine's. */
const SYSTEM_OF_RULE: Partial<Record<string, SystemKey>> = {
  'charging-voltage-low': 'electrical',
  'charging-voltage-critical-low': 'electrical',
  'charging-voltage-high': 'electrical',
  'engine-overheat': 'cooling',
  'thermostat-stuck-open-suspect': 'cooling',
}

/** The codes that begin with P, and the lamp that comes on with them, are the engine's. */
const ofEngine = ({codes, permanent, ...told}: Condition): Condition => ({
  ...told,
  codes: codes.filter(isOfEngine),
  permanent: permanent.filter(isOfEngine),
})
const isOfEngine = ({code}: DtcInfo): boolean => code.startsWith('P')

/** How it stands with each system. A reading alone never makes one worse than "ok". */
export const buildSystemHealth = (
  car: Condition,
  values: Partial<LiveSnapshot>,
): SystemHealthEntry[] =>
  SYSTEMS.map(key => {
    const findings = car.findings.filter(({ruleId}) => (SYSTEM_OF_RULE[ruleId] ?? 'engine') === key)
    const readings = READINGS.filter(({system}) => system === key).flatMap(
      ({key: name, from, unit}) => {
        const value = values[from] ?? null
        return value === null ? [] : [{key: name, value, unit}]
      },
    )
    // The others are judged by the rules alone.
    const {status} = judgeCar({...(key === 'engine' ? ofEngine(car) : SOUND), findings})
    const isSilent = status === 'ok' && !readings.length
    return {key, status: isSilent ? 'na' : status, readings, findings}
  })
