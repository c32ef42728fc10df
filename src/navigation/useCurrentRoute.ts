import {useSyncExternalStore} from 'react'
import {navigationRef} from './ref'

/** The name of the screen in front, for what lies over all of them. */
export const currentRoute = (): string | undefined =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined

export const useCurrentRoute = () =>
  useSyncExternalStore(hear => navigationRef.addListener('state', hear), currentRoute)

/** Whether the live car's screen is in front, whose gauges nothing may cover. */
export const useIsOverGauges = (): boolean => useCurrentRoute() === 'OBDDashboard'
