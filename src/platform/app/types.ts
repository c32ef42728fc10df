import type {Off} from '../types'

export type AppState = 'active' | 'inactive' | 'background'

export type Device = {
  /** The phone's name as its owner sees it. */
  name: string | null
  /** Version of Android, such as "15". */
  release: string | null
  brand: string | null
  manufacturer: string | null
  model: string | null
  fingerprint: string | null
  apiLevel: number
}

/** What the build was made with; anything may be missing. */
export type BuildSettings = {
  version?: string
  packageId?: string
  googleClientId?: string
  /** Signs in unasked on the local backend, which takes anybody's word. Every other one refuses it. */
  localAccount?: string
  pushProjectId?: string
  /** For Bluetooth Classic adapters; four digits. */
  obdClassicPin?: string
  /** Of the service's web site, in lower case: their "/connect" pages open the app. */
  webHosts?: string[]
  /** Where the two adapters are sold, unless the server knows better. */
  shopLinks?: {kw905?: string; kw906?: string}
  /** Directions in a browser, for phones without the map app. */
  mapsUrl?: string
  /** Missing or blank ids switch that kind of ad off. */
  admob?: {
    androidBannerAdUnitId?: string
    androidInterstitialAdUnitId?: string
    androidAppOpenAdUnitId?: string
    androidNativeAdUnitId?: string
  }
}

export type App = {
  state(): AppState
  onState(listener: (state: AppState) => void): Off
  /** The newest listener is asked first; true means that it took the key. */
  onBack(listener: () => boolean): Off
  /** The runtime's own handler runs afterwards. */
  onFatalError(listener: (error: unknown, fatal: boolean) => void): void
  device: Device
  /** May be empty. */
  androidId(): Promise<string>
}
