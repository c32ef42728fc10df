import {simulatedPhone} from '../simulated/phone'

export type * from './types'

export const {
  connectClassic,
  writeClassic,
  disconnectClassic,
  discoverDevices,
  syncAutoWakeDevices,
  onClassicData,
  onClassicDisconnected,
} = simulatedPhone.btPairing
