import type {Translate} from '@/i18n'
import type {Finding} from '@/services/obd/session/diagnosticRules'
import type {useLiveValues} from '@/services/obd/session/liveValues'
import {diagnosticRuleText} from '@/services/obd/troubleCodes'
import {
  buildSystemHealth,
  overallSystemStatus,
  type SystemHealthEntry,
  type SystemReading,
} from '@/services/obd/troubleCodes/systemHealth'
import type {DtcState} from '../cards/useDtcState'

type Live = Pick<ReturnType<typeof useLiveValues.getState>, 'regular' | 'findings'>

export const systemsOf = ({regular, findings}: Live): SystemHealthEntry[] =>
  buildSystemHealth(findings ?? [], regular ?? {})

/** The whole scan in a word, and the one thing to do. What the car hasn't said is never good news. */
export function judge(live: Live, {confirmed, isUnread}: DtcState, t: Translate) {
  const findings = live.findings ?? []
  const status = overallSystemStatus(systemsOf(live))
  return {
    overall: isUnread && !confirmed.length && status === 'ok' ? 'na' : status,
    advice: adviceFor(findings, confirmed.length > 0, isUnread, t),
    warnings: findings.length,
  }
}

function adviceFor(
  findings: readonly Finding[],
  hasCodes: boolean,
  isUnread: boolean,
  t: Translate,
): string {
  const first =
    findings.find(({severity}) => severity === 'critical') ??
    findings.find(({severity}) => severity === 'warn')
  if (first) return diagnosticRuleText(first, 'action', t)
  if (hasCodes) return t('obd.summary_advice_dtc_only')
  return t(isUnread ? 'obd.dtc_unread' : 'obd.summary_advice_ok')
}

export const sentenceValue = ({key, value}: SystemReading): number =>
  key === 'rpm' ? Math.round(value) : value

export function formatReading(reading: SystemReading): string {
  const {unit} = reading
  return `${sentenceValue(reading)}${unit === '%' ? ' ' : ''}${unit}`
}
