import {simulatedPhone} from '../simulated/phone'

export {BluetoothError, type BluetoothErrorCode} from './error'
export type * from './types'

export const {
  state,
  onState,
  enable,
  disable,
  scan,
  stopScan,
  connect,
  cancel,
  discover,
  write,
  monitor,
  onDisconnected,
  onRestored,
  destroy,
} = simulatedPhone.bluetooth
