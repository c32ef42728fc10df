import type {journal as vi} from '../vi/journal'

export const journal: Record<keyof typeof vi, string> = {
  'timeline.empty': 'No events yet',
  'timeline.filter_refuel': 'Fuel',
  'timeline.filter_refuel_xang': 'Petrol',
  'timeline.filter_refuel_dau': 'Diesel',
  'timeline.filter_service': 'Service',
  'timeline.filter_journal': 'Journal',
  'timeline.load_error': "Couldn't load the journal",
  'stats.tab_timeline': 'Timeline',
  'stats.tab_reports': 'Reports',
  'stats.tab_trips': 'Trips',
  'journal.gps_trip_title': '{{km}} km trip',
  'journal.obd_session_title': 'OBD2 session',
}
