import Fastify from 'fastify'
import {serveApi} from './api'
import {Store} from './store/store'
import type {Method} from './testing'

type Field = {type?: string; format?: string; enum?: unknown[]; minimum?: number}
type Part = {properties?: Record<string, Field>; required?: string[]}

/** A route as its own schemas describe it, so that a test can try all of them. */
export type Route = {method: Method; url: string; query: Part; body: Part}

export async function everyRoute(): Promise<Route[]> {
  const routes: Route[] = []
  const app = Fastify()
  app.addHook('onRoute', ({method, url, schema}) => {
    for (const one of [method].flat() as (Method | 'HEAD')[]) {
      if (one === 'HEAD') continue
      const {querystring: query, body} = (schema ?? {}) as {querystring?: Part; body?: Part}
      routes.push({
        method: one,
        url: url.replace('/api/v1', ''),
        query: query ?? {},
        body: body ?? {},
      })
    }
  })
  await serveApi(app, new Store(':memory:'), () => new Date())
  return routes
}

/** Values of fields whose type alone doesn't say what the server takes. */
const samples: Record<string, unknown> = {
  id_token: 'local:new@example.com',
  identity_token: 'local:new@example.com',
  country_code: 'VN',
  codes: [{code: 'P0301'}],
  fuel_type_id: 1,
  // The demo account has number 1 of every kind of record.
  vehicle: 1,
  vehicle_id: 1,
  ids: [1],
}

let seconds = Date.parse('2026-03-15T05:30:00Z') / 1000
/** Another time for each upload: two of the same time count as one. */
const nextMoment = () => new Date(++seconds * 1000).toISOString()

function sample(name: string, {type, format, enum: choices, minimum = 0}: Field) {
  if (name in samples) return samples[name]
  if (choices) return choices[0]
  if (format === 'date') return '2026-03-10'
  if (format === 'date-time' || name.endsWith('_at')) return nextMoment()
  if (type === 'string') return 'some text'
  return type === 'boolean' ? true : Math.max(minimum, 10)
}

/** Values that the route takes: for all of its fields, or only for those that it needs. */
export function valuesFor({properties = {}, required = []}: Part, which: 'all' | 'required') {
  const names = which === 'all' ? Object.keys(properties) : required
  return Object.fromEntries(names.map(name => [name, sample(name, properties[name] ?? {})]))
}

/** The route's address for the demo account's record number 1. */
export function address({url}: Route, query: Record<string, unknown>) {
  const path = url
    .replace(':id', '1')
    .replace(':slug', 'kia-ev6')
    .replace(':model', '201')
    .replace(':code', 'P0420')
    .replace(':province', '79')
  const texts = Object.entries(query).map(([name, value]) => [name, String(value)])
  return texts.length ? `${path}?${new URLSearchParams(texts)}` : path
}
