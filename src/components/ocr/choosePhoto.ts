import {pictures} from '@/platform/pictures'
import {tell} from '../dialogs/dialogs'
import type {OcrMode} from './reading'

export type PhotoSource = 'camera' | 'library'

/** Receipts are read at this width; the small print of the others needs every pixel. */
const SIZES: Record<OcrMode, {width?: number; quality: number}> = {
  odo: {quality: 1},
  receipt: {width: 1600, quality: 0.92},
  bill: {width: 1600, quality: 0.92},
  cavet: {quality: 1},
}

/** The address of a picture to read; null when the user cancels or has been told why there is none. */
export async function choosePhoto(source: PhotoSource, mode: OcrMode): Promise<string | null> {
  let opened = false
  try {
    const picture = await (source === 'camera' ? pictures.take : pictures.pick)({quality: 1})
    opened = true
    return picture && (await pictures.reencode(picture.uri, SIZES[mode]))
  } catch {
    if (source === 'camera' && !opened) {
      tell('ocr.camera_unavailable_title', 'ocr.camera_unavailable_body')
    } else {
      tell('ocr.pick_failed_title', 'ocr.pick_failed_body')
    }
    return null
  }
}
