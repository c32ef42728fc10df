import {useMemo} from 'react'
import type {StoredObdSession} from '@/api/obd'
import {Notice} from '@/components/states/Notice'
import {useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {FindingBanner} from '@/screens/liveCar/alerts/FindingBanner'
import {useColors} from '@/stores/theme'
import {CorrelatedGpsTrips} from './CorrelatedGpsTrips'
import {evaluateSession} from './evaluateSession'
import {SessionVitals} from './SessionVitals'
import {withoutFindings} from './withoutFindings'

type Props = NamedVehicle & {session: StoredObdSession}

/** A session with the trips of the same drive: what was wrong with the car, and what was measured. */
export function SessionReport({session, ...vehicle}: Props) {
  const {summary, connected_at, duration_seconds} = session
  return (
    <>
      <CorrelatedGpsTrips
        {...vehicle}
        connectedAt={connected_at}
        durationSeconds={duration_seconds}
      />
      <SessionFindings session={session} />
      {summary && <SessionVitals {...vehicle} summary={summary} />}
    </>
  )
}

/** What was wrong in a session, as far as the car said anything. */
function SessionFindings({session}: {session: StoredObdSession}) {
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
  // Judged by a session's summary alone, no finding is more than a guess.
  return findings.map(finding => (
    <FindingBanner key={finding.ruleId} finding={{...finding, beta: true}} />
  ))
}
