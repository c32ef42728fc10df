export type PermissionKind =
  | 'location'
  /** The user may give the position to within a few kilometres only, which counts as `location`. */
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
  /** Never asks the user. */
  get(kind: PermissionKind): Promise<PermissionAnswer>
  /** May answer at once, without a dialog. */
  request(kind: PermissionKind): Promise<PermissionAnswer>
  checkAndroid(name: AndroidPermission): Promise<boolean>
  requestAndroid<Name extends AndroidPermission>(
    names: Name[],
  ): Promise<Record<Name, AndroidAnswer>>
}
