import type {RefObject} from 'react'
import type Svg from 'react-native-svg'

type UploadFile = {uri: string; type: string; name: string}

type Size = {width: number; height: number}

export type Sharing = {
  appendFile(form: FormData, field: string, file: UploadFile): Promise<void>
  /**
   * Hands a text to another app of the user's choice. It never rejects: a user who cancels needs no message,
   * and phones don't report that a text was too long.
   */
  shareText(share: {title: string; text: string}): Promise<void>
  /** Writes a text, or bytes in base64, to a file with that name, and gives its address. */
  write(name: string, content: string, encoding?: 'utf8' | 'base64'): Promise<string>
  /** Turns a drawing into a PNG of that size in pixels, in base64. */
  svgToPng(drawing: RefObject<Svg | null>, size: Size): Promise<string>
  /** Saves a server's answer as a file, and gives its address. Rejects unless the answer is a success. */
  download(url: string, headers: Record<string, string>): Promise<string>
  /** Hands a file from `write` or `download` to another app. Does nothing on a phone that can't. */
  shareFile(share: {title: string; type: string; uri: string}): Promise<void>
  /** Deletes all files from `write` and `download`. */
  forgetFiles(): Promise<void>
  copyText(text: string): Promise<void>
}
