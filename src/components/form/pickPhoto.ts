import {pictures} from '@/platform/pictures'
import {PermissionManager} from '@/services/permissions'
import {showFailure} from '../dialogs/dialogs'

/** Ready to be sent as one file of a form. */
export type Photo = {uri: string; type: string; name: string}

type Options = {name: string; quality: number; crop?: [number, number]}

/** A picture of the phone's library; null when the user cancels or has been told why there is none. */
export async function pickPhoto({name, ...options}: Options): Promise<Photo | null> {
  try {
    const access = await PermissionManager.requestMediaLibrary()
    if (!access.granted) {
      showFailure('add_vehicle.photo_permission')
      return null
    }
    const picture = await pictures.pick(options)
    return picture && {uri: picture.uri, type: picture.mimeType || 'image/jpeg', name}
  } catch {
    showFailure()
    return null
  }
}
