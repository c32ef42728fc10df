import type {Backend} from '../backend'
import {page, pageMeta} from '../http/pages'
import {anything, id, moment, ofVehicle, record} from '../http/schema'
import {
  endIn,
  kilometresIn,
  listIn,
  momentIn,
  numberIn,
  recordIn,
  secondsIn,
  speedIn,
  textIn,
} from '../http/uploads'
import {refreshAutomatic} from '../odometer/log'
import type {Store} from '../store/store'
import {ownVehicle} from '../vehicles/queries'

const columns = `id, vehicle_id, started_at, ended_at, distance_km, avg_speed_kmh, max_speed_kmh,
  idle_time_seconds, driving_time_seconds, ghi_chu`

/** Every drive with a vehicle, newest first. */
export const tripsOf = (store: Store, vehicle: number) =>
  store.all<Record<string, unknown>>(
    `select ${columns} from gps_trips where vehicle_id = ? order by started_at desc`,
    vehicle,
  )

export function tripRoutes({api, store, now}: Backend) {
  const upload = record(
    {vehicle_id: id(), started_at: anything()},
    {
      ended_at: anything(),
      distance_km: anything(),
      avg_speed_kmh: anything(),
      max_speed_kmh: anything(),
      idle_time_seconds: anything(),
      driving_time_seconds: anything(),
      route_points: anything(),
      ghi_chu: anything(),
    },
  )
  api.post('/gps/trips', {schema: {body: upload}}, (request, reply) => {
    const trip = request.body
    const vehicle = ownVehicle(store, request.session.account_id, trip.vehicle_id)
    const started_at = momentIn(trip.started_at, 'started_at')
    const added = store.transaction(() => {
      const row = store.insertOnce('gps_trips', {
        vehicle_id: vehicle.id,
        started_at,
        ended_at: endIn(trip.ended_at, started_at),
        distance_km: kilometresIn(trip.distance_km),
        avg_speed_kmh: speedIn(trip.avg_speed_kmh),
        max_speed_kmh: speedIn(trip.max_speed_kmh),
        idle_time_seconds: secondsIn(trip.idle_time_seconds),
        driving_time_seconds: secondsIn(trip.driving_time_seconds),
        ghi_chu: textIn(trip.ghi_chu),
        route_points: JSON.stringify(listIn(trip.route_points).filter(isPlace)),
      })
      if (row) refreshAutomatic(store, vehicle, now())
      return row
    })
    const data = store.one(
      `select ${columns} from gps_trips where vehicle_id = ? and started_at = ?`,
      vehicle.id,
      started_at,
    )
    return reply.code(added ? 201 : 200).send({data})
  })

  const listQuery = record({vehicle_id: id()}, {page: page(), since: moment(), until: moment()})
  api.get('/gps/trips', {schema: {querystring: listQuery}}, request => {
    const {vehicle_id, since, until} = request.query
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const touched = 'from gps_trips where vehicle_id = ? and ended_at >= ? and started_at <= ?'
    const span = [
      vehicle.id,
      since ? new Date(since).toISOString() : '',
      until ? new Date(until).toISOString() : '9',
    ]
    const sorted = `select ${columns} ${touched} order by started_at desc`
    if (since || until) return {data: store.all(sorted, ...span)}
    const total = store.one<{count: number}>(`select count(*) as count ${touched}`, ...span)
    const {meta, size, offset} = pageMeta(request.query.page, total?.count ?? 0)
    return {data: store.all(`${sorted} limit ? offset ?`, ...span, size, offset), meta}
  })

  api.get('/gps/trips/latest', {schema: {querystring: ofVehicle}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const latest = `select ${columns} from gps_trips where vehicle_id = ? order by ended_at desc limit 1`
    return {data: store.one(latest, vehicle.id) ?? null}
  })
}

const isPlace = (point: unknown) => {
  const {lat, lng} = recordIn(point) ?? {}
  return numberIn(lat) !== null && numberIn(lng) !== null
}
