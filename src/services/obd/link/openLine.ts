import type {Bluetooth, BluetoothDevice} from '@/platform/bluetooth'
import type {BtPairing} from '@/platform/btPairing'
import {attachToDevice, connectWithMtuFallback} from './bleLine'
import {openClassicLine} from './classicLine'
import type {Opening, SerialLine, Transport} from './serialLine'

/** The adapter that the app wants to be linked to. */
export type Target = {transport: Transport; id: string; name: string | null; pin: string}

export type Radios = {bluetooth: Bluetooth; btPairing: BtPairing}

/** Makes the connection, unless the phone has handed back one that still stands. */
export async function openLine(
  {bluetooth, btPairing}: Radios,
  target: Target,
  opening: Opening,
  timeoutMs: number,
  linked?: BluetoothDevice,
): Promise<SerialLine> {
  if (target.transport === 'classic') return openClassicLine(btPairing, target, opening)
  const device = linked ?? (await connectWithMtuFallback(bluetooth, target.id, timeoutMs, opening))
  return attachToDevice(bluetooth, device, opening)
}

/** Also ends a connection that is still being made. */
export const closeConnection = (
  {bluetooth, btPairing}: Radios,
  {transport, id}: Target,
): Promise<void> => (transport === 'ble' ? bluetooth.cancel(id) : btPairing.disconnectClassic())

/** Whether closing an older target's connection would close the present one's. */
export const sharesConnection = (older: Target, present: Target | null): boolean =>
  present !== null &&
  present !== older &&
  present.transport === older.transport &&
  (present.transport === 'classic' || present.id === older.id)
