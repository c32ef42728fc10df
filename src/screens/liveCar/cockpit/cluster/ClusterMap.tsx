import {useNavigation} from '@react-navigation/native'
import {useStore} from 'zustand'
import {type TextKey, useT} from '@/i18n'
import type {ShownVehicle} from '@/screens/liveCar/car/useShownVehicle'
import {LiveMap, type MapDialog} from '@/screens/liveCar/cockpit/map/LiveMap'
import {useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import type {HudSizes} from '../hud/hudSizes'
import type {PlacedStation} from '../map/stationFeed'
import type {GaugeClusterProps} from './clusterProps'

type Props = Pick<GaugeClusterProps, 'vehicle' | 'positions' | 'map'> & {
  hudSizes: HudSizes
  edgeColor: string
  sideInset: number
  open(dialog: MapDialog): void
}

const REFUEL_LABELS: Partial<Record<ShownVehicle['fuelKey'], TextKey>> = {
  dien: 'home.refuel_short_dien',
  dau: 'home.refuel_short_dau',
}

/** The map between the gauges. It alone is drawn anew at each position. */
export function ClusterMap({vehicle, positions, map, hudSizes, ...placed}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const position = useStore(positions, state => state.position)
  const mode = useCockpitThemeStore(state => state.mode)
  const isElectric = vehicle.fuelKey === 'dien'

  function handlePressStation({name, addr}: PlacedStation): void {
    const pickedStation = addr ? `${name} - ${addr}` : name
    navigation.navigate('AddRefuel', {pickedStation, vehicleId: vehicle.id})
  }

  return (
    <LiveMap
      {...placed}
      position={position}
      guide={map.guide}
      mode={mode}
      stations={map.hasStations ? map.stations : undefined}
      stationsMode={isElectric ? 'charging' : 'fuel'}
      // An electric car has no refuel to log.
      onPressStation={isElectric ? undefined : handlePressStation}
      quickRefuelLabel={t(REFUEL_LABELS[vehicle.fuelKey] ?? 'home.refuel_short_xang')}
      navTopOffset={hudSizes.height}
    />
  )
}
