import {simulatedPhone} from '../simulated/phone'
import type {Notifications} from './types'

export type {Notice, NotificationData} from './types'

export const notifications: Notifications = simulatedPhone.notifications
