import {promisify} from 'node:util'
import {gzip} from 'node:zlib'
import type {FastifyInstance} from 'fastify'

const zipped = promisify(gzip)

/** Characters. Fewer travel in one packet anyway. */
const SHORT = 1000

/** Sends texts to whoever can unpack them at a fraction of their size, as mobile data is dear. */
export function compressTexts(app: FastifyInstance) {
  app.addHook('onSend', async (request, reply, payload) => {
    if (typeof payload !== 'string' || payload.length < SHORT) return payload
    reply.header('vary', [reply.getHeader('vary'), 'Accept-Encoding'].filter(Boolean).join(', '))
    if (!/\bgzip\b/.test(String(request.headers['accept-encoding']))) return payload
    reply.header('content-encoding', 'gzip')
    reply.removeHeader('content-length')
    return zipped(payload)
  })
}
