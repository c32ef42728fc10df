import type {IconName} from '@/components/icons/Icon'
import type {TextKey} from '@/i18n'

type Month = {monthKey: TextKey; items: readonly {icon: IconName; key: TextKey}[]}

/** The newest month first. */
export const WHATS_NEW: readonly Month[] = [
  {
    monthKey: 'whats_new.month_2026_11',
    items: [
      {icon: 'search', key: 'whats_new.pid_coverage'},
      {icon: 'tachometer-alt', key: 'whats_new.odometer_digits'},
      {icon: 'tachometer-alt', key: 'whats_new.odo_auto_accuracy'},
      {icon: 'gas-pump', key: 'whats_new.refuel_efficiency_color'},
      {icon: 'bell', key: 'whats_new.speed_camera_voice'},
      {icon: 'heartbeat', key: 'whats_new.health_line_color'},
      {icon: 'chart-line', key: 'whats_new.fuel_cost_trend_badge'},
      {icon: 'id-badge', key: 'whats_new.hide_my_email_note'},
      {icon: 'directions', key: 'whats_new.route_alternatives'},
      {icon: 'map-marker-alt', key: 'whats_new.saved_places_redesign'},
      {icon: 'charging-station', key: 'whats_new.station_icon_by_fuel'},
    ],
  },
]
