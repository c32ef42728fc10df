import {randomBytes} from 'node:crypto'
import type {FastifyInstance, FastifyRequest} from 'fastify'
import {missing, Refusal} from '../http/refusal'
import type {Store} from '../store/store'

/** The first bytes of each kind of picture. */
const signatures: [extension: string, type: string, begins: RegExp][] = [
  ['jpg', 'image/jpeg', /^\xff\xd8\xff/],
  ['png', 'image/png', /^\x89PNG\r\n/],
  ['webp', 'image/webp', /^RIFF....WEBP/s],
  ['gif', 'image/gif', /^GIF8[79]a/],
]

/** Keeps the picture that came with the request, under a random name. Its content tells its type. */
export function keepPicture(store: Store, request: FastifyRequest, field: string) {
  if (request.upload?.field !== field) return undefined
  return storePicture(store, request.upload.bytes)
}

export function storePicture(store: Store, bytes: Buffer): string {
  const start = bytes.toString('latin1', 0, 16)
  const kind = signatures.find(([, , begins]) => begins.test(start))
  if (!kind) throw notAPicture()
  const [extension, type] = kind
  const name = `${randomBytes(16).toString('hex')}.${extension}`
  store.insert('pictures', {name, type, bytes})
  return name
}

export function dropPicture(store: Store, name: string | null) {
  if (name) store.run('delete from pictures where name = ?', name)
}

/** The picture's whole address, since the app's image views know no server. */
export const pictureUrl = (request: FastifyRequest, name: string | null) =>
  name && `${request.protocol}://${request.host}/files/${name}`

export function pictureRoutes(app: FastifyInstance, store: Store) {
  app.get<{Params: {name: string}}>('/files/:name', (request, reply) => {
    const picture = store.one<{type: string; bytes: Buffer}>(
      'select type, bytes from pictures where name = ?',
      request.params.name,
    )
    if (!picture) throw missing()
    return reply
      .type(picture.type)
      .header('cache-control', 'public, max-age=31536000, immutable')
      .header('x-content-type-options', 'nosniff')
      .send(picture.bytes)
  })
}

const notAPicture = () =>
  new Refusal(415, {
    vi: 'Tệp này không phải là ảnh.',
    en: 'This file is not a picture.',
    ja: 'このファイルは画像ではありません。',
  })
