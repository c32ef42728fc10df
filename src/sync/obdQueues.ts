import {
  type ConnectionIssueReport,
  type DtcReport,
  type ObdSessionRecord,
  obdApi,
  type ReportedCode,
} from '@/api/obd'
import {sessionNumber} from '@/api/session'
import {createLogger} from '@/platform/log'
import {useObdSessionStore} from '@/stores/obdSession'
import {flushAndRefresh} from './flushAndRefresh'
import {createSyncQueue, type FlushResult} from './syncQueue'

const log = createLogger('sync')

const sessions = createSyncQueue<ObdSessionRecord & {idempotency_key: string}>({
  key: 'obd_pending_sessions',
  cap: 100,
  send: ({retries, queuedAt, ...record}) => obdApi.reportSession(record),
  onDrop: ({vehicle_id, connected_at}) =>
    log.warn('obd session dropped (queue full)', vehicle_id, connected_at),
})

const dtcReports = createSyncQueue<DtcReport<ReportedCode>>({
  key: 'obd_pending_dtc_reports',
  cap: 100,
  send: ({vehicle_id, codes}) => obdApi.reportDtc(vehicle_id, codes),
  onDrop: ({vehicle_id, codes}) =>
    log.warn(
      'dtc report dropped (queue full)',
      vehicle_id,
      codes.map(({code}) => code),
    ),
})

const dtcResolves = createSyncQueue<DtcReport<string>>({
  key: 'obd_pending_dtc_resolves',
  cap: 100,
  send: ({vehicle_id, codes}) => resolveClearedCodes(vehicle_id, codes),
  onDrop: ({vehicle_id, codes}) => log.warn('dtc resolve dropped (queue full)', vehicle_id, codes),
})

const connectionIssues = createSyncQueue<ConnectionIssueReport>({
  key: 'obd_pending_connection_issues',
  cap: 20,
  send: obdApi.reportConnectionIssue,
  onDrop: ({vehicle_id}) => log.warn('connection issue report dropped (queue full)', vehicle_id),
})

/** Every retry posts the same key, so that the server stores the session once. */
export const enqueueObdSession = (record: ObdSessionRecord) =>
  sessions.enqueue({...record, idempotency_key: makeIdempotencyKey()})
export const flushPendingObdSessions = () => flushAndRefresh(sessions, 'obdSession')
export const pendingObdSessionCount = sessions.count
export const clearObdSessionQueue = sessions.clear

let reporting: Promise<unknown> = Promise.resolve()

export const enqueueDtcReport = dtcReports.enqueue
export function flushPendingDtcReports(): Promise<FlushResult> {
  const flush = flushAndRefresh(dtcReports, 'troubleCode')
  reporting = reporting.then(() => flush)
  return flush
}
export const pendingDtcReportCount = dtcReports.count
export const clearDtcReportQueue = dtcReports.clear

export const enqueueDtcResolve = dtcResolves.enqueue
export const flushPendingDtcResolves = () => flushAndRefresh(dtcResolves, 'troubleCode')
export const pendingDtcResolveCount = dtcResolves.count
export const clearDtcResolveQueue = dtcResolves.clear

export const enqueueConnectionIssueReport = connectionIssues.enqueue
export const flushPendingConnectionIssueReports = connectionIssues.flush
export const clearConnectionIssueQueue = connectionIssues.clear

export async function flushObdQueuesAndRefreshCount(): Promise<{sessionsSynced: number}> {
  const [{synced}] = await Promise.all([
    flushPendingObdSessions(),
    flushPendingDtcReports(),
    flushPendingDtcResolves(),
  ])
  await refreshPendingSyncCount()
  return {sessionsSynced: synced}
}

export async function refreshPendingSyncCount(): Promise<void> {
  const counts = await Promise.all([sessions.count(), dtcReports.count(), dtcResolves.count()])
  useObdSessionStore.getState().patch({pendingSyncCount: counts.reduce((a, b) => a + b)})
}

const makeIdempotencyKey = () =>
  `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`

/** The server can't resolve a code that it hasn't heard of. */
async function sendReportsFirst(): Promise<void> {
  flushPendingDtcReports()
  await reporting
  if (await dtcReports.count()) throw new Error('Reports are still waiting')
}

async function resolveClearedCodes(vehicle_id: number, codes: readonly string[]): Promise<void> {
  // Another account may sign in meanwhile.
  const session = sessionNumber()
  const isOver = () => sessionNumber() !== session
  await sendReportsFirst()
  if (isOver()) return
  const {data} = await obdApi.dtcEvents(vehicle_id)
  if (isOver()) return
  const open = (data?.data ?? []).filter(
    event => typeof event?.id === 'number' && codes.includes(event.code) && !event.resolved_at,
  )
  await Promise.all(open.map(({id}) => obdApi.resolveDtc(id)))
}
