import {simulatedPhone} from '../simulated/phone'

export type {AndroidAnswer, AndroidPermission, PermissionAnswer, PermissionKind} from './types'

export const {get, request, checkAndroid, requestAndroid} = simulatedPhone.permissions
