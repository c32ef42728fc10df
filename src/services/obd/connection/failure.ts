import {type TextKey, translate} from '@/i18n'
import {LinkError, messageOf} from '../link/errors'

/** Why it didn't work: the key for those who can help, the words for the user. */
export type ConnectionFailure = {key: TextKey | null; message: string}

export const failed = (key: TextKey): ConnectionFailure => ({key, message: translate(key)})

export function failureOf(error: unknown): ConnectionFailure {
  if (error instanceof LinkError) return failed(error.key)
  const message = cleanNativeErrorMessage(messageOf(error))
  return message === CLASSIC_IS_OFF ? failed('obd.bluetooth_off') : {key: null, message}
}

/** What our module for Bluetooth Classic says when Bluetooth is off. */
const CLASSIC_IS_OFF = 'Bluetooth đang tắt - bật Bluetooth rồi thử lại'

/** Without the wrapping in which a native module's words may arrive. */
export const cleanNativeErrorMessage = (message: string): string =>
  /Caused by:(.*)/s.exec(message)?.[1]?.trim() ?? message
