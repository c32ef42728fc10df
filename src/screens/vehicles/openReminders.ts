import type {NavigationProp} from '@react-navigation/native'
import type {RootRoutes} from '@/navigation/routes'

/** The tab applies the same choice again only when the time has changed. */
export const openReminders = (
  navigation: Pick<NavigationProp<RootRoutes>, 'navigate'>,
  vehicleId: number,
): void =>
  navigation.navigate('Tabs', {
    screen: 'Management',
    params: {tab: 0, vehicleId, _ts: Date.now()},
  })
