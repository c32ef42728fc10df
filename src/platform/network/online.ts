import type {Net} from './types'

/** Internet that nobody has tested yet counts as there. */
export const isOnline = (net: Net): boolean => net.isConnected && net.isInternetReachable !== false
