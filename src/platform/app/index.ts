import * as Application from 'expo-application'
import * as ExpoDevice from 'expo-device'
import {AppState, BackHandler} from 'react-native'
import {offOf} from '../off'
import type {App, AppState as State} from './types'

export {afterAnimations} from './afterAnimations'
export {build} from './build'
export type {BuildSettings, Device} from './types'

const known = (state: string | null): State =>
  state === 'background' || state === 'inactive' ? state : 'active'

export const app: App = {
  state: () => known(AppState.currentState),
  onState: listener => offOf(AppState.addEventListener('change', state => listener(known(state)))),
  onBack: listener => offOf(BackHandler.addEventListener('hardwareBackPress', listener)),
  onFatalError(listener) {
    const runtimes = ErrorUtils.getGlobalHandler()
    ErrorUtils.setGlobalHandler((error: unknown, fatal) => {
      listener(error, fatal === true)
      runtimes?.(error, fatal)
    })
  },
  device: {
    name: ExpoDevice.deviceName,
    release: ExpoDevice.osVersion,
    brand: ExpoDevice.brand,
    manufacturer: ExpoDevice.manufacturer,
    model: ExpoDevice.modelName,
    fingerprint: ExpoDevice.osBuildFingerprint,
    apiLevel: ExpoDevice.platformApiLevel ?? 0,
  },
  androidId: async () => Application.getAndroidId(),
}
