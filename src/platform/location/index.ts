import * as Expo from 'expo-location'
import type {Location} from './types'

export type {Fix} from './types'

export const location: Location = {
  current: () => Expo.getCurrentPositionAsync({accuracy: Expo.Accuracy.Balanced}),
  lastKnown: maxAge => Expo.getLastKnownPositionAsync({maxAge}),
  async watch(listener) {
    const subscription = await Expo.watchPositionAsync(
      {accuracy: Expo.Accuracy.High, timeInterval: 1000, distanceInterval: 0},
      listener,
    )
    return () => subscription.remove()
  },
  servicesOn: () => Expo.hasServicesEnabledAsync(),
  askServicesOn: () => Expo.enableNetworkProviderAsync(),
}
