import type {Backend} from '../backend'
import {page, pageMeta} from '../http/paging'
import {anything, id, record} from '../http/schema'
import {listIn, momentIn, numberIn, textIn} from '../http/uploads'
import {ownVehicle} from '../vehicles/queries'

type Row = {id: number; vehicle_id: number; started_at: string; record: string}

/** The fields of an older trip besides its start, each with what reads it. */
const details = {
  ended_at: textIn,
  distance_km: numberIn,
  avg_speed_kmh: numberIn,
  max_speed_kmh: numberIn,
  avg_engine_load_pct: numberIn,
  avg_coolant_temp_c: numberIn,
  fuel_level_start_pct: numberIn,
  fuel_level_end_pct: numberIn,
  idle_time_seconds: numberIn,
  driving_time_seconds: numberIn,
  obd_device_id: textIn,
  dtc_codes: (codes: unknown) => listIn(codes).filter(textIn),
}

/** Trips as older versions of the app summed them up; some phones still send theirs. */
export function olderTripRoutes({api, store}: Backend) {
  const upload = record(
    {vehicle_id: id(), started_at: anything()},
    Object.fromEntries(Object.keys(details).map(name => [name, anything()])),
  )
  api.post('/obd2/trips', {schema: {body: upload}}, (request, reply) => {
    const trip: Record<string, unknown> = request.body
    const vehicle = ownVehicle(store, request.session.account_id, request.body.vehicle_id)
    const started_at = momentIn(trip.started_at, 'started_at')
    const read = Object.entries(details).map(([name, as]) => [name, as(trip[name])])
    const values = {vehicle_id: vehicle.id, started_at}
    const summary = JSON.stringify(Object.fromEntries(read))
    const added = store.insertOnce('obd_trips', {...values, record: summary})
    const stored = store.one<Row>(
      'select * from obd_trips where vehicle_id = ? and started_at = ?',
      vehicle.id,
      started_at,
    )
    return reply.code(added ? 201 : 200).send({data: stored && tripRecord(stored)})
  })

  const listQuery = record({vehicle_id: id()}, {page: page()})
  api.get('/obd2/trips', {schema: {querystring: listQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const total = store.one<{count: number}>(
      'select count(*) as count from obd_trips where vehicle_id = ?',
      vehicle.id,
    )
    const {meta, size, offset} = pageMeta(request.query.page, total?.count ?? 0)
    const trips = store.all<Row>(
      'select * from obd_trips where vehicle_id = ? order by started_at desc limit ? offset ?',
      vehicle.id,
      size,
      offset,
    )
    return {data: trips.map(tripRecord), meta}
  })
}

const tripRecord = ({record, ...trip}: Row) => ({...trip, ...JSON.parse(record)})
