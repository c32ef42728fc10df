import type {FastifyRequest} from 'fastify'
import {findSession, type Session} from '../accounts/sessions'
import type {Store} from '../store/store'
import {Refusal} from './refusal'

declare module 'fastify' {
  interface FastifyRequest {
    /** Whose request this is; set on every route that isn't open. */
    session: Session
  }
  interface FastifyContextConfig {
    /** Answers without a token. */
    open?: boolean
  }
}

/** Lets in only apps that are new enough and callers who are signed in. */
export function gate(store: Store, now: () => Date) {
  return async (request: FastifyRequest) => {
    if (request.headers['x-client-market'] === '0') throw outdated()
    if (request.routeOptions.config.open) return
    const token = /^Bearer (\S+)$/i.exec(request.headers.authorization ?? '')?.[1]
    const session = token && findSession(store, token, now())
    if (!session) throw signedOut()
    request.session = session
  }
}

const outdated = () =>
  new Refusal(
    426,
    {
      vi: 'Vui lòng cập nhật ứng dụng để tiếp tục.',
      en: 'Please update the app to continue.',
      ja: '続けるにはアプリを更新してください。',
    },
    {code: 'client_update_required'},
  )

const signedOut = () =>
  new Refusal(401, {
    vi: 'Phiên đăng nhập đã hết. Vui lòng đăng nhập lại.',
    en: 'You are signed out. Please sign in again.',
    ja: 'ログインの有効期限が切れました。もう一度ログインしてください。',
  })
