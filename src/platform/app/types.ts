import type {Off} from '../types'

export type AppState = 'active' | 'inactive' | 'background'

export type Device = {
  /** The name that its owner has given the phone. */
  name: string | null
  /** Version of Android, such as "15". */
  release: string | null
  brand: string | null
  manufacturer: string | null
  model: string | null
  fingerprint: string | null
  apiLevel: number
}

/** Settings from the environment of the build. Any may be missing. */
export type BuildSettings = {
  version?: string
  packageId?: string
  googleClientId?: string
  /** Signing in with Google takes this address without asking. Only the local backend accepts that. */
  localAccount?: string
  pushProjectId?: string
  /** The four digits that pair Bluetooth Classic adapters. */
  obdClassicPin?: string
  /** The hosts of the service's web site, in lower case. Links to their "/connect" pages open the app. */
  webHosts?: string[]
  /** Where the two adapters are sold, unless the server knows better. */
  shopLinks?: {kw905?: string; kw906?: string}
  /** The address of directions on the web, for phones without the map app. */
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
  /** Hears the back key. The newest listener is asked first, until one answers true: it has handled it. */
  onBack(listener: () => boolean): Off
  /** The runtime's own handler runs afterwards. */
  onFatalError(listener: (error: unknown, fatal: boolean) => void): void
  device: Device
  /** May be empty. */
  androidId(): Promise<string>
}
