import type {Translate} from '@/i18n'
import type {Finding} from '@/services/obd/session/diagnosticRules'
import type {useLiveValues} from '@/services/obd/session/liveValues'
import {diagnosticRuleText} from '@/services/obd/troubleCodes'
import {
  buildSystemHealth,
  overallSystemStatus,
  type SystemReading,
} from '@/services/obd/troubleCodes/systemHealth'
import type {DtcState} from '../cards/useDtcState'

const NO_VALUES = {
  rpm: null,
  engineLoadPct: null,
  throttlePct: null,
  coolantTempC: null,
  controlModuleVoltage: null,
  fuelLevelPct: null,
}

type Live = Pick<ReturnType<typeof useLiveValues.getState>, 'regular' | 'findings'>

/** What the car's values come to at this moment. */
export function judge({regular, findings}: Live) {
  const systems = buildSystemHealth(findings ?? [], regular ?? NO_VALUES)
  return {systems, overall: overallSystemStatus(systems), findings: findings ?? []}
}

/** The one thing to do now. What the car hasn't said yet is never taken for good news. */
export function adviceFor(
  findings: readonly Finding[],
  {confirmed, isUnread}: DtcState,
  t: Translate,
): string {
  const first =
    findings.find(({severity}) => severity === 'critical') ??
    findings.find(({severity}) => severity === 'warn')
  if (first) return diagnosticRuleText(first, 'action', t)
  if (confirmed.length) return t('obd.summary_advice_dtc_only')
  return t(isUnread ? 'obd.dtc_unread' : 'obd.summary_advice_ok')
}

export const sentenceValue = ({key, value}: SystemReading): number =>
  key === 'rpm' ? Math.round(value) : value

export function formatReading(reading: SystemReading): string {
  const {unit} = reading
  return `${sentenceValue(reading)}${unit === '%' ? ' ' : ''}${unit}`
}
