import {nfc} from '@/platform/nfc'
import {buildAutoDriveUrl, type VehicleTag} from './autoDriveUrl'

export const isNfcSupported = (): Promise<boolean> => nfc.supported().catch(() => false)
export const isNfcEnabled = (): Promise<boolean> => nfc.enabled().catch(() => true)
export const cancelNfcSession = (): Promise<void> => nfc.cancel().catch(() => {})

/** Waits for a tag. Rejects with the phone's own words. */
export const writeVehicleTag = (tag: VehicleTag): Promise<void> =>
  nfc.writeUri(buildAutoDriveUrl(tag))
