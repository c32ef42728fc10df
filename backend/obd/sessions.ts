import type {Backend} from '../api'
import {page, pageMeta} from '../http/pages'
import {anything, filled, id, integer, record} from '../http/schema'
import {momentIn, textIn, wholeIn} from '../http/uploads'
import {refreshAutomatic} from '../odometer/log'
import {ownVehicle} from '../vehicles/queries'

type SessionRow = {id: number; vehicle_id: number; summary: string | null}
const columns = `id, vehicle_id, device_name, connected_at, duration_seconds, summary, purpose`

const sessionRecord = (row: SessionRow) => ({
  ...row,
  summary: row.summary === null ? null : JSON.parse(row.summary),
})

export function obdSessionRoutes({api, store, now}: Backend) {
  const upload = record(
    {vehicle_id: id(), connected_at: anything(), idempotency_key: filled()},
    {
      device_name: anything(),
      duration_seconds: anything(),
      summary: anything(),
      purpose: anything(),
    },
  )
  api.post('/obd2/sessions', {schema: {body: upload}}, (request, reply) => {
    const {vehicle_id, idempotency_key, summary, ...session} = request.body
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const added = store.transaction(() => {
      const row = store.insertOnce('obd_sessions', {
        vehicle_id: vehicle.id,
        idempotency_key,
        device_name: textIn(session.device_name),
        connected_at: momentIn(session.connected_at, 'connected_at'),
        duration_seconds: wholeIn(session.duration_seconds),
        summary: summary && typeof summary === 'object' ? JSON.stringify(summary) : null,
        purpose: session.purpose === 'diagnostics' ? 'diagnostics' : 'trip',
      })
      if (row) refreshAutomatic(store, vehicle, now())
      return row
    })
    const stored = store.one<SessionRow>(
      `select ${columns} from obd_sessions where vehicle_id = ? and idempotency_key = ?`,
      vehicle.id,
      idempotency_key,
    )
    return reply.code(added ? 201 : 200).send({data: stored && sessionRecord(stored)})
  })

  const historyQuery = record({vehicle_id: id()}, {days: integer({minimum: 1, maximum: 3660})})
  api.get('/obd2/sessions/history', {schema: {querystring: historyQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const since = new Date(now().getTime() - (request.query.days ?? 30) * 86_400_000)
    const sessions = store.all<SessionRow>(
      `select ${columns} from obd_sessions where vehicle_id = ? and connected_at >= ?
       order by connected_at`,
      vehicle.id,
      since.toISOString(),
    )
    return {data: sessions.map(sessionRecord)}
  })

  // Older versions of the app kept a list of trips of their own.
  const trip = record(
    {vehicle_id: id(), started_at: anything()},
    Object.fromEntries(tripFields.map(name => [name, anything()])),
  )
  api.post('/obd2/trips', {schema: {body: trip}}, (request, reply) => {
    const {vehicle_id, ...fields} = request.body
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const started_at = momentIn(fields.started_at, 'started_at')
    const values = {vehicle_id: vehicle.id, started_at, record: JSON.stringify(fields)}
    const added = store.insertOnce('obd_trips', values)
    const stored = store.one<{id: number; record: string}>(
      'select id, record from obd_trips where vehicle_id = ? and started_at = ?',
      vehicle.id,
      started_at,
    )
    return reply.code(added ? 201 : 200).send({data: stored && tripRecord(stored, vehicle.id)})
  })

  const tripsQuery = record({vehicle_id: id()}, {page: page()})
  api.get('/obd2/trips', {schema: {querystring: tripsQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const total = store.one<{count: number}>(
      'select count(*) as count from obd_trips where vehicle_id = ?',
      vehicle.id,
    )
    const {meta, size, offset} = pageMeta(request.query.page, total?.count ?? 0)
    const trips = store.all<{id: number; record: string}>(
      `select id, record from obd_trips where vehicle_id = ?
       order by started_at desc limit ? offset ?`,
      vehicle.id,
      size,
      offset,
    )
    return {data: trips.map(row => tripRecord(row, vehicle.id)), meta}
  })
}

const tripRecord = (row: {id: number; record: string}, vehicle_id: number) => ({
  id: row.id,
  vehicle_id,
  ...JSON.parse(row.record),
})

const tripFields = [
  'ended_at',
  'distance_km',
  'avg_speed_kmh',
  'max_speed_kmh',
  'avg_engine_load_pct',
  'avg_coolant_temp_c',
  'fuel_level_start_pct',
  'fuel_level_end_pct',
  'idle_time_seconds',
  'driving_time_seconds',
  'obd_device_id',
  'dtc_codes',
]
