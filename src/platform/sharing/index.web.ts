import axios from 'axios'
import {simulatedPhone} from '../simulated/phone'
import {assertZip, type Sharing} from './types'

const {operations, network} = simulatedPhone

const keptFiles = new Map<string, Blob>()

function keep(name: string, content: Blob): string {
  const uri = `file:///cache/shared/${name}`
  keptFiles.set(uri, content)
  return uri
}

export const sharing: Sharing = {
  appendFile: (form, field, file) =>
    operations.run('sharing.appendFile', [field, file], async () => {
      const content = await (await fetch(file.uri)).blob()
      form.append(field, new Blob([content], {type: file.type}), file.name)
    }),
  // Nothing to do: the panel lists every operation with its text.
  shareText: share => operations.run('sharing.shareText', [share], () => {}).catch(() => {}),
  write: (name, content, encoding) =>
    operations.run('sharing.write', [name], () =>
      keep(name, new Blob([encoding === 'base64' ? bytesOf(content) : content])),
    ),
  svgToPng: (drawing, size) =>
    operations.run(
      'sharing.svgToPng',
      [size],
      () =>
        new Promise((resolve, reject) => {
          // `toDataURL` never reports a failure.
          setTimeout(() => reject(new Error('The drawing gave no picture')), 5000)
          drawing.current?.toDataURL(resolve, size)
        }),
    ),
  downloadZip: (url, headers) =>
    operations.run('sharing.downloadZip', [url], async () => {
      const answer = await axios.get<ArrayBuffer>(url, {
        headers,
        responseType: 'arraybuffer',
        adapter: network.httpAdapter,
      })
      assertZip(new Uint8Array(answer.data))
      const [, name] = /filename="(.+)"/.exec(String(answer.headers['content-disposition'])) ?? []
      return keep(name ?? 'download', new Blob([answer.data]))
    }),
  shareFile: share =>
    operations.run('sharing.shareFile', [share], () => {
      const content = keptFiles.get(share.uri)
      if (content) save(share.uri.replace(/.*\//, ''), content)
    }),
  forgetFiles: () => operations.run('sharing.forgetFiles', [], () => keptFiles.clear()),
  copyText: text => operations.run('sharing.copyText', [text], () => {}),
}

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))

/** Downloads the file, since a browser has no other apps to share it with. */
function save(name: string, content: Blob): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(content)
  link.download = name
  link.click()
}
