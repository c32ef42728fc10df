import axios, {AxiosError, type AxiosResponse, type InternalAxiosRequestConfig} from 'axios'
import {translate, useI18nStore} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {links} from '@/platform/links'
import {network} from '@/platform/network'
import {STORE_URL} from '../storeLinks'
import {API_URL} from './addresses'
import {connections} from './connections'
import {storedToken} from './credentials'
import {sessionIsEnding} from './session'

const TIME_LIMIT_MS = 30_000

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The session that the request is about, where that isn't the one in memory. */
    token?: string
    /** The phone had no network, so that nothing has left it. */
    isOffline?: boolean
  }
}

/** Every request to the server goes through it. */
export const apiClient = axios.create({
  baseURL: API_URL,
  timeout: TIME_LIMIT_MS,
  headers: {Accept: 'application/json'},
  adapter: network.httpAdapter,
})

/** Also where the internet seems out of reach: on a bad line, some requests arrive all the same. */
let isConnected = true
network.onChange(net => {
  isConnected = net.isConnected
})

apiClient.interceptors.request.use(async request => {
  // The screens are still open, and what they load now would stay on the phone.
  if (sessionIsEnding() && request.method === 'get')
    throw new AxiosError('The session is ending', AxiosError.ERR_CANCELED, request)
  const token = request.token ?? connections.getToken()
  if (token) {
    request.headers.Authorization = bearer(token)
  } else if (!request.headers.Authorization) {
    // A token left over from a half-finished sign-in must not replace the one that the caller set.
    const stored = await storedToken.get()
    if (stored) request.headers.Authorization = bearer(stored)
  }
  request.headers['Accept-Language'] = useI18nStore.getState().lang
  request.headers['X-Client-Market'] = '1'
  request.isOffline = !isConnected
  return request
})

apiClient.interceptors.response.use(
  answer => {
    if (!isServersOwn(answer)) throw notFromServer(answer)
    connections.onSuccess()
    return answer
  },
  async (error: AxiosError<{code?: string}>) => {
    const {response, config} = error
    if (response && !isServersOwn(response)) throw notFromServer(response)
    if (response?.status === 401 && concernsThisSession(config)) await connections.onUnauthorized()
    if (response?.status === 426 && response.data?.code === 'client_update_required') askForUpdate()
    throw error
  },
)

/**
 * Whatever it says, the server says it in a JSON object. A café's network that wants a sign-in, or a proxy
 * before a server that is down, answers with a page of its own and any status: taken for the server's, it
 * would pass for an empty list, a record that was saved or refused, or a session that has ended.
 */
const isServersOwn = ({data}: AxiosResponse): boolean =>
  typeof data === 'object' && data !== null && !Array.isArray(data)

const notFromServer = ({config, request}: AxiosResponse) =>
  new AxiosError('Not an answer of the server', AxiosError.ERR_NETWORK, config, request)

const bearer = (token: string) => `Bearer ${token}`

/** A late refusal of an earlier account's token says nothing about the one signed in by now. */
function concernsThisSession(request: InternalAxiosRequestConfig | undefined): boolean {
  if (request?.url?.includes('/auth/logout')) return false
  const token = connections.getToken()
  return !token || request?.headers.Authorization === bearer(token)
}

let askingForUpdate = false

function askForUpdate(): void {
  if (askingForUpdate) return
  askingForUpdate = true
  const done = () => {
    askingForUpdate = false
  }
  ask({
    title: translate('market.update_required_title'),
    message: translate('market.update_required_body'),
    buttons: [
      {text: translate('common.cancel'), style: 'cancel', onPress: done},
      {
        text: translate('market.update_required_action'),
        onPress: () => {
          done()
          links.open(STORE_URL).catch(() => {})
        },
      },
    ],
    cancelable: true,
    onDismiss: done,
  })
}
