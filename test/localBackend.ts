import type {InternalAxiosRequestConfig} from 'axios'
import {connectClient} from '@/api/client/connections'
import {simulatedPhone} from '@/platform/simulated/phone'
import type {Client, TestBackend} from '../backend/testing'
import type {Answer} from './server'

/** Has the simulated phone's requests answered by a backend in this process. */
export const answersOf =
  ({send}: Pick<TestBackend, 'send'>) =>
  async (request: InternalAxiosRequestConfig): Promise<Answer> => {
    const method = (request.method ?? 'get').toUpperCase() as 'GET'
    const key = request.headers['Idempotency-Key']
    const headers = {
      authorization: String(request.headers.Authorization),
      'accept-language': String(request.headers['Accept-Language']),
      'content-type': 'application/json',
      ...(key && {'idempotency-key': String(key)}),
    }
    const isForm = request.data instanceof FormData
    const {status, body} = await send(method, request.url ?? '', {
      // Leaves out undefined values, as the HTTP client does.
      query: JSON.parse(JSON.stringify(request.params ?? {})),
      ...(isForm ? await sentForm(request.data, headers) : {payload: request.data, headers}),
    })
    return {status, data: body}
  }

/** Any file in it is a picture. */
async function sentForm(form: FormData, headers: Record<string, string>) {
  const {aForm, png} = await import('../backend/testing')
  const texts: Record<string, string> = {}
  const files: Record<string, Buffer> = {}
  for (const [name, value] of form.entries()) {
    if (typeof value === 'string') texts[name] = value
    else files[name] = png
  }
  return aForm(headers, texts, files)
}

/** The app on the simulated phone talks to that backend, as somebody who is signed in there. */
export function connectTo(backend: Pick<TestBackend, 'send'>, {token}: Client): void {
  simulatedPhone.network.setServer(answersOf(backend))
  connectClient({getToken: () => token, onUnauthorized: async () => {}, onSuccess: () => {}})
}
