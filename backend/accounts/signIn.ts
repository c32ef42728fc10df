import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {Refusal} from '../http/refusal'
import {filled, record, text} from '../http/schema'
import type {Store} from '../store/store'
import {accountOf} from './account'
import {accountCalled, accountWith, emailIn, type Provider} from './identities'
import {deviceFields, openSession} from './sessions'

type Person = {email: string; name?: string | null; locale: string}

export function signInRoutes({api, store, now}: Backend) {
  const google = record({id_token: filled(), ...deviceFields})
  api.post('/auth/google', {schema: {body: google}, config: {open: true}}, request => {
    const {id_token, ...device} = request.body
    const person = {email: emailIn(id_token, 'id_token'), locale: languageOf(request)}
    const account = accountFor(store, 'google', person, now())
    return {data: {token: openSession(store, account, device, now())}}
  })

  const apple = record({identity_token: filled(), ...deviceFields}, {full_name: text(200)})
  api.post('/auth/apple', {schema: {body: apple}, config: {open: true}}, request => {
    const {identity_token, full_name, ...device} = request.body
    const email = emailIn(identity_token, 'identity_token')
    const person = {email, name: full_name, locale: languageOf(request)}
    const account = accountFor(store, 'apple', person, now())
    return {data: {token: openSession(store, account, device, now())}}
  })
}

/** The account of that identity, or of its e-mail; an unknown one gets a new account. */
function accountFor(
  store: Store,
  provider: Provider,
  {email, name, locale}: Person,
  now: Date,
): number {
  const linked = accountWith(store, provider, email)
  if (linked) return linked
  const called = accountCalled(store, email)
  if (called) {
    // An identity that its owner has unlinked or replaced mustn't open the account by its e-mail address.
    const {google, apple} = accountOf(store, called)
    if (google || apple) throw signsInOtherwise()
    store.update('accounts', called, {[provider]: email})
    return called
  }
  return store.insert('accounts', {
    email,
    name: name?.trim() || email.replace(/@.*/, ''),
    locale,
    [provider]: email,
    created_at: now.toISOString(),
  })
}

const signsInOtherwise = () =>
  new Refusal(422, {
    vi: 'Tài khoản này đăng nhập bằng cách khác. Bạn có thể liên kết thêm trong hồ sơ.',
    en: 'This account signs in another way. You can link more ways in its profile.',
    ja: 'このアカウントは別の方法でログインします。プロフィールで連携を追加できます。',
  })
