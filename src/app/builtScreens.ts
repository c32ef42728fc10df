import {type ComponentType, createElement, lazy, Suspense} from 'react'
import {LoadingView} from '@/components/LoadingView'
import type {ScreenName} from '@/navigation/routes'
import {PlaceholderScreen} from './PlaceholderScreen'

// biome-ignore lint/suspicious/noExplicitAny: each screen declares the props of its own route
type Screen = ComponentType<any>

/**
 * The screens that stand; each loads when it is first opened. Every other route shows one shared
 * placeholder, so this list tells what is still missing.
 */
const BUILT_SCREENS: Partial<Record<ScreenName, () => Promise<{default: Screen}>>> = {
  AddOdometer: () => import('@/screens/odometer/AddOdometerScreen'),
  AddRefuel: () => import('@/screens/refuels/AddRefuelScreen'),
  AddVehicle: () => import('@/screens/vehicles/AddVehicleScreen'),
  EditOdometer: () => import('@/screens/odometer/EditOdometerScreen'),
  EditRefuel: () => import('@/screens/refuels/EditRefuelScreen'),
  EditVehicle: () => import('@/screens/vehicles/EditVehicleScreen'),
  OdometerList: () => import('@/screens/odometer/OdometerListScreen'),
  RefuelsList: () => import('@/screens/refuels/RefuelsListScreen'),
  VehiclesList: () => import('@/screens/vehicles/VehiclesScreen'),
  VehicleDetail: () => import('@/screens/vehicles/VehicleDetailScreen'),
  VehicleTransferRequests: () => import('@/screens/vehicles/VehicleTransferRequestsScreen'),
}

export const isScreenBuilt = (name: ScreenName): boolean => name in BUILT_SCREENS

const components = new Map<ScreenName, Screen>()

/** Always the same component for the same name, or the navigator would mount it anew. */
export function screenNamed(name: ScreenName): Screen {
  const load = BUILT_SCREENS[name]
  if (!load) return PlaceholderScreen
  const known = components.get(name)
  if (known) return known
  const Loaded = lazy(load)
  const component: Screen = props =>
    createElement(Suspense, {fallback: createElement(LoadingView)}, createElement(Loaded, props))
  components.set(name, component)
  return component
}
