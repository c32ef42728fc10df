import {simulatedPhone} from '../simulated/phone'
import type {Bluetooth} from './types'

export {BluetoothError, type BluetoothErrorCode} from './error'
export type * from './types'

export const bluetooth: Bluetooth = simulatedPhone.bluetooth
