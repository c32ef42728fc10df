import {useMemo} from 'react'
import {useStore} from 'zustand'
import {roughly} from '@/api/weather'
import {flag} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {hasFeature} from '@/region'
import {useStoredSwitch} from '@/screens/liveCar/cockpit/useStoredSwitch'
import type {Positions} from '@/screens/liveCar/position/positions'
import {useVehicleRegionScope} from '@/stores/region'
import {useCockpitWeather} from './useCockpitWeather'

const rainEffect = stored('obd_live_rain_fx', flag)

/** The sky over the vehicle, and whether its rain is to be seen. */
export function useSky(vehicleId: number, positions: Positions, isDemo: boolean) {
  const isOffered = hasFeature('weather', useVehicleRegionScope(vehicleId))
  const [hasRain, toggleRainFx] = useStoredSwitch(rainEffect, true)
  // The next kilometre has a sky of its own, not the next metre.
  const lat = useStore(positions, ({position}) => position && roughly(position.lat))
  const lng = useStore(positions, ({position}) => position && roughly(position.lng))
  const place = useMemo(() => (lat === null || lng === null ? null : {lat, lng}), [lat, lng])
  const weather = useCockpitWeather(place, isDemo, isOffered)
  return {weather, hasRain, toggleRainFx}
}
