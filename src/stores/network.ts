import {create} from 'zustand'

type NetworkStatus = {
  /** True until the phone has said otherwise. */
  isOnline: boolean
  patch(partial: Partial<Pick<NetworkStatus, 'isOnline'>>): void
}

export const useNetworkStatusStore = create<NetworkStatus>(set => ({
  isOnline: true,
  patch: partial => set(partial),
}))
