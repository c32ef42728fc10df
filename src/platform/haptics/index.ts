import * as Expo from 'expo-haptics'
import type {Haptics} from './types'

export const haptics: Haptics = {
  light: () => Expo.impactAsync(Expo.ImpactFeedbackStyle.Light),
  success: () => Expo.notificationAsync(Expo.NotificationFeedbackType.Success),
  error: () => Expo.notificationAsync(Expo.NotificationFeedbackType.Error),
}
