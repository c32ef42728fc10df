import type {Net} from './types'

/** Until the phone has tested whether the internet can be reached, it counts as reachable. */
export const isOnline = (net: Net): boolean => net.isConnected && net.isInternetReachable !== false
