import type {InjectOptions} from 'fastify'
import {startBackend} from './server'

type Answer = {status: number; body: Json}
// biome-ignore lint/suspicious/noExplicitAny: tests read whatever the server answers
type Json = any
type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/** A backend in memory at a fixed time: with the demo accounts or without any. */
export async function aBackend(state: 'empty' | 'demo', time = '2026-03-15T05:00:00Z') {
  const clock = {now: new Date(time)}
  const {app, store, close} = await startBackend({
    data: ':memory:',
    demo: state === 'demo',
    now: () => clock.now,
  })

  async function send(method: Method, path: string, options: InjectOptions = {}): Promise<Answer> {
    const answer = await app.inject({method, url: `/api/v1${path}`, ...options})
    return {status: answer.statusCode, body: answer.json()}
  }

  /** Signs in from a phone of that name. */
  async function signIn(email: string, phone = 'phone') {
    const device = {device_id: phone, device_name: phone, platform: 'android'}
    const payload = {id_token: `local:${email}`, ...device}
    const {body} = await send('POST', '/auth/google', {payload})
    const headers: Record<string, string> = {authorization: `Bearer ${body.data.token}`}
    const request =
      (method: Method) =>
      (path: string, payload?: object, more: Record<string, string> = {}) =>
        send(method, path, {payload, headers: {...headers, ...more}})
    return {
      headers,
      get: (path: string, more?: Record<string, string>) => request('GET')(path, undefined, more),
      post: request('POST'),
      put: request('PUT'),
      patch: request('PATCH'),
      delete: request('DELETE'),
    }
  }

  const later = (seconds: number) => {
    clock.now = new Date(clock.now.getTime() + seconds * 1000)
  }
  return {app, store, close, send, signIn, later}
}
