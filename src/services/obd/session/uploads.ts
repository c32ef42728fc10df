import {sessionIsEnding} from '@/api/client/session'
import type {ConnectionIssueReport, ObdSessionRecord} from '@/api/obd'
import {useObdSessionStore} from '@/stores/obdSession'
import {
  enqueueConnectionIssueReport,
  flushPendingConnectionIssueReports,
  flushPendingObdSessions,
  refreshPendingSyncCount,
  type Whose,
} from '@/sync/obdQueues'
import {checkpoints} from './checkpoint'

/** Nobody waits for the network: what can't be sent stays in its queue. */
export function uploadSession(record: ObdSessionRecord & Whose): void {
  const {summary, duration_seconds: durationSeconds} = record
  if (summary && !sessionIsEnding()) {
    const {samples, driving_score: drivingScore} = summary
    const lastSessionSaved = {samples, durationSeconds, drivingScore, ts: Date.now()}
    useObdSessionStore.getState().patch({lastSessionSaved})
  }
  checkpoints
    .replaceWith(record)
    .then(flushPendingObdSessions)
    .then(refreshPendingSyncCount)
    .catch(() => {})
}

export function uploadConnectionIssue(report: ConnectionIssueReport): void {
  enqueueConnectionIssueReport(report)
    .then(flushPendingConnectionIssueReports)
    .catch(() => {})
}
