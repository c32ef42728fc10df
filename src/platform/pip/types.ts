import type {Off} from '../types'

/** Picture-in-picture, and whether the system lets the app run on in the background. */
export type Pip = {
  /** From now on leaving the app shows it as a small picture. */
  setPipParams(): Promise<void>
  clearPipParams(): Promise<void>
  isPipSupported(): Promise<boolean>
  /** Rejects when the app stays as it is, also because the user has switched small windows off for it. */
  enterPipMode(): Promise<void>
  isIgnoringBatteryOptimizations(): Promise<boolean>
  onPipModeChanged(listener: (event: {isInPip: boolean}) => void): Off
}
