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

export function classifyCoolantTemp(celsius: number): RangeClassification {
  if (celsius >= 105) return judged('critical', 'coolant', 'coolant_critical')
  if (celsius >= 100) return judged('warn', 'coolant', 'coolant_warn')
  return celsius >= 70
    ? judged('ok', 'coolant', 'coolant_ok')
    : judged('info', 'coolant', 'coolant_warming')
}

/** With the engine running, so that the alternator should charge. */
export function classifyRunningVoltage(volts: number): RangeClassification {
  if (volts < 12.4) return judged('critical', 'voltage', 'voltage_critical')
  if (volts < 13.2) return judged('warn', 'voltage', 'voltage_low')
  return volts <= 15
    ? judged('ok', 'voltage', 'voltage_ok')
    : judged('critical', 'voltage', 'voltage_high')
}

export function classifyIdleRpm(rpm: number, coolantC: number | null): RangeClassification {
  if (coolantC !== null && coolantC < 80) return judged('info', 'rpm', 'rpm_warming')
  if (rpm > 1200) return judged('warn', 'rpm', 'rpm_high')
  return rpm < 500 ? judged('warn', 'rpm', 'rpm_low') : judged('ok', 'rpm', 'rpm_ok')
}

const RUNNING_RPM = 400

/** Null where nothing can be said as the car stands or drives now. */
export function classifyForCard(
  {key, value}: SystemReading,
  snapshot: Pick<LiveSnapshot, 'rpm' | 'speedKmh' | 'coolantTempC'> | null,
): RangeClassification | null {
  if (key === 'coolant') return classifyCoolantTemp(value)
  if (key === 'voltage' && (snapshot?.rpm ?? 0) >= RUNNING_RPM) return classifyRunningVoltage(value)
  if (key === 'rpm' && value > 0 && snapshot?.speedKmh === 0)
    return classifyIdleRpm(value, snapshot.coolantTempC)
  return null
}
