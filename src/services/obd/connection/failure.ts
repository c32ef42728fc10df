import {type TextKey, translate} from '@/i18n'
import {LinkError, messageOf} from '../link/errors'

/** Why a connection failed: the key for screens that offer help, the message for the user. */
export type ConnectionFailure = {key: TextKey | null; message: string}

export const failed = (key: TextKey): ConnectionFailure => ({key, message: translate(key)})

export function failureOf(error: unknown): ConnectionFailure {
  if (error instanceof LinkError) return failed(error.key)
  const message = cleanNativeErrorMessage(messageOf(error))
  const key = SAID_BY_CLASSIC.get(message)
  return key ? failed(key) : {key: null, message}
}

/** Our module for Bluetooth Classic knows only one language. */
const SAID_BY_CLASSIC = new Map<string, TextKey>([
  ['Bluetooth đang tắt - bật Bluetooth rồi thử lại', 'obd.bluetooth_off'],
  ['Máy này không có Bluetooth', 'obd.bluetooth_unsupported'],
  ['Không kết nối được với thiết bị', 'obd.connect_hw_timeout'],
])

/** Without the wrapping in which a native module's words may arrive. */
export const cleanNativeErrorMessage = (message: string): string =>
  /Caused by:(.*)/s.exec(message)?.[1]?.trim() ?? message
