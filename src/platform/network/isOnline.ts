import type {Net} from './types'

/** An unknown reachability counts as reachable; many networks never say. */
export const isOnline = (net: Net): boolean => net.isConnected && net.isInternetReachable !== false
