import type {Backend} from '../backend'
import {Refusal, wrongField} from '../http/refusal'
import {filled, record} from '../http/schema'
import {accountOf, userOf} from './account'
import {accountCalled, accountWith, emailIn, otherThan, type Provider} from './identities'

export function linkRoutes({api, store}: Backend) {
  function link(account: number, provider: Provider, identity: string, field: string) {
    const email = emailIn(identity, field)
    const holder = accountWith(store, provider, email) ?? accountCalled(store, email) ?? account
    if (holder !== account) throw taken(field)
    store.update('accounts', account, {[provider]: email})
    return {data: userOf(store, account)}
  }

  const google = record({id_token: filled()})
  api.post('/auth/google/link', {schema: {body: google}}, ({session, body}) =>
    link(session.account_id, 'google', body.id_token, 'id_token'),
  )
  const apple = record({identity_token: filled()})
  api.post('/auth/apple/link', {schema: {body: apple}}, ({session, body}) =>
    link(session.account_id, 'apple', body.identity_token, 'identity_token'),
  )

  for (const provider of ['google', 'apple'] as const) {
    api.post(`/auth/${provider}/unlink`, ({session}) => {
      if (!accountOf(store, session.account_id)[otherThan(provider)]) throw onlyWayIn()
      store.update('accounts', session.account_id, {[provider]: null})
      return {data: userOf(store, session.account_id)}
    })
  }
}

const taken = (field: string) =>
  wrongField(field, {
    vi: 'Tài khoản này đã được dùng để đăng nhập vào một hồ sơ khác.',
    en: 'Somebody else’s profile already uses this account to sign in.',
    ja: 'このアカウントは、すでに別のプロフィールのログインに使われています。',
  })

const onlyWayIn = () =>
  new Refusal(422, {
    vi: 'Đây là cách duy nhất bạn đăng nhập vào tài khoản này.',
    en: 'This is the only way you sign in to this account.',
    ja: 'このアカウントにログインする唯一の方法です。',
  })
