import type {Point} from '@/platform/simulated/drive'
import type {Backend} from '../backend'
import {dayIn} from '../days'
import {page, pageMeta} from '../http/paging'
import {anything, byId, filled, id, moment, ofVehicle, oneOf, record, text} from '../http/schema'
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
import {streetAt} from '../places/nearby'
import {ownRow, ownVehicle} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {distances, PERIODS} from './periods'
import {addTrip, drivenByDay, type ListedTrip, listedTrips, type Place} from './queries'

function listed({ends, ...trip}: ListedTrip) {
  const [start, end] = JSON.parse(ends) as Point[]
  return {...trip, start_address: streetOf(start), end_address: streetOf(end)}
}

const streetOf = (place?: Point) => (place && streetAt(place)) || null

const MOST_ROUTES = 150

export function tripRoutes({api, store, now}: Backend) {
  const trips = (which: string, ...values: (string | number)[]) =>
    store.all<ListedTrip>(`${listedTrips} ${which}`, ...values).map(listed)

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
    const isDeleted = store.one(
      'select 1 from deleted_trips where vehicle_id = ? and started_at = ?',
      vehicle.id,
      started_at,
    )
    if (isDeleted) return {data: null}
    const added = store.transaction(() => {
      const values = {
        vehicle_id: vehicle.id,
        started_at,
        ended_at: endIn(trip.ended_at, started_at),
        distance_km: kilometresIn(trip.distance_km),
        avg_speed_kmh: speedIn(trip.avg_speed_kmh),
        max_speed_kmh: speedIn(trip.max_speed_kmh),
        idle_time_seconds: secondsIn(trip.idle_time_seconds),
        driving_time_seconds: secondsIn(trip.driving_time_seconds),
        ghi_chu: textIn(trip.ghi_chu),
      }
      const row = addTrip(store, values, listIn(trip.route_points).filter(isPlace))
      if (row) refreshAutomatic(store, vehicle, now())
      return row
    })
    const [data] = trips('where vehicle_id = ? and started_at = ?', vehicle.id, started_at)
    return reply.code(added ? 201 : 200).send({data})
  })

  const listQuery = record({vehicle_id: id()}, {page: page(), since: moment(), until: moment()})
  api.get('/gps/trips', {schema: {querystring: listQuery}}, request => {
    const {vehicle_id, since, until} = request.query
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const newest = 'order by started_at desc'
    if (since || until) {
      const touched = `where vehicle_id = ? and ended_at >= ? and started_at <= ? ${newest}`
      const span = [
        since ? new Date(since).toISOString() : '',
        until ? new Date(until).toISOString() : '9',
      ]
      return {data: trips(touched, vehicle.id, ...span)}
    }
    const total = store.one<{count: number}>(
      'select count(*) as count from gps_trips where vehicle_id = ?',
      vehicle.id,
    )
    const {meta, size, offset} = pageMeta(request.query.page, total?.count ?? 0)
    const page = `where vehicle_id = ? ${newest} limit ? offset ?`
    return {data: trips(page, vehicle.id, size, offset), meta}
  })

  api.get('/gps/trips/latest', {schema: {querystring: ofVehicle}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const [data = null] = trips('where vehicle_id = ? order by ended_at desc limit 1', vehicle.id)
    return {data}
  })

  const statsQuery = record({vehicle_id: id(), period: oneOf('week', 'month', 'year')})
  api.get('/gps/trips/stats', {schema: {querystring: statsQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const today = dayIn(timezoneOf(vehicle), now())
    return {data: distances(drivenByDay(store, vehicle.id), PERIODS[request.query.period], today)}
  })

  const routesQuery = record({ids: filled(3000)})
  api.get('/gps/trips/route-points', {schema: {querystring: routesQuery}}, request => {
    const ids = request.query.ids.split(',').slice(0, MOST_ROUTES).map(Number)
    const routes = store.all<{id: number; points: string}>(
      `select gps_trips.id, points from trip_routes
         join gps_trips on gps_trips.id = trip_id join vehicles on vehicles.id = vehicle_id
       where account_id = ? and gps_trips.id in (select value from json_each(?))`,
      request.session.account_id,
      JSON.stringify(ids),
    )
    return {data: Object.fromEntries(routes.map(({id, points}) => [id, JSON.parse(points)]))}
  })

  const note = record({}, {ghi_chu: text()})
  api.patch('/gps/trips/:id', {schema: {params: byId, body: note}}, request => {
    const {id: trip} = ownRow<{id: number}>(
      store,
      'gps_trips',
      request.session.account_id,
      request.params.id,
    )
    const {ghi_chu} = request.body
    if (ghi_chu !== undefined) store.update('gps_trips', trip, {ghi_chu: textIn(ghi_chu)})
    const [data] = trips('where id = ?', trip)
    return {data}
  })

  api.delete('/gps/trips/:id', {schema: {params: byId}}, request => {
    const {account_id} = request.session
    const trip = ownRow<{id: number; vehicle_id: number; started_at: string}>(
      store,
      'gps_trips',
      account_id,
      request.params.id,
    )
    const {vehicle_id, started_at} = trip
    store.transaction(() => {
      store.insert('deleted_trips', {vehicle_id, started_at})
      store.run('delete from gps_trips where id = ?', trip.id)
      refreshAutomatic(store, ownVehicle(store, account_id, vehicle_id), now())
    })
    return {data: null}
  })
}

const isPlace = (point: unknown): point is Place => {
  const {lat, lng} = recordIn(point) ?? {}
  return numberIn(lat) !== null && numberIn(lng) !== null
}
