import type {
  NavigationContainerRef,
  NavigationProp,
  NavigatorScreenParams,
} from '@react-navigation/native'
import type {RootRoutes, TabRoutes} from './routes'

export type Navigation = Pick<
  NavigationContainerRef<RootRoutes> | NavigationProp<RootRoutes>,
  'navigate'
>

/** Opens a tab from any screen. `pop` goes back to the tabs; else a second set of them would open above. */
export const openTab = (navigation: Navigation, tab: NavigatorScreenParams<TabRoutes>): void =>
  navigation.navigate('Tabs', tab, {pop: true})

/** The new `_ts` makes the tab apply the choice again, even if it is the same. */
export const openReminders = (navigation: Navigation, vehicleId?: number): void =>
  openTab(navigation, {
    screen: 'Management',
    params: {tab: 0, ...(vehicleId && {vehicleId}), _ts: Date.now()},
  })
