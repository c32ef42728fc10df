import type {TextKey} from '@/i18n'
import {useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import type {GaugeClusterProps} from '../cluster/clusterProps'
import type {MapDialog} from '../map/LiveMap'
import {handlePressPip, usePipSupported} from '../pip/enterPip'
import {useSpeedWarning} from '../speedSign/useSpeedWarning'
import {type Tool, ToolsSheet} from './ToolsSheet'

/** What is open over the gauges; never two at a time. */
export type Opened = 'tools' | 'sign' | 'customPids' | 'styles' | MapDialog

type Props = Pick<GaugeClusterProps, 'vehicle' | 'car' | 'map'> & {
  canCarryMap: boolean
  hasMap: boolean
  hasCustomPids: boolean
  open(opened: Opened | null): void
  tell(text: TextKey): void
}

/** The menu behind the cockpit's "more" button, with the tools that make sense at this moment. */
export function CockpitTools({vehicle, car, map, open, tell, ...has}: Props) {
  const canShrink = usePipSupported() && car.isConnected
  const {mode, toggle: toggleTheme} = useCockpitThemeStore()
  const {isOn: warns, handleToggleSpeedLimitWarning} = useSpeedWarning(tell)
  const isElectric = vehicle.fuelKey === 'dien'
  const isLight = mode === 'light'

  const tools: (Tool | false)[] = [
    has.canCarryMap && {
      icon: 'map-marked-alt',
      label: 'obd.map_settings_group',
      spoken: 'obd.map_toggle',
      isActive: map.isOn,
      onPress: map.toggle,
    },
    has.hasMap && {
      icon: isElectric ? 'charging-station' : 'gas-pump',
      label: isElectric ? 'obd.tile_stations_charging' : 'obd.tile_stations',
      spoken: isElectric ? 'obd.stations_toggle_charging' : 'obd.stations_toggle',
      isActive: map.hasStations,
      onPress: map.toggleStations,
    },
    {
      icon: 'tachometer-alt',
      label: 'obd.tile_speed_limit',
      isActive: warns,
      onPress: handleToggleSpeedLimitWarning,
    },
    has.hasCustomPids && {
      icon: 'microchip',
      label: 'obd.tile_custom_pid',
      spoken: 'obd.a11y_custom_pid',
      onPress: () => open('customPids'),
    },
    {
      icon: isLight ? 'moon' : 'sun',
      label: 'obd.tile_theme',
      spoken: isLight ? 'obd.a11y_mode_dark' : 'obd.a11y_mode_light',
      onPress: toggleTheme,
    },
    {
      icon: 'palette',
      label: 'obd.tile_palette',
      spoken: 'obd.a11y_palette',
      onPress: () => open('styles'),
    },
    canShrink && {
      icon: 'compress',
      label: 'obd.tile_pip',
      spoken: 'obd.a11y_pip',
      onPress: handlePressPip,
    },
  ]
  return <ToolsSheet tools={tools.filter(tool => tool !== false)} onClose={() => open(null)} />
}
