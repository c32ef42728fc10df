import {Share} from 'react-native'
import type {Sharing} from './types'

export const sharing: Sharing = {
  async appendFile(form, field, file) {
    // React Native reads the file itself when it sends the form; the browser's types don't know that.
    form.append(field, file as unknown as Blob)
  },
  async shareText({title, text}) {
    await Share.share({title, message: text})
  },
}
