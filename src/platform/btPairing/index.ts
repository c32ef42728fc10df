import {type NativeModule, requireNativeModule} from 'expo'
import type {BtPairing} from './types'

export type * from './types'

type Events = {
  onClassicData(event: {data: string}): void
  onClassicDisconnected(event: {reason?: string}): void
}
type Calls = Omit<BtPairing, keyof Events>

const native = requireNativeModule<InstanceType<typeof NativeModule<Events>> & Calls>(
  'TarquelBtPairing',
)

const btPairing: BtPairing = {
  connectClassic: (address, pin) => native.connectClassic(address, pin),
  writeClassic: base64 => native.writeClassic(base64),
  disconnectClassic: () => native.disconnectClassic(),
  discoverDevices: () => native.discoverDevices(),
  syncAutoWakeDevices: (first, second) => native.syncAutoWakeDevices(first, second),
  onClassicData(listener) {
    const subscription = native.addListener('onClassicData', listener)
    return () => subscription.remove()
  },
  onClassicDisconnected(listener) {
    const subscription = native.addListener('onClassicDisconnected', listener)
    return () => subscription.remove()
  },
}

export const {
  connectClassic,
  writeClassic,
  disconnectClassic,
  discoverDevices,
  syncAutoWakeDevices,
  onClassicData,
  onClassicDisconnected,
} = btPairing
