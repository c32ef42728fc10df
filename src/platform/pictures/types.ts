import type {Ref} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'

export type Picture = {uri: string}

export type Pictures = {
  /** Takes a photo. Asks for the permission, and rejects without it. Null when the user cancels. */
  take(options: {quality: number}): Promise<Picture | null>
  /** `crop` lets the user cut the picture to that ratio. */
  pick(options: {quality: number; crop?: [number, number]}): Promise<Picture | null>
  /** Saves a picture as a JPEG, scaled to `width` if given. */
  reencode(uri: string, options: {width?: number; quality: number}): Promise<string>
  /** The blocks of Latin text in a picture, in reading order. */
  readText(uri: string): Promise<{text: string}[]>
}

export type Camera = {
  /** Takes a picture without a sound and gives its address. */
  still(quality: number): Promise<string>
}

/** Shows what the back camera sees. */
export type CameraPreviewProps = {ref?: Ref<Camera>; style?: StyleProp<ViewStyle>}
