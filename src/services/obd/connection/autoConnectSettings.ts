import {create} from 'zustand'
import {flag} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {syncAutoWakeDevices} from '../autoWake'

const masterSwitch = stored('obd_auto_connect_master_enabled', flag)

type AutoConnectSettings = {
  enabled: boolean
  /** The user has unlinked the car by hand: nothing connects by itself until they connect again. */
  sessionSuppressed: boolean
  loadSaved(): Promise<void>
  setEnabled(enabled: boolean): void
  suppressForSession(): void
  clearSessionSuppression(): void
}

/** Whether the app may connect a paired adapter by itself. */
export const useObdAutoConnectSettingsStore = create<AutoConnectSettings>(set => ({
  enabled: true,
  sessionSuppressed: false,
  loadSaved: async () => set({enabled: await masterSwitch.getOr(true)}),
  setEnabled(enabled) {
    set({enabled})
    masterSwitch.set(enabled).catch(() => {})
    syncAutoWakeDevices()
  },
  suppressForSession: () => set({sessionSuppressed: true}),
  clearSessionSuppression: () => set({sessionSuppressed: false}),
}))
