import {readFile} from 'node:fs/promises'
import {extname, join, resolve, sep} from 'node:path'
import type {FastifyReply, FastifyRequest} from 'fastify'

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
}

/** Serves a built single-page app: a path without a dot is one of its screens. */
export function webFolder(folder: string) {
  const root = resolve(folder)
  return async (request: FastifyRequest, reply: FastifyReply) => {
    const path = decodeURIComponent(new URL(request.url, 'http://local').pathname)
    const file = path.includes('.') ? join(root, path) : join(root, 'index.html')
    const bytes = file.startsWith(root + sep) ? await readFile(file).catch(() => null) : null
    if (!bytes) return reply.code(404).type('text/plain').send('Not found')
    return reply.type(types[extname(file)] ?? 'application/octet-stream').send(bytes)
  }
}
