export type BluetoothErrorCode =
  | 'off'
  | 'unsupported'
  | 'unauthorized'
  | 'unknown'
  | 'resetting'
  | 'scan_start'
  | 'connection'
  | 'other'

export class BluetoothError extends Error {
  constructor(
    readonly code: BluetoothErrorCode,
    message: string,
    /** The error number of the package, for the log. */
    readonly nativeCode: number | null = null,
    /** The phone's own message. */
    readonly reason: string | null = null,
  ) {
    super(message)
    this.name = 'BluetoothError'
  }
}
