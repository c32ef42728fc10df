import type {Off} from '../types'

/** Picture-in-picture, and whether the system lets the app run on in the background. */
export type Pip = {
  /** From now on the app shrinks to picture-in-picture when the user leaves it. */
  setPipParams(): Promise<void>
  clearPipParams(): Promise<void>
  isPipSupported(): Promise<boolean>
  /** Shrinks the app now. Rejects when that fails, also if the user has forbidden it in the settings. */
  enterPipMode(): Promise<void>
  isIgnoringBatteryOptimizations(): Promise<boolean>
  onPipModeChanged(listener: (event: {isInPip: boolean}) => void): Off
}
