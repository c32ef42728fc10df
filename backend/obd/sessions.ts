import {DAY_MS, MINUTE_MS} from '@/data/durations'
import type {Backend} from '../backend'
import {round, sum} from '../figures'
import {anything, id, integer, ofVehicle, record} from '../http/schema'
import {momentIn, recordIn, secondsIn, textIn} from '../http/uploads'
import {refreshAutomatic} from '../odometer/log'
import {derived} from '../store/derived'
import {ownVehicle} from '../vehicles/queries'
import {secondsOf} from './codeEvents'
import {drivingStatistics, withEarnedScore} from './drivingScore'

type SessionRow = {id: number; vehicle_id: number; summary: string | null; purpose: string}
const columns = `id, vehicle_id, device_name, connected_at, duration_seconds, summary, purpose`

const RECENT = 10

/** Those with a summary, newest first. */
const summedUp = `select ${columns} from obd_sessions where vehicle_id = ? and summary is not null
  order by connected_at desc`

/** How long the engine has run in all of them, and how the vehicle was driven lately. */
const statisticsOf = derived((store, vehicle) => {
  const sessions = store.all<SessionRow>(summedUp, vehicle).map(sessionRecord)
  const seconds = sum(sessions.map(({summary}) => secondsIn(summary.engine_run_seconds)))
  const drives = sessions.filter(({purpose}) => purpose === 'trip')
  return {
    total_engine_hours: round(seconds / 3600, 1),
    driving_score_stats: drivingStatistics(drives.map(({summary}) => summary)),
  }
})

const sessionRecord = (row: SessionRow) => ({
  ...row,
  summary: row.summary === null ? null : JSON.parse(row.summary),
})

/**
 * When the link began, by our clock. The phone's may be minutes ahead, while the trip that it recorded has the time of
 * the satellites: they would count as two drives. In whole minutes, so that an upload that comes twice stays the same.
 */
function connectedAt(upload: {connected_at: unknown; seconds_ago?: unknown}, now: Date): string {
  const told = momentIn(upload.connected_at, 'connected_at')
  const secondsAgo = secondsOf(upload, 'seconds_ago')
  if (!secondsAgo) return told
  const aheadMs = Date.parse(told) + 1000 * secondsAgo - now.getTime()
  const minutes = Math.round(aheadMs / MINUTE_MS)
  return new Date(Date.parse(told) - minutes * MINUTE_MS).toISOString()
}

export function obdSessionRoutes({api, store, now}: Backend) {
  const upload = record(
    {vehicle_id: id(), connected_at: anything()},
    {
      idempotency_key: anything(),
      seconds_ago: anything(),
      device_name: anything(),
      duration_seconds: anything(),
      summary: anything(),
      purpose: anything(),
    },
  )
  api.post('/obd2/sessions', {schema: {body: upload}}, (request, reply) => {
    const session = request.body
    const vehicle = ownVehicle(store, request.session.account_id, session.vehicle_id)
    const connected_at = connectedAt(session, now())
    const idempotency_key = textIn(session.idempotency_key) ?? connected_at
    const summary = withEarnedScore(recordIn(session.summary))
    const added = store.transaction(() => {
      const row = store.insertOnce('obd_sessions', {
        vehicle_id: vehicle.id,
        idempotency_key,
        device_name: textIn(session.device_name),
        connected_at,
        duration_seconds: secondsIn(session.duration_seconds),
        summary: summary && JSON.stringify(summary),
        purpose: session.purpose === 'diagnostics' ? 'diagnostics' : 'trip',
      })
      if (row) refreshAutomatic(store, vehicle, now())
      return row
    })
    const stored = store.one<SessionRow>(
      `select ${columns} from obd_sessions
       where vehicle_id = ? and (idempotency_key = ? or connected_at = ?)`,
      vehicle.id,
      idempotency_key,
      connected_at,
    )
    return reply.code(added ? 201 : 200).send({data: stored && sessionRecord(stored)})
  })

  api.get('/obd2/sessions/recent', {schema: {querystring: ofVehicle}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const sessions = store.all<SessionRow>(`${summedUp} limit ?`, vehicle.id, RECENT)
    return {data: sessions.map(sessionRecord), meta: statisticsOf(store, vehicle.id)}
  })

  const historyQuery = record({vehicle_id: id()}, {days: integer({minimum: 1, maximum: 3660})})
  api.get('/obd2/sessions/history', {schema: {querystring: historyQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const since = new Date(now().getTime() - (request.query.days ?? 30) * DAY_MS)
    const sessions = store.all<SessionRow>(
      `select ${columns} from obd_sessions where vehicle_id = ? and connected_at >= ?
       order by connected_at`,
      vehicle.id,
      since.toISOString(),
    )
    return {data: sessions.map(sessionRecord)}
  })
}
