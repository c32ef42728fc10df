import {type NativeModule, requireNativeModule} from 'expo'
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
  onPipModeChanged(listener) {
    const subscription = native.addListener('onPipModeChanged', listener)
    return () => subscription.remove()
  },
}
