import {useEffect, useState} from 'react'
import {flag} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import type {ShownVehicle} from '@/screens/liveCar/car/useShownVehicle'
import {useStoredSwitch} from '@/screens/liveCar/cockpit/useStoredSwitch'
import type {Positions} from '@/screens/liveCar/position/positions'
import {useAuthStore} from '@/stores/auth'
import {useNetworkStatusStore} from '@/stores/network'
import {type RouteGuide, useRouteGuide} from './routeGuide'
import {createStationFeed, type PlacedStation} from './stationFeed'

export type MapFeed = {
  isOn: boolean
  toggle(): void
  /** False once the network has been away for a while. */
  isAvailable: boolean
  hasStations: boolean
  toggleStations(): void
  /** Stays the same list object until other stations come. */
  stations: readonly PlacedStation[]
  guide: RouteGuide
}

const OFFLINE_MS = 8000

const mapSwitch = stored('obd_live_map_on', flag)
const stationSwitch = stored('obd_live_map_stations_on', flag)

/** What the cockpit's map shows around the vehicle. */
export function useMapFeed({id, fuelKey}: ShownVehicle, positions: Positions): MapFeed {
  const isTester = useAuthStore(({user}) => user?.can_export_obd_log === true)
  const [isOn, toggle] = useStoredSwitch(mapSwitch, isTester)
  const [hasStations, toggleStations] = useStoredSwitch(stationSwitch, true)
  const [stations, setStations] = useState<readonly PlacedStation[]>([])
  const [feed] = useState(() => createStationFeed(setStations))
  const isElectric = fuelKey === 'dien'
  const isAvailable = useMapAvailable()
  const guide = useRouteGuide(isElectric)

  useEffect(() => {
    if (!isOn || !hasStations) return
    const look = () => {
      const {position} = positions.getState()
      if (position) feed.look(position, {vehicleId: id, isElectric})
    }
    look()
    return positions.subscribe(look)
  }, [isOn, hasStations, positions, feed, id, isElectric])

  return {isOn, toggle, isAvailable, hasStations, toggleStations, stations, guide}
}

/** A short gap in the network doesn't take the map away. */
function useMapAvailable(): boolean {
  const isOnline = useNetworkStatusStore(network => network.isOnline)
  const [isAvailable, setAvailable] = useState(true)
  useEffect(() => {
    if (isOnline) return setAvailable(true)
    const timer = setTimeout(() => setAvailable(false), OFFLINE_MS)
    return () => clearTimeout(timer)
  }, [isOnline])
  return isAvailable
}
