import {requireNativeModule} from 'expo'
import {AppRegistry} from 'react-native'
import {sharedHold} from './sharedHold'
import type {Runtime} from './types'

type Native = {
  holdTimers(): Promise<void>
  releaseTimers(): Promise<void>
  takeAudioFocus(): Promise<void>
  releaseAudioFocus(): Promise<void>
}

// The system lets JavaScript's timers run while a task does; this one lasts until it is released.
AppRegistry.registerHeadlessTask('TarquelTimers', () => () => new Promise<void>(() => {}))

const native = requireNativeModule<Native>('TarquelRuntime')

export const runtime: Runtime = {
  holdTimers: sharedHold(
    () => native.holdTimers(),
    () => native.releaseTimers(),
  ),
  duck: sharedHold(
    () => native.takeAudioFocus(),
    () => native.releaseAudioFocus(),
  ),
}
