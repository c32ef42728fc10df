import type {AxiosAdapter} from 'axios'
import type {Off} from '../types'

export type Net = {isConnected: boolean; isInternetReachable: boolean | null}

export type Network = {
  state(): Promise<Net>
  /** The listener may be called before `state()` has answered. */
  onChange(listener: (net: Net) => void): Off
  /** What the HTTP client sends requests with. Undefined: its usual way. */
  httpAdapter: AxiosAdapter | undefined
}
