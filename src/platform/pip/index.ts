import {type NativeModule, requireNativeModule} from 'expo'
import {offOf} from '../off'
import {withOwnText} from '../ownText'
import type {Pip} from './types'

type Events = {onPipModeChanged(event: {isInPip: boolean}): void}
type Calls = Omit<Pip, keyof Events>

const native = requireNativeModule<InstanceType<typeof NativeModule<Events>> & Calls>('TarquelPip')

export const pip: Pip = {
  setPipParams: () => native.setPipParams(),
  clearPipParams: () => native.clearPipParams(),
  isPipSupported: () => native.isPipSupported(),
  enterPipMode: () => withOwnText(native.enterPipMode()),
  isIgnoringBatteryOptimizations: () => native.isIgnoringBatteryOptimizations(),
  onPipModeChanged: listener => offOf(native.addListener('onPipModeChanged', listener)),
}
