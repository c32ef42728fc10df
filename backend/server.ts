import cors from '@fastify/cors'
import multipart from '@fastify/multipart'
import Fastify, {type FastifyInstance} from 'fastify'
import {serveApi} from './api'
import {compressTexts} from './http/compression'
import {answerError} from './http/refusal'
import {webFolder} from './http/webFolder'
import {mapRoutes} from './map/routes'
import {publicNotebookRoutes} from './notebook/routes'
import {pictureRoutes} from './pictures/pictures'
import {tileRoutes} from './roads/routes'
import {seed} from './seed/seed'
import {openStore} from './store/open'
import {websiteRoutes} from './website/pages'

type Options = {
  /** The file that keeps everything, or ":memory:". */
  data: string
  /** Listens there on loopback, on a free port when 0; without it only `inject` reaches the app. */
  port?: number
  /** A built web app to serve from the same origin. */
  web?: string
  /** Fills an empty store with the demo accounts; on unless switched off. */
  demo?: boolean
  now?: () => Date
}

const MEGABYTE = 1024 * 1024

export async function startBackend(options: Options) {
  const {data, port, web, demo = true, now = () => new Date()} = options
  const store = openStore(data)
  if (demo && !store.one('select id from accounts limit 1')) seed(store, now())

  const app = Fastify({
    bodyLimit: 5 * MEGABYTE,
    ajv: {customOptions: {coerceTypes: false, removeAdditional: 'all', allErrors: true}},
  })
  app.setErrorHandler(answerError)
  app.addHook('onClose', async () => store.close())
  acceptEmptyJson(app)
  compressTexts(app)
  await app.register(cors, {
    origin: /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    // It names what is downloaded.
    exposedHeaders: ['Content-Disposition'],
  })
  await app.register(multipart, {limits: {files: 1, fileSize: 15 * MEGABYTE}})
  await serveApi(app, store, now)
  pictureRoutes(app, store)
  tileRoutes(app)
  mapRoutes(app)
  websiteRoutes(app)
  publicNotebookRoutes(app, store, now)
  if (web) app.setNotFoundHandler(webFolder(web))

  const url = port === undefined ? undefined : await app.listen({port, host: '127.0.0.1'})
  return {app, store, url, close: () => app.close()}
}

/** Lets a request without a body be of the type JSON, as the app sends it. */
function acceptEmptyJson(app: FastifyInstance) {
  const parse = app.getDefaultJsonParser('error', 'error')
  app.addContentTypeParser('application/json', {parseAs: 'string'}, (request, body, done) => {
    if (body === '') done(null, undefined)
    else parse(request, body as string, done)
  })
}
