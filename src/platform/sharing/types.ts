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
  /**
   * Saves a server's zip file, and gives its address. Rejects for any other answer, such as the page of a
   * network that wants a sign-in.
   */
  downloadZip(url: string, headers: Record<string, string>): Promise<string>
  /** Hands a file from `write` or `downloadZip` to another app. Does nothing on a phone that can't. */
  shareFile(share: {title: string; type: string; uri: string}): Promise<void>
  /** Deletes all files from `write` and `downloadZip`. */
  forgetFiles(): Promise<void>
  copyText(text: string): Promise<void>
}

/** By its first two letters, which no page begins with. */
export function assertZip([first, second]: Uint8Array): void {
  if (first !== 0x50 || second !== 0x4b) throw new Error('Not a zip file')
}
