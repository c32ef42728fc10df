import type {shell as vi} from '../vi/shell'

export const shell: Record<keyof typeof vi, string> = {
  'nav.tab_dashboard': 'Home',
  'nav.tab_services': 'Service',
  'nav.tab_vehicles': 'Vehicles',
  'nav.tab_profile': 'Profile',
  'nav.tab_stats': 'Stats',
  'nav.tab_manage': 'Manage',
  'tab_bar.add_refuel': 'Add refuel',
  'tab_bar.add_service': 'New service',
  'tab_bar.add_reminder': 'Add reminder',
  'tab_bar.update_odo': 'Update odometer',
  'network.offline': 'No network connection',
  'network.online': 'Back online',
  'network.offline_toast':
    "No network connection - data will sync automatically once you're back online",
  'network.online_toast': 'Back online - syncing data...',
  'app_error.boundary_message': 'Something went wrong. Please reopen the app.',
  'app_error.retry': 'Try again',
}
