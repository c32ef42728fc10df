import type {Off} from '../types'

export type ClassicDevice = {address: string; name: string; bonded: boolean}

/** The serial link to an adapter over Bluetooth Classic; there is at most one. */
export type BtPairing = {
  /** Resolves once the link is open; rejects with a text for the user. */
  connectClassic(address: string, pin: string): Promise<void>
  /** Resolves when the bytes are written. */
  writeClassic(base64: string): Promise<void>
  /** Also ends a `connectClassic` that is still waiting. */
  disconnectClassic(): Promise<void>
  /** The devices paired in the phone's settings, wherever they are. */
  discoverDevices(): Promise<ClassicDevice[]>
  /** Whether a paired device answers now and is free. Leaves the serial link alone. */
  isInReach(address: string): Promise<boolean>
  /** Tells the phone which devices may wake the app. Our module ignores it. */
  syncAutoWakeDevices(first: string[], second: string[]): Promise<void>
  /** Received bytes in Base64, in the order of arrival. */
  onClassicData(listener: (event: {data: string}) => void): Off
  onClassicDisconnected(listener: (event: {reason?: string}) => void): Off
}
