import {type NativeModule, requireNativeModule} from 'expo'
import {offOf} from '../off'
import {withOwnText} from '../ownText'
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

export const btPairing: BtPairing = {
  connectClassic: (address, pin) => withOwnText(native.connectClassic(address, pin)),
  writeClassic: base64 => withOwnText(native.writeClassic(base64)),
  disconnectClassic: () => native.disconnectClassic(),
  discoverDevices: () => withOwnText(native.discoverDevices()),
  isInReach: address => withOwnText(native.isInReach(address)),
  syncAutoWakeDevices: (first, second) => native.syncAutoWakeDevices(first, second),
  onClassicData: listener => offOf(native.addListener('onClassicData', listener)),
  onClassicDisconnected: listener => offOf(native.addListener('onClassicDisconnected', listener)),
}
