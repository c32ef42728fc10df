import type {LiveSnapshot} from '../elm327'
import type {Finding} from '../session/diagnosticRules'

const SYSTEMS = ['engine', 'cooling', 'electrical', 'fuel'] as const
export type SystemKey = (typeof SYSTEMS)[number]

/** Worst last. */
const STATUSES = ['na', 'ok', 'warn', 'critical'] as const
export type SystemStatus = (typeof STATUSES)[number]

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
  status: SystemStatus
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

/** What the car says now, by system. A reading alone never makes a system worse than "ok". */
export const buildSystemHealth = (
  findings: readonly Finding[],
  values: Partial<LiveSnapshot>,
): SystemHealthEntry[] =>
  SYSTEMS.map(key => {
    const own = findings.filter(({ruleId}) => (SYSTEM_OF_RULE[ruleId] ?? 'engine') === key)
    const readings = READINGS.filter(({system}) => system === key).flatMap(
      ({key: name, from, unit}) => {
        const value = values[from] ?? null
        return value === null ? [] : [{key: name, value, unit}]
      },
    )
    return {key, status: statusOf(own, readings), readings, findings: own}
  })

function statusOf(findings: Finding[], readings: SystemReading[]): SystemStatus {
  const worst = (['critical', 'warn'] as const).find(severity =>
    findings.some(finding => finding.severity === severity),
  )
  return worst ?? (readings.length ? 'ok' : 'na')
}

export const overallSystemStatus = (systems: readonly SystemHealthEntry[]): SystemStatus =>
  STATUSES.findLast(status => systems.some(system => system.status === status)) ?? 'na'
