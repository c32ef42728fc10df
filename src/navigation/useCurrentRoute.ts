import {useSyncExternalStore} from 'react'
import {navigationRef} from './ref'

const nameNow = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined)

/** The name of the screen in front, for what lies over all of them. */
export const useCurrentRoute = (): string | undefined =>
  useSyncExternalStore(hear => navigationRef.addListener('state', hear), nameNow)
