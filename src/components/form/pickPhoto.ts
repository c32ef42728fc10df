import {pictures} from '@/platform/pictures'
import {PermissionManager} from '@/services/permissions'
import {showFailure} from '../dialogs/dialogs'

/** Ready to be sent as one file of a form. */
export type Photo = {uri: string; type: string; name: string}

/** Enough to read the small print of a receipt; a camera's whole picture has ten times the bytes. */
const WIDTH = 1600

type Options = {name: string; quality: number; crop?: [number, number]}

/** A picture of the phone's library; null when the user cancels or has been told why there is none. */
export async function pickPhoto({name, quality, crop}: Options): Promise<Photo | null> {
  try {
    const access = await PermissionManager.requestMediaLibrary()
    if (!access.granted) {
      showFailure('add_vehicle.photo_permission')
      return null
    }
    const picture = await pictures.pick({quality: 1, crop})
    if (!picture) return null
    const uri = await pictures.reencode(picture.uri, {width: WIDTH, quality})
    return {uri, type: 'image/jpeg', name}
  } catch {
    showFailure()
    return null
  }
}
