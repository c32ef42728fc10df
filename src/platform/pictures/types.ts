import type {Ref} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'

export type Picture = {uri: string; mimeType?: string}

export type Pictures = {
  /** Asks for the camera itself and rejects on a refusal; null when the user cancels. */
  take(options: {quality: number}): Promise<Picture | null>
  /** `crop` lets the user cut the picture to that ratio. */
  pick(options: {quality: number; crop?: [number, number]}): Promise<Picture | null>
  /** Gives a JPEG, scaled to the width when there is one. */
  reencode(uri: string, options: {width?: number; quality: number}): Promise<string>
  /** Latin blocks in reading order. */
  readText(uri: string): Promise<{text: string}[]>
}

export type Camera = {
  /** Takes a picture without a sound and gives its address. */
  still(quality: number): Promise<string>
}

/** Shows what the back camera sees. */
export type CameraPreviewProps = {ref?: Ref<Camera>; style?: StyleProp<ViewStyle>}
