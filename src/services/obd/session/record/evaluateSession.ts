import type {ObdSessionSummary} from '@/api/obdSummary'
import {type Finding, findingOf, foundOnDrive} from '@/data/findings'
import {getActiveRules} from '@/services/obd/session/warnings/diagnosticRules'

/** What was found in a past session, in the words of the rules in force. */
export function evaluateSession(summary: ObdSessionSummary, durationSeconds: number): Finding[] {
  const rules = getActiveRules()
  const found = foundOnDrive(summary, summary.engine_run_seconds ?? durationSeconds, rules)
  return rules.filter(({id}) => found.includes(id)).map(findingOf)
}
