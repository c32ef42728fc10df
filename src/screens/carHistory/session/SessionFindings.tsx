import {useMemo} from 'react'
import type {StoredObdSession} from '@/api/obd'
import {Notice} from '@/components/Notice'
import {useT} from '@/i18n'
import {FindingBanner} from '@/screens/dashboard/alerts/FindingBanner'
import {useColors} from '@/stores/theme'
import {evaluateSession} from './evaluateSession'
import {withoutFindings} from './withoutFindings'

/** What was wrong in a session, as far as the car said anything. */
export function SessionFindings({session}: {session: StoredObdSession}) {
  const t = useT()
  const {textSecondary} = useColors()
  const {summary, duration_seconds} = session
  const findings = useMemo(
    () => summary && evaluateSession(summary, duration_seconds),
    [summary, duration_seconds],
  )
  if (!summary || !findings)
    return <Notice icon="question-circle" color={textSecondary} text={t('common.no_data')} />
  if (!findings.length) return <Notice {...withoutFindings(summary, t)} />
  // Judged by what is left of a drive, none is more than a guess.
  return findings.map(finding => (
    <FindingBanner key={finding.ruleId} finding={{...finding, beta: true}} />
  ))
}
