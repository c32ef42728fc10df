import {statusOf, unwrap} from '../client/client'
import {queryClient} from './queryClient'

/** The first word of a query's key. A new resource adds its own here, and below to what makes it stale. */
export type Family =
  | 'achievements'
  | 'dashboard'
  | 'device-sessions'
  | 'deviceLocation'
  | 'fuel-price'
  | 'fuel-price-history'
  | 'fuel-types'
  | 'fuel-types-prices'
  | 'geo'
  | 'gps-tracking-lock-status'
  | 'gps-trips-range'
  | 'gps_trip_route_points'
  | 'gps_trips'
  | 'gps_trips_latest'
  | 'gps_trips_page1_for_score'
  | 'gps_trips_period_stats'
  | 'gps_trips_range_for_score'
  | 'journal'
  | 'leaderboard'
  | 'leaderboard-categories'
  | 'maintenance-schedule'
  | 'markets'
  | 'nearby'
  | 'notification-settings'
  | 'notifications'
  | 'obd'
  | 'odometer'
  | 'period-report'
  | 'reading'
  | 'refuel'
  | 'refuels'
  | 'reminder'
  | 'reminders'
  | 'report'
  | 'saved-places'
  | 'service'
  | 'services'
  | 'shop-links'
  | 'timeline'
  | 'traffic-fines'
  | 'transfer-requests'
  | 'trip-driving'
  | 'vehicle-shared-history'
  | 'vehicle-specs-cascade'
  | 'vehicle-specs-search'
  | 'vehicles'
  | 'weather'
  | 'weather-now'

declare module '@tanstack/react-query' {
  interface Register {
    queryKey: readonly [Family, ...unknown[]]
  }
}

/** Answers that the server works out from all records of a vehicle. */
const whatTheRecordsTell = [
  'achievements',
  'dashboard',
  'maintenance-schedule',
  // The bell counts what has fallen due.
  'notifications',
  'odometer',
  'period-report',
  // Where the odometer stood at a record without a reading is estimated from all others.
  'refuels',
  'reminders',
  'report',
  'services',
  'timeline',
  'vehicles',
] as const satisfies Family[]

/** The answers that are no longer true once such a record was added, changed or deleted. */
const madeStaleBy = {
  refuel: whatTheRecordsTell,
  reading: whatTheRecordsTell,
  service: whatTheRecordsTell,
  reminder: ['dashboard', 'maintenance-schedule', 'notifications', 'reminders', 'vehicles'],
  // Fuels and their prices follow the vehicle's country.
  vehicle: ['fuel-price-history', 'fuel-types', 'fuel-types-prices', ...whatTheRecordsTell],
  trip: [
    'gps-trips-range',
    'gps_trips',
    'gps_trips_latest',
    'gps_trips_page1_for_score',
    'gps_trips_period_stats',
    'gps_trips_range_for_score',
    'journal',
    ...whatTheRecordsTell,
  ],
  obdSession: ['journal', 'obd', ...whatTheRecordsTell],
  troubleCode: ['obd', ...whatTheRecordsTell],
  notebookLink: ['vehicles'],
  notification: ['notifications'],
  // Whom one is ranked among follows the country.
  profile: ['leaderboard', 'markets'],
  notificationSettings: ['notification-settings', 'notifications'],
  // A phone that is signed out lets go of the vehicles that it held.
  deviceSession: ['device-sessions', 'gps-tracking-lock-status'],
  trackingLock: ['gps-tracking-lock-status'],
  transferRequest: ['transfer-requests'],
  savedPlace: ['saved-places'],
} as const satisfies Record<string, readonly Family[]>

export type Changed = keyof typeof madeStaleBy

/**
 * Loads anew what a change has made stale. It is also called after a change that failed, since the server
 * may have made it and only its answer been lost. Nobody waits for the new answers: a form closes as soon
 * as it is saved.
 */
export function changed(record: Changed): void {
  for (const family of madeStaleBy[record]) queryClient.invalidateQueries({queryKey: [family]})
}

/** A record as the server has it now. When another phone has deleted it, lists that still show it load anew. */
export async function newestOf<Stored>(
  record: Changed,
  get: () => Promise<{data: {data: Stored}}>,
): Promise<Stored> {
  try {
    const stored = unwrap<Stored>((await get()).data)
    if (stored === null) changed(record)
    return stored
  } catch (error) {
    if (statusOf(error) === 404) changed(record)
    throw error
  }
}
