import {simulatedPhone} from '../simulated/phone'

export type {Notice, NotificationData} from './types'

export const {show, cancel, setBadge, clearTray, pushToken, setForegroundRule, onReceived, onTap} =
  simulatedPhone.notifications
