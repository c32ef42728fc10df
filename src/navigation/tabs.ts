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

/** From anywhere. Without going back to the tabs there are, a second set would open above them. */
export const openTab = (navigation: Navigation, tab: NavigatorScreenParams<TabRoutes>): void =>
  navigation.navigate('Tabs', tab, {pop: true})

/** The tab applies the same choice again only when the time has changed. */
export const openReminders = (navigation: Navigation, vehicleId?: number): void =>
  openTab(navigation, {
    screen: 'Management',
    params: {tab: 0, ...(vehicleId && {vehicleId}), _ts: Date.now()},
  })
