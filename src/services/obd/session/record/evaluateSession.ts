import type {ObdSessionSummary} from '@/api/obdSummary'
import {type Finding, findingOf, foundOnDrive, withoutMilder} from '@/data/findings'
import {getActiveRules} from '@/services/obd/session/warnings/diagnosticRules'

/** What was found on a drive, in the words of the rules in force. */
export function findingsOf(seen: readonly string[]): Finding[] {
  const rules = getActiveRules()
  const told = withoutMilder(seen, rules)
  return rules.filter(({id}) => told.includes(id)).map(findingOf)
}

/** The same by its record. */
export const evaluateSession = (summary: ObdSessionSummary, durationSeconds: number): Finding[] =>
  findingsOf(foundOnDrive(summary, summary.engine_run_seconds ?? durationSeconds, getActiveRules()))
