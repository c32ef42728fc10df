import * as Expo from 'expo-notifications'
import {offOf} from '../off'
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
  onReceived: listener =>
    offOf(Expo.addNotificationReceivedListener(notification => listener(dataOf(notification)))),
  onTap: listener =>
    offOf(
      Expo.addNotificationResponseReceivedListener(({notification}) =>
        listener(dataOf(notification)),
      ),
    ),
}
