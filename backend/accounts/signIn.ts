import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {wrongField} from '../http/refusal'
import {filled, record, text} from '../http/schema'
import type {Store} from '../store/store'
import {deviceFields, openSession} from './sessions'

type Person = {email: string; name?: string | null; locale: string}

export function signInRoutes({api, store, now}: Backend) {
  const google = record({id_token: filled(), ...deviceFields})
  api.post('/auth/google', {schema: {body: google}, config: {open: true}}, request => {
    const {id_token, ...device} = request.body
    const person = {email: emailIn(id_token, 'id_token'), locale: languageOf(request)}
    const account = accountFor(store, 'has_google', person, now())
    return {data: {token: openSession(store, account, device, now())}}
  })

  const apple = record({identity_token: filled(), ...deviceFields}, {full_name: text(200)})
  api.post('/auth/apple', {schema: {body: apple}, config: {open: true}}, request => {
    const {identity_token, full_name, ...device} = request.body
    const email = emailIn(identity_token, 'identity_token')
    const person = {email, name: full_name, locale: languageOf(request)}
    const account = accountFor(store, 'has_apple', person, now())
    return {data: {token: openSession(store, account, device, now())}}
  })
}

/** This server listens on loopback only, so a made-up identity is as good as a real one. */
function emailIn(identity: string, field: string) {
  const email = /^local:([^\s@]+@[^\s@]+)$/.exec(identity)?.[1]
  if (email) return email.toLowerCase()
  throw wrongField(field, {
    vi: 'Không xác minh được tài khoản. Vui lòng thử lại.',
    en: 'Your account could not be verified. Please try again.',
    ja: 'アカウントを確認できませんでした。もう一度お試しください。',
  })
}

/** The account of that e-mail; an unknown one gets a new account. */
function accountFor(
  store: Store,
  provider: 'has_google' | 'has_apple',
  {email, name, locale}: Person,
  now: Date,
) {
  const known = store.one<{id: number}>('select id from accounts where email = ?', email)
  if (known) {
    store.update('accounts', known.id, {[provider]: true})
    return known.id
  }
  return store.insert('accounts', {
    email,
    name: name?.trim() || email.replace(/@.*/, ''),
    locale,
    [provider]: true,
    created_at: now.toISOString(),
  })
}
