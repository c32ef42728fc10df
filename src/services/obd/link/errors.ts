import {type TextKey, translate} from '@/i18n'
import {BluetoothError, type BluetoothErrorCode} from '@/platform/bluetooth'

type LinkErrorCode =
  'CONNECT_IN_PROGRESS' | 'BT_OFF' | 'BT_UNSUPPORTED' | 'BT_TIMEOUT' | 'SCAN_START_FAILED'

/** Its message is for the user, in the language of the moment. */
export class LinkError extends Error {
  /** How long the phone will go on refusing to scan. */
  cooldownMs?: number

  constructor(
    readonly key: TextKey,
    readonly code?: LinkErrorCode,
  ) {
    super(translate(key))
    this.name = 'LinkError'
  }
}

const texts: Record<Exclude<LinkErrorCode, 'CONNECT_IN_PROGRESS'>, TextKey> = {
  BT_OFF: 'obd.bluetooth_off',
  BT_UNSUPPORTED: 'obd.bluetooth_unsupported',
  BT_TIMEOUT: 'obd.bluetooth_unavailable',
  SCAN_START_FAILED: 'obd.scan_start_failed',
}

export const bleError = (code: keyof typeof texts): LinkError => new LinkError(texts[code], code)

/** States of the phone's Bluetooth that trying again can't change. */
export const ADAPTER_STATE_ERROR_CODES: readonly BluetoothErrorCode[] = [
  'off',
  'unsupported',
  'unauthorized',
  'unknown',
  'resetting',
]

/** The link's error for one of the Bluetooth client; any other stays what it is. */
export function translateBleError(error: unknown): unknown {
  if (!(error instanceof BluetoothError)) return error
  switch (error.code) {
    case 'off':
      return bleError('BT_OFF')
    case 'unsupported':
      return bleError('BT_UNSUPPORTED')
    case 'unauthorized':
    case 'unknown':
    case 'resetting':
      return bleError('BT_TIMEOUT')
    case 'scan_start':
      return bleError('SCAN_START_FAILED')
    case 'connection':
      return new LinkError('obd.connect_hw_timeout')
    default:
      return error
  }
}

export const messageOf = (error: unknown): string =>
  (error instanceof Error && error.message) || 'unknown'
