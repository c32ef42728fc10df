import {isOnline, type Net, network} from '@/platform/network'
import {useNetworkStatusStore} from '@/stores/network'
import {flushAllQueues} from '@/sync/flushAllQueues'
import {refreshPendingSyncCount} from '@/sync/obdQueues'

let started = false

/** For the rest of the process: tells the store, and sends what waited once the phone is online. */
export function startNetworkStatusListener(): void {
  if (started) return
  started = true
  refreshPendingSyncCount()
  let wasOffline = false

  function report(net: Net, mayHaveWaited: boolean) {
    const online = isOnline(net)
    useNetworkStatusStore.getState().patch({isOnline: online})
    if (online && mayHaveWaited) flushAllQueues()
    wasOffline = !online
  }

  network.state().then(
    net => report(net, true),
    () => {},
  )
  network.onChange(net => report(net, wasOffline))
}
