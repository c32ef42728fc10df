import NetInfo, {type NetInfoState} from '@react-native-community/netinfo'
import type {Net, Network} from './types'

export {isOnline} from './online'
export type {Net} from './types'

const seen = (state: NetInfoState): Net => ({
  isConnected: state.isConnected === true,
  isInternetReachable: state.isInternetReachable,
})

export const network: Network = {
  state: async () => seen(await NetInfo.fetch()),
  onChange: listener => NetInfo.addEventListener(state => listener(seen(state))),
  httpAdapter: undefined,
}
