import type {IncomingMessage, ServerResponse} from 'node:http'
import type {FastifyBaseLogger, FastifyInstance, RawServerDefault} from 'fastify'
import type {SchemaTypes} from './http/schema'
import type {Store} from './store/store'

export type Api = FastifyInstance<
  RawServerDefault,
  IncomingMessage,
  ServerResponse,
  FastifyBaseLogger,
  SchemaTypes
>

/** What a resource needs to serve its routes. */
export type Backend = {api: Api; store: Store; now: () => Date}
