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
    /** The client's own number, for the log. */
    readonly nativeCode: number | null = null,
    /** The system's own words. */
    readonly reason: string | null = null,
  ) {
    super(message)
    this.name = 'BluetoothError'
  }
}
