import {simulatedPhone} from '../simulated/phone'

export type {Pip} from './types'

export const {
  setPipParams,
  clearPipParams,
  isPipSupported,
  enterPipMode,
  isIgnoringBatteryOptimizations,
  onPipModeChanged,
} = simulatedPhone.pip
