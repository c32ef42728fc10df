import type {AxiosAdapter} from 'axios'
import type {Off} from '../types'

export type Net = {isConnected: boolean; isInternetReachable: boolean | null}

export type Network = {
  state(): Promise<Net>
  /** May report before the first `state()` has answered. */
  onChange(listener: (net: Net) => void): Off
  /** The HTTP client's transport; its own where undefined. */
  httpAdapter: AxiosAdapter | undefined
}
