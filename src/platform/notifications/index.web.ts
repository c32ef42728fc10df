import {simulatedPhone} from '../simulated/phone'
import type {Notifications} from './types'

export type {NotificationData} from './types'

export const notifications: Notifications = simulatedPhone.notifications
