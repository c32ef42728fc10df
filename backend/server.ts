import type {IncomingMessage, ServerResponse} from 'node:http'
import cors from '@fastify/cors'
import multipart from '@fastify/multipart'
import Fastify, {type FastifyBaseLogger, type FastifyInstance, type RawServerDefault} from 'fastify'
import {deviceRoutes} from './accounts/devices'
import {accountRoutes} from './accounts/routes'
import {signInRoutes} from './accounts/signIn'
import {catalogueRoutes} from './catalogue/routes'
import {costRoutes} from './costs/routes'
import {dashboardRoutes} from './dashboard/routes'
import {fuelRoutes} from './fuel/routes'
import {healthRoutes} from './health/routes'
import {readForm} from './http/form'
import {gate} from './http/gate'
import {answerError, missing} from './http/refusal'
import {fromText, type Schema, type SchemaTypes} from './http/schema'
import {webFolder} from './http/webFolder'
import {lockRoutes} from './locks/routes'
import {marketRoutes} from './markets/routes'
import {notificationRoutes} from './notifications/routes'
import {connectionIssueRoutes} from './obd/connectionIssues'
import {customPidRoutes} from './obd/customPids'
import {obdSessionRoutes} from './obd/sessions'
import {troubleCodeRoutes} from './obd/troubleCodes'
import {odometerRoutes} from './odometer/routes'
import {pictureRoutes} from './pictures/pictures'
import {refuelRoutes} from './refuels/routes'
import {reminderRoutes} from './reminders/routes'
import {seed} from './seed/seed'
import {openStore} from './store/open'
import type {Store} from './store/store'
import {transferRoutes} from './transfers/routes'
import {tripRoutes} from './trips/routes'
import {vehicleRoutes} from './vehicles/routes'

type Api = FastifyInstance<
  RawServerDefault,
  IncomingMessage,
  ServerResponse,
  FastifyBaseLogger,
  SchemaTypes
>

/** What a resource needs to serve its routes. */
export type Backend = {api: Api; store: Store; now: () => Date}

export type Options = {
  /** The file that keeps everything, or ":memory:". */
  data: string
  /** Listens there on loopback, on a free port when 0; without it only `inject` reaches the app. */
  port?: number
  /** A built web app to serve from the same origin. */
  web?: string
  /** Fills an empty store with the demo accounts. */
  demo?: boolean
  now?: () => Date
}

const resources = [
  signInRoutes,
  accountRoutes,
  deviceRoutes,
  marketRoutes,
  catalogueRoutes,
  vehicleRoutes,
  transferRoutes,
  costRoutes,
  healthRoutes,
  odometerRoutes,
  refuelRoutes,
  fuelRoutes,
  reminderRoutes,
  dashboardRoutes,
  notificationRoutes,
  tripRoutes,
  lockRoutes,
  obdSessionRoutes,
  troubleCodeRoutes,
  connectionIssueRoutes,
  customPidRoutes,
]

const MEGABYTE = 1024 * 1024

export async function startBackend({
  data,
  port,
  web,
  demo = true,
  now = () => new Date(),
}: Options) {
  const {store, isNew} = openStore(data)
  if (isNew && demo) seed(store, now())

  const app = Fastify({
    bodyLimit: 5 * MEGABYTE,
    ajv: {customOptions: {coerceTypes: false, removeAdditional: 'all', allErrors: true}},
  })
  app.setErrorHandler(answerError)
  app.addHook('onClose', async () => store.close())
  acceptEmptyJson(app)
  await app.register(cors, {
    origin: /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
  })
  await app.register(multipart, {limits: {files: 1, fileSize: 15 * MEGABYTE}})
  pictureRoutes(app, store)

  await app.register(
    async scope => {
      const api: Api = scope.withTypeProvider<SchemaTypes>()
      api.addHook('onRequest', gate(store, now))
      api.addHook('preValidation', async request => {
        const schema = request.routeOptions.schema
        request.params = typed(request.params, schema?.params)
        request.query = typed(request.query, schema?.querystring)
        if (request.isMultipart()) await readForm(request, schema?.body as Schema<unknown>)
        else if (schema?.body) request.body ??= {}
      })
      api.setNotFoundHandler(() => {
        throw missing()
      })
      for (const serve of resources) serve({api, store, now})
    },
    {prefix: '/api/v1'},
  )
  if (web) app.setNotFoundHandler(webFolder(web))

  const url = port === undefined ? undefined : await app.listen({port, host: '127.0.0.1'})
  return {app, store, url, close: () => app.close()}
}

const typed = (values: unknown, schema: unknown) =>
  schema ? fromText(values as Record<string, unknown>, schema as Schema<unknown>) : values

/** A POST without a body may still call itself JSON. */
function acceptEmptyJson(app: FastifyInstance) {
  const parse = app.getDefaultJsonParser('error', 'error')
  app.addContentTypeParser('application/json', {parseAs: 'string'}, (request, body, done) => {
    if (body === '') done(null, undefined)
    else parse(request, body as string, done)
  })
}
