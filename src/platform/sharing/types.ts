import type {RefObject} from 'react'
import type Svg from 'react-native-svg'

type UploadFile = {uri: string; type: string; name: string}

type Size = {width: number; height: number}

export type Sharing = {
  appendFile(form: FormData, field: string, file: UploadFile): Promise<void>
  /**
   * Hands a text to another app of the user's choice. It never fails: whoever changes their mind there needs
   * no message about it, and phones refuse a long text without a word.
   */
  shareText(share: {title: string; text: string}): Promise<void>
  /** Keeps a text, or bytes in base64, as a file of that name, and gives its address. */
  write(name: string, content: string, encoding?: 'utf8' | 'base64'): Promise<string>
  /** A drawing as a picture of that many pixels, in base64. */
  svgToPng(drawing: RefObject<Svg | null>, size: Size): Promise<string>
  /** Keeps what a server answers as a file, and gives its address. Rejects an answer that is no success. */
  download(url: string, headers: Record<string, string>): Promise<string>
  /** Hands a kept file to another app; does nothing on a phone that can't. */
  shareFile(share: {title: string; type: string; uri: string}): Promise<void>
  /** Deletes the kept files. */
  forgetFiles(): Promise<void>
  copyText(text: string): Promise<void>
}
