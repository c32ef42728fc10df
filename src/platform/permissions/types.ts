export type PermissionKind =
  | 'location'
  /** Granted unless the user allows only an approximate position, which is enough for `location`. */
  | 'preciseLocation'
  | 'backgroundLocation'
  | 'camera'
  | 'photos'
  | 'microphone'
  | 'notifications'

export type PermissionAnswer = {granted: boolean; canAskAgain: boolean}

export type AndroidPermission = 'BLUETOOTH_SCAN' | 'BLUETOOTH_CONNECT' | 'ACCESS_FINE_LOCATION'
export type AndroidAnswer = 'granted' | 'denied' | 'never_ask_again'

export type Permissions = {
  /** The current state. Never asks the user. */
  get(kind: PermissionKind): Promise<PermissionAnswer>
  /** Asks the user, unless Android has an answer already. */
  request(kind: PermissionKind): Promise<PermissionAnswer>
  checkAndroid(name: AndroidPermission): Promise<boolean>
  requestAndroid<Name extends AndroidPermission>(
    names: Name[],
  ): Promise<Record<Name, AndroidAnswer>>
}
