import type {DiagnosticRule, RuleSignal} from '@/data/diagnosticRules'
import {conditionMet, type Finding, isEligible, type RuleSignals} from '@/data/findings'
import {darkColors} from '@/stores/theme'

export type MetricStatus = 'ok' | 'warn' | 'critical'

export const METRIC_STATUS_COLOR: Record<MetricStatus, string> = {
  ok: darkColors.success,
  warn: darkColors.warning,
  critical: darkColors.error,
}

/** What the rules say of a value now; null where none can judge it yet. */
export function liveMetricStatus(
  signal: RuleSignal,
  rules: readonly DiagnosticRule[],
  findings: readonly Finding[],
  signals: RuleSignals,
): MetricStatus | null {
  const ofSignal = ({conditions}: DiagnosticRule) => conditions.filter(one => one.signal === signal)
  const judging = rules.filter(rule => ofSignal(rule).length > 0 && isEligible(rule, signals))
  if (!judging.length) return null
  const firing = judging.filter(({id}) => findings.some(({ruleId}) => ruleId === id))
  const worst = (['critical', 'warn'] as const).find(severity =>
    firing.some(rule => rule.severity === severity),
  )
  if (worst) return worst
  // It may be a moment's dip, or the beginning of trouble.
  const isDoubtful = judging.some(
    rule => !firing.includes(rule) && ofSignal(rule).every(one => conditionMet(one, signals)),
  )
  return isDoubtful ? null : 'ok'
}
