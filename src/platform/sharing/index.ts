import * as Clipboard from 'expo-clipboard'
import {Directory, File, Paths} from 'expo-file-system'
import * as Files from 'expo-sharing'
import {Share} from 'react-native'
import {captureRef} from 'react-native-view-shot'
import type {Sharing} from './types'

/** The other app may still read a file long after it was handed over. */
function keptFiles(): Directory {
  const folder = new Directory(Paths.cache, 'shared')
  folder.create({intermediates: true, idempotent: true})
  return folder
}

export const sharing: Sharing = {
  async appendFile(form, field, file) {
    // React Native reads the file itself when it sends the form; the browser's types don't know that.
    form.append(field, file as unknown as Blob)
  },
  async shareText({title, text}) {
    await Share.share({title, message: text}).catch(() => {})
  },
  async write(name, content, encoding = 'utf8') {
    const file = new File(keptFiles(), name)
    file.create({overwrite: true})
    file.write(content, {encoding})
    return file.uri
  },
  svgToPng: (drawing, size) => captureRef(drawing, {...size, format: 'png', result: 'base64'}),
  download: async (url, headers) =>
    (await File.downloadFileAsync(url, keptFiles(), {headers, idempotent: true})).uri,
  async shareFile({title, type, uri}) {
    if (!(await Files.isAvailableAsync())) return
    await Files.shareAsync(uri, {mimeType: type, dialogTitle: title})
  },
  async forgetFiles() {
    keptFiles().delete()
  },
  async copyText(text) {
    await Clipboard.setStringAsync(text)
  },
}
