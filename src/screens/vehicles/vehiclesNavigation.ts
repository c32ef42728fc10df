import type {CompositeNavigationProp, NavigationProp} from '@react-navigation/native'
import type {NativeStackNavigationProp} from '@react-navigation/native-stack'
import type {RootRoutes, VehiclesRoutes} from '@/navigation/routes'

/** From a screen of the vehicles tab: its own stack, and everything above the tabs. */
export type VehiclesNavigation = CompositeNavigationProp<
  NativeStackNavigationProp<VehiclesRoutes>,
  NavigationProp<RootRoutes>
>
