import {type Bluetooth, type BluetoothDevice, BluetoothError} from '@/platform/bluetooth'
import {inTime} from '@/platform/inTime'
import {ADAPTER_STATE_ERROR_CODES, LinkError, translateBleError} from './errors'
import type {Opening, SerialLine} from './serialLine'
import {chooseSerialService} from './serialService'

const LONG_PACKETS = 512
const DISCOVERED_WITHIN_MS = 12_000

/** Some adapters refuse a connection that asks for long packets; those get a second one without. */
export async function connectWithMtuFallback(
  bluetooth: Bluetooth,
  id: string,
  timeoutMs: number,
  {assertWanted}: Pick<Opening, 'assertWanted'>,
): Promise<BluetoothDevice> {
  try {
    return await bluetooth.connect(id, {mtu: LONG_PACKETS, timeoutMs})
  } catch (error) {
    const hopeless =
      error instanceof BluetoothError && ADAPTER_STATE_ERROR_CODES.includes(error.code)
    if (hopeless) throw translateBleError(error)
  }
  assertWanted()
  await bluetooth.cancel(id).catch(() => {})
  assertWanted()
  try {
    return await bluetooth.connect(id, {timeoutMs})
  } catch (error) {
    throw translateBleError(error)
  }
}

/** Finds the serial service of a connected device and listens to it. */
export async function attachToDevice(
  bluetooth: Bluetooth,
  {id, name}: BluetoothDevice,
  {assertWanted, log, onData, onError, onLost}: Opening,
): Promise<SerialLine> {
  assertWanted()
  let lost = false
  const offDisconnected = bluetooth.onDisconnected(id, error => {
    lost = true
    if (error) log('#disconnect', `BLE - ${error.message}`)
    onLost()
  })
  try {
    const services = await inTime(
      bluetooth.discover(id).catch(error => {
        throw translateBleError(error)
      }),
      DISCOVERED_WITHIN_MS,
      new LinkError('obd.connect_hw_timeout'),
    )
    assertWanted()
    log('#device', `${name ?? '?'} ${id}`)
    const serial = chooseSerialService(services, log)
    if (!serial) {
      log('#error', 'no serial channel (no service with writable + notifiable chars)')
      throw new LinkError('obd.no_serial_channel')
    }
    if (lost) throw new LinkError('obd.connect_hw_timeout')

    const {uuid, transmit, receive} = serial
    log('#tx', `${transmit.uuid} (${transmit.write ? 'write' : 'writeNoResp'})`)
    log('#rx', `${receive.uuid} (${receive.notify ? 'notify' : 'indicate'})`)
    const offReceived = bluetooth.monitor(id, uuid, receive.uuid, (error, base64) => {
      if (error) {
        log('#notify_error', error.message)
        onError(error)
      } else if (base64) onData(base64)
    })
    return {
      transport: 'ble',
      id,
      name,
      write: base64 => bluetooth.write(id, uuid, transmit.uuid, base64, transmit.write),
      detach() {
        offReceived()
        offDisconnected()
      },
    }
  } catch (error) {
    offDisconnected()
    throw error
  }
}
