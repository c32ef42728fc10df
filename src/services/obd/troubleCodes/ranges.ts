import {LIMITS, LOW_IDLE} from '@/data/diagnosticRules'
import type {TextKey} from '@/i18n'
import type {LiveSnapshot} from '../elm327'
import type {SystemReading} from './systemHealth'

/** What a reading means. */
export type RangeClassification = {
  /** `info`: the engine is still too cold to judge. */
  level: 'critical' | 'warn' | 'ok' | 'info'
  /** A few words. */
  labelKey: TextKey
  /** What is normal, the same for every level. */
  explainKey: TextKey
  /** A sentence with the value in it, as `value`. */
  sentenceKey: TextKey
}

type VerdictIn<Key> = Key extends `obd.sentence_${infer Verdict}` ? Verdict : never
type Quantity = 'coolant' | 'voltage' | 'rpm'

const judged = (
  level: RangeClassification['level'],
  quantity: Quantity,
  verdict: VerdictIn<TextKey>,
): RangeClassification => ({
  level,
  labelKey: `obd.range_${verdict}`,
  explainKey: `obd.range_${quantity}_explain`,
  sentenceKey: `obd.sentence_${verdict}`,
})

/**
 * In order: the first that holds is said, unless its rule still waits for the condition to last. The rule also knows
 * from where on: a value that wavers about that limit mustn't change its words each time.
 */
type Row = [holds: boolean, verdict: RangeClassification, rule?: string]

const {idleRpm, coolantC, chargingVolts} = LIMITS

const ofCoolant = (celsius: number): Row[] => [
  [celsius >= coolantC.high, judged('critical', 'coolant', 'coolant_critical'), 'engine-overheat'],
  [celsius >= coolantC.high, judged('warn', 'coolant', 'coolant_warn')],
  [celsius < 70, judged('warn', 'coolant', 'coolant_slow'), 'thermostat-stuck-open-suspect'],
  [celsius >= 70, judged('ok', 'coolant', 'coolant_ok')],
  [true, judged('info', 'coolant', 'coolant_warming')],
]

/** With the engine running, so that the alternator should charge. */
const ofVoltage = (volts: number): Row[] => {
  const {weak, tooHigh} = chargingVolts
  const isNormal = volts >= weak && volts <= tooHigh
  return [
    [isNormal, judged('ok', 'voltage', 'voltage_ok')],
    [
      volts < weak,
      judged('critical', 'voltage', 'voltage_critical'),
      'charging-voltage-critical-low',
    ],
    [volts < weak, judged('warn', 'voltage', 'voltage_low'), 'charging-voltage-low'],
    [volts > tooHigh, judged('critical', 'voltage', 'voltage_high'), 'charging-voltage-high'],
  ]
}

const ofIdle = (rpm: number, coolantTempC: number | null): Row[] => [
  [coolantTempC !== null && coolantTempC < 80, judged('info', 'rpm', 'rpm_warming')],
  [rpm > idleRpm.high, judged('warn', 'rpm', 'rpm_high'), 'high-idle-warm'],
  [rpm < idleRpm.low, judged('warn', 'rpm', 'rpm_low'), LOW_IDLE.id],
  [rpm >= idleRpm.low && rpm <= idleRpm.high, judged('ok', 'rpm', 'rpm_ok')],
]

type Snapshot = Pick<LiveSnapshot, 'rpm' | 'speedKmh' | 'coolantTempC'>

function rowsFor({key, value}: SystemReading, snapshot: Snapshot | null): Row[] {
  if (key === 'coolant') return ofCoolant(value)
  if (key === 'voltage' && (snapshot?.rpm ?? 0) >= LIMITS.runningRpm) return ofVoltage(value)
  if (key === 'rpm' && value > 0 && snapshot?.speedKmh === 0)
    return ofIdle(value, snapshot.coolantTempC)
  return []
}

/** Null where nothing can be said as the car stands or drives now. `lasting`: the conditions that have lasted. */
export function classifyForCard(
  reading: SystemReading,
  snapshot: Snapshot | null,
  lasting: readonly string[] = [],
): RangeClassification | null {
  const rows = rowsFor(reading, snapshot)
  const isLasting = ([, , rule]: Row) => rule && lasting.includes(rule)
  const [, verdict = null] = rows.find(row => row[0] && (!row[2] || isLasting(row))) ?? []
  // A good reading ends no trouble: its alternator may flicker, its sensor stand dry.
  const isCalm = verdict?.level === 'ok' || verdict?.level === 'info'
  return isCalm && rows.some(isLasting) ? null : verdict
}
