import {byDrive, certainOf, countedParts, type Trip} from '@/data/drives'
import {dayIn} from '../days'
import {derived} from '../store/derived'
import type {Store, Values} from '../store/store'
import {timezoneOf} from '../vehicles/vehicle'

const columns = `id, vehicle_id, started_at, ended_at, distance_km, avg_speed_kmh, max_speed_kmh,
  idle_time_seconds, driving_time_seconds, ghi_chu`

export type Place = {lat: number; lng: number; vague?: unknown}

/** Gives the new trip's id, or undefined when one that began then is there. */
export function addTrip(store: Store, trip: Values, route: readonly Place[]): number | undefined {
  return store.transaction(() => {
    const certain = certainOf(route)
    const ends = [certain[0], certain.at(-1)].flatMap(place =>
      place ? [[place.lat, place.lng]] : [],
    )
    const id = store.insertOnce('gps_trips', {...trip, ends: JSON.stringify(ends)})
    if (id) store.insert('trip_routes', {trip_id: id, points: JSON.stringify(route)})
    return id
  })
}

/** Every drive with a vehicle, newest first. */
export const tripsOf = (store: Store, vehicle: number) =>
  store.all<Trip & Record<string, unknown>>(
    `select ${columns} from gps_trips where vehicle_id = ? order by started_at desc`,
    vehicle,
  )

/** How far a vehicle drove on each day. A trip counts on the day it began. */
export const drivenByDay = derived((store, vehicle) => {
  const owned = store.one<{country_code: string}>(
    'select country_code from vehicles where id = ?',
    vehicle,
  )
  const days = new Map<string, number>()
  if (!owned) return days
  const timezone = timezoneOf(owned)
  const trips = tripsOf(store, vehicle).map(trip => ({...trip, km: trip.distance_km}))
  for (const [{started_at, km}, part] of byDrive(trips).flatMap(countedParts)) {
    const day = dayIn(timezone, started_at)
    days.set(day, (days.get(day) ?? 0) + km * part)
  }
  return days
})

/** The route, as far as its phone knew it. */
export function routeOf(store: Store, trip: number): Place[] {
  const row = store.one<{points: string}>('select points from trip_routes where trip_id = ?', trip)
  return row ? certainOf(JSON.parse(row.points)) : []
}

export type ListedTrip = {ends: string} & Record<string, unknown>
export const listedTrips = `select ${columns}, ends from gps_trips`
