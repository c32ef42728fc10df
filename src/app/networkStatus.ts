import {onChange, state} from '@/platform/network'
import {isOnline} from '@/platform/network/online'
import type {Net} from '@/platform/network/types'
import {useNetworkStatusStore} from '@/stores/network'

let started = false

/** Feeds the store for the rest of the process; `onBackOnline` also runs once when the start is online. */
export function startNetworkStatusListener(onBackOnline: () => void = () => {}): void {
  if (started) return
  started = true
  let wasOffline = false

  function report(net: Net, mayHaveWaited: boolean) {
    const online = isOnline(net)
    useNetworkStatusStore.getState().patch({isOnline: online})
    if (online && mayHaveWaited) onBackOnline()
    wasOffline = !online
  }

  state().then(
    net => report(net, true),
    () => {},
  )
  onChange(net => report(net, wasOffline))
}
