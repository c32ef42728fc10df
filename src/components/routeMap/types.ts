import type {Place} from '@/services/gps/geometry'

export type DriveEventKind = 'harsh_brake' | 'harsh_accel' | 'sharp_corner'

/** Something that happened on the way; `at` counts milliseconds as the times of the route do. */
export type DriveEvent = Place & {kind: DriveEventKind; at: number}

export const DRIVE_EVENT_COLORS: Record<DriveEventKind, string> = {
  harsh_brake: '#ef4444',
  harsh_accel: '#f97316',
  sharp_corner: '#a855f7',
}

/** A line on the map. Times (ms) and speeds (km/h) count only with one for each point. */
export type Route = {
  points: readonly Place[]
  color: string
  times?: readonly number[]
  speeds?: readonly number[]
}

/** How long a whole replay takes at the first of the speeds. */
export const REPLAY_BASE_MS = 20_000
export const REPLAY_SPEEDS = [1, 2, 4] as const

/** A route that a car can drive along. */
export type TimedRoute = Route & Required<Pick<Route, 'times'>>

export const isTimed = (route: Route): route is TimedRoute =>
  route.points.length > 1 && route.times?.length === route.points.length

export const hasSpeeds = ({points, speeds}: Route): boolean => speeds?.length === points.length

/** What a page is written with, as JSON. */
export type PageData = {
  /** The trips of a day, each drawn more plainly than a single one. */
  isDay: boolean
  /** Still being driven: the map stays with its last point. */
  isLive: boolean
  /** Of a day's trips, those of a single point are left out. */
  routes: Route[]
  weight: number
  withReplay: boolean
  markers: readonly Place[]
  events: (DriveEvent & {label: string})[]
  tileProviders: readonly string[]
  labels: {zoomIn: string; zoomOut: string; loadError: string}
}
