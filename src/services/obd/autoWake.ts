import {btPairing} from '@/platform/btPairing'

/** No adapter may wake the app by itself; this also takes back what an older version registered. */
export async function syncAutoWakeDevices(): Promise<void> {
  await btPairing.syncAutoWakeDevices([], []).catch(() => {})
}
