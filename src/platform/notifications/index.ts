import * as Expo from 'expo-notifications'
import type {NotificationData, Notifications} from './types'

export type {NotificationData} from './types'

const dataOf = ({request}: Expo.Notification): NotificationData => request.content.data ?? {}

export const notifications: Notifications = {
  async show({title, body, data}) {
    await Expo.scheduleNotificationAsync({content: {title, body, data}, trigger: null})
  },
  cancel: id => Expo.cancelScheduledNotificationAsync(id),
  async setBadge(count) {
    await Expo.setBadgeCountAsync(count)
  },
  clearTray: () => Expo.dismissAllNotificationsAsync(),
  async pushToken(projectId) {
    const token = await Expo.getExpoPushTokenAsync(projectId ? {projectId} : undefined)
    return token.data
  },
  setForegroundRule(shows) {
    Expo.setNotificationHandler({
      async handleNotification(notification) {
        const shown = shows(dataOf(notification))
        return {
          shouldShowBanner: shown,
          shouldShowList: shown,
          shouldPlaySound: shown,
          shouldSetBadge: shown,
        }
      },
    })
  },
  onReceived(listener) {
    const subscription = Expo.addNotificationReceivedListener(notification =>
      listener(dataOf(notification)),
    )
    return () => subscription.remove()
  },
  onTap(listener) {
    const subscription = Expo.addNotificationResponseReceivedListener(({notification}) =>
      listener(dataOf(notification)),
    )
    return () => subscription.remove()
  },
}
